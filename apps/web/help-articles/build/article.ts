import type { AppLocale } from "../../lib/locales";
import type { HelpCategory, HelpSlug } from "../categories";
import type { Figure, StepField } from "./structure";

/** An article in one language, with all that it quotes from the screens put in. */
export interface Article {
  locale: AppLocale;
  slug: HelpSlug;
  category: HelpCategory;
  title: string;
  summary: string;
  keywords: string[];
  minutes: number;
  audience?: "folder-owner";
  related: HelpSlug[];
  next?: HelpSlug;
  blocks: ArticleBlock[];
}

export type ArticleBlock =
  | { type: "need"; lines: string[] }
  | ({ type: "walkthrough"; id: string; heading?: string } & ArticleWalkthrough)
  | ({ type: "section" } & ArticleSection)
  | { type: "callout"; tone: "point" | "caution"; text: string }
  | { type: "result"; text: string }
  | { type: "troubleshooting"; items: (ArticleSection & { step?: string })[] }
  | {
      type: "symptoms";
      aliases: string[];
      before: ArticleSection[];
      symptoms: ArticleSymptom[];
      after: ArticleSection[];
    }
  | { type: "error-index" };

export interface ArticleSection {
  id: string;
  title?: string;
  lines: string[];
  figure?: ArticleFigure;
}

export interface ArticleFigure extends Pick<Figure, "shot"> {
  alt: string;
  captionText?: string;
}

/** The same for everybody, or as each branch says it. */
export type ArticleText = { branch?: string; text: string }[];

export interface ArticleWalkthrough {
  question?: string;
  branches: { id: string; anchors: string[]; label: string }[];
  steps: ArticleStep[];
}

export interface ArticleStep {
  id: string;
  aliases: string[];
  texts: Partial<Record<StepField, ArticleText>>;
}

export interface ArticleSymptom {
  id: string;
  aliases: string[];
  title: string;
  messages: string[];
  others: { aliases: string[]; message: string; fix: string }[];
  walkthrough?: ArticleWalkthrough;
  fix: string[];
  desktop: { label?: string; text: string; figure?: ArticleFigure }[];
  still: { text: string; symptom?: string; article?: HelpSlug; section?: string };
}

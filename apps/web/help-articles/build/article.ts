import type { AppLocale } from "../../lib/locales";
import type { HelpCategory, HelpSlug } from "../categories";
import type { Picture } from "./pictures";
import type { StepField } from "./structure";

/** An article in one language, with all that it quotes from the screens put in. */
export interface Article {
  locale: AppLocale;
  slug: HelpSlug;
  category: HelpCategory;
  title: string;
  summary: string;
  keywords: string[];
  /** What members call the matter of a part */
  keywordsOf: ReadonlyMap<string, string | undefined>;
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
  | { type: "troubleshooting"; items: ArticleTrouble[] }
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

export interface ArticleTrouble extends ArticleSection {
  messages: ArticleMessage[];
  step?: string;
}

export interface ArticleFigure {
  picture?: Picture;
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

/** What a screen says. Several that are worded alike are one to the reader. */
export interface ArticleMessage {
  /** As the catalogs name them */
  paths: string[];
  text: string;
}

export interface ArticleSymptom {
  id: string;
  aliases: string[];
  title: string;
  messages: ArticleMessage[];
  others: { aliases: string[]; messages: ArticleMessage[]; fix: string }[];
  walkthrough?: ArticleWalkthrough;
  fix: string[];
  desktop: { label?: string; text: string; figure?: ArticleFigure }[];
  still: { text: string; symptom?: string; article?: HelpSlug; section?: string };
}

import type { HelpSlug } from "../categories";

/**
 * What an article is made of, alike in every language: its parts, their anchors, and the texts of the screens that they
 * quote. The words stand beside it, in a file per language.
 */
export interface Structure {
  /** Reading time */
  minutes: number;
  /** Whom it is for, if not for every member */
  audience?: "folder-owner";
  related: string[];
  next?: string;
  blocks: Block[];
}

export type Block =
  | ({ type: "need"; lines: number } & Quoting)
  | ({ type: "walkthrough"; id: string; heading?: boolean } & Walkthrough)
  | ({ type: "section"; id: string; heading?: boolean; lines: number; figure?: Figure } & Quoting)
  | ({ type: "callout"; tone: "point" | "caution" } & Quoting)
  | ({ type: "result" } & Quoting)
  | { type: "troubleshooting"; items: Trouble[] }
  | { type: "symptoms"; aliases?: string[]; before?: Note[]; symptoms: Symptom[]; after?: Note[] }
  /** Every message that an article of the help explains */
  | { type: "error-index" };

/** Paths in the catalogs of all that the words quote from the screens */
export interface Quoting {
  quotes?: string[];
}

export interface Anchored {
  id: string;
  /** Further anchors that lead here */
  aliases?: string[];
}

export interface Figure {
  shot: string;
  caption?: boolean;
}

export interface Walkthrough {
  /** Asks which of the branches is the reader's */
  question?: boolean;
  branches?: Anchored[];
  steps: Step[];
}

export type StepField = "title" | "body" | "result" | "why" | "warn" | "note";

export interface Step extends Anchored, Quoting {
  fields: StepField[];
  /** Those that every branch tells in its own words */
  byBranch?: StepField[];
}

export interface Trouble extends Quoting {
  id: string;
  /** What the screen says then */
  messages?: string[];
  lines: number;
  /** The step that does it again */
  step?: string;
  figure?: Figure;
}

/** A shared one gives the same advice in every article. */
export type Note = { id: string } & ({ shared: true } | ({ lines: number } & Quoting));

export interface Symptom extends Anchored, Quoting {
  /** What the screen says then. Each message of the screens is explained in one place of the help. */
  messages: string[];
  /** Messages that another remedy belongs to */
  others?: ({ messages: string[]; aliases?: string[] } & Quoting)[];
  walkthrough?: Walkthrough;
  fix?: { lines: number } & Quoting;
  /** What differs in the desktop application */
  desktop?: ({ label?: boolean; figure?: Figure } & Quoting)[];
  still: Still;
}

/** Where to go when nothing has helped */
export interface Still extends Quoting {
  shared?: boolean;
  symptom?: string;
  article?: HelpSlug;
  section?: string;
}

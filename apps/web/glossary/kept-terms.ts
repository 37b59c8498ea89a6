import type { GlossaryDraft } from "@rurove/api-client/resources/glossary";
import { completeRecord, type KeptRecord } from "../kept-here/create-kept-entry";
import type { KeptPlace } from "../kept-here/kept-place";
import { isTranslationLanguage } from "../languages/translation-languages";
import { eachOf, nullable, optional, orElse, recordOf, text } from "../lib/complete";
import { completeKeptText } from "../saving/complete-kept-text";
import type { KeptText } from "../saving/create-saving";
import type { WaitingTerm } from "./create-glossary";
import type { FolderId } from "./glossary-place";
import type { TermText } from "./glossary-text";

const termText = recordOf<TermText>({
  term: text,
  reading: orElse(text, ""),
  translation: orElse(text, ""),
  // The service takes no other, and the field would show one that nobody has chosen.
  language: (stored) => (isTranslationLanguage(stored) ? stored : "en"),
  description: orElse(text, ""),
});

const waitingTerm = recordOf<WaitingTerm>({
  key: text,
  term: recordOf<GlossaryDraft>({
    term: text,
    reading: nullable(text),
    translation: nullable(text),
    translation_language: nullable(text),
    description: nullable(text),
  }),
  refusedCode: optional(text),
});

/** Every glossary has its own. */
const of = (folderId: FolderId) => ({ of: folderId ?? "own", sessionId: null });

/** What stands in the form for the next one */
export const keptNewTerm = (folderId: FolderId): KeptPlace<TermText> => ({
  kind: "new term",
  ...of(folderId),
  complete: termText,
});

export const keptTerm = (folderId: FolderId): KeptPlace<KeptRecord<KeptText<TermText>>> => ({
  kind: "term",
  ...of(folderId),
  complete: completeRecord(completeKeptText(termText)),
});

export const keptWaitingTerms = (folderId: FolderId): KeptPlace<readonly WaitingTerm[]> => ({
  kind: "waiting terms",
  ...of(folderId),
  complete: eachOf(waitingTerm),
});

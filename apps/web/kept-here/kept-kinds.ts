/** All that members type and that waits here. Later versions look for it under these names. */
export const KEPT_KINDS = [
  "minutes",
  "transcript",
  "background",
  "folder background",
  "new folder",
  "feedback",
  "feedback pictures",
  "new term",
  "term",
  "waiting terms",
  "template",
  "assistant suggestion",
  "memo",
  "due",
  "running-recording",
] as const;

export type KeptKind = (typeof KEPT_KINDS)[number];

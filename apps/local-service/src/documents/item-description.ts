import type { MinutesItem } from "../drafting/minutes-item";

/**
 * The details, and below them who and until when as the minutes say it: trackers have no field for such words. The
 * labels are Japanese in every language, as the page shows them before a file is made.
 */
export const itemDescription = ({ assignee_text, due_text, detail }: MinutesItem): string => {
  const stated = [assignee_text && `担当者: ${assignee_text}`, due_text && `期限: ${due_text}`].filter(
    Boolean,
  );
  return stated.length === 0 ? detail : [detail, "", "議事録の記載", ...stated].join("\n").trimStart();
};

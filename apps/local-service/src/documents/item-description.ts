import type { Locale } from "@rurove/desktop-contract/paths";
import type { MinutesItem } from "../drafting/minutes-item";
import { vocabularyOf } from "../drafting/vocabulary";

const LABELS: Record<Locale, { stated: string; assignee: string; due: string }> = {
  ja: { stated: "議事録の記載", assignee: "担当者", due: "期限" },
  en: { stated: "From the minutes", assignee: "Assignee", due: "Due" },
  vi: { stated: "Theo biên bản", assignee: "Người phụ trách", due: "Thời hạn" },
};

/** The details, and below them who and until when as the minutes say it: trackers have no field for such words. */
export const itemDescription = (
  { assignee_text, due_text, detail }: MinutesItem,
  language: string,
): string => {
  const { stated, assignee, due } = LABELS[vocabularyOf(language).locale];
  const lines = [assignee_text && `${assignee}: ${assignee_text}`, due_text && `${due}: ${due_text}`].filter(
    Boolean,
  );
  return lines.length === 0 ? detail : [detail, "", stated, ...lines].join("\n").trimStart();
};

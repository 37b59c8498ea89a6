import type { Vocabulary } from "./vocabulary";

/** The labels of the built-in templates in the other languages; a member's own words stay as they are. */
const LABELS: Record<string, { en: string; vi: string }> = {
  開催日時: { en: "Date and time", vi: "Thời gian" },
  開催場所: { en: "Place", vi: "Địa điểm" },
  会議名: { en: "Meeting", vi: "Cuộc họp" },
  参加者: { en: "Participants", vi: "Người tham gia" },
  欠席者: { en: "Absent", vi: "Vắng mặt" },
  次回予定: { en: "Next meeting", vi: "Cuộc họp tiếp theo" },
  議題: { en: "Agenda", vi: "Nội dung" },
  前回からの進捗: { en: "Progress since last time", vi: "Tiến độ từ lần trước" },
  計画との差: { en: "Compared with the plan", vi: "So với kế hoạch" },
  商談の概要: { en: "Summary of the deal", vi: "Tóm tắt thương vụ" },
  お客様の課題: { en: "Customer's problem", vi: "Vấn đề của khách hàng" },
  提案: { en: "Proposal", vi: "Đề xuất" },
  反応と懸念: { en: "Reaction and concerns", vi: "Phản hồi và lo ngại" },
  予算: { en: "Budget", vi: "Ngân sách" },
  時期: { en: "Timing", vi: "Thời điểm" },
  決裁: { en: "Approval", vi: "Phê duyệt" },
  論点: { en: "Issue", vi: "Vấn đề" },
  比較した案: { en: "Options compared", vi: "Phương án so sánh" },
  判断基準: { en: "Criteria", vi: "Tiêu chí" },
};

export const inLanguage = (label: string, locale: Vocabulary["locale"]): string =>
  locale === "ja" ? label : (LABELS[label]?.[locale] ?? label);

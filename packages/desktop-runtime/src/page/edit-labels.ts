/** The editing commands that every application has, as the user's platform calls them. */
export type EditCommand = "undo" | "redo" | "cut" | "copy" | "paste" | "selectAll";

type Labels = Readonly<Record<EditCommand, string>>;

const ENGLISH: Labels = {
  undo: "Undo",
  redo: "Redo",
  cut: "Cut",
  copy: "Copy",
  paste: "Paste",
  selectAll: "Select all",
};

const LABELS: Readonly<Record<string, Labels>> = {
  ja: {
    undo: "元に戻す",
    redo: "やり直す",
    cut: "切り取り",
    copy: "コピー",
    paste: "貼り付け",
    selectAll: "すべて選択",
  },
  vi: {
    undo: "Hoàn tác",
    redo: "Làm lại",
    cut: "Cắt",
    copy: "Sao chép",
    paste: "Dán",
    selectAll: "Chọn tất cả",
  },
};

export const editLabel = (command: EditCommand, language: string): string =>
  (LABELS[language.slice(0, 2)] ?? ENGLISH)[command];

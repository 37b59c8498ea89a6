interface PlainStyle {
  section: (title: string) => string;
  /** Within a section */
  topic: (title: string) => string;
  bullet: string;
  indent: string;
  separator: string;
}

const topic = (title: string) => `◆ ${title}`;

const JAPANESE: PlainStyle = {
  section: (title) => `【${title}】`,
  topic,
  bullet: "・",
  indent: "　",
  separator: "　",
};
const OTHERS: PlainStyle = {
  section: (title) => `■ ${title}`,
  topic,
  bullet: "- ",
  indent: "  ",
  separator: " / ",
};

/** How minutes look in mails and chats, where nothing but the characters arrives. */
export const plainStyleOf = (language: string): PlainStyle => (language === "ja" ? JAPANESE : OTHERS);

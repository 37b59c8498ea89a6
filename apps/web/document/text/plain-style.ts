interface PlainStyle {
  heading: (title: string) => string;
  bullet: string;
  indent: string;
  colon: string;
  separator: string;
}

const JAPANESE: PlainStyle = {
  heading: (title) => `【${title}】`,
  bullet: "・",
  indent: "　",
  colon: "：",
  separator: "　",
};
const OTHERS: PlainStyle = {
  heading: (title) => `■ ${title}`,
  bullet: "- ",
  indent: "  ",
  colon: ": ",
  separator: " / ",
};

/** How minutes look in mails and chats, where nothing but the characters arrives. */
export const plainStyleOf = (language: string): PlainStyle => (language === "ja" ? JAPANESE : OTHERS);

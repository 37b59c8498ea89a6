import { clsx } from "clsx";
import { WholeWords } from "./whole-words";

interface CutLineProps {
  text: string;
  /** How many characters at the end are never cut */
  keep: number;
  /** The end goes to a second line before anything is cut. */
  wraps?: boolean;
}

/** A text that is cut before its end, where there is no room for all of it. */
export const CutLine = ({ text, keep, wraps = false }: CutLineProps) => (
  <span className={clsx("flex min-w-0", wraps && "flex-wrap")}>
    <span className="max-w-full truncate whitespace-pre">{text.slice(0, text.length - keep)}</span>
    <span className="flex-none whitespace-pre">{text.slice(text.length - keep)}</span>
  </span>
);

/** What follows a dash, the last word or the last brackets, if a number stands there */
const TELLING_END =
  /(?<=\s(?:[—–-]\s)?)(?:\S{0,8}\d\S{0,12}|\d[\d\s:./-]{4,18})$|[（(][^（(]*\d[^（(]{0,10}$/u;

interface CutNameProps {
  children: string;
  lines?: 1 | 2;
}

/** The name of a meeting. Many begin alike: the date or number at their end tells them apart, and stays. */
export function CutName({ children: name, lines = 1 }: CutNameProps) {
  const [end] = TELLING_END.exec(name) ?? [];
  if (end) return <CutLine text={name} keep={end.length} wraps={lines === 2} />;
  return (
    <span className={lines === 2 ? "line-clamp-2 [word-break:auto-phrase]" : "block truncate"}>
      <WholeWords>{name}</WholeWords>
    </span>
  );
}

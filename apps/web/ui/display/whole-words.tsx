import { Fragment } from "react";

/** Between two words of which one is in katakana. A single character belongs to the word: 再テスト, データ化 */
const WORD_BORDER =
  /(?<=\p{Script=Han}{2})(?=\p{Script=Katakana})|(?<=[\p{Script=Katakana}ー])(?=\p{Script=Han}{2}|第\d)/u;

/**
 * A name whose lines end between its words. Browsers take a compound like マイページ刷新プロジェクト for a single phrase, and
 * break it in the midst of a word where it is too long for its line.
 */
export const WholeWords = ({ children: name }: { children: string }) =>
  name.split(WORD_BORDER).map((word, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: the words of a name never change places
    <Fragment key={index}>
      {index > 0 && <wbr />}
      {word}
    </Fragment>
  ));

/** Keeps each quoted phrase, the name of a button, on one line. */
export const QuoteHighlightedText = ({ text }: { text: string }) =>
  text.split(/(「[^」]*」|“[^”]*”)/).map((part, index) =>
    index % 2 === 1 ? (
      // biome-ignore lint/suspicious/noArrayIndexKey: the parts of a text have no other name
      <span key={index} className="whitespace-nowrap">
        {part}
      </span>
    ) : (
      part
    ),
  );

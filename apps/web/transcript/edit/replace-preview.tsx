import { findReplaceable } from "../sentence/find-match-ranges";

interface ReplacePreviewProps {
  text: string;
  query: string;
  replacement: string;
}

/** How a sentence will read. */
export function ReplacePreview({ text, query, replacement }: ReplacePreviewProps) {
  const ranges = findReplaceable(text, query);
  return (
    <>
      {ranges.map(([start, end], index) => (
        <span key={start}>
          {text.slice(ranges[index - 1]?.[1] ?? 0, start)}
          <del className="rounded-[3px] bg-danger-50 px-0.5 text-danger-700">{text.slice(start, end)}</del>
          <ins className="ml-0.5 rounded-[3px] bg-ok-50 px-0.5 font-medium text-ok-700 no-underline">
            {replacement}
          </ins>
        </span>
      ))}
      {text.slice(ranges.at(-1)?.[1] ?? 0)}
    </>
  );
}

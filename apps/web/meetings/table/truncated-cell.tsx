import { useTooltip } from "../../ui";
import { useFullText } from "../meeting/use-full-text";

/** One line, with the whole text for whoever points at it. */
export function TruncatedCell({ value }: { value: string }) {
  const { trigger, bubble } = useFullText(value);
  return (
    <>
      <span className="block truncate" {...trigger}>
        {value}
      </span>
      {bubble}
    </>
  );
}

/** A short form whose long form says more. */
export function ShortenedCell({ value, full }: { value: string; full: string }) {
  const { trigger, bubble } = useTooltip(full);
  return (
    <>
      {/* May use the gap to the next column: a date reads wrong without its last figure. */}
      <span className="num -mr-2 block truncate" {...trigger}>
        {value}
      </span>
      {bubble}
    </>
  );
}

interface SteadyTextProps {
  children: string;
  /** What else may stand there */
  others: readonly string[];
}

/** A text in the room of the longest that may take its place, so that nothing beside it moves when one does. */
export const SteadyText = ({ children, others }: SteadyTextProps) => (
  <span className="inline-grid *:col-start-1 *:row-start-1">
    <span>{children}</span>
    {others.map((text) => (
      <span key={text} data-text={text} className="invisible h-0 before:content-[attr(data-text)]" />
    ))}
  </span>
);

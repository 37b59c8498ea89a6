import type { ReactNode } from "react";
import type { ArticleSection } from "../article";
import { Figure } from "./figure";
import { LinkedText } from "./linked-text";

interface SectionProps {
  section: ArticleSection;
  level?: 2 | 3;
  /** What the screen says then */
  messages?: ReactNode;
  children?: ReactNode;
}

/** A heading with its paragraphs. */
export function Section({
  section: { id, title, lines, figure },
  level = 2,
  messages,
  children,
}: SectionProps) {
  const Heading = `h${level}` as const;
  return (
    <section id={id}>
      {title && <Heading>{title}</Heading>}
      {messages}
      {lines.map((line) => (
        <p key={line} className={isQuote(line) ? "message" : undefined}>
          <LinkedText text={line} />
        </p>
      ))}
      {figure && <Figure figure={figure} />}
      {children}
    </section>
  );
}

/** A line that says only what a screen says */
const isQuote = (line: string): boolean => /^(?:“.*”|「[^」]*」)$/.test(line);

import { Fragment } from "react";
import { splitAtLinks } from "../links";

/** Whoever is sent to another article or another part can go there from the very words. */
export function LinkedText({ text }: { text: string }) {
  const pieces = splitAtLinks(text);
  return pieces.map((piece, index) => {
    if (index % 3 === 2) return null;
    const link = (
      <a href={pieces[index + 1]} className="in-text">
        {piece}
      </a>
    );
    // biome-ignore lint/suspicious/noArrayIndexKey: they never move
    return <Fragment key={index}>{index % 3 ? link : piece}</Fragment>;
  });
}

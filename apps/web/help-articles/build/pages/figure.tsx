import type { ArticleFigure } from "../article";

/** There are no pictures yet: the frame tells what one would show. */
export const Figure = ({ figure: { alt, captionText } }: { figure: ArticleFigure }) => (
  <figure>
    <p>{alt}</p>
    {captionText && <figcaption>{captionText}</figcaption>}
  </figure>
);

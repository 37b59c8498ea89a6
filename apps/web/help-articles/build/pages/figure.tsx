import type { ArticleFigure } from "../article";

/** Until its picture has been taken, words tell what it would show. */
export const Figure = ({ figure: { picture, alt, captionText } }: { figure: ArticleFigure }) => (
  <figure>
    {picture ? (
      <img src={picture.address} width={picture.width} height={picture.height} alt={alt} loading="lazy" />
    ) : (
      <p>{alt}</p>
    )}
    {captionText && <figcaption>{captionText}</figcaption>}
  </figure>
);

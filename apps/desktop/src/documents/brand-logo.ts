import { brandLogoPaths } from "@rurove/web/brand/brand-logo-paths.ts";

/** The logo for a document that has no script yet; colours are CSS. */
export const brandLogo = (
  colors: { readonly blue: string; readonly sky: string; readonly ink: string },
  attributes: string,
): string => `<svg viewBox="3.6 2.29 446.4 112.31" ${attributes}>
        <g transform="scale(.9)">
          <path fill="${colors.blue}" d="${brandLogoPaths.markBlue}" />
          <path fill="${colors.sky}" d="${brandLogoPaths.markSky}" />
        </g>
        <g transform="translate(143 30)">
          <path fill="${colors.ink}" d="${brandLogoPaths.wordInk}" />
          <path fill="${colors.blue}" d="${brandLogoPaths.wordBlue}" />
        </g>
      </svg>`;

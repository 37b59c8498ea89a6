import { brandLockup, brandLogoPaths } from "@rurove/web/brand/brand-logo-paths.ts";

/** The logo for a document that has no script yet; colours are CSS. */
export const brandLogo = (
  colors: { readonly blue: string; readonly sky: string; readonly ink: string },
  attributes: string,
): string => `<svg viewBox="${brandLockup.viewBox}" ${attributes}>
        <g transform="${brandLockup.mark}">
          <path fill="${colors.blue}" d="${brandLogoPaths.markBlue}" />
          <path fill="${colors.sky}" d="${brandLogoPaths.markSky}" />
        </g>
        <g transform="${brandLockup.word}">
          <path fill="${colors.ink}" d="${brandLogoPaths.wordInk}" />
          <path fill="${colors.blue}" d="${brandLogoPaths.wordBlue}" />
        </g>
      </svg>`;

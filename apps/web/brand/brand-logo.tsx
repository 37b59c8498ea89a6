import { clsx } from "clsx";
import { brandLockup, brandLogoPaths } from "./brand-logo-paths";

interface BrandLogoProps {
  variant?: "lockup" | "mark";
  /** On dark grounds the word mark is white in either theme */
  tone?: "theme" | "onDark";
  /** The accessible name; without one the logo is decoration */
  label?: string;
  className?: string;
}

export function BrandLogo({ variant = "lockup", tone = "theme", label, className }: BrandLogoProps) {
  const mark = (
    <>
      <path className="fill-logo-blue" d={brandLogoPaths.markBlue} />
      <path className="fill-logo-sky" d={brandLogoPaths.markSky} />
    </>
  );
  return (
    // biome-ignore lint/a11y/noSvgWithoutTitle: without a label the logo is hidden from assistive technology
    <svg
      viewBox={variant === "mark" ? "4 2.55 114 124.8" : brandLockup.viewBox}
      data-variant={variant}
      {...(label ? { role: "img", "aria-label": label } : { "aria-hidden": true })}
      className={clsx("ui-logo shrink-0", className)}
    >
      {variant === "mark" ? (
        mark
      ) : (
        <>
          <g transform={brandLockup.mark}>{mark}</g>
          <g transform={brandLockup.word}>
            <path className={tone === "onDark" ? "fill-white" : "fill-logo-ink"} d={brandLogoPaths.wordInk} />
            <path className="fill-logo-blue" d={brandLogoPaths.wordBlue} />
          </g>
        </>
      )}
    </svg>
  );
}

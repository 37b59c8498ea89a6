import { clsx } from "clsx";
import type { SVGProps } from "react";

export interface IconProps extends SVGProps<SVGSVGElement> {
  /** Width and height in px */
  size?: number;
  /** The accessible name; without one the icon is decoration */
  label?: string;
}

/** The base of every icon: strokes in the text's colour on an area of 24 units. */
export function Icon({ size = 16, label, className, children, ...rest }: IconProps) {
  return (
    // biome-ignore lint/a11y/noSvgWithoutTitle: without a label the icon is hidden from assistive technology
    <svg
      viewBox="0 0 24 24"
      width={size}
      height={size}
      fill="none"
      stroke="currentColor"
      strokeWidth={1.75}
      strokeLinecap="round"
      strokeLinejoin="round"
      focusable="false"
      role={label ? "img" : undefined}
      aria-hidden={label ? undefined : true}
      className={clsx("shrink-0", className)}
      {...rest}
    >
      {label && <title>{label}</title>}
      {children}
    </svg>
  );
}

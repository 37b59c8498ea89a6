import { clsx } from "clsx";
import type { ComponentProps, ReactNode } from "react";

interface MinutesSectionProps extends ComponentProps<"section"> {
  heading: ReactNode;
}

/** A part of the minutes: its heading stands above the text, and in the margin where the sheet has one. */
export const MinutesSection = ({ heading, className, children, ...rest }: MinutesSectionProps) => (
  <section
    className={clsx(
      "mt-6 wide-sheet:grid wide-sheet:grid-cols-[8rem_minmax(0,1fr)] wide-sheet:gap-x-6",
      className,
    )}
    {...rest}
  >
    <div className="mb-1.5 wide-sheet:mb-0">{heading}</div>
    <div className="min-w-0">{children}</div>
  </section>
);

/** As wide as lines read well, with the margin for headings where there is room; it needs `@container/sheet` around. */
export const MinutesColumn = ({ className, ...rest }: ComponentProps<"div">) => (
  <div className={clsx("max-w-[43rem] wide-sheet:max-w-[52.5rem]", className)} {...rest} />
);

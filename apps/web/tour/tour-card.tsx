import { clsx } from "clsx";
import type { ComponentProps } from "react";
import { ignoreSecondClick } from "../lib/ignore-second-click";

/** The place of everything the tour says: at the lower left, above a phone's navigation and its round button. */
export const TourCard = ({ className, ...rest }: ComponentProps<"section">) => (
  <section
    onClickCapture={ignoreSecondClick}
    className={clsx(
      "fixed bottom-4 left-4 z-(--layer) max-h-[calc(100dvh-2rem)] w-96 max-w-[calc(100vw-2rem)] overflow-y-auto rounded-sheet bg-surface p-5 shadow-pop",
      "max-sm:bottom-[calc(6.375rem+env(safe-area-inset-bottom))] max-sm:max-h-[calc(100dvh-7.5rem)]",
      className,
    )}
    {...rest}
  />
);

import type { ComponentProps } from "react";
import { spokenLanguage } from "../../lib/spoken-language";

/** The heading of a page in the words that somebody has given its meeting, in whatever language. */
export const MeetingHeading = ({ title, ...rest }: ComponentProps<"h1"> & { title: string }) => (
  <h1 dir="auto" lang={spokenLanguage(title)} title={title} {...rest}>
    {title}
  </h1>
);

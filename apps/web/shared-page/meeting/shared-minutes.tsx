import type { SharedContent } from "@rurove/api-client/resources/shared-meetings";
import type { ReactNode } from "react";
import { MinutesColumn } from "../../document/minutes-section";
import { type EvidenceLinks, ReadMinutes } from "../../document/read-minutes";
import { detectMinutesLanguage } from "../../document/vocabulary";
import { useTranslations } from "../../messages";
import { useKeptMinutes } from "./use-kept-minutes";

interface SharedMinutesProps {
  minutes: NonNullable<SharedContent["minutes"]>;
  links?: EvidenceLinks;
  fontSize: number;
  /** In their head, in place of its text */
  children?: ReactNode;
}

/** The approved minutes. */
export function SharedMinutes({ minutes, links, fontSize, children }: SharedMinutesProps) {
  const t = useTranslations("common.sharing");
  return (
    // On phones all of it scrolls, for want of room.
    <div className="flex min-h-0 flex-1 flex-col max-sm:block max-sm:not-low:overflow-auto">
      <div className="flex flex-none flex-wrap items-center justify-between border-ink-200 pr-2.5 pl-4 max-sm:min-h-12 max-sm:pt-2 max-sm:pb-1 sm:border-b sm:pt-1 sm:pl-7">
        <h2 className={children ? "sr-only" : "flex h-11 items-center font-semibold"}>{t("minutes")}</h2>
        {children}
      </div>
      <div
        ref={useKeptMinutes(minutes.id)}
        className="@container/sheet px-4 pt-2 pb-8 sm:min-h-0 sm:flex-1 sm:overflow-auto sm:px-7 sm:pt-[30px] sm:pb-12"
      >
        <MinutesColumn lang={detectMinutesLanguage(minutes.body_markdown)}>
          <ReadMinutes minutes={minutes} links={links} fontSize={fontSize} />
        </MinutesColumn>
      </div>
    </div>
  );
}

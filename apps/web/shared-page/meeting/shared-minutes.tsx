import type { SharedContent } from "@rurove/api-client/resources/shared-meetings";
import type { ReactNode } from "react";
import { type EvidenceLinks, ReadMinutes } from "../../document/read-minutes";
import { detectMinutesLanguage } from "../../document/vocabulary";
import { useTranslations } from "../../messages";

interface SharedMinutesProps {
  minutes: NonNullable<SharedContent["minutes"]>;
  links?: EvidenceLinks;
  fontSize: number;
  /** In their head */
  children: ReactNode;
}

/** The approved minutes. */
export function SharedMinutes({ minutes, links, fontSize, children }: SharedMinutesProps) {
  const t = useTranslations("common.sharing");
  return (
    // On phones all of it scrolls, for want of room.
    <div className="flex min-h-0 flex-1 flex-col max-sm:block max-sm:overflow-auto">
      <div className="flex flex-none flex-wrap items-center justify-between border-ink-200 pr-2.5 pl-4 max-sm:min-h-12 max-sm:pt-2 max-sm:pb-1 sm:border-b sm:pt-1 sm:pl-7">
        <h2 className="flex h-11 items-center font-semibold max-sm:sr-only">{t("minutes")}</h2>
        {children}
      </div>
      <div className="px-4 pt-2 pb-8 sm:min-h-0 sm:flex-1 sm:overflow-auto sm:px-7 sm:pt-[30px] sm:pb-12">
        <div lang={detectMinutesLanguage(minutes.body_markdown)} className="mx-auto max-w-[43rem]">
          <ReadMinutes minutes={minutes} links={links} fontSize={fontSize} />
        </div>
      </div>
    </div>
  );
}

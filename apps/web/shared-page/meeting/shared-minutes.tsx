import type { SharedContent } from "@rurove/api-client/resources/shared-meetings";
import type { ReactNode } from "react";
import { type EvidenceLinks, ReadMinutes } from "../../document/read-minutes";
import { detectMinutesLanguage } from "../../document/vocabulary";
import { useTranslations } from "../../messages";
import { Badge } from "../../ui";

interface SharedMinutesProps {
  minutes: NonNullable<SharedContent["minutes"]>;
  links?: EvidenceLinks;
  fontSize: number;
  tools: ReactNode;
}

/** The approved minutes, below which version they are. */
export function SharedMinutes({ minutes, links, fontSize, tools }: SharedMinutesProps) {
  const t = useTranslations("common.sharing");
  return (
    // On phones all of it scrolls, for want of room.
    <div className="flex min-h-0 flex-1 flex-col max-sm:block max-sm:overflow-auto">
      <div className="flex min-h-12 flex-none flex-wrap items-center gap-x-3 border-ink-200 py-1 pr-2.5 pl-4 max-sm:pt-2 sm:border-b sm:pl-7">
        <h2 className="font-semibold max-sm:sr-only">{t("minutes")}</h2>
        <Badge tone="approved">{t("version", { version: minutes.version })}</Badge>
        <span className="ml-auto">{tools}</span>
      </div>
      <div className="px-4 pt-2 pb-8 sm:min-h-0 sm:flex-1 sm:overflow-auto sm:px-7 sm:pt-[30px] sm:pb-12">
        <div lang={detectMinutesLanguage(minutes.body_markdown)} className="mx-auto max-w-[43rem]">
          <ReadMinutes minutes={minutes} links={links} fontSize={fontSize} />
        </div>
      </div>
    </div>
  );
}

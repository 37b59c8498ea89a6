import { BrandLogo } from "../../brand";
import { VolumeIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Badge, MeetingHeading, StatusDot } from "../../ui";
import type { ListenLanguage } from "./listen-language";

interface ListeningHeadProps {
  title: string;
  /** Tells for a moment what is read. */
  hint: ListenLanguage | null;
  isPair: boolean;
}

export function ListeningHead({ title, hint, isPair }: ListeningHeadProps) {
  const t = useTranslations("common.sharing");
  const app = useTranslations("common.app");
  return (
    <>
      <BrandLogo variant="mark" label={app("name")} className="h-7" />
      <div className="min-w-0 flex-1 pl-2">
        <MeetingHeading title={title} className="truncate font-semibold leading-5" />
        <p className="flex min-h-5.5 items-center gap-2 text-ink-600 text-xs">
          <span className="inline-flex flex-none items-center gap-1.5 font-semibold text-rec">
            <StatusDot tone="recording" />
            {t("liveNow")}
          </span>
          <output className="inline-flex min-w-0 items-center gap-1.5 empty:hidden">
            {hint && (
              <>
                <VolumeIcon size={14} className="flex-none" />
                <span className="truncate">{t(`listenHint.${hint}`)}</span>
              </>
            )}
          </output>
          {!hint && isPair && <Badge>{t("languagePairViJa")}</Badge>}
        </p>
      </div>
    </>
  );
}

import type { DestinationView } from "@rurove/api-client/resources/minutes-destinations";
import { useId } from "react";
import { useLocale } from "use-intl";
import { LOCALE_TAGS } from "../../lib/format";
import { useTranslations } from "../../messages";
import { Checkbox, Notice, RadioButton } from "../../ui";
import { DialogSection } from "../controls/dialog-section";
import { type ChosenContents, type ContentKind, offeredContents } from "./save-contents";

const FORMAT_TEXTS = { docx: "formatDocx", md: "formatMd", gdoc: "formatGdoc" } as const;
const MB = 1024 * 1024;
const MINUTE_MS = 60_000;

interface ContentsFormProps {
  /** Whose words it speaks. The service offers nothing for which they have none. */
  texts: "driveModal";
  view: DestinationView;
  chosen: ChosenContents;
  disabled: boolean;
  onWish: (kind: ContentKind, isWished: boolean) => void;
  onFormat: (format: string) => void;
}

/** What is saved, and as what. Nothing to choose, nothing to see. */
export function ContentsForm({ texts, view, chosen, disabled, onWish, onFormat }: ContentsFormProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const offered = offeredContents(view);
  const formats = view.options.formats.length > 0 && (
    <FormatChoice {...{ texts, chosen, disabled, onFormat }} formats={view.options.formats} />
  );
  if (!offered.minutes && !offered.audio)
    return formats && <DialogSection title={t("format")}>{formats}</DialogSection>;

  const box = (kind: ContentKind) => ({
    checked: chosen[kind],
    disabled,
    onChange: () => onWish(kind, !chosen[kind]),
  });
  return (
    <DialogSection title={t("contents")}>
      <div className="-mt-1.5 flex flex-col">
        {offered.minutes && <Checkbox {...box("minutes")} label={t("withMinutes")} />}
        {chosen.minutes && formats && <div className={offered.minutes ? "pl-6.5" : undefined}>{formats}</div>}
        {offered.transcript && (
          <Checkbox {...box("transcript")} label={t("withTranscript")} description={t("transcriptNote")} />
        )}
        {offered.audio && (
          <Checkbox
            {...box("audio")}
            label={t("withAudio")}
            description={<AudioSummary recordings={view.recordings} />}
          />
        )}
        {chosen.audio && view.transcript_cut && (
          <div className="mt-1 pl-6.5 text-xs">
            <Notice tone="warn" announce="status">
              {t("audioCutNote")}
            </Notice>
          </div>
        )}
      </div>
    </DialogSection>
  );
}

interface FormatChoiceProps extends Pick<ContentsFormProps, "texts" | "chosen" | "disabled" | "onFormat"> {
  formats: DestinationView["options"]["formats"];
}

function FormatChoice({ texts, formats, chosen, disabled, onFormat }: FormatChoiceProps) {
  const t = useTranslations(`connectors.sendTo.${texts}`);
  const group = useId();
  return (
    <fieldset aria-label={t("format")} className="flex flex-wrap items-start gap-x-6">
      {formats.map((format) => (
        <RadioButton
          key={format}
          name={group}
          label={t(FORMAT_TEXTS[format])}
          description={format === "gdoc" ? t("gdocNote") : undefined}
          checked={format === chosen.format}
          disabled={disabled}
          onChange={() => onFormat(format)}
        />
      ))}
    </fieldset>
  );
}

function AudioSummary({ recordings }: Pick<DestinationView, "recordings">) {
  const t = useTranslations("connectors.sendTo.driveModal");
  const locale = useLocale();
  const sum = (part: "stored_bytes" | "duration_ms") =>
    recordings.reduce((total, recording) => total + recording[part], 0);
  const size = (sum("stored_bytes") / MB).toLocaleString(LOCALE_TAGS[locale], {
    minimumFractionDigits: 1,
    maximumFractionDigits: 1,
  });
  const minutes = Math.max(1, Math.round(sum("duration_ms") / MINUTE_MS));
  return <span className="num">{t("audioSummary", { count: recordings.length, size, minutes })}</span>;
}

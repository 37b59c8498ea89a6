import { ChevronDownIcon } from "../../../icons";
import { useTranslations } from "../../../messages";
import { SpeakerChip } from "../../../ui";
import type { SpeakerLabel } from "../../speakers/resolve-speaker-labels";
import { useSpeakerLabelText } from "../../speakers/speaker-label-text";

/** Who speaks, in full: "高橋 結衣（話者 1）" */
export function SpeakerNameChip({ label, isButton = false }: { label: SpeakerLabel; isButton?: boolean }) {
  const text = useSpeakerLabelText()(label);
  return (
    <SpeakerChip
      index={(label.number ?? 0) - 1}
      number={label.number}
      name={text}
      label={text}
      trailing={isButton && <ChevronDownIcon size={12} />}
      className="[&>span]:max-w-none"
    />
  );
}

interface SpeakerButtonProps {
  label: SpeakerLabel;
  /** Of the picker, while it is open */
  pickerId: string | null;
  disabled?: boolean;
  isTabStop?: boolean;
  /** How the focus finds it */
  focusName: string;
  onOpen: () => void;
}

/** Opens the choice of who spoke. */
export function SpeakerButton({
  label,
  pickerId,
  disabled,
  isTabStop = true,
  focusName,
  onOpen,
}: SpeakerButtonProps) {
  const t = useTranslations("common.transcriptEdit.speakers");
  const text = useSpeakerLabelText()(label);
  return (
    <button
      type="button"
      aria-label={t("button", { speaker: text })}
      title={text}
      aria-haspopup="dialog"
      aria-expanded={pickerId !== null}
      aria-controls={pickerId ?? undefined}
      disabled={disabled}
      tabIndex={isTabStop ? undefined : -1}
      data-focus={focusName}
      data-speaker-button=""
      onClick={onOpen}
      className="inline-flex min-w-0 max-w-full rounded-pill hover:ring-1 hover:ring-ink-400 aria-expanded:ring-1 aria-expanded:ring-ink-500 max-sm:min-h-touch max-sm:items-center"
    >
      <SpeakerNameChip label={label} isButton />
    </button>
  );
}

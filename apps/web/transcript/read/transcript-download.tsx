import { type AudioRecording, getAudioDownloadGrant } from "@rurove/api-client/resources/audio-recordings";
import { useRef, useState } from "react";
import { useLocale } from "use-intl";
import { DocumentIcon, DownloadIcon, LockIcon, VolumeIcon } from "../../icons";
import { formatLongDate, formatNumber, useDisplayTimeZone } from "../../lib/format";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { IconButton, MenuItem, MenuPanel } from "../../ui";

const BYTES_PER_MB = 1_000_000;

interface TranscriptDownloadProps {
  recordings: readonly AudioRecording[];
  /** The transcript leaves out what the recordings still hold. */
  hasCuts: boolean;
  onTranscript: () => void;
}

/** Saves the transcript or, where there is sound, lets choose between the two. */
export function TranscriptDownload({ recordings, hasCuts, onTranscript }: TranscriptDownloadProps) {
  const t = useTranslations("common.review");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setOpen] = useState(false);
  /** By recording: on its way, or what came of it */
  const [states, setStates] = useState<Record<string, "preparing" | "failed">>({});
  const offered = recordings.filter(({ state }) => !["failed", "expired", "deleted"].includes(state));
  const label = t(offered.length > 0 ? "downloadMenu.menu" : "downloadTranscript");

  async function download(id: string): Promise<void> {
    setStates((now) => ({ ...now, [id]: "preparing" }));
    try {
      await getAudioDownloadGrant(getApiClient(), id);
      setStates(({ [id]: _, ...others }) => others);
    } catch {
      setStates((now) => ({ ...now, [id]: "failed" }));
    }
  }
  const hintOf = ({ id, state, stored_bytes, expires_at, download_allowed }: AudioRecording): string => {
    if (state !== "ready") return t("downloadMenu.saving");
    if (!download_allowed) return t("downloadMenu.orgOff");
    const progress = states[id];
    if (progress) return t(`downloadMenu.${progress}`);
    const date = expires_at ? formatLongDate(expires_at, locale, zone) : "–";
    const size = Math.round(stored_bytes / BYTES_PER_MB);
    return size === 0
      ? t("downloadMenu.audioDetailsSmall", { date })
      : t("downloadMenu.audioDetails", { size: formatNumber(size, locale), date });
  };

  const isReady = ({ download_allowed, state }: AudioRecording) => download_allowed && state === "ready";

  return (
    <>
      <IconButton
        ref={button}
        label={label}
        className="max-sm:size-touch"
        aria-haspopup={offered.length > 0 ? "menu" : undefined}
        aria-expanded={offered.length > 0 ? isOpen : undefined}
        onClick={() => (offered.length > 0 ? setOpen(!isOpen) : onTranscript())}
      >
        <DownloadIcon size={18} />
      </IconButton>
      {isOpen && button.current && (
        <MenuPanel anchor={button.current} label={label} width={300} onClose={() => setOpen(false)}>
          <MenuItem
            lead={<DocumentIcon />}
            hint={t("downloadMenu.transcriptFormat")}
            onClick={() => {
              setOpen(false);
              onTranscript();
            }}
          >
            {t("downloadMenu.transcript")}
          </MenuItem>
          {offered.map((recording, index) => {
            const canSave = isReady(recording);
            return (
              <MenuItem
                key={recording.id}
                lead={canSave ? <VolumeIcon /> : <LockIcon />}
                hint={hintOf(recording)}
                disabled={!canSave}
                aria-disabled={states[recording.id] === "preparing" || undefined}
                onClick={() => states[recording.id] !== "preparing" && void download(recording.id)}
              >
                {offered.length > 1
                  ? t("downloadMenu.audioNumbered", { index: index + 1 })
                  : t("downloadMenu.audio")}
              </MenuItem>
            );
          })}
          {hasCuts && offered.some(isReady) && (
            <p className="phrase border-ink-200 border-t px-3 pt-2 pb-1 text-ink-600 text-xs">
              {t("downloadMenu.cutNote")}
            </p>
          )}
        </MenuPanel>
      )}
    </>
  );
}

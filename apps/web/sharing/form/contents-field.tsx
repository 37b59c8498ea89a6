import { getMinutesReview } from "@rurove/api-client/resources/minutes";
import { useTranslations } from "../../messages";
import { useAnswer } from "../../service/use-answer";
import { Checkbox, Notice, Select } from "../../ui";
import { useShareForm } from "./share-form";
import { ShareSection } from "./share-section";
import { useShareDates } from "./use-share-dates";

/** What of a finished meeting can be seen. */
export function ContentsField() {
  const t = useTranslations("common.sharing");
  const { day } = useShareDates();
  const { isLocked, record, setContents, settings, share } = useShareForm();
  const { allowed_options: allowed } = record;
  const versions = [...record.approved_minutes].sort((a, b) => b.version - a.version);
  const [newest] = versions;
  const chosen = settings.approved_minute_id;
  const shown = versions.find(({ id }) => id === chosen) ?? newest;
  const minutes = (
    <Checkbox
      label={t("minutes")}
      checked={chosen !== null}
      disabled={isLocked || !newest || !allowed.sharing_minutes}
      onChange={({ target }) =>
        setContents({ approved_minute_id: target.checked ? (newest?.id ?? null) : null })
      }
    />
  );
  return (
    <ShareSection field="contents" title={t("contents")}>
      <div className="flex flex-col [&_.ui-check]:min-h-7.5 max-sm:[&_.ui-check]:min-h-touch">
        <div className="flex flex-wrap items-center justify-between gap-x-3">
          {minutes}
          {chosen !== null && versions.length > 1 ? (
            <span className="min-w-0">
              <Select
                controlSize="sm"
                aria-label={t("minutesVersion")}
                className="num"
                value={chosen}
                disabled={isLocked}
                onChange={({ target }) => setContents({ approved_minute_id: target.value })}
              >
                {versions.map(({ id, version, approved_at }) => (
                  <option key={id} value={id}>
                    {t("version", { version })} · {day(approved_at)}
                  </option>
                ))}
              </Select>
            </span>
          ) : (
            <span className="num text-ink-600">
              {shown ? `v${shown.version} · ${day(shown.approved_at)}` : t("noMinutes")}
            </span>
          )}
        </div>
        <Checkbox
          label={t("transcript")}
          checked={settings.transcript}
          disabled={isLocked || !allowed.sharing_transcript}
          onChange={({ target }) => setContents({ transcript: target.checked })}
        />
        <Checkbox
          label={t("audio")}
          checked={settings.audio}
          disabled={isLocked || !allowed.sharing_audio}
          onChange={({ target }) => setContents({ audio: target.checked })}
        />
        {settings.audio && <CutAudioNote sessionId={share.sessionId} />}
      </div>
    </ShareSection>
  );
}

/** Players skip what was cut, but whoever wants to hear it can. */
function CutAudioNote({ sessionId }: { sessionId: string }) {
  const t = useTranslations("common.review");
  const { data: review } = useAnswer(getMinutesReview, sessionId);
  if (!review?.transcript_state.cut_ranges_ms.length) return null;
  return (
    <div className="mt-1 pl-6.5 text-xs">
      <Notice tone="warn" announce="status">
        {t("downloadMenu.cutNote")}
      </Notice>
    </div>
  );
}

import { useTranslations } from "../../../messages";
import type { TranscriptMark } from "../../../transcript/marks/create-marks-store";
import { numberSpeakers } from "../../../transcript/view/speaker-numbers";
import { SpeakerChip } from "../../../ui";
import type { LivePage } from "../live-page";

/** The number that the speaker has in the transcript. */
export function MarkSpeaker({ words, mark }: Pick<LivePage, "words"> & { mark: TranscriptMark }) {
  const t = useTranslations("common.live");
  const heard = words.read().finals.map(({ speaker }) => speaker);
  const place = numberSpeakers(heard).get(mark.speakerKey) ?? -1;
  const number = place < 0 ? null : place + 1;
  return (
    <SpeakerChip
      index={place}
      number={number}
      label={number === null ? t("speakerUnknown") : t("speakerLabel", { speaker: number })}
    />
  );
}

import { byItemField } from "@rurove/api-client/item-fields";
import type { MinutesContent, MinutesItem } from "@rurove/api-client/resources/minutes";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { useState } from "react";
import { ReadMinutes } from "../document/read-minutes";
import { useEvidenceLinks } from "../document/use-evidence-links";
import { AudioPlayer } from "../transcript/audio/audio-player";
import type { MeetingSound } from "../transcript/audio/media-time";
import { usePlayer } from "../transcript/audio/use-player";
import { TranscriptPane } from "../transcript/read/transcript-pane";
import { Checkbox } from "../ui/controls/check-input";
import { Panel } from "../ui/display/panel";
import { Columns, Line, Part } from "./part";

const SENTENCE_MS = 3000;

const SAID = [
  ["1", "量産開始は11月9日で進めましょう。"],
  ["2", "圧力センサーの入荷が2週間ほど遅れると、今朝連絡がありました。"],
  ["1", "代替品の見積もりは来週の火曜までに取れますか。"],
  ["3", "はい、森が火曜までに取ります。"],
].map(
  ([speaker_key = "", text_ja = ""], index): TranscriptSegment => ({
    id: `said-${index}`,
    speaker_key,
    t_start_ms: index * SENTENCE_MS,
    t_end_ms: (index + 1) * SENTENCE_MS,
    text_ja,
    text_translated: null,
    cut: false,
    edited: false,
    original_text: null,
    source: null,
  }),
);

const SPEAKERS = { speaker_order: ["1", "2", "3"] };

const item = (document_key: string, facts: Partial<MinutesItem>): MinutesItem => ({
  id: document_key,
  type: "decision",
  title: "",
  detail: "",
  ...byItemField(() => null),
  evidence_segment_ids: [],
  evidence_quotes: {},
  document_key,
  source_section: null,
  no_source: false,
  saved: false,
  ...facts,
});

const MINUTES: MinutesContent = {
  body_markdown: `## 会議情報
- 日時：2026年10月5日 10:00
## 討議内容
- 圧力センサーの入荷が遅れるため、代替品を探す。 <!-- source: said-1, said-2 -->`,
  structured_content: null,
  items: [
    item("start", { title: "量産開始は11月9日", evidence_segment_ids: ["said-0"] }),
    item("offer", {
      type: "task",
      title: "代替品の見積もりを取る",
      assignee_text: "森",
      due_text: "来週の火曜",
      evidence_segment_ids: ["said-2", "said-3"],
    }),
  ],
};

const LENGTH_MS = SAID.length * SENTENCE_MS;
const SOUND: MeetingSound[] = [
  {
    id: "sound",
    state: "ready",
    expires_at: null,
    duration_ms: LENGTH_MS,
    spans: [{ session_start_ms: 0, session_end_ms: LENGTH_MS, media_start_ms: 0, media_end_ms: LENGTH_MS }],
    gaps: [],
  },
];

/** A low tone, as long as the meeting */
async function toneAddress(): Promise<string> {
  const rate = 8000;
  const length = (LENGTH_MS / 1000) * rate;
  const header = new DataView(new ArrayBuffer(44));
  const write = (at: number, text: string) =>
    [...text].forEach((letter, index) => {
      header.setUint8(at + index, letter.charCodeAt(0));
    });
  write(0, "RIFF");
  header.setUint32(4, 36 + length, true);
  write(8, "WAVEfmt ");
  header.setUint32(16, 16, true);
  header.setUint16(20, 1, true);
  header.setUint16(22, 1, true);
  header.setUint32(24, rate, true);
  header.setUint32(28, rate, true);
  header.setUint16(32, 1, true);
  header.setUint16(34, 8, true);
  write(36, "data");
  header.setUint32(40, length, true);
  const tone = Uint8Array.from({ length }, (_, at) => 128 + 20 * Math.sin((at * 2 * Math.PI * 220) / rate));
  return URL.createObjectURL(new Blob([header, tone], { type: "audio/wav" }));
}

/** A meeting as somebody reads it who isn't its member: nothing to mark, correct or keep. */
export function MinutesPart() {
  const [seesTranscript, setSeesTranscript] = useState(false);
  const reading = useEvidenceLinks(SAID);
  const tone = usePlayer(toneAddress);
  return (
    <Part title="Minutes" text="Lead to what was said, for whoever may read that too.">
      <Line>
        <Checkbox
          label="発言も読める"
          checked={seesTranscript}
          onChange={() => {
            tone.pause();
            setSeesTranscript(!seesTranscript);
          }}
        />
      </Line>
      <Columns count={2}>
        <Panel className="p-6">
          <ReadMinutes minutes={MINUTES} links={seesTranscript ? reading.links : undefined} />
        </Panel>
        {seesTranscript && (
          <Panel className="flex h-96 flex-col overflow-hidden">
            <TranscriptPane
              scopeKey="kit"
              transcript={SAID}
              speakers={SPEAKERS}
              {...reading.pane}
              fontSize={14}
              player={(player) => (
                <AudioPlayer {...player} recordings={SOUND} player={tone}>
                  {null}
                </AudioPlayer>
              )}
            />
          </Panel>
        )}
      </Columns>
    </Part>
  );
}

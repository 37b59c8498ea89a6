import { useState } from "react";
import { PauseIcon, PlayIcon, StopIcon, WarningIcon } from "../icons";
import { SpeakerChip } from "../ui/display/speaker-chip";
import { StatusDot } from "../ui/display/status-dot";
import { RecordingTime } from "../ui/recording/recording-time";
import { RoundButton } from "../ui/recording/round-button";
import { SourceLevelMeter } from "../ui/recording/source-level-meter";
import { Stepper } from "../ui/recording/stepper";
import { TalkCard } from "../ui/recording/talk-card";
import { TransportPill } from "../ui/recording/transport-pill";
import { Line, Part } from "./part";

const STATES = [
  { tone: "recording", mark: <StatusDot tone="recording" /> },
  { tone: "paused", mark: <PauseIcon /> },
  { tone: "interrupted", mark: <WarningIcon /> },
] as const;

export function RecordingPart() {
  const [size, setSize] = useState(14);
  return (
    <Part title="Recording" text="The only round, red things of the application.">
      <Line>
        {STATES.map(({ tone, mark }) => (
          <TransportPill
            key={tone}
            tone={tone}
            clock={
              <>
                {mark}
                <RecordingTime ms={1_361_000} className={tone === "paused" ? "opacity-66" : undefined} />
              </>
            }
          >
            <RoundButton label={tone === "paused" ? "再開" : "一時停止"}>
              {tone === "paused" ? <PlayIcon size={18} /> : <PauseIcon size={18} />}
            </RoundButton>
            <RoundButton label="停止" stop>
              <StopIcon size={18} />
            </RoundButton>
          </TransportPill>
        ))}
        {[0, 0.2, 0.6, 1].map((level) => (
          <SourceLevelMeter key={level} level={level} />
        ))}
        <Stepper
          label="文字サイズ"
          value={size}
          decrease={{ label: "小さく", content: "A−", onClick: () => setSize(size - 2) }}
          increase={{ label: "大きく", content: "A+", onClick: () => setSize(size + 2) }}
        />
      </Line>
      <div className="flex flex-col gap-2">
        <TalkCard speaker={<SpeakerChip index={0} number={1} label="話者1" />} time="22:05">
          <p>
            <mark>それなら、量産開始は11月9日で進めましょう。</mark>
            <mark data-hit="now">センサー</mark>の遅れも吸収できますね。
          </p>
        </TalkCard>
        <TalkCard speaker={<SpeakerChip index={2} number={3} label="話者3" />} time="21:48" columns>
          <p className="text-ink-600 text-xs leading-talk">ハノイのラインは11月9日から空けられます。</p>
          <p lang="vi">Dây chuyền ở Hà Nội trống từ ngày 9 tháng 11.</p>
        </TalkCard>
      </div>
    </Part>
  );
}

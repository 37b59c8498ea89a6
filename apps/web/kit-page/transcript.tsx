import { useEffect, useMemo, useRef, useState } from "react";
import { Button } from "../ui/controls/button";
import { SpeakerChip } from "../ui/display/speaker-chip";
import { TalkCard } from "../ui/recording/talk-card";
import { transcriptLine } from "../ui/transcript/reading-place";
import { TranscriptList } from "../ui/transcript/transcript-list";
import { Line, Part } from "./part";

const SAID = [
  "量産開始は11月9日で進めましょう。",
  "圧力センサーの入荷が2週間ほど遅れると、今朝連絡がありました。",
  "代替品の見積もりは来週の火曜までに取れますか。",
  "Dây chuyền ở Hà Nội trống từ ngày 9 tháng 11, nên chúng tôi có thể bắt đầu ngay sau khi kiểm tra xong.",
  "はい。",
  "The calibration steps still have to go into the fixture's checklist before the audit in October.",
];

/** About three hours */
const MANY = 5000;

interface Sentence {
  key: string;
  number: number;
}
const sentences = (from: number, count: number): Sentence[] =>
  Array.from({ length: count }, (_, index) => ({ key: `s${from + index}`, number: from + index }));

const Turn = ({ sentence: { key, number } }: { sentence: Sentence }) => {
  const speaker = Math.abs(number) % 4;
  const time = new Date(Math.max(0, number) * 2000).toISOString().slice(11, 19);
  return (
    <div className="pb-2">
      <TalkCard
        speaker={<SpeakerChip index={speaker} number={speaker + 1} label={`話者${speaker + 1}`} />}
        time={time}
      >
        <p>
          <span {...transcriptLine(key)}>{`${number}. ${SAID[Math.abs(number) % SAID.length]}`}</span>
        </p>
      </TalkCard>
    </div>
  );
};

const keyOf = ({ key }: Sentence) => key;
const renderTurn = (sentence: Sentence) => <Turn key={sentence.key} sentence={sentence} />;

/** A meeting of three hours that goes on while it is read. */
export function TranscriptPart() {
  const [lines, setLines] = useState(() => sentences(0, 12));
  const [isTalking, setTalking] = useState(false);
  const [words, setWords] = useState("");
  const [target, setTarget] = useState<{ key: string } | null>(null);
  const keys = useMemo(() => lines.map(keyOf), [lines]);

  const ticks = useRef(0);
  useEffect(() => {
    if (!isTalking) return;
    const timer = setInterval(() => {
      ticks.current += 1;
      if (ticks.current % 20 === 0) {
        setLines((now) => [...now, ...sentences((now.at(-1)?.number ?? 0) + 1, 1)]);
        setWords("");
      } else setWords((now) => `${now}ことば `);
    }, 50);
    return () => clearInterval(timer);
  }, [isTalking]);

  return (
    <Part title="Transcript" text="Follows its end; whoever reads further up keeps the line.">
      <Line>
        <Button type="button" aria-pressed={isTalking} onClick={() => setTalking(!isTalking)}>
          {isTalking ? "話を止める" : "話し始める"}
        </Button>
        <Button type="button" onClick={() => setLines(sentences(0, MANY))}>
          5000文にする
        </Button>
        <Button
          type="button"
          onClick={() => setLines((now) => [...sentences((now[0]?.number ?? 0) - 50, 50), ...now])}
        >
          上に50文を足す
        </Button>
        <Button
          type="button"
          onClick={() => setTarget({ key: lines[Math.floor(lines.length / 3)]?.key ?? "" })}
        >
          3分の1へ
        </Button>
      </Line>
      <TranscriptList
        label="文字起こし"
        rows={lines}
        rowKey={keyOf}
        renderRow={renderTurn}
        lines={keys}
        target={target}
        endLabel={(unseen) => (unseen > 0 ? `新しい発言 ${unseen}件` : "最新へ戻る")}
        className="h-96"
      >
        {words && <p className="pb-2 pl-[88px] text-ink-600 italic leading-talk">{words}</p>}
      </TranscriptList>
    </Part>
  );
}

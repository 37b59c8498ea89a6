import { useEffect, useState, useSyncExternalStore } from "react";
import { useIsPhone } from "../lib/viewport";
import { type DisplayPreferences, LIVE_TRANSCRIPT_DISPLAY } from "../transcript/display";
import type { LiveTranscriptLine } from "../transcript/lines";
import {
  createLiveTranscript,
  interimOf,
  type LiveTranscriptStore,
} from "../transcript/live/create-live-transcript";
import type { SearchTarget } from "../transcript/view/cards";
import { LiveTranscriptView } from "../transcript/view/live-transcript-view";
import { Button } from "../ui/controls/button";
import { Checkbox } from "../ui/controls/check-input";
import { SearchField } from "../ui/controls/search-field";
import { Segments } from "../ui/controls/segments";
import { Line, Part } from "./part";

const SAID = [
  ["量産開始は11月9日で進めましょう。", "Ta bắt đầu sản xuất hàng loạt từ ngày 9 tháng 11."],
  [
    "圧力センサーの入荷が2週間ほど遅れると、今朝連絡がありました。",
    "Sáng nay có tin cảm biến áp suất về trễ hai tuần.",
  ],
  ["代替品の見積もりは来週の火曜までに取れますか。", "Thứ Ba tuần sau có báo giá hàng thay thế không?"],
  [
    "Dây chuyền ở Hà Nội trống từ ngày 9 tháng 11, nên có thể bắt đầu ngay.",
    "ハノイのラインは11月9日から空いています。",
  ],
  ["はい。", "Vâng."],
  [
    "The calibration steps still have to go into the checklist.",
    "校正の手順をチェックリストに入れる必要があります。",
  ],
] as const;

/** About three hours */
const MANY = 5000;
/** Japanese is spoken at about seven characters a second. */
const WORD_MS = 150;

function say(store: LiveTranscriptStore, seq: number, backfilled = false): void {
  const [text, translated] = SAID[seq % SAID.length] as (typeof SAID)[number];
  const speaker = String(Math.floor(seq / 3) % 4);
  store.onFinal(
    { seq, speaker, text, translated, tStartMs: seq * 2000, tEndMs: seq * 2000 + 1900, backfilled },
    `d${seq}`,
  );
}

function saidBefore(count: number): LiveTranscriptStore {
  const store = createLiveTranscript();
  // The first numbers stay free for what is heard late.
  for (let seq = 50; seq < 50 + count; seq++) say(store, seq);
  return store;
}

/** Talks word by word until it is stopped. */
function talk(store: LiveTranscriptStore, translating: boolean): () => void {
  let seq = (store.read().finals.at(-1)?.seq ?? 0) + 1;
  let said = 0;
  const timer = setInterval(() => {
    const [text, translated] = SAID[seq % SAID.length] as (typeof SAID)[number];
    const speaker = String(Math.floor(seq / 3) % 4);
    said += 2;
    if (said >= text.length) {
      say(store, seq);
      seq += 1;
      said = 0;
      return;
    }
    const source = text.slice(0, said);
    if (translating)
      store.onTranslationDrafts([{ id: `d${seq}`, source, translated: translated.slice(0, said), speaker }]);
    else store.onInterimDrafts([{ text: source, speaker }]);
  }, WORD_MS);
  return () => clearInterval(timer);
}

const LOOKS = ["page", "phone", "tint", "small"] as const;

/** A meeting of three hours that goes on while it is read. */
export function TranscriptPart() {
  const isPhone = useIsPhone();
  const [store, setStore] = useState(() => saidBefore(12));
  const [meeting, setMeeting] = useState(0);
  const transcript = useSyncExternalStore(store.subscribe, store.read);
  const [isTalking, setTalking] = useState(false);
  const [translating, setTranslating] = useState(false);
  const [look, setLook] = useState<(typeof LOOKS)[number]>("page");
  const [layout, setLayout] = useState<DisplayPreferences["layout"]>("stacked");
  const [contentMode, setContentMode] = useState<DisplayPreferences["contentMode"]>("bilingual");
  const [query, setQuery] = useState("");
  const [target, setTarget] = useState<SearchTarget | null>(null);
  const [marked, setMarked] = useState<ReadonlySet<string>>(new Set());

  useEffect(() => (isTalking ? talk(store, translating) : undefined), [isTalking, store, translating]);
  const [marking, setMarking] = useState({
    marked,
    isMarked: (line: LiveTranscriptLine) => marked.has(line.key),
  });
  if (marking.marked !== marked) setMarking({ marked, isMarked: ({ key }) => marked.has(key) });

  const hearLate = () => {
    const first = transcript.finals[0]?.seq ?? 0;
    for (let seq = Math.max(0, first - 50); seq < first; seq++) say(store, seq, true);
  };
  const openLongMeeting = () => {
    setStore(saidBefore(MANY));
    setMeeting(meeting + 1);
  };
  const goToThird = () =>
    setTarget({
      key: transcript.finals[Math.floor(transcript.finals.length / 3)]?.key ?? "",
      language: "original",
      occurrence: (target?.occurrence ?? 0) + 1,
    });
  return (
    <Part title="Transcript" text="Follows its end; whoever reads further up keeps the line.">
      <Line>
        <Button type="button" aria-pressed={isTalking} onClick={() => setTalking(!isTalking)}>
          {isTalking ? "話を止める" : "話し始める"}
        </Button>
        <Button type="button" onClick={openLongMeeting}>
          5000文にする
        </Button>
        <Button type="button" onClick={hearLate}>
          上に50文を足す
        </Button>
        <Button type="button" onClick={goToThird}>
          3分の1へ
        </Button>
        <Checkbox label="翻訳" checked={translating} onChange={() => setTranslating(!translating)} />
        <Checkbox
          label="左右"
          checked={layout === "columns"}
          onChange={() => setLayout(layout === "columns" ? "stacked" : "columns")}
        />
        <Checkbox
          label="訳だけ"
          checked={contentMode === "translation"}
          onChange={() => setContentMode(contentMode === "translation" ? "bilingual" : "translation")}
        />
      </Line>
      <Line>
        <Segments
          label="場所"
          value={look}
          items={LOOKS.map((id) => ({ id, label: id }))}
          onChange={setLook}
        />
        <SearchField value={query} onChange={({ target }) => setQuery(target.value)} label="検索" />
      </Line>
      <div className="h-[34rem]">
        <LiveTranscriptView
          key={meeting}
          {...transcript}
          interim={interimOf(transcript)}
          translating={translating}
          fontSize={LIVE_TRANSCRIPT_DISPLAY.default}
          layout={layout}
          contentMode={contentMode}
          compact={look === "small"}
          tint={look === "tint"}
          phoneRecording={look === "phone"}
          bleed={isPhone}
          searchQuery={query}
          searchTarget={target}
          marking={{
            isMarked: marking.isMarked,
            onToggle: ({ key }) =>
              setMarked((now) =>
                now.has(key) ? new Set([...now].filter((one) => one !== key)) : new Set([...now, key]),
              ),
            target: null,
          }}
        />
      </div>
    </Part>
  );
}

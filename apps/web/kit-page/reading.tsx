import { useState } from "react";
import { AccountIcon, BookIcon, DatabaseIcon, DocumentIcon, UsageIcon } from "../icons";
import { formatRecordingTime } from "../lib/format-recording-time";
import { Badge } from "../ui/display/badge";
import { Disclosure } from "../ui/display/disclosure";
import { EditableTitle } from "../ui/display/editable-title";
import { Meter, ProgressBar } from "../ui/display/meter";
import { Panel } from "../ui/display/panel";
import { PathCrumbs } from "../ui/display/path-crumbs";
import { PlaceList } from "../ui/display/place-list";
import { TimeSlider } from "../ui/recording/time-slider";
import { Pager } from "../ui/tables/pager";
import { TabRail } from "../ui/tabs/tab-rail";
import { Columns, Line, Part } from "./part";

const later = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export function TitlePart() {
  const [title, setTitle] = useState("新型流量計FX-2 量産スケジュール確認");
  const save = async (text: string) => {
    await later(600);
    if (text.trim() === "") return false;
    setTitle(text);
    return true;
  };
  return (
    <Part
      title="Title, disclosure"
      text="A heading is changed where it stands. What few need is folded away."
    >
      <EditableTitle title={title} label="会議名を編集" onSave={save} />
      <EditableTitle
        compact
        title="Họp rà soát tiến độ sản xuất hàng loạt lưu lượng kế FX-2 tại nhà máy Hà Nội và kế hoạch tháng 11"
        label="Sửa tên cuộc họp"
        unavailable="Không thể đổi tên khi đang lưu"
        onSave={save}
      />
      <Columns count={2}>
        <Disclosure title="書き方の希望" strong defaultOpen>
          <p className="text-ink-600">決定事項は結論から書きます。</p>
        </Disclosure>
        <Disclosure title="詳細な記録を表示（英語・システムの記録）">
          <p className="mono text-ink-600 text-xs">upstream_timeout after 30000 ms</p>
        </Disclosure>
      </Columns>
    </Part>
  );
}

const LENGTH = 3_106_000;

export function MeterPart() {
  const [at, setAt] = useState(1_308_000);
  return (
    <Part title="Meter, progress, time" text="How much is left, how far it has come, where one is.">
      <Columns count={3}>
        <Meter label="文字起こし" percent={72} valueText="168 / 600分を使用" />
        <Meter label="議事録ボット" percent={12} tone="warn" valueText="106 / 120分を使用" />
        <Meter label="AIクレジット" percent={0} tone="danger" valueText="300 / 300を使用" />
      </Columns>
      <Columns count={2}>
        <ProgressBar label="音声を送信しています" percent={64} />
        <div>
          <TimeSlider
            label="再生位置"
            valueMs={at}
            totalMs={LENGTH}
            valueText={formatRecordingTime(at)}
            skipped={[
              [372_000, 528_000],
              [2_422_000, 2_546_000],
            ]}
            onChange={setAt}
          />
          <div className="mono flex justify-between text-2xs text-ink-600">
            <span>{formatRecordingTime(at)}</span>
            <span>{formatRecordingTime(LENGTH)}</span>
          </div>
        </div>
      </Columns>
    </Part>
  );
}

const SECTIONS = [
  { id: "general", label: "一般設定", icon: <AccountIcon size={18} /> },
  { id: "minutes", label: "議事録", icon: <DocumentIcon size={18} /> },
  { id: "glossary", label: "用語集", icon: <BookIcon size={18} /> },
  { id: "usage", label: "利用状況", icon: <UsageIcon size={18} /> },
];
const PATH = [
  { id: "", label: "すべて" },
  { id: "dev", label: "開発部" },
  { id: "fx2", label: "FX-2" },
];

const PLACES = [
  {
    id: "records",
    label: "会議の記録",
    icon: <DatabaseIcon />,
    badge: <Badge tone="brand">データベース</Badge>,
  },
  {
    id: "trials",
    label: "試作の記録",
    icon: <DocumentIcon />,
    badge: <Badge>ページ</Badge>,
    openLabel: "試作の記録を開く",
  },
];

export function WayPart() {
  const [section, setSection] = useState("general");
  const [page, setPage] = useState(1);
  const [depth, setDepth] = useState(PATH.length);
  const [place, setPlace] = useState("records");
  return (
    <Part title="Ways" text="Tabs beside their panel, pages of a list, the path to a folder.">
      <Columns count={2}>
        <Panel className="grid grid-cols-[200px_minmax(0,1fr)]">
          <TabRail
            label="個人設定"
            value={section}
            items={SECTIONS}
            onRequest={setSection}
            panelId="kit-settings"
            className="border-ink-200 border-r p-3"
          />
          <div
            id="kit-settings"
            role="tabpanel"
            aria-labelledby={`kit-settings-tab-${section}`}
            className="p-6"
          >
            {SECTIONS.find(({ id }) => id === section)?.label}
          </div>
        </Panel>
        <div className="flex flex-col gap-3">
          <PathCrumbs
            label="現在の場所"
            steps={PATH.slice(0, depth)}
            onOpen={(id) => setDepth(PATH.findIndex((step) => step.id === id) + 1)}
          />
          <PlaceList
            label="保存先"
            places={PLACES}
            chosen={place}
            onChoose={setPlace}
            onOpen={() => setDepth(PATH.length)}
          />
          <Pager
            label="ページの切り替え"
            page={page}
            pageCount={5}
            onTurn={setPage}
            previousLabel="前へ"
            nextLabel="次へ"
          >
            {`${page * 20 - 19}–${Math.min(page * 20, 86)} / 86 件`}
          </Pager>
          <Line>
            <Pager
              compact
              label="ページの切り替え（短い形）"
              page={page}
              pageCount={5}
              onTurn={setPage}
              previousLabel="前のページ"
              nextLabel="次のページ"
            >
              {`${page} / 5`}
            </Pager>
          </Line>
        </div>
      </Columns>
    </Part>
  );
}

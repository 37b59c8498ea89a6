import type { ItemType } from "@rurove/desktop-contract/paths";
import { useState } from "react";
import { CommentIcon, PlusIcon, StarIcon } from "../icons";
import { Button } from "../ui/controls/button";
import { Switch } from "../ui/controls/switch";
import { Badge, type BadgeTone } from "../ui/display/badge";
import { Card } from "../ui/display/card";
import { CountBadge } from "../ui/display/count-badge";
import { EmptyState } from "../ui/display/empty-state";
import { ItemTypeSection } from "../ui/display/item-type-section";
import { ItemTypeTag } from "../ui/display/item-type-tag";
import { PageHeader } from "../ui/display/page-header";
import { Panel } from "../ui/display/panel";
import { SettingRow } from "../ui/display/setting-row";
import { Skeleton } from "../ui/display/skeleton";
import { SpeakerChip } from "../ui/display/speaker-chip";
import {
  ResponsiveCell,
  ResponsiveHeaderCell,
  ResponsiveRow,
  ResponsiveTable,
  ResponsiveTableBody,
  ResponsiveTableHead,
} from "../ui/tables/responsive-table";
import { TabBar } from "../ui/tabs/tab-bar";
import { Columns, Line, Part } from "./part";

const BADGES: [BadgeTone, string][] = [
  ["neutral", "未生成"],
  ["draft", "下書き"],
  ["approved", "承認済み"],
  ["danger", "生成失敗"],
  ["warn", "一時停止中です"],
  ["brand", "録音中"],
];

export const BadgePart = () => (
  <Part title="Badge, speaker chip" text="A state in a word; a voice in a colour.">
    <Line>
      {BADGES.map(([tone, label]) => (
        <Badge key={tone} tone={tone}>
          {label}
        </Badge>
      ))}
      <CountBadge count={128} />
    </Line>
    <Line>
      {[1, 2, 3, 4, 5, 6].map((number) => (
        <SpeakerChip key={number} index={number - 1} number={number} label={`話者${number}`} />
      ))}
      <SpeakerChip index={-1} number={null} label="話者不明" />
      <SpeakerChip index={0} number={1} name="高橋 結衣" label="話者1 高橋 結衣" />
      <SpeakerChip index={2} number={3} name="Nguyễn Thị Lan" label="話者3 Nguyễn Thị Lan" />
    </Line>
  </Part>
);

const ITEMS: {
  type: ItemType;
  label: string;
  title: string;
  owner?: string;
  due?: string;
  proofs: number;
}[] = [
  { type: "decision", label: "決定事項", title: "量産は11月9日にハノイ工場で開始する", proofs: 2 },
  {
    type: "task",
    label: "タスク",
    title: "圧力センサーの代替品の見積もりを取る",
    owner: "中村 遼",
    due: "9月29日",
    proofs: 2,
  },
  { type: "change_request", label: "変更依頼", title: "検査治具に校正手順の追加分を反映する", proofs: 1 },
  { type: "open_question", label: "未決事項", title: "代替品に切り替える判断はだれがするか", proofs: 1 },
  { type: "risk", label: "リスク", title: "センサーの遅れが2週間を超える", proofs: 1 },
  { type: "requirement", label: "要件", title: "低流量での誤差を基準の半分にする", proofs: 1 },
  { type: "other", label: "その他", title: "次回は10月2日 13:30から", proofs: 0 },
];

export const ItemPart = () => (
  <Part title="Item sections" text="One colour family a type, all of equal weight.">
    <div className="mb-3 flex flex-wrap gap-2">
      {ITEMS.map(({ type, label }) => (
        <ItemTypeTag key={type} type={type}>
          {label}
        </ItemTypeTag>
      ))}
    </div>
    <Columns count={2}>
      {ITEMS.map(({ type, label, title, owner, due, proofs }) => (
        <ItemTypeSection key={type} type={type} label={label} count={1} compact>
          <article
            className={`px-4 pt-3 pb-[11px] ${type === "decision" ? "bg-brand-soft shadow-[inset_3px_0_var(--color-brand-600)]" : ""}`}
          >
            <h4 className="font-semibold [word-break:auto-phrase]">{title}</h4>
            <footer className="mt-1.5 flex flex-wrap items-center gap-x-4 gap-y-0.5 text-xs leading-5 [text-autospace:no-autospace]">
              {owner && <Fact name="担当">{owner}</Fact>}
              {due && <Fact name="期限">{due}</Fact>}
              {proofs > 0 ? (
                <span className="ml-auto inline-flex items-center gap-1 text-brand-700">
                  <CommentIcon size={14} />
                  {`根拠 ${proofs}件`}
                </span>
              ) : (
                <span className="text-ink-500">根拠なし・連携されません</span>
              )}
            </footer>
          </article>
        </ItemTypeSection>
      ))}
    </Columns>
  </Part>
);

const Fact = ({ name, children }: { name: string; children: string }) => (
  <span>
    <span className="mr-1.5 text-ink-600">{name}</span>
    {children}
  </span>
);

const FOLDERS = [
  { name: "FX-2開発", colour: "bg-folder-green", facts: "メンバー 6人 · 会議 24件 · 9月25日" },
  { name: "営業部", colour: "bg-folder-blue", facts: "メンバー 12人 · 会議 58件 · 9月25日" },
  { name: "自分の会議", colour: null, facts: "会議 9件 · 9月18日" },
];

export const SurfacePart = () => (
  <Part title="Page header, cards" text="Paper on the desk: a border or a shadow, rarely both.">
    <PageHeader
      title="フォルダ"
      count="8件"
      stackOnPhone
      actions={
        <Button type="button" size="lg">
          <PlusIcon />
          フォルダを作る
        </Button>
      }
    />
    <Columns count={3}>
      {FOLDERS.map(({ name, colour, facts }) => (
        <Card key={name} flat={!colour} interactive={colour === "bg-folder-green"} className="px-4 py-3.5">
          <div className="flex items-center gap-2 font-semibold">
            {colour && <i className={`size-2.5 rounded-[3px] ${colour}`} />}
            {name}
          </div>
          <p className="num mt-1 text-ink-600 text-xs">{facts}</p>
        </Card>
      ))}
    </Columns>
  </Part>
);

const TABS = [
  { id: "all", label: "すべて", count: 42 },
  { id: "decision", label: "決定事項", count: 12 },
  { id: "task", label: "タスク", count: 18 },
  { id: "question", label: "未決事項", count: 0 },
];

export function TabPart() {
  const [tab, setTab] = useState("all");
  return (
    <Part title="Tabs" text="The underline is the only mark.">
      <TabBar value={tab} onChange={setTab} items={TABS} scrollHint="canvas" />
    </Part>
  );
}

const DELETED = [
  { title: "採用面接のふりかえり", folder: "自分の会議", date: "2026年9月18日 18:02", length: "24分" },
  { title: "朝会", folder: "営業部", date: "2026年9月17日 09:20", length: "12分" },
];

export function TablePart() {
  const [keepsAudio, setKeepsAudio] = useState(true);
  return (
    <Part title="Table, setting row" text="Rows of 48 px; figures right, everything else left.">
      <Panel className="overflow-clip">
        <ResponsiveTable label="削除した会議">
          <ResponsiveTableHead>
            <ResponsiveHeaderCell>会議</ResponsiveHeaderCell>
            <ResponsiveHeaderCell>フォルダ</ResponsiveHeaderCell>
            <ResponsiveHeaderCell>削除日時</ResponsiveHeaderCell>
            <ResponsiveHeaderCell numeric>時間</ResponsiveHeaderCell>
            <ResponsiveHeaderCell className="w-[138px]">
              <span className="sr-only">操作</span>
            </ResponsiveHeaderCell>
          </ResponsiveTableHead>
          <ResponsiveTableBody>
            {DELETED.map(({ title, folder, date, length }) => (
              <ResponsiveRow key={title}>
                <ResponsiveCell kind="primary">{title}</ResponsiveCell>
                <ResponsiveCell label="フォルダ">{folder}</ResponsiveCell>
                <ResponsiveCell label="削除日時" className="num">
                  {date}
                </ResponsiveCell>
                <ResponsiveCell label="時間" numeric>
                  {length}
                </ResponsiveCell>
                <ResponsiveCell kind="actions">
                  <Button type="button" size="sm">
                    復元
                  </Button>
                </ResponsiveCell>
              </ResponsiveRow>
            ))}
          </ResponsiveTableBody>
        </ResponsiveTable>
      </Panel>
      <Panel>
        <ul>
          <SettingRow
            title="音声の保存"
            description="録音した会議の音声を残し、議事録の確認中に聞き直せるようにします。"
            control={<Switch aria-label="音声の保存" checked={keepsAudio} onChange={setKeepsAudio} />}
          />
          <SettingRow title="保存期間" indent control={<span className="num text-ink-600">90日</span>} />
        </ul>
      </Panel>
    </Part>
  );
}

export const EmptyPart = () => (
  <Part title="Empty state, loading" text="Says what will be here and how it gets here.">
    <Columns count={2}>
      <Panel className="-my-0 py-0 [&>div]:py-10">
        <EmptyState
          icon={<StarIcon size={32} strokeWidth={1.4} />}
          line="お気に入りはまだありません。各会議の星アイコンから追加できます。"
        />
      </Panel>
      <Panel className="grid gap-3 p-6">
        <Skeleton className="h-3 w-[30%]" />
        <Skeleton className="h-9" />
        <Skeleton className="h-9" />
        <Skeleton className="h-9" />
      </Panel>
    </Columns>
  </Part>
);

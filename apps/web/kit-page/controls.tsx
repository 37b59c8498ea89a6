import { useState } from "react";
import {
  CalendarIcon,
  ChevronDownIcon,
  ChevronRightIcon,
  GlobeIcon,
  ListIcon,
  LockIcon,
  MicrophoneIcon,
  PipWindowIcon,
  SearchIcon,
  SparkleIcon,
} from "../icons";
import { BUTTON_SIZES, Button, type ButtonLook } from "../ui/controls/button";
import { Checkbox, RadioButton } from "../ui/controls/check-input";
import { DoneToggle } from "../ui/controls/done-toggle";
import { FormField } from "../ui/controls/form-field";
import { IconButton } from "../ui/controls/icon-button";
import { SearchField } from "../ui/controls/search-field";
import { Segments } from "../ui/controls/segments";
import { Select } from "../ui/controls/select";
import { Switch } from "../ui/controls/switch";
import { TextArea } from "../ui/controls/text-area";
import { TextInput } from "../ui/controls/text-input";
import { ToolButton } from "../ui/controls/tool-button";
import { Columns, Line, nothing, Part } from "./part";

const VARIANTS: [ButtonLook["variant"], string][] = [
  ["primary", "承認"],
  ["default", "編集"],
  ["ghost", "解除"],
  ["danger", "削除"],
  ["dangerSolid", "削除する"],
  ["edit", "編集中"],
  ["editOutline", "元に戻す"],
  ["draft", "下書き"],
  ["preview", "プレビュー"],
  ["locked", "送信"],
];

const Variants = ({ disabled = false }: { disabled?: boolean }) =>
  VARIANTS.map(([variant, label]) => (
    <Button key={variant} type="button" variant={variant} disabled={disabled}>
      {variant === "locked" && <LockIcon />}
      {label}
    </Button>
  ));

export const ButtonPart = () => (
  <Part title="Button" text="One primary a view. Sizes sm, md, lg.">
    <Line label="通常">
      <Variants />
    </Line>
    <Line label="無効">
      <Variants disabled />
    </Line>
    <Line label="大きさ">
      {BUTTON_SIZES.map((size) => (
        <span key={size} className="contents">
          <Button type="button" variant="primary" size={size}>
            <MicrophoneIcon />
            録音を開始
          </Button>
          <Button type="button" size={size}>
            キャンセル
          </Button>
        </span>
      ))}
      <Button type="button" className="outline-2 outline-brand-600 outline-offset-2">
        フォーカス
      </Button>
    </Line>
    <Line>
      <div className="flex flex-wrap items-center gap-2.5 rounded-card bg-brand-gradient px-4 py-3">
        {[false, true].map((disabled) => (
          <span key={String(disabled)} className="contents">
            <Button type="button" variant="inverse" disabled={disabled}>
              録音を開始
            </Button>
            <Button type="button" variant="onDark" disabled={disabled}>
              あとで
            </Button>
          </span>
        ))}
      </div>
      <IconButton label="検索">
        <SearchIcon size={20} />
      </IconButton>
      <IconButton label="AIアシスタント" aria-pressed>
        <SparkleIcon size={20} />
      </IconButton>
      <IconButton label="次の月" disabled>
        <ChevronRightIcon size={20} />
      </IconButton>
      <ToolButton>
        <GlobeIcon size={18} />
        日本語
        <ChevronDownIcon size={14} />
      </ToolButton>
      <ToolButton aria-label="小さい画面" aria-pressed>
        <PipWindowIcon size={20} />
      </ToolButton>
    </Line>
  </Part>
);

export function ChoicePart() {
  const [audience, setAudience] = useState("link");
  const [view, setView] = useState<"list" | "calendar">("list");
  const [on, setOn] = useState(true);
  const [off, setOff] = useState(false);
  return (
    <Part title="Choice" text="Boxes and radio buttons in the action colour; a switch acts at once.">
      <Columns count={3}>
        <div>
          <Checkbox label="文字起こしを含める" defaultChecked />
          <Checkbox label="音声を含める" />
          <Checkbox label="組織の設定で使えません" disabled />
        </div>
        <div className="grid gap-2">
          <RadioButton
            layout="row"
            name="audience"
            label="リンクを知っている人"
            description="サインインは不要です"
            checked={audience === "link"}
            onChange={() => setAudience("link")}
          />
          <RadioButton
            layout="row"
            name="audience"
            label="組織の全員"
            description="組織のアカウントで見られます"
            checked={audience === "tenant"}
            onChange={() => setAudience("tenant")}
          />
        </div>
        <Line>
          <Switch aria-label="オン" checked={on} onChange={setOn} />
          <Switch aria-label="オフ" checked={off} onChange={setOff} />
          <Switch aria-label="無効" checked onChange={nothing} disabled />
          <DoneToggle done={on} stamp="済" label="対応済み" onToggle={() => setOn(!on)} />
          <Segments
            label="表示"
            value={view}
            onChange={setView}
            items={[
              {
                id: "list",
                label: (
                  <>
                    <ListIcon />
                    リスト
                  </>
                ),
              },
              {
                id: "calendar",
                label: (
                  <>
                    <CalendarIcon />
                    カレンダー
                  </>
                ),
              },
            ]}
          />
        </Line>
      </Columns>
    </Part>
  );
}

export const FieldPart = () => (
  <Part title="Fields" text="44 px, or 36 px in bars. Caption above, hint below.">
    <Columns count={3}>
      <FormField label="会議名" hint="空欄のままにすると、会議後にAIが内容から命名します。">
        <TextInput placeholder="例：週次営業定例" />
      </FormField>
      <FormField label="フォーカス">
        <TextInput
          defaultValue="週次営業定例"
          className="border-brand-600 shadow-[0_0_0_2px_var(--color-brand-600)]"
        />
      </FormField>
      <FormField label="フォルダ">
        <Select>
          <option>自分の会議</option>
        </Select>
      </FormField>
      <FormField label="会議の背景">
        <TextArea rows={2} defaultValue="FX-2の量産に向けた、日程の確認です。" />
      </FormField>
      <FormField label="使えない項目">
        <TextInput defaultValue="FX-2開発" disabled />
      </FormField>
      <FormField label="検索">
        <SearchField label="会議名で検索" wrapperClassName="w-full" />
      </FormField>
    </Columns>
  </Part>
);

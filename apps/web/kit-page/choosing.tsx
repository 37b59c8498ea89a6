import { useState } from "react";
import { DocumentIcon, FiltersIcon, WaveformIcon } from "../icons";
import { ComboBox, type ComboOption } from "../ui/combo/combo-box";
import { OptionSelect } from "../ui/combo/option-select";
import { Button } from "../ui/controls/button";
import { RadioButton } from "../ui/controls/check-input";
import { Chip } from "../ui/controls/chip";
import { FormField } from "../ui/controls/form-field";
import { RemovableChip } from "../ui/controls/removable-chip";
import { TextInput } from "../ui/controls/text-input";
import { TriStateCheckbox } from "../ui/controls/tri-state-checkbox";
import { FilterSheet } from "../ui/dialogs/filter-sheet";
import { ChooseFile } from "../ui/files/choose-file";
import { DropArea } from "../ui/files/drop-area";
import { FileField } from "../ui/files/file-field";
import { ChipStrip } from "../ui/tabs/chip-strip";
import { Columns, Line, Part } from "./part";

const CHANNELS: ComboOption[] = [
  "#fx2-開発",
  "#fx2-量産準備",
  "#品質改善",
  "#設計レビュー（非公開）",
  "#全社連絡",
].map((label) => ({ value: label, label }));

const SOUNDS: Record<string, string> = { both: "PC音声とマイク", mic: "マイクのみ" };

export function ComboPart() {
  const [channel, setChannel] = useState<ComboOption | null>(CHANNELS[0] ?? null);
  const [text, setText] = useState(CHANNELS[0]?.label ?? "");
  const [parent, setParent] = useState("PROJ-");
  const [sound, setSound] = useState("both");
  return (
    <Part title="Combo box, notes" text="Finds one of many by typing. What is wrong stands below its field.">
      <Columns count={3}>
        <ComboBox
          label="投稿先チャンネル"
          value={channel?.value ?? null}
          inputValue={text}
          options={CHANNELS}
          placeholder={channel?.label}
          emptyText="該当するチャンネルがありません"
          onFocus={() => setText("")}
          onInputValue={setText}
          onChoose={(option) => {
            setChannel(option);
            setText(option.label);
          }}
          onBlur={() => setText(channel?.label ?? "")}
        />
        <ComboBox
          label="親課題"
          value={null}
          inputValue={parent}
          options={[]}
          allowCustomValue
          invalid={!/^PROJ-\d+$/.test(parent)}
          message="課題キーを PROJ-123 の形で入力してください。"
          emptyText="候補はありません"
          onInputValue={setParent}
          onChoose={({ label }) => setParent(label)}
        />
        <OptionSelect
          label={`録音する音声: ${SOUNDS[sound]}`}
          listLabel="録音する音声"
          value={sound}
          groups={[
            {
              options: Object.entries(SOUNDS).map(([value, label]) => ({
                value,
                label,
                lead: <WaveformIcon size={20} />,
                hint: "会議の途中でも変えられます",
              })),
            },
          ]}
          onChoose={setSound}
        >
          {SOUNDS[sound]}
        </OptionSelect>
        <FormField label="新しいパスワード" hint="12文字以上で、数字を含めてください。" error="短すぎます。">
          <TextInput type="password" defaultValue="rurove" />
        </FormField>
      </Columns>
    </Part>
  );
}

const PEOPLE = ["中村 遼", "森 千夏", "Nguyễn Thị Lan"];
const STATES = ["すべて", "下書き", "生成失敗", "連携できなかった会議", "お気に入り"];

export function ChipPart() {
  const [people, setPeople] = useState(PEOPLE);
  const [picked, setPicked] = useState([true, false, false]);
  const [state, setState] = useState("すべて");
  const [isOpen, setOpen] = useState(false);
  const count = picked.filter(Boolean).length;
  return (
    <Part
      title="Chips, mixed box"
      text="Filters on phones; people who were chosen; all, some or none of a list."
    >
      <div className="max-w-[390px]">
        <ChipStrip
          label="状態で絞り込む"
          value={state}
          tools={
            <Button
              type="button"
              variant="ghost"
              className="h-touch px-2 text-xs"
              onClick={() => setOpen(true)}
            >
              <FiltersIcon size={18} />
              絞り込み
            </Button>
          }
        >
          {STATES.map((name) => (
            <Chip key={name} aria-pressed={name === state} onClick={() => setState(name)}>
              {name}
            </Chip>
          ))}
        </ChipStrip>
      </div>
      {isOpen && (
        <FilterSheet
          title="絞り込み"
          closeLabel="閉じる"
          clearLabel="条件をクリア"
          onClear={() => setState("すべて")}
          showLabel="29件を表示"
          onClose={() => setOpen(false)}
        >
          <div>
            {STATES.map((name) => (
              <RadioButton
                key={name}
                name="kit-state"
                label={name}
                checked={name === state}
                onChange={() => setState(name)}
              />
            ))}
          </div>
        </FilterSheet>
      )}
      <Line>
        {people.map((name) => (
          <RemovableChip
            key={name}
            removeLabel={`${name}を外す`}
            onRemove={() => setPeople(people.filter((one) => one !== name))}
          >
            {name}
          </RemovableChip>
        ))}
        <RemovableChip touch removeLabel="高橋 結衣を外す" onRemove={() => setPeople(PEOPLE)}>
          高橋 結衣
        </RemovableChip>
      </Line>
      <Line>
        <TriStateCheckbox
          label="タスクをすべて選択"
          checked={count === picked.length}
          mixed={count > 0 && count < picked.length}
          onChange={(all) => setPicked(picked.map(() => all))}
        />
        {picked.map((isPicked, index) => (
          <input
            key={PEOPLE[index]}
            type="checkbox"
            className="ui-check-input"
            aria-label={`タスク ${index + 1}`}
            checked={isPicked}
            onChange={() => setPicked(picked.map((one, at) => (at === index ? !one : one)))}
          />
        ))}
      </Line>
    </Part>
  );
}

export function FilePart() {
  const [file, setFile] = useState<Pick<File, "name"> | null>({
    name: "展示会打ち合わせ_2026-09-17_第二会議室_録音データ.m4a",
  });
  const [notes, setNotes] = useState<File | null>(null);
  return (
    <Part title="Files" text="Only the stem of a name is cut, never its ending.">
      <Columns count={2}>
        <FileField
          label="音声・動画ファイル"
          chooseLabel="ファイルを選択"
          emptyText="選択されていません"
          file={file}
          icon={<WaveformIcon />}
          hint="MP3・WAV・M4A・MP4 など。処理後、認識サービスの一時ファイルを削除します。"
          onChoose={setFile}
        />
        <DropArea onDrop={([dropped]) => setNotes(dropped ?? null)}>
          <DocumentIcon size={32} strokeWidth={1.4} className="text-ink-400" />
          <b aria-live="polite" className="font-semibold text-md">
            {notes?.name ?? "ここに議事録のファイルをドロップ"}
          </b>
          <ChooseFile label="議事録のファイル" onChoose={([chosen]) => setNotes(chosen ?? null)}>
            ファイルを選択
          </ChooseFile>
        </DropArea>
      </Columns>
    </Part>
  );
}

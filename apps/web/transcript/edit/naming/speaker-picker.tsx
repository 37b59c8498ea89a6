import { SPEAKER_UNKNOWN } from "@rurove/api-client/resources/transcript";
import { type CompositionEvent, type KeyboardEvent, type ReactNode, useEffect, useId, useState } from "react";
import { isComposing } from "../../../lib/is-composing";
import { useSelected } from "../../../lib/store";
import { useIsPhone } from "../../../lib/viewport";
import { useTranslations } from "../../../messages";
import { getApiClient } from "../../../service/registry";
import { AnchoredPopover, BottomSheet, Button, RadioButton, SearchField } from "../../../ui";
import type { SpeakerLabel } from "../../speakers/resolve-speaker-labels";
import { useSpeakerLabelText } from "../../speakers/speaker-label-text";
import type { FocusTarget } from "../editor-state";
import { ChoiceList } from "./choice-list";
import { createMemberSearch } from "./create-member-search";
import type { Naming, SpeakerChoice } from "./create-naming";
import type { SpeakerPick } from "./naming-state";
import { SpeakerNameChip } from "./speaker-button";
import { firstChoice, speakerChoices } from "./speaker-choices";

interface SpeakerPickerProps {
  id: string;
  sessionId: string;
  picker: SpeakerPick;
  naming: Naming;
  /** Of the sentence that was pressed, or the first of the card */
  label: SpeakerLabel;
  text: string;
  /** The first of these places in the editor that is there */
  findAnchor: (places: readonly FocusTarget[]) => HTMLElement | null;
}

/** Who spoke: somebody else of this meeting, a member, or a new name. */
export function SpeakerPicker({
  id,
  sessionId,
  picker,
  naming,
  label,
  text,
  findAnchor,
}: SpeakerPickerProps) {
  const t = useTranslations("common.transcriptEdit.speakers");
  const edit = useTranslations("common.transcriptEdit");
  const isPhone = useIsPhone();
  const [anchor] = useState(() =>
    findAnchor([
      `${picker.isSentence ? "sentence-speaker" : "speaker"}:${picker.anchor}`,
      `row:${picker.anchor}`,
    ]),
  );
  // It stays on its side while the list grows and shrinks, or the field would move away from what is being typed.
  const [side] = useState(() => anchor && sideWithRoom(anchor));
  const reset = picker.isSentence ? null : naming.resetOf(picker.key);

  const content = (
    <>
      {picker.isSentence && (
        <div className="px-4 pt-3 max-sm:px-0">
          <h3 className="font-semibold text-xs">{t("sentence.title")}</h3>
          <p className="truncate text-ink-600 text-xs">{t("sentence.quote", { text })}</p>
        </div>
      )}
      <PickerList sessionId={sessionId} picker={picker} naming={naming}>
        <PickerScope picker={picker} naming={naming} label={label} />
      </PickerList>
    </>
  );
  const foot = (
    <>
      <p className="phrase min-w-0 flex-1 text-ink-600 text-xs">{t("foot")}</p>
      {reset && (
        <Button type="button" className="flex-none" onClick={() => naming.choose({ reset: true })}>
          {reset.label}
        </Button>
      )}
    </>
  );

  if (isPhone)
    return (
      <BottomSheet
        tall
        title={t("picker")}
        closeLabel={edit("close")}
        onClose={() => naming.close(true)}
        returnFocus={anchor}
        footer={foot}
      >
        {content}
      </BottomSheet>
    );
  if (!anchor || !side) return null;
  return (
    <AnchoredPopover
      id={id}
      anchor={anchor}
      label={t("picker")}
      width={352}
      align="start"
      side={side}
      keepsSide
      onClose={() => naming.close(false)}
      onEscape={() => naming.close(true)}
      className="flex max-h-[520px] flex-col overflow-hidden p-0"
    >
      {content}
      <div className="flex flex-none items-center gap-2 border-ink-200 border-t px-4 py-2.5">{foot}</div>
    </AnchoredPopover>
  );
}

const sideWithRoom = (anchor: HTMLElement): "top" | "bottom" => {
  const { top, bottom } = anchor.getBoundingClientRect();
  return window.innerHeight - bottom >= top ? "bottom" : "top";
};

/** Whether only this paragraph changes or everything that the speaker said */
function PickerScope({ picker, naming, label }: Pick<SpeakerPickerProps, "picker" | "naming" | "label">) {
  const t = useTranslations("common.transcriptEdit.speakers");
  const name = useId();
  const sentence = naming.scopeSentence(picker);
  const counts = {
    paragraph: picker.ids.length,
    all: naming.affected({ ...picker, scope: "all" }).length,
  };
  const option = (scope: SpeakerPick["scope"], text: ReactNode) => (
    <RadioButton
      name={name}
      checked={picker.scope === scope}
      onChange={() => naming.setScope(scope)}
      className="min-h-8 w-full *:last:flex-1 max-sm:min-h-touch"
      label={
        <span className="flex items-center gap-2">
          <span className="min-w-0 flex-1">{text}</span>
          <span className="num text-ink-600">{t("scope.count", { count: counts[scope] })}</span>
        </span>
      }
    />
  );
  return (
    <div className="px-4 pt-3 empty:hidden max-sm:px-0">
      {picker.isPart && (
        <fieldset>
          <legend className="font-semibold text-xs">{t("scope.label")}</legend>
          {option("paragraph", t("scope.paragraph"))}
          {option("all", t.rich("scope.all", { speaker: () => <SpeakerNameChip label={label} /> }))}
        </fieldset>
      )}
      {sentence && (
        <p aria-live="polite" className="num mt-0.5 text-ink-600 text-xs">
          {sentence}
        </p>
      )}
    </div>
  );
}

interface PickerListProps extends Pick<SpeakerPickerProps, "sessionId" | "picker" | "naming"> {
  /** Stands above the search, and Enter chooses from there as well */
  children: ReactNode;
}

function PickerList({ sessionId, picker, naming, children }: PickerListProps) {
  const t = useTranslations("common.transcriptEdit.speakers");
  const hintId = useId();
  const isPhone = useIsPhone();
  const labelText = useSpeakerLabelText();
  const [typed, setTyped] = useState("");
  const [committed, setCommitted] = useState("");
  const [isExpanded, setExpanded] = useState(false);
  const [members] = useState(() => createMemberSearch(getApiClient(), sessionId));
  useEffect(() => members.dispose, [members]);
  const found = useSelected(members, (state) => state);
  const query = committed.trim();

  const speakers = naming.shownSpeakers();
  const choices = speakerChoices({
    ...found,
    typed,
    query,
    isExpanded,
    others: speakers.filter(({ label }) => label.key !== picker.key && label.key !== SPEAKER_UNKNOWN),
    usedNames: speakers.flatMap(({ label }) => label.name ?? []),
    numberText: ({ number }) => t("number", { n: number ?? 0 }),
  });
  const first = firstChoice(choices);

  const commit = (text: string) => {
    setCommitted(text);
    members.search(text.trim());
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== "Enter" || isComposing(event.nativeEvent)) return;
    // Buttons have an Enter of their own.
    if (!(event.target instanceof HTMLInputElement)) return;
    event.preventDefault();
    if (first) naming.choose(first);
  };
  const nameOf = (choice: SpeakerChoice): string => {
    if ("reset" in choice) return "";
    if ("key" in choice.to) {
      const { key } = choice.to;
      const speaker = speakers.find(({ label }) => label.key === key);
      return speaker ? labelText(speaker.label) : "";
    }
    const { name } = choice.to;
    const member = "member" in choice ? choice.member : undefined;
    if (!member) return t("list.add", { name });
    return `${name}${member === found.options?.me?.id ? t("list.me") : ""}`;
  };

  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only listens to its fields
    <div className="contents" onKeyDown={onKeyDown}>
      {children}
      <div className="px-4 py-2.5 max-sm:px-0">
        <SearchField
          label={t("search")}
          wrapperClassName="w-full"
          autoComplete="off"
          data-autofocus={isPhone ? undefined : ""}
          aria-describedby={first ? hintId : undefined}
          value={typed}
          onChange={(event) => {
            setTyped(event.target.value);
            if (!isComposing(event.nativeEvent)) commit(event.target.value);
          }}
          onCompositionEnd={(event: CompositionEvent<HTMLInputElement>) => commit(event.currentTarget.value)}
        />
        {first && (
          <span id={hintId} className="sr-only">
            {t("enterHint", { row: nameOf(first) })}
          </span>
        )}
      </div>
      <div className="scroller-2 min-h-0 flex-1 border-ink-200 border-t pb-2 max-sm:-mx-2">
        <ChoiceList
          choices={choices}
          first={first}
          isSentence={picker.isSentence}
          mergesAll={picker.scope === "all"}
          showsPicks={isExpanded && query === ""}
          onChoose={naming.choose}
          onMore={() => (isExpanded || query !== "" ? void members.loadMore() : setExpanded(true))}
        />
      </div>
    </div>
  );
}

import type { ReactNode } from "react";
import { useTranslations } from "../../../messages";
import { Kbd } from "../../../ui";
import type { ShownSpeaker, SpeakerChoice } from "./create-naming";
import { SpeakerNameChip } from "./speaker-button";
import type { MemberRow, SpeakerChoices } from "./speaker-choices";
import { type CheckedName, SPEAKER_NAME_MAX_CODE_POINTS } from "./speaker-names";

interface ChoiceListProps {
  choices: SpeakerChoices;
  first: SpeakerChoice | null;
  isSentence: boolean;
  mergesAll: boolean;
  /** The members stand in the order in which they are chosen most. */
  showsPicks: boolean;
  onChoose: (choice: SpeakerChoice) => void;
  onMore: () => void;
}

/** Everybody who may have spoken, in groups. */
export function ChoiceList({
  choices,
  first,
  isSentence,
  mergesAll,
  showsPicks,
  onChoose,
  onMore,
}: ChoiceListProps) {
  const t = useTranslations("common.transcriptEdit.speakers");
  const { named, members, more, added, unnamed } = choices;
  const isFirst = (choice: SpeakerChoice) => JSON.stringify(choice) === JSON.stringify(first);

  const speakerRow = ({ label, count }: ShownSpeaker) => {
    const choice = { to: { key: label.key } };
    return (
      <ChoiceRow key={label.key} isFirst={isFirst(choice)} onChoose={() => onChoose(choice)}>
        <SpeakerNameChip label={label} />
        <span className="num ml-auto text-ink-600 text-xs">{t("list.count", { count })}</span>
      </ChoiceRow>
    );
  };
  const memberRow = (row: MemberRow) => {
    const { member, isMe, name } = row;
    const choice = { to: { name }, member: member.id };
    return (
      <ChoiceRow
        key={member.id}
        isFirst={isFirst(choice)}
        checked={row}
        tip={member.email}
        onChoose={() => onChoose(choice)}
      >
        <span className="grid size-6 flex-none place-items-center rounded-full bg-ink-200 font-semibold text-ink-700 text-xs">
          {[...(name || member.display_name)][0]}
        </span>
        <span className="min-w-0">
          {name || member.display_name}
          {isMe && t("list.me")}
        </span>
      </ChoiceRow>
    );
  };

  const isEmpty = named.length + members.length + more + unnamed.length === 0 && !added;
  if (isEmpty) return <p className="phrase px-2 py-3 text-ink-600">{t("list.empty")}</p>;
  return (
    <>
      {named.length > 0 && <ChoiceGroup title={t("list.meeting")}>{named.map(speakerRow)}</ChoiceGroup>}
      {members.length + more > 0 && (
        <ChoiceGroup title={t("list.members")} hint={showsPicks ? t("list.byPicks") : undefined}>
          {members.map(memberRow)}
          {more > 0 && (
            <button
              type="button"
              onClick={onMore}
              className="min-h-control-sm w-full rounded-control px-2 text-left text-brand-600 hover:bg-ink-100 max-sm:min-h-touch"
            >
              {t("list.more", { count: more })}
            </button>
          )}
        </ChoiceGroup>
      )}
      {added && (
        <div className="pt-1.5">
          <ChoiceRow
            isFirst={isFirst({ to: { name: added.name } })}
            checked={added}
            onChoose={() => onChoose({ to: { name: added.name } })}
          >
            {t("list.add", { name: added.name })}
          </ChoiceRow>
        </div>
      )}
      {unnamed.length > 0 && (
        <ChoiceGroup
          title={t("list.unnamed")}
          hint={mergesAll && !isSentence ? t("list.mergeHint") : undefined}
        >
          {unnamed.map(speakerRow)}
        </ChoiceGroup>
      )}
    </>
  );
}

const ChoiceGroup = ({ title, hint, children }: { title: string; hint?: string; children: ReactNode }) => (
  <section>
    <h3 className="flex flex-wrap gap-x-2 px-2 pt-2.5 pb-1 font-semibold text-ink-700 text-xs">
      {title}
      {hint && <small className="font-normal text-ink-600 text-xs">{hint}</small>}
    </h3>
    {children}
  </section>
);

interface ChoiceRowProps {
  isFirst: boolean;
  /** A name that can't be given says why. */
  checked?: CheckedName;
  tip?: string;
  onChoose: () => void;
  children: ReactNode;
}

function ChoiceRow({ isFirst, checked, tip, onChoose, children }: ChoiceRowProps) {
  const t = useTranslations("common.transcriptEdit.speakers");
  const problem =
    checked?.problem &&
    {
      long: t("list.tooLong", { max: SPEAKER_NAME_MAX_CODE_POINTS }),
      characters: t("list.badCharacters"),
    }[checked.problem];
  return (
    <button
      type="button"
      disabled={Boolean(problem)}
      title={problem || tip}
      aria-keyshortcuts={isFirst ? "Enter" : undefined}
      onClick={onChoose}
      className={`flex min-h-control-sm w-full flex-wrap items-center gap-2 rounded-control px-2 py-[5px] text-left hover:bg-ink-100 disabled:bg-transparent disabled:text-ink-500 max-sm:min-h-touch ${isFirst ? "bg-ink-100" : ""}`}
    >
      {children}
      {isFirst && (
        <span aria-hidden="true" className="ml-0.5 max-sm:hidden">
          <Kbd>Enter</Kbd>
        </span>
      )}
      {problem && <small className="basis-full text-danger-600 text-xs">{problem}</small>}
    </button>
  );
}

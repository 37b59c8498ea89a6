import { type KeyboardEvent, useEffect, useId, useMemo, useRef, useState } from "react";
import { isComposing } from "../../lib/is-composing";
import { useSelected } from "../../lib/store";
import { useTranslations } from "../../messages";
import { getApiClient } from "../../service/registry";
import { Button, ComboField, RemovableChip, useKeptFocus } from "../../ui";
import { createRecipientSearch } from "./create-recipient-search";

interface RecipientPickerProps {
  sessionId: string;
  /** In the order in which they were chosen */
  selected: readonly string[];
  disabled: boolean;
  /** For the thumb */
  touch: boolean;
  onChange: (ids: string[]) => void;
}

/** Finds the members who may see a meeting, by name or address. */
export function RecipientPicker({ sessionId, selected, disabled, touch, onChange }: RecipientPickerProps) {
  const t = useTranslations("common.sharing");
  const id = useId();
  const client = getApiClient();
  const search = useMemo(() => createRecipientSearch(client, sessionId), [client, sessionId]);
  const { users, next, isLoading, hasFailed, known } = useSelected(search, (found) => found);
  const [text, setText] = useState("");
  const [isOpen, setOpen] = useState(false);
  const [active, setActive] = useState<string | null>(null);
  const picker = useRef<HTMLDivElement>(null);
  useKeptFocus(picker);

  useEffect(() => search.open(), [search]);
  useEffect(() => void search.lookUp(selected), [search, selected]);

  const nameOf = (member: string) => known[member]?.display_name || known[member]?.email || t("otherMember");
  const toggle = (member: string) =>
    onChange(selected.includes(member) ? selected.filter((one) => one !== member) : [...selected, member]);
  const find = (words: string) => {
    setActive(null);
    search.search(words);
  };
  const open = () => {
    if (isOpen || disabled) return;
    setOpen(true);
    find(text);
    if (touch) picker.current?.scrollIntoView({ block: "start" });
  };
  const close = () => {
    setOpen(false);
    setActive(null);
    search.end();
  };
  const move = (step: 1 | -1) => {
    open();
    const place = users.findIndex((user) => user.id === active) + step;
    if (place >= users.length) search.loadMore();
    // Above the first one there is the field itself.
    else setActive(users[place]?.id ?? null);
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (isComposing(event.nativeEvent)) return;
    if (event.key === "ArrowDown" || event.key === "ArrowUp") move(event.key === "ArrowDown" ? 1 : -1);
    else if (event.key === "Enter") {
      if (active !== null) toggle(active);
      else if (hasFailed) find(text);
    } else if (event.key === "Escape" && isOpen) {
      // What stands around it stays open.
      event.stopPropagation();
      close();
    } else return;
    event.preventDefault();
  };

  const state = () => {
    if (isLoading) return t("searchLoading");
    if (hasFailed) return <span role="alert">{t("peopleError")}</span>;
    return users.length === 0 && t("noPeople");
  };
  const foot = (
    <div className="flex flex-wrap items-center gap-x-3 gap-y-1 px-2.5 py-2 text-ink-600 empty:hidden">
      {state() && (
        <p role="status" className="phrase">
          {state()}
        </p>
      )}
      {hasFailed && (
        <Button type="button" size="sm" className="max-sm:min-h-touch" onClick={() => find(text)}>
          {t("retry")}
        </Button>
      )}
      {next && !hasFailed && (
        <Button
          type="button"
          size="sm"
          className="max-sm:min-h-touch"
          busy={isLoading}
          onClick={search.loadMore}
        >
          {t("more")}
        </Button>
      )}
    </div>
  );
  return (
    <div ref={picker} className="flex scroll-mt-2 flex-col gap-1.5">
      {selected.length > 0 && (
        <ul aria-label={t("selectedPeople", { count: selected.length })} className="flex flex-wrap gap-1.5">
          {selected.map((member) => (
            <li key={member} className="flex max-w-full">
              <RemovableChip
                touch={touch}
                disabled={disabled}
                removeLabel={t("removePerson", { name: nameOf(member) })}
                onRemove={() => toggle(member)}
              >
                {nameOf(member)}
              </RemovableChip>
            </li>
          ))}
        </ul>
      )}
      <ComboField
        search
        label={t("searchPeople")}
        labelHidden
        isOpen={isOpen}
        onClose={close}
        listFloats={!touch}
        list={{
          id,
          groups: [
            {
              options: users.map(({ id: member, display_name, email }) => ({
                value: member,
                label: display_name || email,
                hint: display_name && email,
                disabled,
              })),
            },
          ],
          value: selected,
          active,
          foot,
          onChoose: toggle,
          className: "max-h-64",
        }}
        disabled={disabled}
        placeholder={t("searchPeople")}
        value={text}
        onFocus={open}
        onClick={open}
        onBlur={close}
        onChange={(event) => {
          setText(event.target.value);
          setOpen(true);
          find(event.target.value);
        }}
        onKeyDown={onKeyDown}
      />
    </div>
  );
}

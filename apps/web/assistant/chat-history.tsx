import {
  ASSISTANT_TITLE_MAX_LENGTH,
  type AssistantConversation,
} from "@rurove/api-client/resources/assistant";
import { type FormEvent, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { CloseIcon } from "../icons";
import { formatDateTimeForLocale, useDisplayTimeZone } from "../lib/format";
import { useTranslations } from "../messages";
import { useChange } from "../saving/use-change";
import { Button, FormField, IconButton, isEscape, PopoverMenu, TextInput } from "../ui";
import type { AssistantController } from "./use-assistant";
import { usePresetName } from "./use-question-text";

/** The member's chats about this meeting, whichever page they began on. */
export function ChatHistory({ controller }: { controller: AssistantController }) {
  const t = useTranslations("common.assistant");
  const close = useTranslations("common.adminInteraction")("close");
  const { conversations, conversation, openChat, showHistory } = controller;
  const [hasFailed, setFailed] = useState(false);
  const section = useRef<HTMLElement>(null);
  const focusStart = () => {
    const { activeElement, body } = document;
    if (activeElement === body || section.current?.contains(activeElement))
      section.current?.querySelector("button")?.focus();
  };
  const open = async (id: string) => setFailed(!(await openChat(id)));
  return (
    <section ref={section} aria-label={t("history")} className="scroller-2.5 min-h-0 flex-1 pt-3 pb-5">
      <div className="flex items-center pl-2">
        <h3 className="mr-auto font-semibold">{t("history")}</h3>
        <IconButton label={close} size="sm" className="max-sm:size-touch" onClick={() => showHistory(false)}>
          <CloseIcon />
        </IconButton>
      </div>
      {hasFailed && (
        <p role="alert" className="px-2 py-1 text-danger-600 text-xs">
          {t("openFailed")}
        </p>
      )}
      {conversations.length === 0 ? (
        <p className="phrase px-2 py-3 text-ink-600">{t("historyEmpty")}</p>
      ) : (
        <ul className="mt-2 grid gap-1">
          {conversations.map((chat) => (
            <Chat
              key={chat.id}
              chat={chat}
              isCurrent={chat.id === conversation}
              controller={controller}
              onOpen={() => void open(chat.id)}
              // It takes along the button that was pressed.
              onDeleted={focusStart}
            />
          ))}
        </ul>
      )}
    </section>
  );
}

interface ChatProps {
  chat: AssistantConversation;
  isCurrent: boolean;
  controller: AssistantController;
  onOpen: () => void;
  onDeleted: () => void;
}

function Chat({ chat, isCurrent, controller, onOpen, onDeleted }: ChatProps) {
  const t = useTranslations("common.assistant");
  const locale = useLocale();
  const zone = useDisplayTimeZone();
  const presetName = usePresetName();
  // Whoever asks to delete it keeps the name that he is typing.
  const [isRenaming, setRenaming] = useState(false);
  const [isDeleting, setDeleting] = useState(false);
  const { title, first_preset, first_question, last_at, count } = chat;
  const name = title ?? (first_preset ? presetName(first_preset) : (first_question ?? t("presetRetired")));
  const date = formatDateTimeForLocale(last_at, locale, zone).split(" ")[0] ?? "";
  const row = useRef<HTMLLIElement>(null);
  /** The answer may come long after somebody has turned to the next question. */
  const focusRow = () => {
    if (row.current?.contains(document.activeElement)) row.current.querySelector("button")?.focus();
  };
  return (
    <li ref={row} className={`rounded-control px-2 ${isCurrent ? "bg-brand-soft" : "hover:bg-ink-50"}`}>
      <div className="flex items-center gap-1">
        <button
          type="button"
          aria-current={isCurrent || undefined}
          className="min-w-0 flex-1 py-2 text-left"
          onClick={onOpen}
        >
          <span dir="auto" className="block truncate font-medium">
            {name}
          </span>
          <span className={`num block text-xs ${isCurrent ? "text-brand-700" : "text-ink-600"}`}>
            {t("historyMeta", { date, count })}
            {isCurrent && ` · ${t("historyCurrent")}`}
          </span>
        </button>
        <PopoverMenu
          label={t("menu")}
          triggerClassName="max-sm:size-touch"
          items={[
            { key: "rename", label: t("rename"), onSelect: () => setRenaming(true) },
            { key: "delete", label: t("delete"), danger: true, onSelect: () => setDeleting(true) },
          ]}
        />
      </div>
      {isRenaming && (
        <Renaming
          id={chat.id}
          name={name}
          controller={controller}
          onClose={() => {
            focusRow();
            setRenaming(false);
          }}
        />
      )}
      {isDeleting && (
        <Deleting
          id={chat.id}
          name={name}
          controller={controller}
          onClose={() => {
            focusRow();
            setDeleting(false);
          }}
          onDeleted={onDeleted}
        />
      )}
    </li>
  );
}

interface ChangeProps {
  id: string;
  name: string;
  controller: AssistantController;
  onClose: () => void;
}

function Renaming({ id, name, controller, onClose }: ChangeProps) {
  const t = useTranslations("common.assistant");
  const [title, setTitle] = useState(name.slice(0, ASSISTANT_TITLE_MAX_LENGTH));
  const newest = useRef(title);
  const { isBusy, error, run } = useChange();
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    const isDone = title.trim() && (await run(controller.renaming(id, name, title)));
    // Whoever has typed on meanwhile isn't done.
    if (isDone && newest.current === title) onClose();
  };
  return (
    <form className="pb-2.5" onSubmit={submit}>
      <FormField label={t("renameLabel")} error={error !== null && t("renameFailed")}>
        <TextInput
          autoFocus
          dir="auto"
          controlSize="sm"
          value={title}
          maxLength={ASSISTANT_TITLE_MAX_LENGTH}
          onFocus={({ target }) => target.select()}
          onChange={({ target }) => {
            newest.current = target.value;
            setTitle(target.value);
          }}
          onKeyDown={(event) => {
            if (!isEscape(event.nativeEvent)) return;
            event.preventDefault();
            onClose();
          }}
        />
      </FormField>
      <div className="mt-2 flex justify-end gap-2">
        <Button type="button" onClick={onClose}>
          {t("cancel")}
        </Button>
        <Button variant="draft" busy={isBusy} disabled={!title.trim()}>
          {t("renameSave")}
        </Button>
      </div>
    </form>
  );
}

function Deleting({ id, name, controller, onClose, onDeleted }: ChangeProps & { onDeleted: () => void }) {
  const t = useTranslations("common.assistant");
  const { isBusy, error, run } = useChange();
  const remove = () => {
    const { onDone, ...deletion } = controller.deletion(id, name);
    return run({
      ...deletion,
      onDone() {
        onDone?.();
        onDeleted();
      },
    });
  };
  return (
    <div className="pb-2.5">
      <p role="alert" className="phrase">
        {t(error !== null ? "deleteFailed" : "deleteConfirm")}
      </p>
      <div className="mt-2 flex justify-end gap-2">
        <Button type="button" autoFocus onClick={onClose}>
          {t("cancel")}
        </Button>
        <Button type="button" variant="danger" busy={isBusy} onClick={() => void remove()}>
          {t("deleteYes")}
        </Button>
      </div>
    </div>
  );
}

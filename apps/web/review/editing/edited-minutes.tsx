import type { MinutesProfile } from "@rurove/api-client/minutes-profiles";
import type { MinutesItem } from "@rurove/api-client/resources/minutes";
import { memo, useCallback, useLayoutEffect, useMemo, useRef, useState } from "react";
import { useLocale } from "use-intl";
import { FlexibleMinutesDocument } from "../../document/flexible-minutes-document";
import { type BodyLine, readMinutesBody } from "../../document/minutes-body";
import {
  itemSectionsOf,
  type LinePlace,
  MinutesDocumentView,
  Prose,
} from "../../document/minutes-document-view";
import { MinutesItemCard } from "../../document/minutes-item-card";
import { useItemFields } from "../../document/use-item-fields";
import { detectMinutesProfile } from "../../document/vocabulary";
import { PlusIcon } from "../../icons";
import { useSteadyActions } from "../../lib/use-steady-actions";
import { useTranslations } from "../../messages";
import { Button } from "../../ui";
import { ItemFields, TypeSelect } from "./item-fields";
import { type EditedLines, LineField } from "./line-field";
import {
  addItem,
  changeItem,
  changeItemType,
  type MinutesEdit,
  remove,
  takeBack,
  writeCorrectedLines,
} from "./minutes-edit";
import { RemovedLine } from "./removed-line";
import type { MinutesEditing } from "./use-minutes-editing";

interface EditedMinutesProps {
  edit: MinutesEdit;
  editing: Pick<MinutesEditing, "change" | "openItem" | "setOpenItem" | "problem">;
  bodyMarkdown: string;
  fontSize: number;
}

/** The minutes while they are corrected: every line stays where it was read. */
export function EditedMinutes({ edit, editing, bodyMarkdown, fontSize }: EditedMinutesProps) {
  const t = useTranslations("common.review");
  const locale = useLocale();
  const { change, openItem, setOpenItem } = editing;
  const profile = useMemo(() => detectMinutesProfile(bodyMarkdown), [bodyMarkdown]);
  const area = useRef<HTMLDivElement>(null);
  /** What gets the focus as soon as it is there */
  const nextFocus = useRef<string | null>(null);

  useLayoutEffect(() => {
    const target = nextFocus.current && area.current?.querySelector<HTMLElement>(nextFocus.current);
    if (!target) return;
    nextFocus.current = null;
    target.focus();
  });
  // Also when saving has opened one, because it lacks its title.
  useLayoutEffect(() => {
    const fields = openItem && area.current?.querySelector(`[data-item="${CSS.escape(openItem)}"]`);
    if (!fields) return;
    fields.scrollIntoView({ block: "nearest" });
    fields.querySelector("textarea")?.focus({ preventScroll: true });
  }, [openItem]);
  const { problem } = editing;
  useLayoutEffect(() => {
    if (problem?.kind !== "untitled" || !openItem) return;
    const place = `[data-item="${CSS.escape(openItem)}"] [data-item-title]`;
    area.current?.querySelector<HTMLElement>(place)?.focus();
  }, [problem, openItem]);

  const add = () => {
    const key = crypto.randomUUID();
    change((now) => addItem(now, "task", key));
    setOpenItem(key);
  };
  const removal = {
    removed: edit.removed,
    remove(key: string) {
      // The button that was pressed goes with it; the one that brings it back is the next of interest.
      nextFocus.current = `[data-removed="${CSS.escape(key)}"] button`;
      if (openItem === key) setOpenItem(null);
      change((now) => remove(now, key));
    },
    render: (key: string, title: string) => (
      <RemovedLine
        key={key}
        itemKey={key}
        title={title}
        onTakeBack={() => {
          nextFocus.current = `:is([data-section="${CSS.escape(key)}"], [data-item="${CSS.escape(key)}"]) textarea, ${rowOf(key)}`;
          change((now) => takeBack(now, key));
        }}
      />
    ),
  };
  const setType = (key: string, type: MinutesItem["type"]) => {
    // It moves to the items of its new type, and the keyboard with it.
    nextFocus.current = `${placeOf(key)} select`;
    change((now) => changeItemType(now, key, type, profile));
  };
  const actions = useSteadyActions({ open: setOpenItem, remove: removal.remove, setType });
  const row = (item: MinutesItem) => {
    const key = item.document_key;
    if (edit.removed.includes(key)) return removal.render(key, item.title);
    if (key !== openItem) return <EditableRow key={key} item={item} profile={profile} actions={actions} />;
    return (
      <ItemFields
        key={key}
        item={item}
        profile={profile}
        lacksTitle={editing.problem?.kind === "untitled"}
        onChange={(part) => change((now) => changeItem(now, key, part))}
        onType={(type) => setType(key, type)}
        onDelete={() => removal.remove(key)}
        onDone={() => {
          nextFocus.current = rowOf(key);
          setOpenItem(null);
        }}
      />
    );
  };

  const renderWords = useWordFields({
    read: () => edit.lines,
    write: (lines) => change((now) => ({ ...now, lines })),
  });
  const items = useMemo(() => new Map(edit.items.map((item) => [item.document_key, item])), [edit.items]);

  const { document } = edit;
  if (document)
    return (
      <div ref={area}>
        {/* Phones have a line of their own above. */}
        <p lang={locale} className="phrase -mt-6 mb-1.5 h-[18px] text-ink-600 text-xs max-sm:hidden">
          {t("minutesEditHint")}
        </p>
        <FlexibleMinutesDocument
          editing
          document={document}
          fontSize={fontSize}
          onChange={(next, items) => {
            change((now) => {
              const changed = { ...now, document: next };
              if (!items) return changed;
              if ("item" in items) return changeItem(changed, items.item, { [items.field]: items.value });
              const like = now.items.find(({ document_key }) => document_key === items.like);
              return addItem(changed, like?.type ?? "task", items.addItem);
            });
            // What is typed next belongs into it.
            if (items && "addItem" in items) setOpenItem(items.addItem);
          }}
          itemOf={(key) => items.get(key)}
          removal={removal}
          renderItem={(key) => {
            const item = items.get(key);
            return item && row(item);
          }}
          renderText={(content, onContent) => <EditedText content={content} onContent={onContent} />}
        />
      </div>
    );

  return (
    <div ref={area} data-edited-text="">
      <p lang={locale} className="phrase -mt-6 mb-1.5 h-[18px] truncate text-ink-600 text-xs">
        {t("documentEditHelp")}
      </p>
      <MinutesDocumentView
        content={edit.lines}
        fontSize={fontSize}
        renderWords={renderWords}
        itemsHead={
          <div
            lang={locale}
            className="flex items-center gap-2 wide-sheet:flex-col wide-sheet:items-start wide-sheet:gap-0.5"
          >
            <h2 className="mr-auto font-semibold text-[1.143em] leading-[1.625]">{t("itemSection")}</h2>
            <Button type="button" size="sm" data-add-item="" onClick={add}>
              <PlusIcon size={14} />
              {t("addItem")}
            </Button>
          </div>
        }
        itemSections={itemSectionsOf(edit.items, profile, row, edit.removed)}
      />
    </div>
  );
}

interface EditedTextProps {
  content: string;
  onContent?: (content: string) => void;
}

/**
 * A text of structured minutes. Its lines are not read after each key: half a word means something else than the whole.
 */
function EditedText({ content, onContent }: EditedTextProps) {
  const [lines, setLines] = useState<readonly BodyLine[]>(() => readMinutesBody(content));
  const [written, setWritten] = useState(content);
  // Somebody else has changed it.
  if (content !== written) {
    setWritten(content);
    setLines(readMinutesBody(content));
  }
  const renderWords = useWordFields({
    read: () => lines,
    write(next) {
      const text = writeCorrectedLines(next);
      setLines(next);
      setWritten(text);
      onContent?.(text);
    },
  });
  return (
    <div data-edited-text="">
      <Prose lines={lines.filter(({ kind }) => kind !== "blank")} section={null} renderWords={renderWords} />
    </div>
  );
}

/** Draws the fields of a text. The same function for good, so that a key draws one of them. */
function useWordFields(lines: EditedLines) {
  const text = useSteadyActions(lines);
  return useCallback(
    (line: BodyLine, place: LinePlace) => <LineField text={text} line={line} place={place} />,
    [text],
  );
}

interface EditableRowProps {
  item: MinutesItem;
  profile: MinutesProfile;
  actions: {
    open: (documentKey: string) => void;
    remove: (documentKey: string) => void;
    setType: (documentKey: string, type: MinutesItem["type"]) => void;
  };
}

/** An item as it is read; its tools lie over it, so that nothing moves. */
const EditableRow = memo(function EditableRow({ item, profile, actions }: EditableRowProps) {
  const t = useTranslations("common.review");
  const locale = useLocale();
  const fields = useItemFields(profile);
  const count = item.evidence_segment_ids.length;
  const open = () => actions.open(item.document_key);
  return (
    <div data-item-place={item.document_key} className="group @container relative">
      <MinutesItemCard
        itemKey={item.document_key}
        title={item.title}
        detail={item.detail}
        fields={fields.filled(item)}
        fallbackTitle={t("itemTitle")}
        selected={false}
        onSelect={open}
        evidence={null}
        note={count > 0 ? t("evidenceCount", { count }) : item.no_source && t("noSource")}
      />
      {/* Neither over the ring of the focus nor over the line below; in a narrow pane not over the title either */}
      <div className="absolute top-0.5 right-0.5 flex @max-lg:top-auto @max-lg:bottom-0.5 h-[35px] items-center gap-1 bg-linear-90 from-transparent to-24px to-ink-50 pr-1.5 pl-8 opacity-0 group-focus-within:opacity-100 group-hover:opacity-100">
        <Button type="button" size="sm" lang={locale} onClick={open}>
          {t("edit")}
        </Button>
        <TypeSelect
          type={item.type}
          profile={profile}
          onType={(type) => actions.setType(item.document_key, type)}
        />
        <Button
          type="button"
          variant="danger"
          size="sm"
          lang={locale}
          onClick={() => actions.remove(item.document_key)}
        >
          {t("delete")}
        </Button>
      </div>
    </div>
  );
});

const placeOf = (documentKey: string) => `[data-item-place="${CSS.escape(documentKey)}"]`;
const rowOf = (documentKey: string) => `${placeOf(documentKey)} [role="button"]`;

import type { MinutesProfile } from "@rurove/api-client/minutes-profiles";
import { memo, useDeferredValue, useEffect, useMemo, useRef, useState } from "react";
import { changeLine, labelOf } from "../../document/minutes-body";
import { itemSectionsOf, MinutesDocumentView } from "../../document/minutes-document-view";
import { MinutesItemCard } from "../../document/minutes-item-card";
import { Pressable } from "../../document/pressable";
import { useItemFields } from "../../document/use-item-fields";
import { detectMinutesProfile } from "../../document/vocabulary";
import { ChevronRightIcon, PlusIcon } from "../../icons";
import { useSteadyActions } from "../../lib/use-steady-actions";
import { useTranslations } from "../../messages";
import { BottomSheet, Button, TextArea, useSuccess } from "../../ui";
import { beginAtEnd } from "../editing/item-fields";
import {
  addItem,
  changeItem,
  changeItemType,
  type MinutesEdit,
  remove,
  takeBack,
} from "../editing/minutes-edit";
import { RemovedLine } from "../editing/removed-line";
import type { MinutesEditing } from "../editing/use-minutes-editing";
import { ItemSheet } from "./item-sheet";

interface PhoneEditedMinutesProps {
  edit: MinutesEdit;
  editing: Pick<MinutesEditing, "change" | "openItem" | "setOpenItem" | "problem">;
  bodyMarkdown: string;
  fontSize: number;
}

/** The minutes while they are corrected on a phone: whatever is tapped opens in a sheet. */
export function PhoneEditedMinutes({ edit, editing, bodyMarkdown, fontSize }: PhoneEditedMinutesProps) {
  const t = useTranslations("common.review");
  const profile = useMemo(() => detectMinutesProfile(bodyMarkdown), [bodyMarkdown]);
  const [tapped, setTapped] = useState<{ key: number; name: string } | null>(null);
  const { change, openItem, setOpenItem } = editing;
  const { showSuccess, toast } = useSuccess();
  const item = edit.items.find(({ document_key }) => document_key === openItem);
  const line = edit.lines.find(({ key }) => key === tapped?.key);
  const shown = useDeferredValue(edit);
  const removed = useRef<string | null>(null);
  // As soon as it stands in the place of the item that the sheet was opened from.
  useEffect(() => {
    const takesBack = document.querySelector<HTMLElement>(`[data-removed="${removed.current}"] button`);
    if (!takesBack || !shown) return;
    removed.current = null;
    takesBack.focus();
  }, [shown]);
  const actions = useSteadyActions({
    tap: (key: number, name: string | null) => setTapped({ key, name: name ?? t("documentBody") }),
    open: setOpenItem,
    add() {
      const key = crypto.randomUUID();
      change((now) => addItem(now, "task", key));
      setOpenItem(key);
    },
    takeBack: (key: string) => change((now) => takeBack(now, key)),
  });

  return (
    <>
      {toast}
      <TappableMinutes
        edit={shown}
        profile={profile}
        fontSize={fontSize}
        tappedLine={line?.key ?? null}
        openItem={openItem}
        actions={actions}
      />
      {item && (
        <ItemSheet
          item={item}
          profile={profile}
          lacksTitle={editing.problem?.kind === "untitled"}
          onChange={(part) => change((now) => changeItem(now, item.document_key, part))}
          onType={(type) => change((now) => changeItemType(now, item.document_key, type, profile))}
          onDelete={() => {
            setOpenItem(null);
            removed.current = item.document_key;
            change((now) => remove(now, item.document_key));
          }}
          onApply={() => {
            setOpenItem(null);
            showSuccess(t("phone.applied"));
          }}
          onClose={() => setOpenItem(null)}
        />
      )}
      {line && tapped && (
        <BottomSheet
          title={t("phone.proseEditTitle")}
          subtitle={tapped.name}
          closeLabel={t("document.close")}
          onClose={() => setTapped(null)}
          footer={
            <Button
              type="button"
              variant="primary"
              size="lg"
              className="w-full"
              onClick={() => setTapped(null)}
            >
              {t("phone.proseApply")}
            </Button>
          }
        >
          <TextArea
            ref={beginAtEnd}
            data-autofocus
            aria-label={tapped.name}
            rows={5}
            value={line.text}
            className="leading-prose"
            onChange={({ target }) =>
              change((now) => ({
                ...now,
                lines: changeLine(now.lines, line.key, target.value.replace(/\s*\n\s*/g, " ")),
              }))
            }
          />
        </BottomSheet>
      )}
    </>
  );
}

interface TappableMinutesProps {
  edit: MinutesEdit;
  profile: MinutesProfile;
  fontSize: number;
  tappedLine: number | null;
  openItem: string | null;
  actions: {
    tap: (line: number, name: string | null) => void;
    open: (documentKey: string) => void;
    add: () => void;
    takeBack: (documentKey: string) => void;
  };
}

/** The text behind the sheet. A key in the sheet doesn't wait for it. */
const TappableMinutes = memo(function TappableMinutes({
  edit,
  profile,
  fontSize,
  tappedLine,
  openItem,
  actions,
}: TappableMinutesProps) {
  const t = useTranslations("common.review");
  const fields = useItemFields(profile);
  return (
    <MinutesDocumentView
      content={edit.lines}
      fontSize={fontSize}
      renderWords={(one, { section }) => (
        <Pressable
          pressed={one.key === tappedLine}
          onPress={() => actions.tap(one.key, labelOf(one) || section)}
          className="-mx-1.5 block min-h-[1lh] rounded-tag bg-ink-100/60 px-1.5"
        >
          {one.text}
        </Pressable>
      )}
      itemsHead={
        <div className="flex items-center gap-2">
          <h2 className="mr-auto font-semibold text-[1.143em] leading-[1.625]">{t("itemSection")}</h2>
          <Button type="button" size="sm" className="min-h-touch" onClick={actions.add}>
            <PlusIcon size={14} />
            {t("addItem")}
          </Button>
        </div>
      }
      itemSections={itemSectionsOf(
        edit.items,
        profile,
        (one) =>
          edit.removed.includes(one.document_key) ? (
            <RemovedLine
              key={one.document_key}
              itemKey={one.document_key}
              title={one.title}
              onTakeBack={actions.takeBack}
            />
          ) : (
            <MinutesItemCard
              key={one.document_key}
              itemKey={one.document_key}
              title={one.title}
              detail={one.detail}
              fields={fields.filled(one)}
              fallbackTitle={t("itemTitle")}
              selected={one.document_key === openItem}
              onSelect={() => actions.open(one.document_key)}
              evidence={null}
              action={<ChevronRightIcon className="mt-2 text-ink-500" />}
            />
          ),
        edit.removed,
      )}
    />
  );
});

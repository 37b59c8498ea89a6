import type { MinutesBlock, MinutesItem, StructuredMinutes } from "@rurove/api-client/resources/minutes";
import { clsx } from "clsx";
import { type CSSProperties, Fragment, memo, type ReactNode } from "react";
import { PlusIcon, TrashIcon } from "../icons";
import { unlessSelecting } from "../lib/unless-selecting";
import { useSteadyActions } from "../lib/use-steady-actions";
import { useTranslations } from "../messages";
import { Button, IconButton, ScrollRegion } from "../ui";
import { factsLook } from "./minutes-document-view";
import { MinutesSection } from "./minutes-section";
import { Pressable } from "./pressable";
import { addItemTo, changeSection, type ItemsChange, itemKeysIn } from "./structured-minutes";
import { isAbsent } from "./vocabulary";
import { besideWords, WordsField } from "./words-field";

interface FlexibleMinutesDocumentProps {
  document: StructuredMinutes;
  editing?: boolean;
  onChange?: (document: StructuredMinutes, change?: ItemsChange) => void;
  fontSize?: number;
  /** Draws a text block; with `onChange` it is corrected. */
  renderText: (content: string, onChange?: (content: string) => void) => ReactNode;
  renderItem: (documentKey: string) => ReactNode;
  /** Rows of tables are pressed where it is given. */
  onSelectItem?: (documentKey: string) => void;
  /** What a pressed row opens */
  renderDetail?: (documentKey: string) => ReactNode;
  expandedItemKey?: string | null;
  itemOf: (documentKey: string) => MinutesItem | undefined;
  removal?: Removal;
}

/** What becomes of sections and rows that are removed while editing. They stay in the document until it is saved. */
interface Removal {
  /** By key */
  removed: readonly string[];
  remove: (key: string) => void;
  /** Stands in the place of what was removed. */
  render: (key: string, title: string) => ReactNode;
}

/** Minutes of a template with a layout of its own: topics that repeat, items within the text, items as rows. */
export function FlexibleMinutesDocument(props: FlexibleMinutesDocumentProps) {
  const { document, editing = false, onChange, fontSize, removal } = props;
  const t = useTranslations("common.flexibleMinutes");
  const words = (label: string, value: string, change: (text: string) => void, className?: string) =>
    editing ? (
      <WordsField
        label={label}
        value={value}
        className={className}
        onChange={(text) => change(text.replace(/\s*\n\s*/g, " "))}
      />
    ) : (
      value
    );
  const changeMetadata = (place: number, value: string) =>
    onChange?.({
      ...document,
      metadata: document.metadata.map((entry, index) => (index === place ? { ...entry, value } : entry)),
    });

  return (
    <div style={{ fontSize }}>
      <h2 className="-mt-1 mb-3.5 font-semibold text-[1.286em] leading-normal">
        {words(t("title"), document.title, (title) => onChange?.({ ...document, title }))}
      </h2>
      <dl className={factsLook}>
        {document.metadata.map(({ label, value }, index) => (
          <Fragment key={label}>
            <dt className={besideWords}>{label}</dt>
            <dd>{words(label, value, (text) => changeMetadata(index, text))}</dd>
          </Fragment>
        ))}
      </dl>
      {document.sections.map((section) => {
        const setBlocks = (blocks: MinutesBlock[], change?: ItemsChange) =>
          onChange?.(changeSection(document, section.key, { blocks }), change);
        if (removal?.removed.includes(section.key))
          return (
            <div key={section.key} className="-mx-2 mt-6 overflow-hidden rounded-control">
              {removal.render(section.key, section.title)}
            </div>
          );
        return (
          <MinutesSection
            key={section.key}
            data-section={section.key}
            heading={
              <div className="flex items-center gap-x-4 wide-sheet:-mr-3 wide-sheet:flex-wrap wide-sheet:gap-x-1">
                <h3 className="min-w-0 flex-1 font-semibold text-[1.143em] leading-[1.625] wide-sheet:mr-2.5 wide-sheet:basis-full">
                  {words(t("sectionTitle"), section.title, (title) =>
                    onChange?.(changeSection(document, section.key, { title })),
                  )}
                </h3>
                {editing && (
                  <>
                    <Button
                      type="button"
                      size="sm"
                      className="max-sm:min-h-touch"
                      onClick={() => {
                        const { blocks, change } = withNewItem(section.blocks);
                        setBlocks(blocks, change);
                      }}
                    >
                      <PlusIcon size={14} />
                      {t("addItem")}
                    </Button>
                    <IconButton
                      label={t("removeSection")}
                      size="sm"
                      className="-ml-2 max-sm:size-touch wide-sheet:ml-0"
                      onClick={() => removal?.remove(section.key)}
                    >
                      <TrashIcon />
                    </IconButton>
                  </>
                )}
              </div>
            }
          >
            <Blocks {...props} blocks={section.blocks} onBlocks={setBlocks} />
          </MinutesSection>
        );
      })}
    </div>
  );
}

/** Of the kind of its neighbours */
function withNewItem(blocks: readonly MinutesBlock[]) {
  const key = crypto.randomUUID();
  const like = itemKeysIn(blocks).at(-1) ?? null;
  return { blocks: addItemTo(blocks, key), change: { addItem: key, like } };
}

interface BlocksProps extends FlexibleMinutesDocumentProps {
  blocks: readonly MinutesBlock[];
  onBlocks: (blocks: MinutesBlock[], change?: ItemsChange) => void;
}

function Blocks({ blocks, onBlocks, ...props }: BlocksProps) {
  const { editing = false, renderText, renderItem } = props;
  const t = useTranslations("common.flexibleMinutes");
  const replace = (index: number, block: MinutesBlock, change?: ItemsChange) =>
    onBlocks(blocks.toSpliced(index, 1, block), change);

  return blocks.map((block, index) => {
    switch (block.kind) {
      case "text":
        return (
          // biome-ignore lint/suspicious/noArrayIndexKey: a text has no other name, and texts never move
          <Fragment key={index}>
            {renderText(
              block.content,
              editing ? (content) => replace(index, { ...block, content }) : undefined,
            )}
          </Fragment>
        );
      case "item":
        return (
          <div key={block.document_key} className="my-2 overflow-hidden rounded-card border border-ink-200">
            {renderItem(block.document_key)}
          </div>
        );
      case "table":
        return <ItemTable key={block.columns.map(({ field }) => field).join()} {...props} block={block} />;
      case "group":
        return (
          <section key={block.key} className="mt-5 wide-sheet:first:mt-0">
            <h4 className="mb-[3px] font-semibold">
              {editing ? (
                <WordsField
                  label={t("groupTitle")}
                  value={block.title}
                  onChange={(title) => replace(index, { ...block, title: title.replace(/\s*\n\s*/g, " ") })}
                />
              ) : (
                block.title
              )}
            </h4>
            <Blocks
              {...props}
              blocks={block.blocks}
              onBlocks={(inner, change) => replace(index, { ...block, blocks: inner }, change)}
            />
            {editing && (
              <Button
                type="button"
                variant="ghost"
                size="sm"
                className="mt-1.5 -ml-2 text-brand-700 max-sm:min-h-touch"
                onClick={() => {
                  const { blocks: inner, change } = withNewItem(block.blocks);
                  replace(index, { ...block, blocks: inner }, change);
                }}
              >
                <PlusIcon size={14} />
                {t("addGroupItem")}
              </Button>
            )}
          </section>
        );
    }
    return null;
  });
}

interface ItemTableProps extends FlexibleMinutesDocumentProps {
  block: Extract<MinutesBlock, { kind: "table" }>;
}

/** Items as rows; on phones each is a card. */
function ItemTable({ block: { columns, rows }, ...props }: ItemTableProps) {
  const { editing = false, itemOf, onSelectItem, expandedItemKey, renderDetail, document, onChange } = props;
  const { removal } = props;
  const review = useTranslations("common.review");
  const actions = useSteadyActions({
    select: (key: string) => onSelectItem?.(key),
    change: (key: string, field: string, value: string) => onChange?.(document, { item: key, field, value }),
    remove: (key: string) => removal?.remove(key),
  });
  return (
    <div className="@container mt-2 overflow-hidden rounded-card border border-ink-200">
      <ScrollRegion label={columns.map(({ label }) => label).join(" ")}>
        <table
          // A narrow sheet has room for a few short columns, though not for many.
          style={{ "--needed": `${columns.length * 7.5}rem` } as CSSProperties}
          className="w-full table-fixed text-left sm:min-w-(--needed) max-sm:block [&_td]:px-3 [&_td]:first:pl-4 max-sm:[&_td]:px-4 [&_th]:px-3 [&_th]:first:pl-4"
        >
          <thead className="max-sm:hidden">
            <tr className="border-ink-200 border-b text-[0.857em] text-ink-600 *:py-1.5 *:font-normal">
              {columns.map(({ label, field }, index) => (
                <th
                  key={field}
                  scope="col"
                  // Only what a row is about needs more room than the others; it may also begin with a name.
                  className={index === 0 && field === "title" ? "w-1/2 @max-lg:w-2/5" : undefined}
                >
                  {label}
                </th>
              ))}
              {editing && <th className="w-12" aria-label={review("delete")} />}
            </tr>
          </thead>
          <tbody className="divide-y divide-ink-200 max-sm:block">
            {rows.map((key, index) => {
              const isOpen = expandedItemKey === key;
              if (removal?.removed.includes(key))
                return (
                  <tr key={key} className="max-sm:block">
                    <td colSpan={columns.length + 1} className="p-0! max-sm:block">
                      {removal.render(key, nameOf(itemOf(key), columns))}
                    </td>
                  </tr>
                );
              return (
                <Fragment key={key}>
                  <ItemRow
                    itemKey={key}
                    item={itemOf(key)}
                    columns={columns}
                    n={index + 1}
                    editing={editing}
                    isPressable={!editing && onSelectItem !== undefined}
                    isOpen={isOpen}
                    actions={actions}
                  />
                  {isOpen && !editing && renderDetail && (
                    <tr className="border-t-0! bg-brand-soft shadow-[inset_3px_0_var(--color-brand-600)] max-sm:block">
                      <td colSpan={columns.length} className="pb-2.5 max-sm:block">
                        {renderDetail(key)}
                      </td>
                    </tr>
                  )}
                </Fragment>
              );
            })}
          </tbody>
        </table>
      </ScrollRegion>
    </div>
  );
}

/** What its row says first */
const nameOf = (item: MinutesItem | undefined, columns: readonly { field: string }[]): string =>
  columns.map(({ field }) => item?.[field as "title"] ?? "").find((words) => words.trim()) ?? "";

interface ItemRowProps {
  itemKey: string;
  item: MinutesItem | undefined;
  columns: Extract<MinutesBlock, { kind: "table" }>["columns"];
  /** Counts the rows, from 1. */
  n: number;
  editing: boolean;
  isPressable: boolean;
  isOpen: boolean;
  actions: {
    select: (key: string) => void;
    change: (key: string, field: string, value: string) => void;
    remove: (key: string) => void;
  };
}

const ItemRow = memo(function ItemRow(props: ItemRowProps) {
  const { itemKey, item, columns, n, editing, isPressable, isOpen, actions } = props;
  const t = useTranslations("common.flexibleMinutes");
  const review = useTranslations("common.review");
  const select = () => actions.select(itemKey);
  const cell = (label: string, field: string, column: number) => {
    const value = item?.[field as "title"] ?? "";
    if (editing)
      return (
        <WordsField
          label={t("cell", { column: label, row: n })}
          value={value}
          data-item-title={field === "title" || undefined}
          className="-my-1 py-1"
          onChange={(next) => actions.change(itemKey, field, next)}
        />
      );
    const words = isAbsent(value) ? "" : value;
    if (column > 0 || !isPressable) return words;
    return (
      <Pressable pressed={isOpen} onPress={select}>
        {words || "–"}
      </Pressable>
    );
  };
  return (
    <tr
      data-item={itemKey}
      onClick={isPressable ? unlessSelecting(select) : undefined}
      className={clsx(
        "align-top max-sm:grid max-sm:grid-cols-2 max-sm:gap-y-1 max-sm:py-2",
        isPressable && "cursor-pointer",
        isOpen
          ? "bg-brand-soft [&>td]:first:shadow-[inset_3px_0_var(--color-brand-600)]"
          : isPressable && "hover:bg-ink-50",
      )}
    >
      {columns.map(({ label, field }, column) => (
        <td
          key={field}
          className={clsx(
            "whitespace-pre-line py-2.5 max-sm:py-0.5",
            column === 0 && "font-medium [word-break:auto-phrase] max-sm:col-span-2",
          )}
        >
          {column > 0 && <span className="block text-[0.857em] text-ink-600 sm:hidden">{label}</span>}
          {cell(label, field, column)}
        </td>
      ))}
      {editing && (
        <td className="py-1">
          <IconButton
            label={review("delete")}
            size="sm"
            className="max-sm:size-touch"
            onClick={() => actions.remove(itemKey)}
          >
            <TrashIcon />
          </IconButton>
        </td>
      )}
    </tr>
  );
});

import type { MinutesContent, MinutesItem } from "@rurove/api-client/resources/minutes";
import type { TranscriptSegment } from "@rurove/api-client/resources/transcript";
import { type ReactNode, useMemo, useState } from "react";
import { useLocale } from "use-intl";
import { CommentIcon } from "../icons";
import { useTranslations } from "../messages";
import { Button, ITEM_TYPE_ICONS } from "../ui";
import { type EvidenceSource, evidenceSourcesOf } from "./evidence-sources";
import { FlexibleMinutesDocument } from "./flexible-minutes-document";
import { readMinutesBody } from "./minutes-body";
import { itemSectionsOf, MinutesDocumentView, Prose } from "./minutes-document-view";
import { MinutesItemCard } from "./minutes-item-card";
import { useItemFields } from "./use-item-fields";
import { detectMinutesProfile, isAbsent, itemHeadingOf } from "./vocabulary";

/** The way from the minutes to what was said */
export interface EvidenceLinks {
  transcript: readonly TranscriptSegment[];
  selectedItem: string | null;
  selectedSegments: readonly string[];
  onItem: (item: MinutesItem) => void;
  onSegments: (segmentIds: readonly string[]) => void;
  /** On phones: opens the statements in a sheet instead. */
  onEvidence?: (item: MinutesItem) => void;
}

interface ReadMinutesProps {
  minutes: MinutesContent;
  fontSize?: number;
  /** Without it the minutes are text and nothing else: whoever reads them doesn't see what was said. */
  links?: EvidenceLinks;
  /** Stands beside each item. */
  itemAction?: (item: MinutesItem) => ReactNode;
}

const NO_TRANSCRIPT: readonly TranscriptSegment[] = [];
const NO_SEGMENTS: readonly string[] = [];

/** Minutes as they are read, whoever wrote them in whichever form. */
export function ReadMinutes({ minutes, fontSize, links, itemAction }: ReadMinutesProps) {
  const { items, structured_content: document, body_markdown } = minutes;
  const { transcript = NO_TRANSCRIPT, selectedItem = null, selectedSegments = NO_SEGMENTS } = links ?? {};
  const t = useTranslations("common.review");
  const locale = useLocale();
  const [areFolded, setFolded] = useState(false);
  const profile = useMemo(() => detectMinutesProfile(body_markdown), [body_markdown]);
  const fields = useItemFields(profile);
  const sources = useMemo(() => evidenceSourcesOf(transcript, items), [transcript, items]);
  const known = useMemo(() => new Set(transcript.map(({ id }) => id)), [transcript]);

  const chipOf = (item: MinutesItem) => {
    const count = item.evidence_segment_ids.filter((id) => known.has(id)).length;
    if (!links || count === 0) return null;
    return { label: t("evidenceCount", { count }), onOpen: () => (links.onEvidence ?? links.onItem)(item) };
  };
  const card = (item: MinutesItem) => (
    <MinutesItemCard
      key={item.document_key}
      itemKey={item.document_key}
      title={item.title}
      detail={item.detail}
      fields={fields.filled(item)}
      fallbackTitle={t("sourceJump")}
      selected={selectedItem === item.document_key}
      onSelect={links && (() => links.onItem(item))}
      evidence={chipOf(item)}
      note={links && item.no_source && t("noSource")}
      folded={areFolded && selectedItem !== item.document_key}
      action={itemAction?.(item)}
    />
  );
  const prose = {
    sources,
    known,
    selectedSegments,
    evidenceChip:
      links?.onEvidence && ((ids: readonly string[]) => t("evidenceCount", { count: ids.length })),
    onDiscussionClick: links?.onSegments,
    onSourceClick: links && (({ segmentId }: EvidenceSource) => links.onSegments([segmentId])),
  };

  if (document) {
    const itemOf = (key: string) => items.find((item) => item.document_key === key);
    return (
      <FlexibleMinutesDocument
        document={document}
        fontSize={fontSize}
        expandedItemKey={selectedItem}
        itemOf={itemOf}
        onSelectItem={
          links &&
          ((key) => {
            const item = itemOf(key);
            if (item) links.onItem(item);
          })
        }
        renderItem={(key) => {
          const item = itemOf(key);
          return item && card(item);
        }}
        renderDetail={(key) => {
          const item = itemOf(key);
          return (
            item && (
              <RowDetail
                item={item}
                type={itemHeadingOf(profile, item.type)}
                evidence={chipOf(item)}
                action={itemAction?.(item)}
              />
            )
          );
        }}
        renderText={(content) => (
          <Prose
            lines={readMinutesBody(content).filter(({ kind, text }) => kind !== "blank" && !isAbsent(text))}
            section={null}
            {...prose}
          />
        )}
      />
    );
  }
  return (
    <MinutesDocumentView
      {...prose}
      content={body_markdown}
      selectedSource={sources.find(({ segmentId }) => selectedSegments.join() === segmentId) ?? null}
      fontSize={fontSize}
      itemsHead={
        <div
          lang={locale}
          className="flex items-center gap-2 wide-sheet:flex-col wide-sheet:items-start wide-sheet:gap-0.5"
        >
          <h2 className="mr-auto font-semibold text-[1.143em] leading-[1.625]">{t("itemSection")}</h2>
          {items.length > 0 ? (
            <Button
              type="button"
              variant="ghost"
              size="sm"
              className="-mr-2.5 wide-sheet:-ml-2.5 max-sm:min-h-touch"
              onClick={() => setFolded(!areFolded)}
            >
              {t(areFolded ? "expandAllItems" : "collapseAllItems")}
            </Button>
          ) : (
            <span className="text-ink-600">{t("noItems")}</span>
          )}
        </div>
      }
      itemSections={itemSectionsOf(items, profile, card)}
    />
  );
}

interface RowDetailProps {
  item: MinutesItem;
  type: string;
  evidence: { label: string; onOpen: () => void } | null;
  action: ReactNode;
}

/** What a table has no column for */
function RowDetail({ item, type, evidence, action }: RowDetailProps) {
  const t = useTranslations("common.review");
  const TypeIcon = ITEM_TYPE_ICONS[item.type];
  return (
    <div className="flex flex-wrap items-center gap-x-4 gap-y-1 text-[0.857em]">
      <span className="inline-flex items-center gap-1.5 font-semibold">
        <TypeIcon size={14} />
        {type}
      </span>
      <span className="min-w-0 flex-1 whitespace-pre-line text-ink-700">{item.detail}</span>
      {evidence ? (
        <button
          type="button"
          className="num inline-flex items-center gap-1 rounded-tag px-1.5 text-brand-700 hover:bg-brand-200 max-sm:min-h-touch"
          onClick={evidence.onOpen}
        >
          <CommentIcon size={14} />
          {evidence.label}
        </button>
      ) : (
        item.no_source && <span className="text-ink-500">{t("noSource")}</span>
      )}
      {action}
    </div>
  );
}

import { Fragment, useEffect, useEffectEvent, useRef, useState } from "react";
import { MarkdownPreview } from "../../document/markdown-preview";
import { ignoreSecondClick } from "../../lib/ignore-second-click";
import { useTranslations } from "../../messages";
import { useNextFocus } from "../../ui";
import { AddBetween } from "../editor-parts/editor-card";
import { RemovedEntry } from "../editor-parts/removed-entry";
import {
  addFreeOutlineSection,
  isValidOutline,
  outlineSectionGroups,
  restoreOutlineSection,
} from "../format/edit-outline";
import { parseTemplateOutline, serializeOutline, type TemplateOutline } from "../format/template-outline";
import { SectionCard } from "./section-card";

interface TemplateOutlineEditorProps {
  content: string;
  onChange: (content: string) => void;
  /** Where the section that has the focus stands among those of the text */
  onActiveSectionChange: (position: number | null) => void;
  /** Whether all its sections have names that they may have */
  onValidityChange: (isValid: boolean) => void;
}

/** Takes the place of the outline, and may say which entry has the focus then. */
export type ChangeOutline = (next: TemplateOutline, focus?: string) => void;

/** An outline, section by section. What was removed can be taken back until the template is saved. */
export function TemplateOutlineEditor({
  content,
  onChange,
  onActiveSectionChange,
  onValidityChange,
}: TemplateOutlineEditorProps) {
  const t = useTranslations("settings.templateOutline");
  const [read, setRead] = useState(() => ({ text: content, outline: parseTemplateOutline(content) }));
  // Its own changes come back as they are; any other text is read anew.
  if (read.text !== content) setRead({ text: content, outline: parseTemplateOutline(content) });
  const { outline } = read;

  const editor = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus(editor);
  const change: ChangeOutline = (next, focus) => {
    const text = serializeOutline(next);
    if (focus) focusNext(focus);
    setRead({ text, outline: next });
    onChange(text);
  };
  const addAfter = (sectionId: string | null) => {
    const next = addFreeOutlineSection(outline, sectionId, t("newSection"));
    change(next, next.sections.find((section) => !outline.sections.includes(section))?.id);
  };

  const [activeId, setActiveId] = useState<string | null>(null);
  const shown = outline.sections.filter(({ deleted }) => !deleted);
  const place = shown.findIndex(({ id }) => id === activeId);
  const tellActive = useEffectEvent(onActiveSectionChange);
  useEffect(() => tellActive(place < 0 ? null : place), [place]);

  const isValid = isValidOutline(outline);
  const tellValidity = useEffectEvent(onValidityChange);
  useEffect(() => tellValidity(isValid), [isValid]);

  return (
    <div ref={editor} onClickCapture={ignoreSecondClick} className="flex flex-col gap-2">
      {outline.sections.length === 0 && (
        <>
          <p className="text-ink-600 text-xs">{t("literal")}</p>
          <MarkdownPreview content={outline.preamble} />
          <AddBetween label={t("addSectionHere")} onAdd={() => addAfter(null)} />
        </>
      )}
      {outlineSectionGroups(outline).map((group) => {
        const [first] = group;
        if (!first) return null;
        const { id, title, kind, deleted } = first;
        if (deleted)
          return (
            <RemovedEntry
              key={id}
              entry={id}
              name={title}
              onUndo={() => change(restoreOutlineSection(outline, id), id)}
            />
          );
        return (
          <Fragment key={id}>
            <SectionCard
              outline={outline}
              group={group}
              first={first}
              positions={group.map((section) => shown.indexOf(section))}
              isActive={id === activeId}
              onActivate={() => setActiveId(id)}
              change={change}
            />
            {/* Nothing comes between the meeting's information and the agenda. */}
            {kind !== "info" && <AddBetween label={t("addSectionHere")} onAdd={() => addAfter(id)} />}
          </Fragment>
        );
      })}
    </div>
  );
}

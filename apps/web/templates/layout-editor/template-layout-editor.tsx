import { TEMPLATE_LAYOUT_LIMITS } from "@rurove/api-client/resources/templates";
import { Fragment, useEffect, useEffectEvent, useRef, useState } from "react";
import { ignoreSecondClick } from "../../lib/ignore-second-click";
import { useTranslations } from "../../messages";
import { useNextFocus } from "../../ui";
import { AddBetween } from "../editor-parts/editor-card";
import { RemovedEntry } from "../editor-parts/removed-entry";
import type { FlexibleTemplate } from "../format/flexible-template";
import { HEAD_POSITION } from "../preview/template-preview";
import { HeadCard } from "./head-card";
import {
  changeEntry,
  isLive,
  type LayoutDraft,
  layoutDraftToTemplate,
  newSection,
  type SectionEntry,
  templateToLayoutDraft,
} from "./layout-draft";
import { LayoutSectionCard } from "./layout-section-card";

interface TemplateLayoutEditorProps {
  value: FlexibleTemplate;
  onChange: (value: FlexibleTemplate) => void;
  /** Where the section that has the focus stands; HEAD_POSITION for what is above them */
  onActiveSectionChange: (position: number | null) => void;
}

/** Takes the changed parts of the draft, and may say which entry has the focus then. */
export type ChangeLayout = (changes: Partial<LayoutDraft>, focus?: string) => void;

const HEAD = "head";

/** A layout, from its title to the columns of its tables. */
export function TemplateLayoutEditor({ value, onChange, onActiveSectionChange }: TemplateLayoutEditorProps) {
  const t = useTranslations("settings.templateLayoutV2");
  const text = JSON.stringify(value);
  const [read, setRead] = useState(() => ({ text, draft: templateToLayoutDraft(value) }));
  // Its own changes come back as they are; any other layout is read anew.
  if (read.text !== text) setRead({ text, draft: templateToLayoutDraft(value) });
  const { draft } = read;
  const { sections } = draft;

  const editor = useRef<HTMLDivElement>(null);
  const focusNext = useNextFocus(editor);
  const change: ChangeLayout = (changes, focus) => {
    const next = { ...draft, ...changes };
    const template = layoutDraftToTemplate(next);
    if (focus) focusNext(focus);
    setRead({ text: JSON.stringify(template), draft: next });
    onChange(template);
  };
  const changeSection = (id: string, changes: Partial<SectionEntry>, focus?: string) =>
    change({ sections: changeEntry(sections, id, changes) }, focus);

  const live = sections.filter(isLive);
  const add = (place: number) => {
    const added = newSection(t("newSection"), [{ kind: "bullets" }]);
    change({ sections: sections.toSpliced(place, 0, added) }, added.id);
  };
  const addButton = (place: number) => (
    <AddBetween
      label={t("addSection")}
      disabled={live.length >= TEMPLATE_LAYOUT_LIMITS.sections}
      onAdd={() => add(place)}
    />
  );

  const [activeId, setActiveId] = useState<string | null>(null);
  const place = live.findIndex(({ id }) => id === activeId);
  const active = activeId === HEAD ? HEAD_POSITION : place < 0 ? null : place;
  const tellActive = useEffectEvent(onActiveSectionChange);
  useEffect(() => tellActive(active), [active]);

  return (
    <div ref={editor} onClickCapture={ignoreSecondClick} className="flex flex-col gap-2">
      <HeadCard
        draft={draft}
        change={change}
        isActive={activeId === HEAD}
        onActivate={() => setActiveId(HEAD)}
      />
      {addButton(0)}
      {sections.map((section, index) =>
        section.deleted ? (
          <RemovedEntry
            key={section.id}
            entry={section.id}
            name={section.value}
            onUndo={() => changeSection(section.id, { deleted: false }, section.id)}
          />
        ) : (
          <Fragment key={section.id}>
            <LayoutSectionCard
              section={section}
              sections={sections}
              position={live.indexOf(section)}
              isActive={section.id === activeId}
              onActivate={() => setActiveId(section.id)}
              onChange={(changes, focus) => changeSection(section.id, changes, focus)}
              onReorder={(ordered) => change({ sections: ordered }, section.id)}
            />
            {addButton(index + 1)}
          </Fragment>
        ),
      )}
    </div>
  );
}

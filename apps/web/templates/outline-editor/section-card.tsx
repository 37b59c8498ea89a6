import type { ReactNode } from "react";
import { cleanMinutesMarkdown } from "../../document/clean-minutes-markdown";
import { MarkdownPreview } from "../../document/markdown-preview";
import { LockIcon } from "../../icons";
import { useTranslations } from "../../messages";
import { Badge, Button, Disclosure, FormField, TextInput } from "../../ui";
import { EditorCard, MoveButtons } from "../editor-parts/editor-card";
import { replacesName } from "../editor-parts/replaces-name";
import { typedInto } from "../editor-parts/typed-into";
import {
  canMoveOutlineSection,
  moveOutlineSection,
  outlineSectionTitleProblem,
  removeOutlineSection,
  renameOutlineSection,
} from "../format/edit-outline";
import type { OutlineSection, TemplateOutline } from "../format/template-outline";
import { typedLine } from "../format/typed-words";
import { SectionLines } from "./section-lines";
import type { ChangeOutline } from "./template-outline-editor";

interface SectionCardProps {
  outline: TemplateOutline;
  /** Sections that stand and move together; the first decides what they are. */
  group: readonly OutlineSection[];
  first: OutlineSection;
  positions: readonly number[];
  isActive: boolean;
  onActivate: () => void;
  change: ChangeOutline;
}

export function SectionCard({ outline, group, first, change, ...card }: SectionCardProps) {
  const t = useTranslations("settings.templateOutline");
  const { id, title, kind } = first;
  const name = kind === "items" ? t("itemsTitle") : title;
  const move = (
    <MoveButtons
      upLabel={t("moveUp", { name })}
      downLabel={t("moveDown", { name })}
      canMove={(direction) => canMoveOutlineSection(outline, id, direction)}
      onMove={(direction) => change(moveOutlineSection(outline, id, direction))}
    />
  );

  if (kind === "free") {
    const problem = outlineSectionTitleProblem(outline, first);
    return (
      <EditorCard entry={id} {...card}>
        <div className="flex flex-wrap items-start gap-1">
          <div className="min-w-48 flex-1 max-sm:basis-full">
            <FormField
              label={t("sectionName")}
              labelHidden
              error={problem && t(problem === "fixed" ? "reservedName" : "nameRequired")}
            >
              <TextInput
                controlSize="sm"
                className="font-semibold max-sm:h-touch"
                maxLength={200}
                placeholder={t("sectionNamePlaceholder")}
                value={title}
                {...replacesName(t("newSection"))}
                {...typedInto(typedLine, (name) => change(renameOutlineSection(outline, id, name)))}
              />
            </FormField>
          </div>
          <div className="ml-auto flex items-center">
            {move}
            <Button
              type="button"
              variant="ghost"
              size="sm"
              className="max-sm:min-h-touch"
              aria-label={t("removeSection", { name })}
              onClick={() => change(removeOutlineSection(outline, id), id)}
            >
              {t("remove")}
            </Button>
          </div>
        </div>
        <SectionLines outline={outline} section={first} change={change} />
      </EditorCard>
    );
  }
  const head = (badge: ReactNode, help: ReactNode, actions?: ReactNode) => (
    <EditorCard entry={id} fixed {...card}>
      <div className="flex min-h-8 items-center gap-2">
        <h4 className="wrap-anywhere font-semibold">{kind === "info" ? t("infoTitle") : name}</h4>
        <Badge>
          <LockIcon size={12} />
          {badge}
        </Badge>
        {actions && <span className="ml-auto flex">{actions}</span>}
      </div>
      <p className="phrase text-ink-600 text-xs">{help}</p>
      {kind === "items" && (
        <Disclosure title={t("showItems")}>
          {group.map((section) => (
            <MarkdownPreview key={section.id} content={withoutBrackets(section)} />
          ))}
        </Disclosure>
      )}
    </EditorCard>
  );
  if (kind === "info") return head(t("systemFilled"), t("infoHelp"));
  if (kind === "items") return head(t("systemDefined"), t("itemsHelp"), move);
  if (kind === "agenda") return head(t("aiWritten"), t("agendaHelp"));
  return head(t("aiWritten"), t("discussionHelp"), move);
}

const withoutBrackets = ({ heading, lines }: OutlineSection): string =>
  cleanMinutesMarkdown(heading + lines.map(({ raw }) => raw).join("\n")).replace(/〈([^〉]*)〉/g, "$1");

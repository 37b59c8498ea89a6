import { type MinutesTemplate, TEMPLATE_NAME_MAX_LENGTH } from "@rurove/api-client/resources/templates";
import type { ReactNode } from "react";
import { type EditorListeners, useTelling } from "../../lib/use-telling";
import { useTranslations } from "../../messages";
import { Button, ChangedElsewhere, Modal, Notice, TextInput, useDiscardGuard } from "../../ui";
import { hasFlexibleTemplateMarker, isSavableTemplate } from "../format/flexible-template";
import type { TemplateSaving } from "./create-template-saving";
import { TemplateContentEditor } from "./template-content-editor";
import { differingWords, templateTextOf } from "./template-text";
import { useTemplateEditing } from "./use-template-editing";
import { WritingGuidanceField } from "./writing-guidance-field";

interface TemplateEditDialogProps extends EditorListeners {
  saving: TemplateSaving;
  /** In place of the template's name */
  title?: string;
  /** Stands above everything else */
  intro?: ReactNode;
  closeText?: string;
  returnFocus?: HTMLElement | null;
  onSaved: (stored: MinutesTemplate) => void;
  onClose: () => void;
}

/** The workbench: a template's name, how it is to be written, and its content beside the sample. */
export function TemplateEditDialog({
  saving,
  title,
  intro,
  closeText,
  returnFocus,
  onSaved,
  onClose,
  onDirtyChange,
}: TemplateEditDialogProps) {
  const t = useTranslations("settings.templateScreens");
  const bench = useTranslations("settings.templateWorkbench");
  const editing = useTemplateEditing(saving, onSaved);
  const { text, stored, hasChanges, isSaving, refusal } = editing;
  const { name, content, writingGuidance } = text;
  const discard = () => {
    editing.discard();
    onClose();
  };
  const guard = useDiscardGuard({ dirty: hasChanges, onDiscard: discard });
  // Who has pressed "save" needn't wait for it.
  const requestClose = isSaving ? onClose : guard.requestClose;
  useTelling((isDirty) => onDirtyChange?.(isDirty, discard), hasChanges && !isSaving);

  const failure = () => {
    if (refusal?.kind !== "invalid") return t("saveFailed", { code: refusal?.code ?? "" });
    return t(hasFlexibleTemplateMarker(content) ? "invalidFlexibleTemplate" : "invalidTemplate");
  };
  /** What it still needs; an outline tells beside its fields. */
  const missing =
    name.trim() === "" ? t("nameRequired") : isSavableTemplate(content) ? null : t("invalidFlexibleTemplate");
  const canSave = hasChanges && editing.areNamesValid && !missing;
  return (
    <Modal
      size="full"
      flush
      title={title ?? bench("editingNamed", { name: name || t("untitled") })}
      closeLabel={bench("close")}
      returnFocus={returnFocus}
      onClose={requestClose}
      footer={
        <div className="flex flex-wrap items-center justify-end gap-2 max-sm:[&>button]:min-h-touch max-sm:[&>button]:flex-1">
          <p
            role="alert"
            className="phrase text-danger-600 text-xs empty:hidden max-sm:basis-full sm:mr-auto"
          >
            {missing}
          </p>
          <Button type="button" size="lg" onClick={requestClose}>
            {closeText ?? bench("close")}
          </Button>
          <Button
            type="button"
            variant="primary"
            size="lg"
            busy={isSaving}
            disabled={!canSave && !isSaving}
            onClick={() => void editing.save()}
          >
            {t(isSaving ? "saving" : "save")}
          </Button>
        </div>
      }
    >
      <div className="flex h-full flex-col">
        {intro}
        <div className="flex max-h-1/2 flex-none flex-wrap items-start gap-x-9 gap-y-1 overflow-auto border-ink-200 px-4 py-2.5 sm:border-b sm:px-6">
          {/* biome-ignore lint/a11y/noLabelWithoutControl: the control is the child */}
          <label className="flex items-center gap-x-3 gap-y-1.5 max-sm:w-full max-sm:flex-col max-sm:items-stretch">
            <span className="font-semibold">{t("name")}</span>
            <TextInput
              controlSize="sm"
              className="max-sm:h-touch sm:w-[306px]"
              maxLength={TEMPLATE_NAME_MAX_LENGTH}
              value={name}
              onChange={({ target }) => editing.type({ name: target.value })}
            />
          </label>
          <div className="min-w-64 flex-1">
            <WritingGuidanceField
              value={writingGuidance}
              onChange={(next) => editing.type({ writingGuidance: next })}
            />
          </div>
          {refusal && (
            <div className="basis-full">
              <Notice tone="danger" announce="alert">
                {failure()}
              </Notice>
            </div>
          )}
          {editing.isConflict && (
            <div className="basis-full">
              <ChangedElsewhere
                theirs={differingWords(text, templateTextOf(stored))}
                onKeepMine={() => void editing.keepMine()}
                onTakeTheirs={editing.discard}
              />
            </div>
          )}
        </div>
        <TemplateContentEditor
          content={content}
          onChange={(next) => editing.type({ content: next })}
          onValidityChange={editing.tellValidity}
        />
      </div>
      {guard.discardDialog}
    </Modal>
  );
}

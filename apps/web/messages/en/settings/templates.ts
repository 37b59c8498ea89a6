import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/templates";

export const templateNotes = {
  retry: "⟦templateNotes.retry⟧",
  policyTitle: "⟦templateNotes.policyTitle⟧",
  policyError: "⟦templateNotes.policyError⟧",
  policyOffImpact:
    "Members of this organization can no longer create templates from minutes. Templates already created stay as they are.",
  policyCreditsHelp: "There is no count limit. Each creation uses the creator’s AI credits.",
} satisfies Translated<typeof ja.templateNotes>;

export const templateManager = {
  inheritOrg: "Follow the company default ({preset})",
  setByOwner: "⟦templateManager.setByOwner⟧",
  followsOrg: "⟦templateManager.followsOrg⟧",
  savedFolderDefault: "Saved. Applies to meetings created in this Folder from now on.",
  defaultFailed: "Could not change the default. (error code: {code})",
  preview: "⟦templateManager.preview⟧",
  discardTitle: "⟦templateManager.discardTitle⟧",
  discardMessage: "Unsaved changes to this template will be lost.",
  keepEditing: "⟦templateManager.keepEditing⟧",
  discard: "⟦templateManager.discard⟧",
} satisfies Translated<typeof ja.templateManager>;

export const templateWorkbench = {
  structure: "⟦templateWorkbench.structure⟧",
  structureHelp:
    "{count} headings. Headings with a lock hold the meeting details and the meeting items extracted automatically, so they cannot be renamed or removed.",
  viewFull: "⟦templateWorkbench.viewFull⟧",
  edit: "⟦templateWorkbench.edit⟧",
  editing: "⟦templateWorkbench.editing⟧",
  editingNamed: "Edit template: {name}",
  locked: "⟦templateWorkbench.locked⟧",
  sample: "⟦templateWorkbench.sample⟧",
  sampleHelp: "⟦templateWorkbench.sampleHelp⟧",
  editHelp: "⟦templateWorkbench.editHelp⟧",
  editHelpPlaceholders: "⟦templateWorkbench.editHelpPlaceholders⟧",
  editHelpTime: "⟦templateWorkbench.editHelpTime⟧",
  editHelpFixed: "⟦templateWorkbench.editHelpFixed⟧",
  editHelpSections: "⟦templateWorkbench.editHelpSections⟧",
  addSectionLabel: "⟦templateWorkbench.addSectionLabel⟧",
  addSectionPlaceholder: "⟦templateWorkbench.addSectionPlaceholder⟧",
  addSection: "⟦templateWorkbench.addSection⟧",
  sectionTitle: "⟦templateWorkbench.sectionTitle⟧",
  sectionNameFixed: "⟦templateWorkbench.sectionNameFixed {name}⟧",
  removeSection: "⟦templateWorkbench.removeSection⟧",
  removeTitle: "⟦templateWorkbench.removeTitle {title}⟧",
  removeBody: "⟦templateWorkbench.removeBody⟧",
  removeConfirm: "⟦templateWorkbench.removeConfirm⟧",
  removeCancel: "⟦templateWorkbench.removeCancel⟧",
  contents: "⟦templateWorkbench.contents⟧",
  overview: "⟦templateWorkbench.overview⟧",
  empty: "⟦templateWorkbench.empty⟧",
  close: "⟦templateWorkbench.close⟧",
  flexibleEditHelp: "⟦templateWorkbench.flexibleEditHelp⟧",
  v2EditHelp: "⟦templateWorkbench.v2EditHelp⟧",
  editThis: "⟦templateWorkbench.editThis⟧",
} satisfies Translated<typeof ja.templateWorkbench>;

export const templatePicker = {
  preview: "⟦templatePicker.preview⟧",
} satisfies Translated<typeof ja.templatePicker>;

export const templateWritingGuidance = {
  title: "⟦templateWritingGuidance.title⟧",
  label: "⟦templateWritingGuidance.label⟧",
  example: "⟦templateWritingGuidance.example⟧",
  help: "Choose the tone, detail and emphasis. Facts, headings, table structure and the minutes language setting stay the same. Leave blank to use the standard writing style.",
  limit: "{count} / {max} characters",
  previewHelp: "⟦templateWritingGuidance.previewHelp⟧",
} satisfies Translated<typeof ja.templateWritingGuidance>;

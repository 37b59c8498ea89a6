import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/templates";

export const templateNotes = {
  retry: "⟦templateNotes.retry⟧",
  policyTitle: "⟦templateNotes.policyTitle⟧",
  policyError: "⟦templateNotes.policyError⟧",
  policyOffImpact: "⟦templateNotes.policyOffImpact⟧",
  policyCreditsHelp: "⟦templateNotes.policyCreditsHelp⟧",
} satisfies Translated<typeof ja.templateNotes>;

export const templateManager = {
  inheritOrg: "⟦templateManager.inheritOrg {preset}⟧",
  setByOwner: "⟦templateManager.setByOwner⟧",
  followsOrg: "⟦templateManager.followsOrg⟧",
  savedFolderDefault: "⟦templateManager.savedFolderDefault⟧",
  defaultFailed: "⟦templateManager.defaultFailed {code}⟧",
  preview: "⟦templateManager.preview⟧",
  discardTitle: "⟦templateManager.discardTitle⟧",
  discardMessage: "⟦templateManager.discardMessage⟧",
  keepEditing: "⟦templateManager.keepEditing⟧",
  discard: "⟦templateManager.discard⟧",
} satisfies Translated<typeof ja.templateManager>;

export const templateWorkbench = {
  structure: "⟦templateWorkbench.structure⟧",
  structureHelp: "⟦templateWorkbench.structureHelp {count}⟧",
  viewFull: "⟦templateWorkbench.viewFull⟧",
  edit: "⟦templateWorkbench.edit⟧",
  editing: "⟦templateWorkbench.editing⟧",
  editingNamed: "⟦templateWorkbench.editingNamed {name}⟧",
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
  help: "⟦templateWritingGuidance.help⟧",
  limit: "⟦templateWritingGuidance.limit {count} {max}⟧",
  previewHelp: "⟦templateWritingGuidance.previewHelp⟧",
} satisfies Translated<typeof ja.templateWritingGuidance>;

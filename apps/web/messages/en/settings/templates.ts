import type { Translated } from "../../catalog";
import type * as ja from "../../ja/settings/templates";

export const templateNotes = {
  retry: "Retry",
  policyTitle: "Templates from minutes",
  policyError: "The setting could not be changed. Please try again.",
  policyOffImpact:
    "Members of this organization can no longer create templates from minutes. Templates already created stay as they are.",
  policyCreditsHelp: "There is no count limit. Each creation uses the creator’s AI credits.",
} as const satisfies Translated<typeof ja.templateNotes>;

export const templateManager = {
  inheritOrg: "Follow the company default ({preset})",
  setByOwner: "Folder default",
  followsOrg: "Organization default",
  savedFolderDefault: "Saved. Applies to meetings created in this Folder from now on.",
  defaultFailed: "Could not change the default. (error code: {code})",
  preview: "Preview",
  discardTitle: "Discard your changes?",
  discardMessage: "Unsaved changes to this template will be lost.",
  keepEditing: "Keep editing",
  discard: "Discard",
} as const satisfies Translated<typeof ja.templateManager>;

export const templateWorkbench = {
  structure: "Structure",
  structureHelp:
    "{count} headings. Headings with a lock hold the meeting details and the meeting items extracted automatically, so they cannot be renamed or removed.",
  viewFull: "View the whole template",
  edit: "Edit",
  editing: "Edit template",
  editingNamed: "Edit template: {name}",
  locked: "Locked heading",
  sample: "Example",
  sampleHelp: "AI writes the actual content from the meeting.",
  editHelp: "Edit the headings and what goes under them.",
  editHelpPlaceholders: "AI replaces the text in 〈 〉 with content from the meeting.",
  editHelpTime: "Dates and times are filled in from the meeting.",
  editHelpFixed: "Headings with a lock can’t be renamed or removed.",
  editHelpSections: "Headings without a lock can be added, renamed and removed.",
  addSectionLabel: "Name of the new heading",
  addSectionPlaceholder: "e.g. To prepare for next time",
  addSection: "Add heading",
  sectionTitle: "Heading name",
  sectionNameFixed: "“{name}” can’t be renamed.",
  removeSection: "Delete heading",
  removeTitle: "Delete “{title}”?",
  removeBody: "Everything under this heading is deleted, too.",
  removeConfirm: "Delete",
  removeCancel: "Cancel",
  contents: "Contents",
  overview: "Overview",
  empty: "No headings yet.",
  close: "Close",
  flexibleEditHelp: "Change the names, order and content of the headings as you like.",
  v2EditHelp: "Edit the title, meeting information, headings and table columns.",
  editThis: "Edit this template",
} as const satisfies Translated<typeof ja.templateWorkbench>;

export const templatePicker = {
  preview: "Preview",
} as const satisfies Translated<typeof ja.templatePicker>;

export const templateWritingGuidance = {
  title: "Writing preferences",
  label: "Writing preferences for AI",
  example: "e.g. Conclusions first, in short sentences. Keep every amount and date.",
  help: "Choose the tone, detail and emphasis. Facts, headings, table structure and the minutes language setting stay the same. Leave blank to use the standard writing style.",
  limit: "{count} / {max} characters",
  previewHelp: "AI follows these preferences when it writes the minutes.",
} as const satisfies Translated<typeof ja.templateWritingGuidance>;

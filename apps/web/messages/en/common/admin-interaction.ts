import type { Translated } from "../../catalog";
import type * as ja from "../../ja/common/admin-interaction";

export const adminInteraction = {
  saving: "Working…",
  saved: "Saved",
  saveError: "The save result could not be confirmed. Your change may already be applied. You can retry.",
  retry: "Retry",
  conflict:
    "Another administrator made a change. The latest settings have been loaded. Review them before making another change.",
  conflictReadError:
    "Another administrator made a change. The latest settings could not be loaded. Reload to continue.",
  reload: "Reload",
  numberRange: "Enter a whole number from {min} to {max}.",
  decrease: "Decrease by 1",
  increase: "Increase by 1",
  cancel: "Cancel",
  reason: "Reason",
  undo: "Undo",
  undoing: "Undoing…",
  changeFailed: "Your change to “{name}” could not be saved.",
  undoError: "Could not undo. Please try again.",
  close: "Close",
  discardTitle: "Discard what you entered?",
  discardBody: "Your entered content will not be saved.",
  discardConfirm: "Discard",
  discardKeep: "Cancel",
  typedEarlier:
    "You typed this earlier and hadn’t saved it. It can’t be put back in place, so copy what you still need.",
  changedElsewhere: {
    title: "This was changed in another window. Choose which version to keep.",
    mine: "Save what I typed",
    theirs: "Use the saved version",
    deleted: "This was deleted in another window. If you save what you typed, it’s added again.",
    stayDeleted: "Leave it deleted",
  },
} as const satisfies Translated<typeof ja.adminInteraction>;

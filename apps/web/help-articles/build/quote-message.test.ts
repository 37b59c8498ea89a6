import { expect, test } from "vitest";
import { quoteMessage } from "./quote-message";

test.each([
  [
    "the form for everything else, also within one",
    "connectors.execution.pendingInProject",
    "Creates N issues in X",
  ],
  ["no space at its end", "connectors.execution.spokenLead", "Minutes say:"],
  ["a plain value", "connectors.sendTo.slackModal.footer", "Posts the minutes to #X"],
])("a message is quoted with %s", (_, path, quoted) => {
  expect(quoteMessage(path, "en")).toBe(quoted);
});

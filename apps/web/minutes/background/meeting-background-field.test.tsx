import { screen } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { MeetingBackgroundField } from "./meeting-background-field";

const t = createTranslator("ja", "common.meetingBackground");
const restore = () => screen.queryByRole("button", { name: t("restore") });

test.each([
  ["", "folder", null, "hint", true],
  ["folder", "folder", null, t("fromFolder"), false],
  ["own", "folder", null, t("rewritten"), true],
  ["own", "", null, "hint", false],
  ["earlier", "folder", "earlier", t("fromLinked"), false],
  ["both", "both", "both", t("fromLinked"), false],
  [`${"a".repeat(998)}\r\nb`, "", null, "hint", false],
  [`${"a".repeat(999)}\r\nb`, "", null, t("tooLong", { max: 1000 }), false],
])("%# says where the text comes from", (value, folderBackground, linkedBackground, note, canRestore) => {
  const props = { label: "Background", hint: "hint", onChange: vi.fn() };
  renderKit(<MeetingBackgroundField {...props} {...{ value, folderBackground, linkedBackground }} />);
  expect(screen.getByText(note)).toBeTruthy();
  expect(restore() !== null).toBe(canRestore);
});

import { screen } from "@testing-library/react";
import type { ComponentProps } from "react";
import { expect, test, vi } from "vitest";
import { createTranslator } from "../../messages";
import { renderKit } from "../../ui/testing/render-kit";
import { LiveAdvancedSettingsDialog } from "./live-advanced-settings-dialog";

const t = createTranslator("ja", "common.live");

const open = (changes: Partial<ComponentProps<typeof LiveAdvancedSettingsDialog>>) => {
  const onTitle = vi.fn();
  const props = {
    t,
    live: true,
    autoTitle: false,
    noCredit: false,
    title: "Standup",
    provisionalTitle: "Team",
    onTitle,
    projects: [],
    projectId: "",
    folderName: "Team",
    audience: "" as const,
    onProject: vi.fn(),
    linkable: [],
    linkedId: "",
    onLinked: vi.fn(),
    context: "",
    onContext: vi.fn(),
    onContextCommit: vi.fn(),
    folderBackground: "",
    mode: "mic-only" as const,
    micWanted: false,
    devices: [{ deviceId: "a", label: "" }],
    micDeviceId: null,
    onMicDevice: vi.fn(),
    micProcessing: { echoCancellation: true, noiseSuppression: true, autoGainControl: true },
    onMicProcessing: vi.fn(),
    onClose: vi.fn(),
    ...changes,
  };
  return { props, onTitle, ...renderKit(<LiveAdvancedSettingsDialog {...props} />) };
};
const title = () =>
  screen.getByRole<HTMLInputElement>("textbox", { name: new RegExp(`^${t("fieldTitle")}`) });

test("a running meeting is renamed once, when the title is finished", async () => {
  const { onTitle, user } = open({ live: true });
  await user.type(title(), " 2{Enter}");
  await user.tab();
  expect(onTitle.mock.calls).toEqual([["Standup 2"]]);

  await user.clear(title());
  await user.tab();
  expect(onTitle).toHaveBeenLastCalledWith("");
  expect(title().value).toBe("Standup");
});

test("before the recording the title follows every key", async () => {
  const { onTitle, user } = open({ live: false, title: "" });
  await user.type(title(), "ab");
  expect(onTitle.mock.calls).toEqual([["a"], ["ab"]]);
});

test("one switch of the microphone leaves the others as they are", async () => {
  const { props, user } = open({});
  await user.click(screen.getByRole("button", { name: t("micProcessing") }));
  await user.click(screen.getByRole("switch", { name: t("noiseSuppression") }));
  expect(props.onMicProcessing).toHaveBeenCalledWith({
    echoCancellation: true,
    noiseSuppression: false,
    autoGainControl: true,
  });
});

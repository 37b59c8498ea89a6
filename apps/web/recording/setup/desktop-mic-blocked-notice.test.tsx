import { act } from "@testing-library/react";
import { expect, test, vi } from "vitest";
import { renderKit } from "../../ui/testing/render-kit";
import { DesktopMicBlockedNotice } from "./desktop-mic-blocked-notice";

test("whoever comes back from the settings is connected again, but not twice at a time", () => {
  const onRetry = vi.fn();
  const props = { micSwitch: "app", tone: "danger", lead: "Blocked", onRetry } as const;
  const comeBack = () => act(() => window.dispatchEvent(new Event("focus")));
  const { rerender, unmount } = renderKit(<DesktopMicBlockedNotice {...props} busy={false} />);
  comeBack();
  rerender(<DesktopMicBlockedNotice {...props} busy />);
  comeBack();
  unmount();
  comeBack();
  expect(onRetry).toHaveBeenCalledOnce();
});

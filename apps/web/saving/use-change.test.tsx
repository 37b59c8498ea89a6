import type { ApiClient } from "@rurove/api-client/create-client";
import { act, renderHook } from "@testing-library/react";
import { expect, test } from "vitest";
import { getAppLocation, navigateTo } from "../navigation/hash-router";
import { tellPageOnScreen } from "../navigation/page-on-screen";
import { registerApiClient } from "../service/registry";
import { underWay } from "./under-way";
import { useChange } from "./use-change";

test.each([
  ["on the page of who comes back to it before the next one is there", true, 0],
  ["wherever he is who has gone on, also when that page was still on screen", false, 1],
])("a failure is told %s", async (_, comesBack, notices) => {
  registerApiClient({} as ApiClient);
  navigateTo("/ja/folders");
  tellPageOnScreen(getAppLocation());
  const { result, unmount } = renderHook(useChange);
  navigateTo("/ja/meetings");
  const texts = () => ({ failed: "not made" });
  await act(() =>
    result.current.run({ of: "notes", texts, ifLost: "tell", send: () => Promise.reject(new TypeError()) }),
  );
  expect(underWay().getState().failed).toEqual([]);

  if (comesBack) navigateTo("/ja/folders");
  else unmount();
  await act(async () => tellPageOnScreen(getAppLocation()));
  expect(underWay().getState().failed).toHaveLength(notices);
  expect(underWay().getState().running).toEqual([]);
});

import type { ApiClient } from "@rurove/api-client/create-client";
import { act, renderHook } from "@testing-library/react";
import { useContext } from "react";
import { expect, test } from "vitest";
import { RouteContext } from "../navigation/route-context";
import { registerApiClient } from "../service/registry";
import { underWay } from "./under-way";
import { useChange } from "./use-change";

test.each([
  ["on the page of who waits for it", false, 0],
  ["wherever he is who has gone on, although the next page isn't there yet", true, 1],
])("a failure is told %s", async (_, isLeft, notices) => {
  registerApiClient({} as ApiClient);
  const { result } = renderHook(useChange, {
    wrapper: ({ children }) => (
      <RouteContext value={{ ...useContext(RouteContext), isLeft: () => isLeft }}>{children}</RouteContext>
    ),
  });
  const texts = () => ({ failed: "not made" });
  await act(() =>
    result.current.run({ of: "notes", texts, ifLost: "tell", send: () => Promise.reject(new TypeError()) }),
  );
  expect(underWay().getState().failed).toHaveLength(notices);
});

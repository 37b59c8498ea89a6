import { type ApiClient, ApiClientError } from "@rurove/api-client/create-client";
import { act, render } from "@testing-library/react";
import { expect, it } from "vitest";
import { AppIntlProvider } from "../messages";
import { getAppLocation, navigateTo } from "../navigation/hash-router";
import { registerApiClient } from "../service/registry";
import { RouterOutlet } from "./router-outlet";

it("no longer follows a page whose session has ended", async () => {
  let refuse = (_error: Error) => {};
  const get = () =>
    new Promise((_, reject) => {
      refuse = reject;
    });
  registerApiClient({ get } as unknown as ApiClient);
  navigateTo("/ja", "replace");
  const { unmount } = render(
    <AppIntlProvider locale="ja">
      <RouterOutlet notFound={null} />
    </AppIntlProvider>,
  );
  await act(async () => {});
  unmount();
  refuse(new ApiClientError(401, "unauthorized", ""));
  await new Promise((resolve) => setTimeout(resolve));
  expect(getAppLocation().pathname).toBe("/ja");
});

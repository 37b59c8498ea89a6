import { createApiClient } from "@rurove/api-client/create-client";
import { fireEvent, render, screen, waitFor } from "@testing-library/react";
import { expect, test } from "vitest";
import { AppIntlProvider } from "../../messages";
import { underWay } from "../../saving/under-way";
import { registerApiClient } from "../../service/registry";
import { AllTemplatesDialog } from "./all-templates-dialog";
import { useTemplateFavorites } from "./use-template-favorites";
import type { TemplateSelection } from "./use-template-selection";

const OWN = { key: "personal:own", name: "Weekly", origin: "mine", sections: [] as string[], content: "" };

function Page({ isOpen }: { isOpen: boolean }) {
  const { favorites, toggle: toggleFavorite } = useTemplateFavorites(undefined);
  const templates = {
    choices: [OWN],
    chosen: null,
    favorites,
    toggleFavorite,
  } as unknown as TemplateSelection;
  return isOpen && <AllTemplatesDialog templates={templates} onClose={() => {}} />;
}

test("who has closed the list still reads that a star in it wasn't stored", async () => {
  let refuse = () => {};
  const refused = new Promise<void>((resolve) => {
    refuse = resolve;
  });
  registerApiClient(
    createApiClient({ baseUrl: "", fetch: () => refused.then(() => Response.json({}, { status: 500 })) }),
  );
  const page = (isOpen: boolean) => (
    <AppIntlProvider locale="en">
      <Page isOpen={isOpen} />
    </AppIntlProvider>
  );
  const { rerender } = render(page(true));
  fireEvent.click(screen.getByRole("button", { name: /Weekly.*favorites/i }));
  rerender(page(false));
  refuse();
  await waitFor(() => expect(underWay().getState().failed).toHaveLength(1));
});

import { expect, test } from "vitest";
import { exampleBindingId } from "../apps/local-service/src/example/connectors";
import { exampleId } from "../apps/local-service/src/store/ids";
import { connectorProviderLabels } from "../apps/web/connectors/connector-providers";
import { createTranslator } from "../apps/web/messages/create-translator";
import "../apps/web/messages/testing/speak-every-language";
import { openPage } from "../workbench/application/open-page";
import { useApplication } from "./use-application";

const t = createTranslator("ja", "connectors.sendTo");
const openLatest = createTranslator("ja", "connectors.execution")("openLatest");
const MEETING = exampleId("meeting", 1);
const app = useApplication({ account: "kenta.suzuki@komorebi.example" });

const dialog = () => app.page.getByRole("dialog");
const press = (name: string) => dialog().getByRole("button", { name, exact: true }).click();

const BEGUN = Date.now();

/** What has arrived from the member's account there since the tests began. */
const arrivals = async (provider: "notion" | "slack" | "google_drive"): Promise<object[]> => {
  const all = await fetch(`${app.service}/_control/outside`).then((answer) => answer.json());
  const account = exampleBindingId("kenta.suzuki", provider);
  return all.filter(
    ({ binding_id, arrived_at }: Record<string, string>) =>
      binding_id === account && Date.parse(arrived_at ?? "") > BEGUN,
  );
};

const openDialog = async (group: "documents" | "messages" | "storage", name: string) => {
  await openPage(app.page, `meetings/${MEETING}/review`);
  await app.page.getByRole("button", { name: t("menu"), exact: true }).click();
  await app.page.getByRole("menuitem", { name: t(`groups.${group}`) }).click();
  await app.page.getByRole("menuitem", { name }).click();
};

test("approved minutes become a page in Notion, word for word as the dialog has shown them", async () => {
  await openDialog("documents", connectorProviderLabels.notion);
  await press(t("notionModal.browse.open", { name: "社内ポータル" }));
  await press(t("notionModal.browse.open", { name: "プロジェクト" }));
  await dialog().getByRole("radio", { name: "議事録" }).click();
  await dialog()
    .getByText(t("notionModal.footerDatabase", { name: "議事録" }))
    .waitFor();
  const preview = dialog()
    .getByRole("region", { name: t("notionModal.preview") })
    .locator("p");
  const shown = await preview.textContent();
  await press(t("notionModal.submit"));
  await dialog()
    .getByRole("link", { name: t("notionModal.openIn") })
    .waitFor();

  expect(await arrivals("notion")).toMatchObject([{ target_id: "data_source:minutes", text: shown }]);
  expect(shown).toContain("結合テストの完了条件");
  await app.page.keyboard.press("Escape");
});

test("a post whose answers all get lost is there once, however often it is pressed", async () => {
  await app.lever("fault", { path: "minutes/*/minutes-destinations/execute", times: 2, cut: "after" });
  await openDialog("messages", connectorProviderLabels.slack);
  await dialog().getByRole("combobox").click();
  await app.page.getByRole("option", { name: "#全社連絡" }).click();
  await press(t("slackModal.submit"));
  await dialog().getByText(t("unconfirmed")).waitFor();
  await expect.poll(() => arrivals("slack")).toHaveLength(1);

  await press(t("slackModal.submit"));
  await dialog().getByText(t("slackModal.posted")).waitFor();
  expect(await arrivals("slack")).toHaveLength(1);
  await app.page.keyboard.press("Escape");
});

test("whoever comes to send after a colleague has approved a newer version is led to it", async () => {
  await openDialog("messages", connectorProviderLabels.slack);
  for (const step of ["save", "approve"])
    await app.lever("minutes", { id: MEETING, do: step, by: "misaki.sato@komorebi.example" });
  await dialog().getByRole("combobox").click();
  await app.page.getByRole("option", { name: "#マイページ刷新" }).click();
  await press(t("slackModal.submit"));
  await dialog().getByText(t("outdated")).waitFor();
  await dialog().getByRole("link", { name: openLatest }).click();
  await app.page.getByText("v3", { exact: true }).waitFor();

  await openDialog("messages", connectorProviderLabels.slack);
  await press(t("slackModal.submit"));
  await dialog().getByText(t("slackModal.posted")).waitFor();
  await app.page.keyboard.press("Escape");
});

test("who has two accounts of a service reads to which one the minutes go", async () => {
  const account = { provider: "slack", address: "minato.slack.com", label: "みなと計器" };
  await app.lever("account", { email: "kenta.suzuki@komorebi.example", ...account });
  await openDialog("messages", account.label);
  await dialog().getByText(account.address).waitFor();
  await app.page.keyboard.press("Escape");
});

test("a folder picked in the browser is where the file goes", async () => {
  await openDialog("storage", connectorProviderLabels.google_drive);
  await press(t("driveModal.choose"));
  await app.systemBrowser.visit((page) => page.getByRole("button", { name: "議事録" }).click());
  await dialog()
    .getByText(t("driveModal.footer", { name: "議事録" }))
    .waitFor();
  await press(t("driveModal.submit"));
  await dialog()
    .getByRole("link", { name: t("driveModal.openInDrive") })
    .waitFor();
  expect(await arrivals("google_drive")).toMatchObject([{ target_id: "1gijiroku", kind: "minutes" }]);
});

import { expect, test } from "vitest";
import { exampleBindingId } from "../apps/local-service/src/example/connectors";
import { exampleId } from "../apps/local-service/src/store/ids";
import { signInTo } from "../apps/local-service/src/testing";
import { createTranslator } from "../apps/web/messages/create-translator";
import { openPage } from "../workbench/application/open-page";
import "../apps/web/messages/testing/speak-every-language";
import { useApplication } from "./use-application";

const t = createTranslator("ja", "connectors.execution");
const sendTo = createTranslator("ja", "connectors.sendTo");
const typeName = createTranslator("ja", "common.items.type");
const app = useApplication();

const MEETING = exampleId("meeting", 1);
const EXECUTE = "minutes/*/external-actions/execute";

const dialog = () => app.page.getByRole("dialog");
const button = (name: string) => dialog().getByRole("button", { name, exact: true });
/** Creates, or asks what became of it. */
const mainButton = () => dialog().getByRole("button").last();
const row = (name: string) => dialog().getByRole("region", { name, exact: true });

const openBacklog = async () => {
  await app.page.getByRole("button", { name: sendTo("menu"), exact: true }).click();
  await app.page.getByRole("menuitem", { name: sendTo("groups.tasks") }).click();
  await app.page.getByRole("menuitem", { name: /Backlog/ }).click();
};

interface Issue {
  session_id: string;
  title: string;
  description: string;
  config: Record<string, unknown>;
  due_date: string | null;
}
/** What Backlog has got under a title. */
const issuesOf = async (title: string): Promise<Issue[]> => {
  const answer = await fetch(`${app.service}/_control/outside`);
  const arrived: Issue[] = await answer.json();
  return arrived.filter((issue) => issue.session_id === MEETING && issue.title === title);
};

test("an approved item becomes an issue with its words and what was chosen for it", async () => {
  const { page } = app;
  await openPage(page, `meetings/${MEETING}/review`);
  await openBacklog();
  const title = "データ移行のリハーサルをする";
  await row(title)
    .getByRole("button", { name: t("openFields") })
    .click();
  await row(title).getByLabel(t("due")).fill("2027-03-01");
  const parent = row(title).getByRole("combobox", { name: t("parentIssue", { kind: "backlog" }) });
  await parent.fill("結合");
  await page.getByRole("option", { name: "KMR-12" }).click();
  await button(t("create", { count: 1 })).click();
  await row(title)
    .getByRole("link", { name: /^KMR-\d+$/ })
    .waitFor();

  const misaki = await signInTo(app.service, "misaki.sato");
  const { items } = (await misaki("GET", `minutes/${MEETING}/review`)).body.minutes;
  const { detail } = items.find((item: { title: string }) => item.title === title);
  expect(await issuesOf(title)).toEqual([
    expect.objectContaining({
      description: expect.stringContaining(detail),
      due_date: "2027-03-01",
      config: expect.objectContaining({ project_id: "KMR", parent_issue_key: "KMR-12" }),
    }),
  ]);
});

test("a request whose answers are lost is asked about in the reopened dialog, and makes each issue once", async () => {
  await dialog()
    .getByRole("checkbox", { name: t("selectAll", { type: typeName("requirement") }) })
    .check();
  await app.lever("fault", { path: EXECUTE, times: 2, cut: "before" });
  await mainButton().click();
  await button(t("checkAcceptance")).waitFor();
  await button(t("close")).last().click();

  await openBacklog();
  const title = "移行中はお知らせ画面を出す";
  await row(title).getByText(t("states.unknown")).waitFor();
  await app.lever("fault", { path: EXECUTE, times: 1, cut: "after" });
  // One look at what becomes of them fails, and the next one comes by itself.
  await app.lever("fault", { path: "minutes/*/external-actions", times: 1, status: 503 });
  await button(t("checkAcceptance")).click();
  await row(title)
    .getByRole("link", { name: /^KMR-\d+$/ })
    .waitFor();
  expect(await issuesOf(title)).toHaveLength(1);
});

test("whoever comes second reads which colleague has made the issue, and makes no other one", async () => {
  const title = "データ移行が夜間に終わらないおそれ";
  await row(title).getByRole("checkbox").check();
  const kenta = await signInTo(app.service, "kenta.suzuki");
  const actions = `minutes/${MEETING}/external-actions`;
  const { items } = (await kenta("GET", `${actions}?version=2`)).body;
  const { id: item_id } = items.find((item: { title: string }) => item.title === title);
  const config = { project_id: "KMR", issue_type_id: "11", priority_id: "3" };
  const binding_id = exampleBindingId("kenta.suzuki", "backlog");
  const more = { due_date: null, reconciliation: null, existing_outbox_id: null };
  const request = { version: 2, operations: [{ item_id, binding_id, config, ...more }] };
  const { fingerprint } = (await kenta("POST", `${actions}/preview`, request)).body;
  await kenta("POST", `${actions}/execute`, { ...request, fingerprint, request_key: "a" });

  await mainButton().click();
  await dialog().getByText(t("nothingSent")).waitFor();
  await row(title)
    .getByText(t("sentBy", { name: "鈴木 健太" }))
    .waitFor();
  await row(title)
    .getByRole("link", { name: /^KMR-\d+$/ })
    .waitFor();
  expect(await issuesOf(title)).toHaveLength(1);
});

test("what comes to nothing at the tracker is told at the foot, and exists once after the next press", async () => {
  const title = "請求書を何年分まで出すか";
  await row(title).getByRole("checkbox").check();
  await app.lever("delivery", { provider: "backlog", end: "failed" });
  await mainButton().click();
  await dialog()
    .getByText(t("notCreated", { count: 1 }))
    .waitFor();
  await app.lever("delivery", { provider: "backlog", end: "sent" });
  await mainButton().click();
  await row(title)
    .getByRole("link", { name: /^KMR-\d+$/ })
    .waitFor();
  expect(await issuesOf(title)).toHaveLength(1);
});

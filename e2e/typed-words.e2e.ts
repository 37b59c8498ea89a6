import type { AssistantSuggestions } from "@rurove/api-client/resources/assistant-suggestions";
import type { GlossaryTerm } from "@rurove/api-client/resources/glossary";
import type { SavedItemPage } from "@rurove/api-client/resources/items";
import type { MinutesReview } from "@rurove/api-client/resources/minutes";
import type { ProjectDetail } from "@rurove/api-client/resources/projects";
import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import type { Locator } from "playwright-core";
import { beforeAll, describe, expect, test } from "vitest";
import { exampleId } from "../apps/local-service/src/store/ids";
import { addDays } from "../apps/web/lib/time-zone";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { settingsMessagesJa } from "../apps/web/messages/ja/settings";
import { openPage } from "../workbench/application/open-page";
import { reloadPage } from "../workbench/application/reload-page";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const app = useApplication();
beforeAll(() => installPageCalls(app.page));

const { adminInteraction, myList, nav, review: text, transcriptEdit } = commonMessagesJa;
const button = (name: string) => app.page.getByRole("button", { name, exact: true });
/** What an earlier version has kept and no field can take */
const unread = (words: string) =>
  app.page
    .locator("div", { has: app.page.getByText(adminInteraction.typedEarlier), hasText: words })
    .filter({ has: button(adminInteraction.discardConfirm) })
    .last();

/** One place where people type, and what is the same in all of them. A new one joins the table below with a line. */
interface Editor {
  /** Which requests save, for the levers */
  path: string;
  method?: "PUT" | "PATCH";
  /** Up to a field that takes keys; one that is open already stays. */
  open(): Promise<Locator>;
  /** To where its member comes first, if the field opens on top of that or the editor by itself */
  approach?(): Promise<void>;
  save(): Promise<void>;
  /** Back into the field, where saving closes it */
  reopen?(): Promise<void>;
  /** What the service has in that field */
  stored(): Promise<string>;
  /** Somebody else writes into the same field. */
  changeElsewhere(words: string): Promise<void>;
  /** Both texts are there: takes one's own, and saves. */
  insist(theirs: string): Promise<void>;
}

const minutesEditor = (meeting: string): Editor => {
  const read = (): Promise<MinutesReview> => readService(app.page, "GET", `minutes/${meeting}/review`);
  const field = app.page.getByLabel(text.itemTitle);
  return {
    path: "minutes/*/draft",
    async open() {
      await openPage(app.page, `meetings/${meeting}/review`);
      await button(text.edit).or(button(text.editBar.save)).first().waitFor();
      if (await button(text.editBar.save).isHidden()) await button(text.edit).first().click();
      if (await field.isHidden()) await app.page.locator("[data-item-place] [role=button]").first().click();
      return field;
    },
    save: () => button(text.editBar.save).click(),
    stored: async () => (await read()).minutes?.items[0]?.title ?? "",
    async changeElsewhere(title) {
      const { minutes } = await read();
      const items = minutes?.items.map((item, n) => (n === 0 ? { ...item, title } : item));
      await readService(app.page, "POST", `minutes/${meeting}/draft`, { ...minutes, items });
    },
    async insist(theirs) {
      await app.page.getByRole("radio", { name: theirs }).waitFor();
      // It was the same member, on another screen.
      await app.page.getByText(text.conflict.bothMine.replace("{count}", "1")).waitFor();
      await button(text.conflict.allMine).click();
      await button(text.editBar.save).click();
    },
  };
};

const transcriptEditor = (meeting: string): Editor => {
  const read = async () => {
    const { transcript }: MinutesReview = await readService(app.page, "GET", `minutes/${meeting}/review`);
    return { id: transcript[0]?.id, text: transcript[0]?.text_ja ?? "" };
  };
  const field = app.page.getByLabel(transcriptEdit.edit.label);
  const editor = app.page.getByRole("dialog", { name: transcriptEdit.title });
  const approach = () => openPage(app.page, `meetings/${meeting}/review`);
  return {
    path: "sessions/*/transcript-edits",
    approach,
    async open() {
      await approach();
      await button(transcriptEdit.open).waitFor();
      if (await editor.isHidden()) await button(transcriptEdit.open).click();
      // One that has opened by itself stays.
      await editor
        .locator("[data-transcript-line]")
        .first()
        .evaluate((line: HTMLElement) => line.click());
      return field;
    },
    save: () => field.press("Enter"),
    reopen: () => app.page.keyboard.press("Enter"),
    stored: async () => (await read()).text,
    async changeElsewhere(words) {
      const { id, text: expected_text } = await read();
      const change = { kind: "edit", segment_id: id, expected_text, text: words };
      await readService(app.page, "POST", `sessions/${meeting}/transcript-edits`, change);
    },
    async insist(theirs) {
      await editor.getByRole("button", { name: theirs }).waitFor();
      await button(transcriptEdit.errors.takeAgain).click();
      await field.press("Enter");
    },
  };
};

const backgroundEditor = (folder: string): Editor => {
  const { background } = commonMessagesJa.projects;
  const field = app.page.getByRole("textbox", { name: background.title });
  return {
    path: "projects/*/default-context",
    method: "PUT",
    async open() {
      await openPage(app.page, `folders/${folder}`);
      await button(background.edit).or(button(background.save)).first().waitFor();
      if (await field.isHidden()) await button(background.edit).click();
      return field;
    },
    save: () => button(background.save).click(),
    async stored() {
      const { default_context }: ProjectDetail = await readService(app.page, "GET", `projects/${folder}`);
      return default_context ?? "";
    },
    async changeElsewhere(context) {
      await readService(app.page, "PUT", `projects/${folder}/default-context`, { context });
    },
    async insist(theirs) {
      await app.page.getByText(theirs).waitFor();
      await button(background.conflict.mine).click();
    },
  };
};

const listed = async (title: string) => {
  const { items }: SavedItemPage = await readService(app.page, "GET", "items/saved");
  return items.find((item) => item.title === title);
};

const memoEditor = (title: string): Editor => {
  const field = app.page.getByRole("textbox", { name: myList.expand.memo });
  const row = app.page.getByRole("button", { name: title, expanded: false });
  return {
    method: "PATCH",
    path: "items/*/saved",
    async open() {
      await openPage(app.page, "items/saved");
      await row.or(field).first().waitFor();
      if (await field.isHidden()) await row.click();
      return field;
    },
    save: () => field.blur(),
    stored: async () => (await listed(title))?.memo ?? "",
    async changeElsewhere(memo) {
      await readService(app.page, "PATCH", `items/${(await listed(title))?.id}/saved`, { memo });
    },
    // Both are his own words: they stand below each other, and he shortens them.
    async insist(theirs) {
      await expect.poll(() => field.inputValue()).toContain(theirs);
      await field.fill((await field.inputValue()).replace(theirs, "").trim());
      await field.blur();
    },
  };
};

/** One of the member's own questions for the assistant. What he types last holds, so nobody is asked. */
const suggestionEditor = (): Editor => {
  const { assistant, open: settings, account, personalTitle, personalLabels } = settingsMessagesJa;
  const base = "members/me/assistant-suggestions";
  const dialog = app.page.getByRole("dialog", { name: personalTitle });
  const field = dialog.getByLabel(assistant.form.question);
  const first = async () => {
    const { custom }: AssistantSuggestions = await readService(app.page, "GET", base);
    return custom[0];
  };
  return {
    path: `${base}/*`,
    method: "PATCH",
    async open() {
      if (!(await dialog.isVisible())) {
        await button(account.title).click();
        await button(settings).click();
      }
      await dialog.getByRole("tab", { name: personalLabels.assistant }).click();
      const edit = dialog.getByRole("button", { name: /を編集$/ }).first();
      // One that was being written opens by itself, perhaps just now, and takes the button away.
      const isOpen = async () => {
        if (await field.isHidden()) await edit.click({ timeout: 1000 }).catch(() => {});
        return field.isVisible();
      };
      await expect.poll(isOpen).toBe(true);
      return field;
    },
    save: () => dialog.getByRole("button", { name: assistant.form.save, exact: true }).click(),
    stored: async () => (await first())?.question ?? "",
    async changeElsewhere(question) {
      const { id, label } = (await first()) ?? {};
      await readService(app.page, "PATCH", `${base}/${id}`, { label, question });
    },
    async insist() {},
  };
};

/** What has just been saved closes only when the page has heard of it; until then its button is busy. */
const staysOpen = async (field: Locator): Promise<boolean> => {
  await expect.poll(() => app.page.locator("[data-variant=primary][aria-disabled]").count()).toBe(0);
  return field.isVisible();
};

const templateEditor = (id: string): Editor => {
  const { templateScreens, personalMinutes } = settingsMessagesJa;
  const read = async () => {
    const mine: MinutesTemplate[] = await readService(app.page, "GET", "templates/minutes/me");
    return mine.find((template) => template.id === id) as MinutesTemplate;
  };
  const field = app.page.getByLabel(templateScreens.name);
  const approach = async () => {
    await app.page.evaluate(() => window.dispatchEvent(new Event("meeting:template-settings")));
    const cards = app.page.getByRole("radiogroup", { name: personalMinutes.templatesTitle });
    await cards.getByRole("radio").first().waitFor({ state: "attached" });
  };
  return {
    method: "PUT",
    path: "templates/minutes/me/*",
    approach,
    async open() {
      // One that stayed open, or has opened by itself, is on top.
      if (await staysOpen(field)) return field;
      await approach();
      if (await field.isVisible()) return field;
      await app.page.locator(`[data-template="personal:${id}"] [aria-haspopup=menu]`).click();
      await app.page.getByRole("menuitem", { name: templateScreens.edit }).click();
      return field;
    },
    save: () => button(templateScreens.save).click(),
    reopen: () => field.press("End"),
    stored: async () => (await read()).name,
    async changeElsewhere(name) {
      await readService(app.page, "PUT", `templates/minutes/me/${id}`, { ...(await read()), name });
    },
    async insist(theirs) {
      await app.page.getByRole("alert").getByText(theirs).waitFor();
      await button(commonMessagesJa.adminInteraction.changedElsewhere.mine).click();
    },
  };
};

const termEditor = (id: string): Editor => {
  const { glossary } = commonMessagesJa;
  const read = async () => {
    const { terms }: { terms: GlossaryTerm[] } = await readService(app.page, "GET", "glossary/me");
    return terms.find((term) => term.id === id) as GlossaryTerm;
  };
  const row = app.page.locator(`tr[data-entry="${id}"]`);
  const field = row.getByLabel(glossary.fieldDescription);
  return {
    method: "PATCH",
    path: "glossary/*",
    async open() {
      if (await staysOpen(field)) return field;
      if (await row.isHidden())
        await app.page.evaluate(() => window.dispatchEvent(new Event("meeting:settings-open")));
      await app.page.getByRole("tab", { name: settingsMessagesJa.personalLabels.glossary }).click();
      await row.waitFor();
      if (await field.isHidden()) await row.getByRole("button", { name: glossary.edit }).click();
      return field;
    },
    save: () => field.press("Enter"),
    stored: async () => (await read()).description ?? "",
    async changeElsewhere(description) {
      await readService(app.page, "PATCH", `glossary/${id}`, { ...(await read()), description });
    },
    async insist(theirs) {
      await row.getByText(theirs).waitFor();
      await button(commonMessagesJa.adminInteraction.changedElsewhere.mine).click();
    },
  };
};

describe.each<[string, () => Editor]>([
  ["minutes", () => minutesEditor(exampleId("meeting", 2))],
  ["the transcript", () => transcriptEditor(exampleId("meeting", 6))],
  ["a folder's background", () => backgroundEditor(exampleId("folder", 2))],
  ["a memo", () => memoEditor("来期の目標は継続率")],
  ["a question for the assistant", suggestionEditor],
  ["a template", () => templateEditor(exampleId("template", 2))],
  ["a term", () => termEditor(exampleId("term", 1))],
])("what is typed into %s", (_name, create) => {
  let editor: Editor;
  beforeAll(() => {
    editor = create();
  });
  const fault = (how: object) =>
    app.lever("fault", { method: editor.method ?? "POST", path: editor.path, ...how });
  const isStored = (words: string) => expect.poll(() => editor.stored()).toBe(words);
  const loseSession = async () => {
    // Any other request would find out first, and take the button away.
    await fault({ delay_ms: 2000 });
    await editor.save();
    await app.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  };

  test.each<[string, { cut?: "before" | "after"; delay_ms?: number }]>([
    ["lost before", { cut: "before" }],
    ["lost after", { cut: "after" }],
    ["slow, and typed while saving", { delay_ms: 1000 }],
    ["slow, lost after, and typed while saving", { delay_ms: 1000, cut: "after" }],
  ])("is saved: %s", async (name, how) => {
    const field = await editor.open();
    await field.fill(name);
    await fault(how);
    await editor.save();
    if (!how.delay_ms) return isStored(name);
    await editor.reopen?.();
    await field.pressSequentially("。続き");
    expect(await field.inputValue()).toBe(`${name}。続き`);
    await isStored(`${name}。続き`);
  });

  test("is kept beside what somebody else has written", async () => {
    const field = await editor.open();
    await field.fill("自分の言葉");
    await editor.changeElsewhere("同僚の言葉");
    await editor.save();
    await editor.insist("同僚の言葉");
    await isStored("自分の言葉");
  });

  test("stands there as text if no field can take it after an update", async () => {
    await (await editor.open()).fill("更新の前");
    await loseSession();
    await returnAfterUpdate();
    await (editor.approach ?? editor.open)();
    await unread("更新の前").getByRole("button", { name: adminInteraction.discardConfirm }).click();
    await unread("更新の前").waitFor({ state: "detached" });
  });

  test("outlives the session", async () => {
    await (await editor.open()).fill("ログインの前");
    await loseSession();
    await signIn(app.page);
    await installPageCalls(app.page);
    expect(await (await editor.open()).inputValue()).toBe("ログインの前");
    await editor.save();
    await isStored("ログインの前");
  });
});

/** From the sign-in form, in a version that needs to know what each text began with. The one before didn't keep that. */
async function returnAfterUpdate() {
  const signInForm = app.page.locator("input[type=password]");
  await signInForm.waitFor();
  // A save that was under way would keep its text anew.
  await reloadPage(app.page);
  await signInForm.waitFor();
  await app.page.evaluate(forgetBeginnings);
  await signIn(app.page);
  await installPageCalls(app.page);
}

/** Runs in the page. */
const forgetBeginnings = () =>
  new Promise<void>((resolve, reject) => {
    const opening = indexedDB.open("rurove.kept");
    opening.onerror = reject;
    opening.onsuccess = () => {
      const transaction = opening.result.transaction("texts", "readwrite");
      transaction.oncomplete = () => resolve();
      const texts = transaction.objectStore("texts");
      const reading = texts.getAll();
      reading.onsuccess = () => {
        for (const row of reading.result) {
          const draft = JSON.stringify(row.draft, (field, value) => (field === "from" ? undefined : value));
          texts.put({ ...row, draft: JSON.parse(draft) });
        }
      };
    };
  });

test("words that no field can take are copied, and go for good without any others", async () => {
  const { glossary } = commonMessagesJa;
  const newTerm = async () => {
    await app.page.evaluate(() => window.dispatchEvent(new Event("meeting:settings-open")));
    const settings = app.page.getByRole("dialog");
    await settings.getByRole("tab", { name: settingsMessagesJa.personalLabels.glossary }).click();
    return settings.getByRole("textbox", { name: glossary.fieldTerm }).first();
  };
  await (await newTerm()).fill("別の言葉");
  await app.page.keyboard.press("Escape");
  await app.page.getByRole("dialog").waitFor({ state: "detached" });
  const editor = backgroundEditor(exampleId("folder", 2));
  await (await editor.open()).fill("一行目\n二行目");
  await app.lever("fault", { method: editor.method, path: editor.path, delay_ms: 2000 });
  await editor.save();
  await app.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
  await returnAfterUpdate();

  const field = await editor.open();
  await unread("一行目").getByRole("button", { name: commonMessagesJa.assistant.copy }).click();
  await app.page.getByText(commonMessagesJa.assistant.copied, { exact: true }).waitFor();
  await field.fill("");
  await field.press("Control+V");
  expect(await field.inputValue()).toBe("一行目\n二行目");
  await unread("一行目").getByRole("button", { name: adminInteraction.discardConfirm }).click();
  await editor.save();
  await field.waitFor({ state: "detached" });
  await reloadPage(app.page);
  await installPageCalls(app.page);
  await editor.open();
  // It is looked for later than those that were discarded.
  const term = await newTerm();
  await expect.poll(() => term.inputValue()).toBe("別の言葉");
  expect(await unread("一行目").count()).toBe(0);
});

test("an open page shows what has changed elsewhere as soon as one turns to it", async () => {
  // The settings, where terms were written, stay open over every page.
  await app.page.keyboard.press("Escape");
  await app.page.getByRole("dialog").waitFor({ state: "detached" });
  const editor = minutesEditor(exampleId("meeting", 2));
  await openPage(app.page, `meetings/${exampleId("meeting", 2)}/review`);
  // Else the test's connection makes every page believe that it is looked at.
  const connection = await app.page.context().newCDPSession(app.page);
  await connection.send("Emulation.setFocusEmulationEnabled", { enabled: false });
  const [window = ""] = (await app.xdotool("search", "--onlyvisible", "--class", "RUROVE")).split("\n");
  await app.xdotool("windowminimize", "--sync", window);
  await editor.changeElsewhere("同僚が直した項目");
  await app.xdotool("windowactivate", "--sync", window);
  // The window takes a press as soon as it is drawn.
  const turnToIt = async () => {
    await app.xdotool("mousemove", "700", "60", "click", "1");
    return app.page.evaluate(() => document.hasFocus());
  };
  await expect.poll(turnToIt).toBe(true);
  await button("同僚が直した項目").waitFor();
});

test("an approval that came while somebody was typing is taken back only when he says so", async () => {
  const meeting = exampleId("meeting", 2);
  const editor = minutesEditor(meeting);
  await (await editor.open()).fill("承認の後");
  const before = await editor.stored();
  await app.lever("minutes", { id: meeting, do: "approve", by: MAIN_ACCOUNT });
  await editor.save();
  await button(text.editBar.keepEditing).click();
  expect(await editor.stored()).toBe(before);
  await editor.save();
  await button(text.phone.saveRevision.confirm).click();
  await expect.poll(() => editor.stored()).toBe("承認の後");
});

test("nobody has to wait until corrections are saved, and both ends are told", async () => {
  const meeting = exampleId("meeting", 2);
  const editor = minutesEditor(meeting);
  const { title } = (await readService(app.page, "GET", `minutes/${meeting}/review`)).session;
  const leave = () => app.page.getByRole("link", { name: nav.projects, exact: true }).click();
  await (await editor.open()).fill("先に進む");
  await app.lever("fault", { path: editor.path, delay_ms: 2000 });
  await editor.save();
  await leave();
  await app.page.getByText(text.leftSaved.replace("{title}", title)).waitFor();
  expect(await editor.stored()).toBe("先に進む");

  await (await editor.open()).fill("戻ってくる");
  await app.lever("fault", { path: editor.path, delay_ms: 1000, status: 503 });
  await editor.save();
  await leave();
  await app.page.getByText(text.leftUnsaved.replace("{title}", title)).waitFor();
  expect(await (await editor.open()).inputValue()).toBe("戻ってくる");
  await editor.save();
  await expect.poll(() => editor.stored()).toBe("戻ってくる");
});

test("what is approved is what was on the screen, also when it was typed after the press", async () => {
  const meeting = exampleId("meeting", 2);
  const editor = minutesEditor(meeting);
  const field = await editor.open();
  await field.fill("甲");
  await app.lever("fault", { path: editor.path, delay_ms: 1500 });
  await button(text.approve).click();
  await field.pressSequentially("乙");
  await app.page.getByRole("alertdialog").getByRole("button", { name: text.approve }).click();
  await app.page.getByRole("dialog", { name: text.approveSuccessTitle }).waitFor();
  expect(await editor.stored()).toBe("甲乙");
});

test.each<[string, () => Promise<unknown>]>([
  ["lost before", () => app.lever("fault", { method: "PATCH", path: "items/*/saved", cut: "before" })],
  ["lost after", () => app.lever("fault", { method: "PATCH", path: "items/*/saved", cut: "after" })],
  ["slow", () => app.lever("fault", { method: "PATCH", path: "items/*/saved", delay_ms: 1000 })],
  [
    "in a session that is over",
    () => app.lever("fault", { method: "PATCH", path: "items/*/saved", delay_ms: 2000 }),
  ],
])("the last of two days that are chosen for an entry is saved: %s", async (name, harm) => {
  const title = "来期の目標は継続率";
  await openPage(app.page, "items/saved");
  const row = app.page.getByRole("listitem").filter({ hasText: title });
  const choose = async (day: string) => {
    await row.locator("[aria-haspopup=dialog]").click();
    await app.page.getByRole("dialog").getByRole("button", { name: day }).click();
  };
  const { id } = (await listed(title)) ?? {};
  await readService(app.page, "PATCH", `items/${id}/saved`, { due_on: null });
  await harm();
  await choose(myList.dueCell.today);
  if (name.includes("session")) {
    await app.lever("session", { email: MAIN_ACCOUNT, do: "expire" });
    await signIn(app.page);
    await installPageCalls(app.page);
  } else await choose(myList.dueCell.tomorrow);
  const { today }: SavedItemPage = await readService(app.page, "GET", "items/saved");
  const chosen = name.includes("session") ? today : addDays(today, 1);
  await expect.poll(async () => (await listed(title))?.due_on).toBe(chosen);
});

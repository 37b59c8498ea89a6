import {
  type MinutesTemplate,
  type MinutesTemplateCatalog,
  TEMPLATE_PRESETS,
} from "@rurove/api-client/resources/templates";
import { expect, test } from "vitest";
import { preselectedTemplate, templateChoices, templateRow } from "./template-choices";
import { favoriteTemplateKeys, readTemplateKey } from "./template-keys";

const template = (id: string) => ({ id, name: id, content: "## 要点\n- 〈〉" }) as MinutesTemplate;
const catalog = (changes: Partial<MinutesTemplateCatalog["defaults"]> = {}, last: string | null = null) =>
  ({
    presets: TEMPLATE_PRESETS.map((key) => ({ key, revision: "1", content: "" })),
    org_templates: [template("org")],
    favorites: [{ personal_template_id: "own" }, { preset: "sales_meeting" }],
    last_used: last && { personal_template_id: last },
    defaults: {
      user: { personal_template_id: null, preset: null },
      org: "standard",
      org_template_id: null,
      ...changes,
    },
  }) as MinutesTemplateCatalog;
const choicesOf = (of: MinutesTemplateCatalog) => templateChoices(of, [template("own")], (preset) => preset);

test.each([
  [
    "one's own choice",
    catalog({ user: { personal_template_id: "own", preset: null } }, "org"),
    "user",
    "personal:own",
  ],
  ["the one used last", catalog({ folder: "sales_meeting" }, "org"), "lastUsed", "personal:org"],
  ["the folder's", catalog({ folder: "sales_meeting" }, "deleted"), "folder", "preset:sales_meeting"],
  ["the organisation's", catalog({ org_template_id: "org" }), "org", "personal:org"],
])("%s is preselected", (_, given, source, key) => {
  expect(preselectedTemplate(given, choicesOf(given))).toEqual({ source, key });
});

test("the row has four different cards, and what was picked is one of them", () => {
  const choices = choicesOf(catalog());
  const row = (picked: string | null, preselected = "personal:own") =>
    templateRow(choices, preselected, favoriteTemplateKeys(catalog()), picked).map(({ name }) => name);
  expect(row(null)).toEqual(["own", "sales_meeting", "standard", "recurring_progress"]);
  expect(row("preset:standard")).toEqual(row(null));
  expect(row("personal:org")).toEqual(["own", "sales_meeting", "standard", "org"]);
});

test("keys that name no template are dropped", () => {
  expect(readTemplateKey("personal:a:b")).toEqual({ personal_template_id: "a:b" });
  expect(["preset:requirements", "inherit", "personal:"].map(readTemplateKey)).toEqual([null, null, null]);
});

import type { MinutesTemplateCatalog } from "@rurove/api-client/resources/templates";
import { expect, test } from "vitest";
import { readFolderTemplate } from "./folder-template";

const names = { preset: (key: string) => key, inherit: (name: string) => `as the organisation: ${name}` };

test.each<[string, Partial<MinutesTemplateCatalog["defaults"]>, shown: string, value: string]>([
  ["nothing of its own", {}, "standard", "inherit"],
  ["a built-in one", { folder: "sales_meeting" }, "sales_meeting", "sales_meeting"],
  [
    "one of the organisation's",
    { folder: "standard", folder_template_id: "weekly" },
    "Weekly",
    "template:weekly",
  ],
  ["one that has been deleted", { folder_template_id: "gone" }, "standard", "inherit"],
  ["the organisation's, which is its own", { org_template_id: "weekly" }, "Weekly", "inherit"],
])("a folder with %s", (_, defaults, shown, value) => {
  const catalog = {
    defaults: { org: "standard", org_template_id: null, ...defaults },
    presets: ["standard", "sales_meeting", "a_new_one"].map((key) => ({ key, content: "" })),
    org_templates: [{ id: "weekly", name: "Weekly", content: "" }],
  } as unknown as MinutesTemplateCatalog;
  const template = readFolderTemplate(catalog, names);
  expect([template.shown.name, template.value]).toEqual([shown, value]);
  expect(template.options.map((option) => option.value)).toEqual([
    "inherit",
    "template:weekly",
    "standard",
    "sales_meeting",
  ]);
});

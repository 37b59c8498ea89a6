import { createApiClient } from "@rurove/api-client/create-client";
import type { MinutesTemplate } from "@rurove/api-client/resources/templates";
import { beforeEach, expect, test } from "vitest";
import { registerApiClient } from "../../service/registry";
import { createTemplateSaving } from "./create-template-saving";
import type { TemplateText } from "./template-text";

const text: TemplateText = {
  name: " 定例 ",
  content: "## 所感\r\n- 〈〉",
  writingGuidance: " ",
  preset: "standard",
};
const stored: MinutesTemplate = {
  id: "a",
  name: "定例",
  content: "## 所感",
  writing_guidance: null,
  preset: "standard",
  updated_at: "",
};

let templates: MinutesTemplate[];
/** What happens to the next requests that save */
let faults: ("before" | "after")[];

const client = createApiClient({
  baseUrl: "",
  async fetch(url, { method, body }) {
    if (method === "GET") return Response.json(templates);
    const fault = faults.shift();
    if (fault === "before") throw new TypeError("offline");
    const id = String(url).split("/me/")[1];
    const template = { ...stored, ...JSON.parse(String(body)), id: id ?? `new ${templates.length}` };
    templates = [template, ...templates.filter((other) => other.id !== id)];
    if (fault === "after") throw new TypeError("offline");
    return Response.json(template);
  },
});
const kept = { read: async () => undefined, write: () => {} };
const open = (template: MinutesTemplate | null) =>
  createTemplateSaving({ client, template, known: templates, kept });

beforeEach(() => {
  registerApiClient(client);
  templates = [stored];
  faults = [];
});

test.each<["before" | "after"]>([["before"], ["after"]])(
  "a new template is made once when the connection is lost %s it was made",
  async (fault) => {
    const saving = open(null);
    saving.type(() => text);
    faults = [fault];
    const saved = saving.save();
    saving.type((now) => ({ ...now, writingGuidance: "短く" }));
    expect(await saved).toBe(true);
    expect(templates).toHaveLength(2);
    expect(templates[0]).toMatchObject({ name: "定例", content: text.content, writing_guidance: "短く" });
  },
);

test("what was changed in another window stays beside what was typed here", async () => {
  const saving = open(stored);
  saving.type((now) => ({ ...now, name: "週次" }));
  templates = [{ ...stored, content: "## まとめ" }];
  expect(await saving.save()).toBe(true);
  expect(templates[0]).toMatchObject({ name: "週次", content: "## まとめ" });

  saving.type((now) => ({ ...now, name: "月次" }));
  templates = [{ ...stored, name: "年次" }];
  expect(await saving.save()).toBe(false);
  expect(saving.getState().problem?.kind).toBe("conflict");
});

test("a template that was deleted elsewhere comes back with what was typed", async () => {
  const saving = open(stored);
  saving.type((now) => ({ ...now, name: "週次" }));
  templates = [];
  expect(await saving.save()).toBe(true);
  expect(templates).toMatchObject([{ name: "週次", content: stored.content }]);
});

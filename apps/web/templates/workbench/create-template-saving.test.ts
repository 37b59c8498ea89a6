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
let faults: Fault[];
type Fault = "before" | "after" | "late";
/** Given up, and still on its way */
let late: string | null;

/** The service makes one template of all requests with the same id. */
const put = (body: string, id?: string): MinutesTemplate => {
  const { request_id = id, ...text } = JSON.parse(body);
  const template = { ...stored, ...text, id: request_id };
  const isKnown = templates.some((other) => other.id === request_id);
  if (id || !isKnown) templates = [template, ...templates.filter((other) => other.id !== id)];
  return template;
};

const client = createApiClient({
  baseUrl: "",
  async fetch(url, { method, body }) {
    if (method === "GET") return Response.json(templates);
    const fault = faults.shift();
    if (fault === "late") late = String(body);
    if (fault === "before" || fault === "late") throw new TypeError("offline");
    const id = String(url).split("/me/")[1];
    const template = put(String(body), id);
    if (late) put(late);
    if (fault === "after") throw new TypeError("offline");
    return Response.json(template);
  },
});
const kept = { read: async () => undefined, write: () => {} };
const open = (template: MinutesTemplate | null) => createTemplateSaving({ template, known: templates, kept });

beforeEach(() => {
  registerApiClient(client);
  templates = [stored];
  faults = [];
  late = null;
});

test.each<Fault>(["before", "after", "late"])(
  "a new template is made once when its first request is lost: %s",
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

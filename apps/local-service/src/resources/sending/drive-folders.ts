import type {
  DestinationTarget,
  getDestinationPick,
} from "@rurove/api-client/resources/minutes-destinations";
import { LOCALES } from "@rurove/desktop-contract/paths";
import { html } from "hono/html";
import { z } from "zod";
import { connectedBinding } from "../../outside/bindings";
import { companyDataFor } from "../../outside/company-data/company-data-for";
import { visibleMeeting } from "../../rules/rights";
import { inEveryLocale } from "../../server/in-every-locale";
import { page } from "../../server/page";
import { readBody, readQuery } from "../../server/read-body";
import { found } from "../../server/refusal";
import type { AnswerTo, Resource, Service } from "../../service";

/** Folders of Google Drive are picked in the system browser; the application asks for the pick until it is there. */
export function createDriveFolders({ store }: Service): Resource {
  const foldersOf = (binding: string): DestinationTarget[] =>
    companyDataFor(store, found(store.bindings.get(binding))).places.google_drive;
  /** By account and pick. */
  const picks = new Map<string, DestinationTarget>();
  const pickKey = (binding: string, pick: string) => `${binding}.${pick}`;

  return {
    start: () => picks.clear(),

    routes(api) {
      api.get("/minutes/:id/minutes-destinations/:binding/picks/:pick", (c) => {
        visibleMeeting(store, c.var.member, c.req.param("id"));
        const binding = connectedBinding(store, c.var.member, c.req.param("binding"));
        const target = found(picks.get(pickKey(binding.id, c.req.param("pick"))));
        return c.json<AnswerTo<typeof getDestinationPick>>({
          target_id: target.id,
          target_label: target.label,
        });
      });
    },

    levers(control) {
      control.post("/pick", async (c) => {
        const { binding, pick, target_id } = await readBody(
          c,
          z.object({ binding: z.string(), pick: z.string(), target_id: z.string() }),
        );
        picks.set(pickKey(binding, pick), found(foldersOf(binding).find(({ id }) => id === target_id)));
        return c.json({});
      });
    },

    pages(web) {
      const path = inEveryLocale("/desktop/drive-folder");
      const title = { ja: "保存先のフォルダを選ぶ", en: "Choose a folder", vi: "Chọn thư mục" };
      const done = {
        ja: "選びました。アプリに戻ってください。",
        en: "Chosen. You can go back to the app.",
        vi: "Đã chọn. Bạn có thể quay lại ứng dụng.",
      };
      const localeOf = (text: string) => z.enum(LOCALES).parse(text);

      web.get(path, (c) => {
        const locale = localeOf(c.req.param("locale"));
        const { binding } = readQuery(c, z.object({ binding: z.string() }));
        const choices = foldersOf(binding).map(
          ({ id, label }) => html`<button name="folder" value="${id}">${label || "—"}</button>`,
        );
        return c.html(page(locale, title[locale], html`<form method="post">${choices}</form>`));
      });

      web.post(path, async (c) => {
        const locale = localeOf(c.req.param("locale"));
        const { binding, pick } = readQuery(c, z.object({ binding: z.string(), pick: z.string() }));
        const { folder } = await c.req.parseBody();
        picks.set(pickKey(binding, pick), found(foldersOf(binding).find(({ id }) => id === folder)));
        return c.html(page(locale, title[locale], html`<p>${done[locale]}</p>`));
      });
    },
  };
}

import type { ApiClient } from "@rurove/api-client/create-client";
import type { BotInvitation } from "@rurove/api-client/resources/meeting-bots";
import { expect, test } from "vitest";
import { registerApiClient } from "../service/registry";
import { createInvitations } from "./create-invitations";

test("an answer that was lost costs no second bot, but another title is another wish", async () => {
  const ids: string[] = [];
  const client = {
    post: async (_path: string, { request_id }: BotInvitation) => {
      ids.push(request_id);
      if (ids.length <= 2) throw new Error("timeout");
      return { id: "meeting" };
    },
  } as unknown as ApiClient;
  registerApiClient(client);
  const { invite } = createInvitations();
  const details = { title: "Review", meeting_url: "https://meet.google.com/abc-defg-hij" } as BotInvitation;
  await invite(details, () => true).catch(() => {});
  await invite({ ...details }, () => true);
  await invite({ ...details, title: "Retrospective" }, () => true);
  expect(new Set(ids.slice(0, 3)).size).toBe(1);
  expect(ids[3]).not.toBe(ids[0]);
});

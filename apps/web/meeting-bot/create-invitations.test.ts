import type { ApiClient } from "@rurove/api-client/create-client";
import type { BotInvitation } from "@rurove/api-client/resources/meeting-bots";
import { expect, test } from "vitest";
import { createInvitations } from "./create-invitations";

test("an answer that was lost costs no second bot, but another title is another wish", async () => {
  const ids: string[] = [];
  const client = {
    post: async (_path: string, { request_id }: BotInvitation) => {
      ids.push(request_id);
      if (ids.length === 1) throw new Error("timeout");
      return { id: "meeting" };
    },
  } as unknown as ApiClient;
  const { invite } = createInvitations();
  const details = { title: "Review", meeting_url: "https://meet.google.com/abc-defg-hij" } as BotInvitation;
  await invite(client, details).catch(() => {});
  await invite(client, { ...details });
  await invite(client, { ...details, title: "Retrospective" });
  expect(ids[1]).toBe(ids[0]);
  expect(ids[2]).not.toBe(ids[0]);
});

import { beforeEach, expect, test } from "vitest";
import { FOLDERS } from "../../example/folders";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();

let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const invitation = {
  request_id: "r1",
  meeting_url: "https://meet.google.com/abc-defg-hij",
  project_id: FOLDERS.sales,
  title: "展示会の準備",
};
const invite = async (more: object = {}) => misaki("POST", "sessions/bots", { ...invitation, ...more });

test.each([
  ["https://zoom.us/j/912345678?pwd=a", 200],
  ["https://teams.microsoft.com/l/meetup-join/19%3ameeting", 200],
  ["https://teams.live.com/meet/9312345", 200],
  ["http://meet.google.com/abc-defg-hij", 422],
  ["https://meet.google.com/abc-defg-hij#now", 422],
  ["https://zoom.us.example/j/912345678", 422],
  ["https://meet.google.com/landing", 422],
])("%s: %i", async (meeting_url, status) => {
  expect((await invite({ meeting_url })).status).toBe(status);
});

test("an invitation sent again invites nobody twice; whoever is sent away before admission heard nothing", async () => {
  const { id } = (await invite()).body;
  expect((await invite()).body.id).toBe(id);
  const stopped = (await misaki("POST", `sessions/bots/${id}/stop`, {})).body;
  expect(stopped).toMatchObject({ state: "cancelled", stop_requested: true });
  expect((await misaki("GET", `minutes/${id}/review`)).body.session.status).toBe("failed");
  expect((await misaki("POST", `sessions/bots/${id}/retry`, {})).status).toBe(409);
});

test("the stream begins after the last sentence seen, numbers sentences only, and ends with the meeting", async () => {
  const { id } = (await invite()).body;
  const say = (text: string) => service.control("bot", { id, do: "say", text });
  await service.control("bot", { id, do: "admit" });
  await say("一つ目です。");
  const watching = misaki("GET", `sessions/bots/${id}/live?last_event_id=1`);
  await say("二つ目です。");
  await service.control("bot", { id, do: "feed", state: "reconnecting" });
  await misaki("POST", `sessions/bots/${id}/stop`, {});

  const { body, headers } = await watching;
  expect(headers.get("content-type")).toBe("text/event-stream");
  expect(headers.get("set-cookie")).toBeNull();
  const events = body
    .split("\n\n")
    .filter((event: string) => event.includes("event: "))
    .map((event: string) => {
      const [, number, name, data] = /^(?:id: (\d+)\n)?event: (\w+)\ndata: (.*)$/.exec(event) ?? [];
      return { number, name, data: JSON.parse(data ?? "") };
    });
  const finals = events.filter(({ name }: { name: string }) => name === "final");
  expect(
    finals.map(({ number, data }: { number: string; data: { text_original: string } }) => [
      number,
      data.text_original,
    ]),
  ).toEqual([["2", "二つ目です。"]]);
  expect(
    events.filter(({ name, number }: { name: string; number?: string }) => name !== "final" && number),
  ).toEqual([]);
  expect(events.at(-1)).toMatchObject({ name: "state", data: { state: "finalizing" } });
});

test("a bot that was let in goes through its end even if nobody spoke", async () => {
  const { id } = (await invite()).body;
  await service.control("bot", { id, do: "admit" });
  expect((await service.control("stream", { id, do: "flood" })).status).toBe(200);
  expect((await misaki("POST", `sessions/bots/${id}/stop`, {})).body.state).toBe("finalizing");
  const [recording] = (await misaki("GET", `sessions/${id}/audio-recordings`)).body;
  expect(recording).toMatchObject({ state: "finalizing", duration_ms: expect.any(Number) });
});

test("only the inviter looks on", async () => {
  const { id } = (await invite({ project_id: FOLDERS.portal })).body;
  const kenta = await service.signIn("kenta.suzuki");
  expect((await misaki("GET", `sessions/bots/${id}`)).body.live).toBe(true);
  expect((await kenta("GET", `sessions/bots/${id}`)).body.live).toBe(false);
  expect((await kenta("GET", `sessions/bots/${id}/live`)).status).toBe(403);
  expect((await kenta("POST", `sessions/bots/${id}/stop`, {})).status).toBe(403);
});

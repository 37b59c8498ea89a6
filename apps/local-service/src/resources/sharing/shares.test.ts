import { beforeEach, describe, expect, test } from "vitest";
import { exampleUserId } from "../../example/accounts";
import { FOLDERS } from "../../example/folders";
import { exampleId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const id = exampleId("meeting", 1);
const base = `sessions/${id}/shares/meeting`;
let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const state = async () => (await misaki("GET", base)).body;
const wish = async (more: object = {}) => {
  const { version, policy_fingerprint, settings } = await state();
  return { expected_version: version, policy_fingerprint, request_id: "r1", settings, ...more };
};

test("a change keeps the link, a stop kills it, and a start that comes too late does not bring it back", async () => {
  const before = await state();
  expect(before.share_url).toMatch(/^\/s\/[\w-]{22}#[\w-]+$/);
  const late = await wish({ mode: "start" });
  const changed = await misaki(
    "PUT",
    base,
    await wish({ settings: { ...before.settings, transcript: false } }),
  );
  expect(changed.body.state).toMatchObject({ share_url: before.share_url, version: before.version + 1 });
  const stopped = await misaki("DELETE", `${base}/activation`, { request_id: "r2" });
  expect(stopped.body).toMatchObject({ request_id: "r2", state: { share_url: null, enabled: false } });
  expect((await misaki("POST", `${base}/application`, late)).body.error.details.message_key).toBe(
    "share.version_conflict",
  );
});

test("what was approved last is offered, and the trash ends the link for good", async () => {
  const draft = exampleId("meeting", 2);
  const offered = async () =>
    (await misaki("GET", `sessions/${draft}/shares/meeting`)).body.settings.approved_minute_id;
  expect(await offered()).toBeNull();
  const { minutes } = (await misaki("POST", `minutes/${draft}/approve`, { version: 1 })).body;
  expect(await offered()).toBe(minutes.id);

  await misaki("DELETE", `sessions/${id}`);
  await misaki("POST", `sessions/${id}/restore`, {});
  expect(await state()).toMatchObject({ enabled: false, share_url: null });
});

test("refuses what can't be shared, outdated rules and everybody who doesn't manage the meeting", async () => {
  const { settings } = await state();
  const start = async (changes: object, more: object = {}) =>
    (
      await misaki(
        "POST",
        `${base}/application`,
        await wish({ mode: "start", settings: { ...settings, ...changes }, ...more }),
      )
    ).body.error?.details.message_key;
  expect(await start({ approved_minute_id: null, transcript: false })).toBe("share.invalid");
  expect(await start({ audience: "named" })).toBe("share.invalid");
  const emma = exampleUserId("emma.clarke");
  expect(await start({ audience: "named", recipient_user_ids: [emma] })).toBe("share.invalid");
  expect(await start({}, { passcode: "12" })).toBe("share.invalid");
  await service.control("share", { id, kind: "meeting", do: "policy" });
  expect(await start({}, { policy_fingerprint: "policy-1" })).toBe("share.policy_changed");
  const kenta = await service.signIn("kenta.suzuki");
  expect((await kenta("GET", base)).body).toMatchObject({
    can_manage: false,
    enabled: true,
    share_url: null,
  });
  expect((await kenta("DELETE", `${base}/activation`, { request_id: "r" })).status).toBe(403);
  await service.control("share", { id, kind: "meeting", do: "expire" });
  expect((await state()).effective_status).toBe("expired");
});

test("what the organisation forbids can't be shared and is over where it was", async () => {
  const before = await wish();
  await service.control("sharing-rules", {
    email: "misaki.sato@komorebi.example",
    allowed: { sharing_guest: false },
  });
  expect(await state()).toMatchObject({ enabled: false, allowed_options: { sharing_guest: false } });
  const start = async (more: object) =>
    (await misaki("POST", `${base}/application`, { ...(await wish({ mode: "start" })), ...more })).body;
  expect((await start({ passcode: "123456" })).error.details.message_key).toBe("share.not_allowed");
  const { state: shared } = await start({ settings: { ...before.settings, audience: "tenant" } });
  expect(shared.effective_status).toBe("active");
});

describe("a colleague's link", () => {
  const shares = `sessions/${exampleId("meeting", 3)}/shares/live`;
  beforeEach(async () => {
    const kenta = await service.signIn("kenta.suzuki");
    const { version, policy_fingerprint, settings } = (await kenta("GET", shares)).body;
    const start = { expected_version: version, policy_fingerprint, request_id: "r", mode: "start" };
    await kenta("POST", `${shares}/application`, { ...start, settings });
    expect((await misaki("GET", shares)).body).toMatchObject({ can_manage: true, enabled: true });
  });

  test.each([
    ["the folder's owner stops it", () => misaki("DELETE", `${shares}/activation`, { request_id: "r" })],
    [
      "he is removed from its folder",
      () => misaki("DELETE", `projects/${FOLDERS.portal}/members/${exampleUserId("kenta.suzuki")}`),
    ],
    [
      "he leaves the organisation",
      () => service.control("member", { email: "kenta.suzuki@komorebi.example", membership: "removed" }),
    ],
  ])("ends when %s", async (_how, act) => {
    expect((await act()).status).toBe(200);
    expect((await misaki("GET", shares)).body).toMatchObject({ enabled: false, share_url: null });
  });
});

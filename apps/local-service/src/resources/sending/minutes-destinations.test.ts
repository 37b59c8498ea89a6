import { beforeEach, expect, test } from "vitest";
import { exampleBindingId } from "../../example/connectors";
import { FOLDERS } from "../../example/folders";
import { exampleId } from "../../store/ids";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();
const MEETING = exampleId("meeting", 1);
const base = `minutes/${MEETING}/minutes-destinations`;
const DRIVE = exampleBindingId("misaki.sato", "google_drive");
const SLACK = exampleBindingId("misaki.sato", "slack");

let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const previous = async (binding: string) =>
  (await misaki("GET", `${base}/${binding}?version=2`)).body.previous;
const toDrive = {
  version: 2,
  binding_id: DRIVE,
  target_id: "1gijiroku",
  target_label: "議事録",
  fmt: "docx",
};

const toSlack = {
  version: 2,
  binding_id: SLACK,
  target_id: "C0ZENSHA1",
  target_label: "全社連絡",
  request_key: "post",
};

test("files are listed before the answer, newest first, and arrive under links that open", async () => {
  const request = { ...toDrive, with_transcript: true, request_key: "k1" };
  const sent = (await misaki("POST", `${base}/execute`, request)).body;
  expect((await previous(DRIVE)).slice(0, 2)).toMatchObject([
    { id: sent.transcript_outbox_id, kind: "transcript", state: "pending" },
    { id: sent.outbox_id, kind: "minutes", state: "pending" },
  ]);
  expect((await misaki("POST", `${base}/execute`, request)).body).toEqual(sent);
  expect((await misaki("POST", `${base}/execute`, { ...request, request_key: "k2" })).status).toBe(409);

  await expect
    .poll(async () => (await previous(DRIVE))[1])
    .toMatchObject({
      state: "sent",
      file_name: "議事録_マイページ刷新プロジェクト 第8回 定例会_v2.docx",
      external_url: `https://drive.google.com/file/d/${sent.outbox_id}/view?usp=drivesdk`,
    });
});

/** What the outside service has received; nothing before. */
const arrived = async (id: string) => (await service.anonymous("GET", `/_control/outside/${id}`)).body;

test("what arrives is what was approved, word for word, and what was said without the cut sentences", async () => {
  const send = async (request: object) => (await misaki("POST", `${base}/execute`, request)).body;
  const posted = await send(toSlack);
  const saved = await send({ ...toDrive, fmt: "md", with_transcript: true, request_key: "files" });
  expect((await service.anonymous("GET", `/_control/outside/${posted.outbox_id}`)).status).toBe(404);
  await expect.poll(async () => (await arrived(saved.transcript_outbox_id)).kind).toBe("transcript");

  const { preview_text } = (await misaki("GET", `${base}/${SLACK}?version=2`)).body;
  expect((await arrived(posted.outbox_id)).text).toBe(preview_text);

  const document = `minutes/${MEETING}/versions/2/document`;
  await service.control("document", { id: MEETING, seconds: 0 });
  const { id } = (await misaki("POST", document)).body;
  const download = () => misaki("GET", `${document}/${id}/file?fmt=md`);
  await expect.poll(async () => (await download()).status).toBe(200);
  expect((await arrived(saved.outbox_id)).text).toBe((await download()).body);

  const { transcript } = (await misaki("GET", `minutes/${MEETING}/review`)).body;
  const said = transcript.filter(({ cut }: { cut: boolean }) => !cut);
  expect(said.length).toBeLessThan(transcript.length);
  const lines = (await arrived(saved.transcript_outbox_id)).text.split("\n");
  expect(lines).toEqual(said.map(({ text_ja }: { text_ja: string }) => expect.stringContaining(text_ja)));
});

test("a post calls nobody, whatever somebody has typed", async () => {
  const draft = exampleId("meeting", 2);
  const review = (await misaki("GET", `minutes/${draft}/review`)).body.minutes;
  const items = [{ ...review.items[0], title: "<!channel> A&B" }];
  const { minutes } = (await misaki("POST", `minutes/${draft}/draft`, { ...review, items })).body;
  const { version, revision } = minutes;
  await misaki("POST", `minutes/${draft}/approve`, { version, revision });

  const places = `minutes/${draft}/minutes-destinations`;
  const { preview_text } = (await misaki("GET", `${places}/${SLACK}?version=${version}`)).body;
  expect(preview_text).toContain("<!channel> A&B");
  const { outbox_id } = (await misaki("POST", `${places}/execute`, { ...toSlack, version })).body;
  await expect.poll(async () => (await arrived(outbox_id)).text).toContain("&lt;!channel&gt; A&amp;B");
});

test("what is sent to a place that isn't there comes back, a channel's name in place of its id included", async () => {
  await misaki("POST", `${base}/execute`, { ...toSlack, target_id: "#全社連絡" });
  await expect
    .poll(async () => (await previous(SLACK))[0])
    .toMatchObject({ state: "failed", reason: "target_gone" });
});

test("a note in the customer list has a link that the application opens", async () => {
  const kenta = await service.signIn("kenta.suzuki");
  const binding_id = exampleBindingId("kenta.suzuki", "zoho_crm");
  const note = { version: 2, binding_id, target_id: "Deals:7001", target_label: "契約", request_key: "k" };
  await kenta("POST", `${base}/execute`, note);
  await expect
    .poll(async () => (await kenta("GET", `${base}/${binding_id}?version=2`)).body.previous[0].external_url)
    .toMatch(/^https:\/\/crm\.zoho\.jp\/crm\/org\d+\/tab\/Potentials\/7001$/);
});

test("a refused post tells why and can be sent again from the folder's history", async () => {
  await service.control("delivery", { provider: "slack", end: "failed", reason: "target_gone" });
  const { outbox_id } = (await misaki("POST", `${base}/execute`, toSlack)).body;
  await expect
    .poll(async () => (await previous(SLACK))[0])
    .toMatchObject({
      state: "failed",
      reason: "target_gone",
      can_retry: true,
    });

  await service.control("delivery", { provider: "slack" });
  const retry = `projects/${FOLDERS.portal}/connector-history/${outbox_id}/retry`;
  const { body } = await misaki("POST", retry, {});
  expect(body).toMatchObject({ state: "sent", receipt: { result: "sent" } });
  expect(body.receipt.external_url).toMatch(/^https:\/\/komorebi\.slack\.com\/archives\/C0ZENSHA1\/p\d{16}$/);
  expect((await misaki("POST", retry, {})).status).toBe(409);
});

test("what can't arrive is not sent again", async () => {
  const history = `projects/${FOLDERS.portal}/connector-history`;
  const failed = async (provider: string) =>
    (await misaki("GET", history)).body.entries.find(
      (entry: { provider: string; can_retry: boolean }) => entry.provider === provider && entry.can_retry,
    )?.outbox_id;

  const file = await failed("google_drive");
  await service.control("delivery", { provider: "google_drive", end: "failed", reason: "recording_gone" });
  expect((await misaki("POST", `${history}/${file}/retry`, {})).body.state).toBe("failed");
  expect(await failed("google_drive")).toBeUndefined();

  const issue = await failed("backlog");
  const { bindings } = (await misaki("GET", "orgs/connectors")).body;
  const { account_id } = bindings.find(({ provider }: { provider: string }) => provider === "backlog");
  await misaki("DELETE", `orgs/connectors/${account_id}/connection`);
  expect((await misaki("POST", `${history}/${issue}/retry`, {})).status).toBe(404);
});

test("an account that must be renewed is told apart from every other conflict", async () => {
  const notion = exampleBindingId("misaki.sato", "notion");
  const { status, body } = await misaki("GET", `${base}/${notion}?version=2`);
  expect([status, body.error.details]).toEqual([409, { kind: "reconnect_required" }]);
});

test("a folder picked in the browser is found by its pick", async () => {
  const pick = `${base}/${DRIVE}/picks/p1`;
  expect((await misaki("GET", pick)).status).toBe(404);
  const page = `/ja/desktop/drive-folder?session=s&binding=${DRIVE}&pick=p1`;
  const chosen = new URLSearchParams({ folder: "1kaigi-shiryou" });
  await fetch(service.origin() + page, { method: "POST", body: chosen });
  expect((await misaki("GET", pick)).body).toEqual({ target_id: "1kaigi-shiryou", target_label: "会議資料" });
});

test("the history goes on where it was left, also when new entries have come", async () => {
  const history = `projects/${FOLDERS.portal}/connector-history`;
  const first = (await misaki("GET", history)).body;
  expect(first.entries).toHaveLength(10);
  await misaki("POST", `${base}/execute`, { ...toDrive, target_id: "1untitled", request_key: "k" });
  const second = (await misaki("GET", `${history}?cursor=${first.next_cursor}`)).body;
  expect(second).toMatchObject({ next_cursor: null });
  expect(second.entries).toHaveLength(3);
});

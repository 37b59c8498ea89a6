import { beforeEach, expect, test } from "vitest";
import { type Call, useLocalService } from "../../testing";

const service = useLocalService();

let misaki: Call;
beforeEach(async () => {
  await service.control("reset");
  misaki = await service.signIn("misaki.sato");
});

const titles = async (query: string) =>
  (await misaki("GET", `items/saved?${query}`)).body.items.map(({ title }: { title: string }) => title);

test("the list is sorted into days, and counted whatever part of it is shown", async () => {
  const { body } = await misaki("GET", "items/saved?state=done");
  expect(body.counts).toEqual({ open: 5, done: 2, overdue: 1, today: 1, week: 1, later: 1, none: 1 });
  expect(body.total).toBe(2);
  expect(await titles("due=overdue")).toEqual(["請求書を何年分まで出すか"]);
  expect(await titles("sort=due")).toEqual([
    "請求書を何年分まで出すか",
    "説明文の案を作る",
    "データ移行のリハーサルをする",
    "避難訓練の案内を出す",
    "来期の目標は継続率",
  ]);
  expect(await titles("q=%E5%B1%B1%E6%9C%AC%E3%81%95%E3%82%93")).toEqual(["請求書を何年分まで出すか"]);
  expect(await titles("types=task&types=decision&due=none")).toEqual(["来期の目標は継続率"]);
});

test("an entry with a memo is only removed when that is confirmed, and removing it twice does no harm", async () => {
  const [listed] = (await misaki("GET", "items/saved")).body.items;
  const { id, due_on } = listed;
  const entry = `items/${id}/saved`;
  expect((await misaki("GET", entry)).body).toEqual({ saved: true, entry: listed });
  const refused = await misaki("DELETE", entry);
  expect([refused.status, refused.body.error.details]).toEqual([
    409,
    { message_key: "saved_item_has_follow_up", memo: "経理の山本さんに電話", due_on },
  ]);
  for (const _ of [1, 2])
    expect((await misaki("DELETE", `${entry}?confirm=true`)).body).toEqual({ saved: false });
  expect((await misaki("GET", entry)).body).toEqual({ saved: false });
});

test("items are saved together, without those that the member can't see", async () => {
  const kenta = await service.signIn("kenta.suzuki");
  const sales = (await misaki("GET", "items?q=%E7%B6%99%E7%B6%9A%E7%8E%87")).body.items[0].id;
  const own = (await kenta("GET", "items?types=risk")).body.items[0].id;
  const answer = await kenta("PUT", "items/saved", { item_ids: [own, sales] });
  expect(answer.body).toEqual({ saved: [own], refused: [sales] });
  expect((await kenta("PATCH", `items/${own}/saved`, { done: true, memo: "x" })).status).toBe(422);
  await kenta("PATCH", `items/${own}/saved`, { due_on: "2026-09-30" });
  expect((await kenta("GET", "items/saved")).body.items[0]).toMatchObject({ id: own, due_on: "2026-09-30" });
});

test("an item of corrected minutes is still the one on the list", async () => {
  const find = async () =>
    (await misaki("GET", "items?q=%E9%81%BF%E9%9B%A3%E8%A8%93%E7%B7%B4")).body.items[0];
  const { total } = (await misaki("GET", "items/saved")).body;
  const before = await find();
  for (const step of ["save", "approve"])
    await service.control("minutes", { id: before.session_id, do: step, by: "misaki.sato@komorebi.example" });
  const { id, saved } = await find();
  expect([id === before.id, saved]).toEqual([false, true]);

  await misaki("PUT", `items/${id}/saved`, {});
  expect((await misaki("GET", "items/saved")).body.total).toBe(total);
  await misaki("DELETE", `items/${id}/saved?confirm=true`);
  expect((await misaki("GET", "items/saved")).body.total).toBe(total - 1);
});

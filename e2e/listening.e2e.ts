import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { installPageCalls, readService } from "./page-calls";
import { useApplication } from "./use-application";

const { sharing } = commonMessagesJa;
const MEETING = "0d000000-0000-4000-8000-000000000003";
const SHARE = `sessions/${MEETING}/shares/live`;
const app = useApplication({ account: "kenta.suzuki@komorebi.example" });

test("a listener on a phone hears the translation of what is said from now on, each sentence once", async () => {
  // The colleague who is recording there would go on talking.
  await app.lever("recorder", { id: MEETING, do: "take" });
  await installPageCalls(app.page);
  const ask = (method: "GET" | "POST" | "PUT", path: string, json?: object) =>
    readService(app.page, method, path, json);
  const sentence = (seq: number, text: string, translation: string) => ({
    line: { seq, speaker_key: "1", t_start_ms: seq * 1000, t_end_ms: seq * 1000 + 900 },
    text,
    translation,
  });
  type Sentence = ReturnType<typeof sentence>;
  const save = ({ line, text, translation }: Sentence) =>
    ask("POST", "transcript/segments", {
      session_id: MEETING,
      segments: [{ ...line, text_ja: text, text_translated: translation }],
    });
  const draft = async ({ text, translation }: Sentence) => {
    const { ticket } = await ask("POST", `sessions/${MEETING}/live-draft/ticket`, {});
    const forming = { id: "d", source: text, translated: translation, speaker: "1" };
    await ask("PUT", `sessions/${MEETING}/live-draft`, {
      ticket,
      tail: [],
      interim: [],
      translation: [forming],
    });
  };

  const { version, policy_fingerprint, settings } = await ask("GET", SHARE);
  const { state } = await ask("POST", `${SHARE}/application`, {
    expected_version: version,
    policy_fingerprint,
    request_id: "1",
    mode: "start",
    settings: { ...settings, audience: "public" },
  });
  await save(sentence(1000, "Xin chào các bạn.", "皆さん、こんにちは。"));

  await app.systemBrowser.visit(async (page) => {
    // It decides once whether it is on a phone.
    await page.setViewportSize({ width: 390, height: 844 });
    await page.reload();
    const read: string[] = [];
    page.on("request", (request) => {
      if (request.url().endsWith("/speech")) read.push(request.postDataJSON().text);
    });
    await page.getByText("皆さん、こんにちは。").waitFor();
    await page.getByRole("button", { name: sharing.listen }).click();

    const price = sentence(1001, "Tuần sau ta quyết định giá.", "価格は来週決めます。");
    await draft(price);
    await expect.poll(() => read).toEqual(["価格は来週決めます。"]);
    await save(price);
    await save(sentence(1002, "Cảm ơn mọi người.", "ありがとうございました。"));
    await expect.poll(() => read.at(-1)).toBe("ありがとうございました。");
    await page.getByText(commonMessagesJa.live.readingAloud).waitFor();
    expect(read).toHaveLength(2);
  }, app.service + state.share_url);
});

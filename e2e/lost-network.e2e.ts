import { setTimeout as sleep } from "node:timers/promises";
import { expect, test } from "vitest";
import { commonMessagesJa } from "../apps/web/messages/ja/common";
import { signIn } from "../workbench/application/sign-in";
import { openNetwork } from "./open-network";
import { startVoice } from "./start-voice";
import { savedLines } from "./tones";
import { useDesk } from "./use-application";
import { listenForTones, writtenLines } from "./written-lines";

const { live, sessions } = commonMessagesJa;

/** The service gives a recording up by then, and whoever waits for its answer hasn't yet. */
const OUTAGE_MS = Number(process.env.OUTAGE_SECONDS ?? 45) * 1000;

const desk = useDesk();

test(
  "everything said while the network is lost is in the transcript and in the sound",
  async () => {
    const voice = await startVoice(desk.folder);
    const network = await openNetwork(desk.service);
    await listenForTones(desk);
    const answer = { websocket_url: `ws://${network.address}/speech` };
    await desk.lever("fault", { path: "stt/temp-key", times: 999, answer });
    const { page } = await desk.open({ env: voice.env, service: `http://${network.address}` });
    const bar = page.locator("[data-live-transport]");
    const press = (name: string) => bar.getByRole("button", { name, exact: true }).click();
    const inState = (state: string) => page.locator(`[data-live-transport=${state}]`).waitFor();

    await signIn(page);
    await page.getByRole("button", { name: sessions.startLive }).first().click();
    await page.locator("[role=dialog] [data-audio-start]").click();
    await inState("recording");
    await voice.say(0, 1);
    await press(live.pause);
    await inState("paused");
    await voice.say(19);
    await press(live.resume);
    await inState("recording");
    await voice.say(2);

    network.lose();
    const back = sleep(OUTAGE_MS);
    await voice.say(3);
    await inState("reconnecting");
    await voice.say(4, 5);
    await back;
    network.comeBack();
    await voice.say(6);
    await inState("recording");
    await voice.say(7);
    expect(await page.getByRole("img", { name: live.lifecycle.incomplete }).count()).toBe(0);
    await press(live.stop);
    await page.waitForURL(/\/review$/);

    const meeting = page.url().split("/").at(-2) as string;
    const said = [0, 1, 2, 3, 4, 5, 6, 7];
    expect(await writtenLines(page, meeting)).toEqual(said);
    await expect.poll(() => savedLines(desk.service, meeting)).toEqual(said);
    network.close();
    voice.end();
  },
  OUTAGE_MS + 300_000,
);

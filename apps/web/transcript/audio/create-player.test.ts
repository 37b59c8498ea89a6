import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { createPlayer } from "./create-player";

/** Like the browser's element, without sound: the test says when time passes and addresses die. */
class FakeAudio extends EventTarget {
  src = "";
  currentTime = 0;
  playbackRate = 1;
  seeking = false;
  readyState = 4;
  isPaused = true;
  async play() {
    this.isPaused = false;
  }
  pause() {
    this.isPaused = true;
  }
  load() {}
  removeAttribute() {}
  tell = (event: string) => this.dispatchEvent(new Event(event));
  reach(seconds: number) {
    this.currentTime = seconds;
    this.tell("timeupdate");
  }
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

function openPlayer() {
  const audio = new FakeAudio();
  const getAddress = vi.fn(async (id: string) => `${id}/${getAddress.mock.calls.length}`);
  const player = createPlayer({ audio: audio as unknown as HTMLAudioElement, getAddress });
  const settle = () => vi.advanceTimersByTimeAsync(0);
  return { audio, getAddress, player, settle };
}

test("an address is fetched only to listen, and again before one that may be dead is asked", async () => {
  const { audio, getAddress, player, settle } = openPlayer();
  player.goTo("r", 5000);
  expect(getAddress).not.toHaveBeenCalled();
  player.play();
  await settle();
  expect([audio.src, audio.currentTime, audio.isPaused]).toEqual(["r/1", 5, false]);

  player.goTo("r", 60_000);
  expect([audio.src, audio.currentTime]).toEqual(["r/1", 60]);
  await vi.advanceTimersByTimeAsync(51_000);
  player.goTo("r", 90_000);
  await settle();
  expect([audio.src, audio.currentTime, audio.isPaused]).toEqual(["r/2", 90, false]);
});

test("playing goes on after its address has died, and fails only when the next one does too", async () => {
  const { audio, player, settle } = openPlayer();
  player.goTo("r", 0);
  player.play();
  await settle();
  audio.reach(61);
  audio.tell("error");
  await settle();
  expect([audio.src, audio.currentTime, player.getState().isPlaying]).toEqual(["r/2", 61, true]);
  audio.tell("error");
  expect(player.getState()).toMatchObject({ hasFailed: true, isPlaying: false, positionMs: 61_000 });
});

test("what was cut is left out to the moment, stretches that touch at once", async () => {
  const { audio, player, settle } = openPlayer();
  player.skip([
    [10_000, 20_000],
    [20_000, 25_000],
  ]);
  player.goTo("r", 9000);
  player.play();
  await settle();
  audio.reach(9.8);
  audio.currentTime = 10;
  await vi.advanceTimersByTimeAsync(200);
  expect(audio.currentTime).toBe(25);
});

test("a slider that is drawn over many places leads to the last one only", async () => {
  const { audio, player, settle } = openPlayer();
  player.goTo("r", 0);
  player.play();
  await settle();
  audio.seeking = true;
  for (const place of [1000, 2000, 3000]) player.goTo("r", place);
  expect(audio.currentTime).toBe(0);
  audio.seeking = false;
  audio.tell("timeupdate");
  audio.tell("seeked");
  expect(audio.currentTime).toBe(3);
});

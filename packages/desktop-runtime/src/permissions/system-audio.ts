import { createHash } from "node:crypto";
import { readFileSync } from "node:fs";
import type { DevtoolsSession } from "../browser/devtools";
import { DEFAULT_INPUT, SILENT_INPUT, SYSTEM_INPUT } from "../page/rights";
import { type SoundObject, type SoundState, soundServer } from "./system-audio-server";

export interface SystemAudio {
  isAvailable(): Promise<boolean>;
  /** The name of an input that carries whatever the computer plays; null where the system cannot do that. */
  open(): Promise<string | null>;
  /** Settles when the input of that name has gone; never, where nobody can tell. */
  inputLost(label: string): Promise<void>;
}

/** How long a page may take to open the input once it is there. Making it may take as long again. */
const OPENING_MS = 10_000;
const OPENED_MS = 1000;
/** Events come in flocks. */
const SETTLE_MS = 10;
/** The delay that evens out the clocks of two devices. */
const LATENCY_MS = 30;

/**
 * Programs are given the device of the highest rank, and these are below every real one. Each sound server has its
 * own ranks: for one of them a form makes a device a little better.
 */
const described = (description: string, priority: number, form = "") =>
  `'device.class=modem device.form_factor="${form}" priority.session=${priority} device.description="${description}"'`;

/** Volumes are remembered for every kind of stream; ours must not be mixed up with another program's. */
const APART = "module-stream-restore.id=rurove-system-audio";

const decibels = ({ Volume = "" }: SoundObject) => Number(/(-?[\d.]+) dB/.exec(Volume)?.[1] ?? 0);

const isPipeWire = ({ Driver }: SoundObject) => Driver === "PipeWire";

/** What the speaker's own volume has taken away before we hear it. Most devices do that themselves, and later. */
const lossOf = (sink: SoundObject) => {
  const isHeardAfter = isPipeWire(sink)
    ? sink["monitor.channel-volumes"] === "true"
    : !sink.Flags?.includes("HW_VOLUME_CTRL");
  return isHeardAfter ? -decibels(sink) : 0;
};

/** What one device only passes on to another is heard there already. */
const isProgram = (stream: SoundObject): boolean => stream.Client !== "n/a" && !("node.link-group" in stream);

/**
 * Where the next program will play, and every other real device that one plays on: who holds a meeting often sends it
 * to a headset. Sinks that are no devices may well lead into somebody's microphone.
 */
export const playedSinks = ({ defaultSink, all }: SoundState): SoundObject[] =>
  all("Sink").filter(
    ({ id, Name, Flags }) =>
      Name === defaultSink ||
      (Flags?.includes("HARDWARE") &&
        all("Sink Input").some((stream) => stream.Sink === id && isProgram(stream))),
  );

/**
 * The browser shows no input for the sound that goes out, so the sound server makes one, for as long as a page
 * listens. It never hangs on a device: what is played anywhere flows into a mixer of its own, and the page listens
 * there. A stream of the browser is never moved, because the server would remember that for its microphone too.
 */
export const createSystemAudio = (
  application: string,
  profile: string,
  browser: DevtoolsSession,
): SystemAudio => {
  // The server remembers every name that it has ever heard, so it is always the same.
  const name = `rurove_${createHash("sha256").update(profile).digest("hex").slice(0, 8)}`;
  const mixer = `${name}_mixer`;
  const input = `${name}_input`;
  const silence = `${name}_silence`;
  const label = `${application} ${SYSTEM_INPUT}`;
  /** Inputs that the server has had; what else the browser has is not ours to judge. */
  const seen = new Set<string | undefined>();
  const waiting = new Set<{ label: string; lost(): void }>();
  let available: Promise<boolean> | boolean = false;
  /** Pages that have asked for the input and not opened it yet. */
  const openings: { timer?: NodeJS.Timeout }[] = [];
  let isHeard = false;

  const isOpen = () => isHeard || openings.length > 0;

  const unload = ({ id }: SoundObject) => soundServer.ask("unload-module", id).catch(() => {});

  const makeInput = (source: string, properties: string) =>
    soundServer.ask(
      "load-module",
      "module-remap-source",
      `master=${mixer}.monitor`,
      `source_name=${source}`,
      `source_properties=${properties}`,
    );

  const make = async () => {
    await soundServer.ask(
      "load-module",
      "module-null-sink",
      `sink_name=${mixer}`,
      // Otherwise it begins with a block of two seconds, and those are lost.
      "norewinds=1",
      // Its clock counts in whole microseconds: at most rates it would run ahead of the others. And no device has this
      // rate: the server's converter slips by half a sample whenever it begins or ceases to even out two equal ones.
      "rate=50000",
      `sink_properties=${described(`${application} recording`, -2)}`,
    );
    // Where the last microphone is pulled out, or there is none, every program is given the next best input. That
    // must not be the one with the sound, so there is a better one that is silent.
    await makeInput(silence, described(`${application} ${SILENT_INPUT}`, -1, "internal"));
    await soundServer.ask("set-source-mute", silence, "1");
    await makeInput(input, described(label, -2));
  };

  const feed = (sink: SoundObject) =>
    soundServer
      .ask(
        "load-module",
        "module-loopback",
        `source=${sink.Name}.monitor`,
        `sink=${mixer}`,
        // PipeWire has one clock for all, and begins a delay with whatever is in the memory: a bang.
        ...(isPipeWire(sink) ? [] : [`latency_msec=${LATENCY_MS}`]),
        // It ends with its device instead of carrying the sound of another one.
        "source_dont_move=true",
        "sink_dont_move=true",
        `sink_input_properties=${APART}`,
        `source_output_properties=${APART}`,
      )
      // The device has just gone, and we shall hear of that next.
      .catch(() => null);

  /** Lets everything that is played flow into the mixer, as loud as it was played. */
  const mix = async (state: SoundState, feeds: SoundObject[]) => {
    const played = playedSinks(state).filter(({ Name }) => Name !== mixer);
    const feedOf = ({ Name }: SoundObject) =>
      feeds.find(({ Argument }) => Argument?.startsWith(`source=${Name}.monitor `));
    const used = new Set<SoundObject | undefined>();
    for (const sink of played) {
      const known = feedOf(sink);
      used.add(known);
      const module = known?.id ?? (await feed(sink));
      const stream = state.all("Sink Input").find((each) => each["Owner Module"] === module);
      const loss = lossOf(sink);
      if (stream && Math.abs(decibels(stream) - loss) > 0.1) {
        await soundServer.ask("set-sink-input-volume", stream.id, `${loss}dB`);
      }
    }
    await Promise.all(feeds.filter((each) => !used.has(each)).map(unload));
  };

  const namesOfInputs = ({ all }: SoundState): (string | undefined)[] => {
    const inputs = all("Source").filter((source) => source["Monitor of Sink"] === "n/a");
    const names = inputs.map(({ Description }) => Description);
    return inputs.some(({ Name }) => !Name?.startsWith(name)) ? [...names, DEFAULT_INPUT] : names;
  };

  const tellLost = (state: SoundState | null) => {
    const names = state ? namesOfInputs(state) : [];
    for (const name of names) seen.add(name);
    for (const each of waiting) {
      if (names.includes(each.label) || !seen.has(each.label)) continue;
      waiting.delete(each);
      each.lost();
    }
  };

  const arrange = async () => {
    const state = await soundServer.read();
    tellLost(state);
    const modules = state.all("Module").filter(({ Argument }) => Argument?.includes(name));
    const source = state.all("Source").find(({ Name }) => Name === input);
    isHeard = state.all("Source Output").some(({ Source }) => Source === source?.id);
    if (isOpen() && source) {
      const feeds = modules.filter(({ Name }) => Name === "module-loopback");
      return mix(state, feeds);
    }
    await Promise.all(modules.map(unload));
    if (!isOpen()) return;
    await make();
    await mix(state, []);
  };

  let turn: Promise<unknown> = Promise.resolve();
  const inTurn = (): Promise<unknown> => {
    turn = turn.then(arrange, arrange);
    return turn;
  };
  let timer: NodeJS.Timeout | undefined;
  const arrangeSoon = () => {
    clearTimeout(timer);
    timer = setTimeout(() => void inTurn().catch(() => {}), SETTLE_MS).unref();
  };

  const openingEnded = () => {
    clearTimeout(openings.shift()?.timer);
    arrangeSoon();
  };

  /** The browser never looks for a sound server again; the part of it that plays and listens starts anew by itself. */
  const renewBrowserAudio = async () => {
    const { processInfo } = await browser.send("SystemInfo.getProcessInfo");
    for (const { id } of processInfo) {
      if (readFileSync(`/proc/${id}/cmdline`, "utf8").includes("audio.mojom.AudioService")) process.kill(id);
    }
  };

  if (process.platform === "linux") {
    available = new Promise((resolve) => {
      soundServer.follow(name, {
        came(late) {
          available = true;
          resolve(true);
          if (late) void renewBrowserAudio().catch(() => {});
        },
        changed() {
          if (isOpen() || waiting.size > 0) arrangeSoon();
        },
        went() {
          available = false;
          resolve(false);
          tellLost(null);
        },
      });
    });
  }

  return {
    isAvailable: async () => available,
    async open() {
      const opening: (typeof openings)[number] = {};
      openings.push(opening);
      try {
        await inTurn();
      } catch {
        openingEnded();
        return null;
      }
      opening.timer = setTimeout(openingEnded, OPENING_MS).unref();
      return label;
    },
    inputLost: (lostLabel) =>
      new Promise((lost) => {
        waiting.add({ label: lostLabel, lost });
        // A page has opened it, and the server will see that in a moment.
        if (lostLabel === label) setTimeout(openingEnded, OPENED_MS).unref();
        // It may have gone while the page was opening it.
        arrangeSoon();
      }),
  };
};

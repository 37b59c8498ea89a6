import { readFileSync } from "node:fs";
import { basename } from "node:path";
import { chromium } from "playwright-core";

interface Place {
  file: string;
  line: number;
}

/** What is asked of any page, as Playwright tells its own test runner; it has no public way to hear of it. */
interface Call {
  /** Where it comes from, innermost first. */
  frames: Place[];
}
interface Calls {
  addListener(listener: object): void;
  removeListener(listener: object): void;
}
const { _instrumentation: calls } = chromium as unknown as { _instrumentation: Calls };

interface Step {
  at: Place;
  from: number;
  to: number;
  open: Set<Call>;
}

/** Where the test itself stands, or what it begins with. */
const OWN = /\/e2e\/.*(use-[\w-]+|\.e2e)\.ts$/;
/** What is over sooner explains nothing. */
const LONG_MS = 1000;

const inSeconds = (ms: number) => `${(ms / 1000).toFixed(1)} s`.padStart(8);

const quote = ({ file, line }: Place) => {
  // Where the caller had been waiting for something else before, Playwright says so there.
  const path = file.replace(/^async /, "");
  const text = readFileSync(path, "utf8").split("\n")[line - 1]?.trim() ?? "";
  return `${basename(path)}:${line}  ${text}`;
};

/** Knows for each line of a test how long its pages took with it. */
export const watchSteps = () => {
  const steps: Step[] = [];
  const stepOf = new WeakMap<Call, Step>();
  const listener = {
    onApiCallBegin(call: Call) {
      // Later calls of something that is asked again and again don't know any more who asks.
      const at = call.frames.findLast(({ file }) => OWN.test(file)) ?? steps.at(-1)?.at;
      if (!at) return;
      let step = steps.at(-1);
      if (step?.at.file !== at.file || step.at.line !== at.line) {
        step = { at, from: Date.now(), to: 0, open: new Set() };
        steps.push(step);
      }
      step.open.add(call);
      stepOf.set(call, step);
    },
    onApiCallEnd(call: Call) {
      const step = stepOf.get(call);
      step?.open.delete(call);
      if (step) step.to = Date.now();
    },
  };
  calls.addListener(listener);

  return {
    /** The long ones since a time, with what lay between them, and the last. */
    tell(since: number): string[] {
      const now = Date.now();
      let before = since;
      const lines: string[] = [];
      const add = (from: number, to: number, what: string) =>
        lines.push(`${inSeconds(from - since)} ${inSeconds(to - from)}  ${what}`);
      for (const { at, open, ...step } of steps) {
        const end = open.size > 0 ? now : step.to;
        if (end < since) continue;
        // The test before may have ended in the same line.
        const from = Math.max(step.from, since);
        if (from - before >= LONG_MS) add(before, from, "nothing asked of a page");
        if (end - from >= LONG_MS) add(from, end, quote(at));
        for (const { frames } of open) if (frames[0]) lines.push(`still waiting at ${quote(frames[0])}`);
        before = end;
      }
      if (now - before >= LONG_MS) add(before, now, "nothing asked of a page");
      return lines;
    },
    end: () => calls.removeListener(listener),
  };
};

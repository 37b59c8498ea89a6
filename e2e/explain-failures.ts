import { execFile } from "node:child_process";
import { mkdir } from "node:fs/promises";
import { availableParallelism, loadavg } from "node:os";
import { join } from "node:path";
import { promisify } from "node:util";
import { afterAll, afterEach, type RunnerTask } from "vitest";
import type { Desk, ServiceRequest } from "../workbench/application/desk";
import { watchSteps } from "./watch-steps";

const PICTURES = join(import.meta.dirname, "../.run/failed");
const PATIENCE_MS = 20_000;

const takePicture = async (display: string, name: string): Promise<string> => {
  await mkdir(PICTURES, { recursive: true });
  const picture = join(PICTURES, `${name.replace(/[^\p{L}\p{N}]+/gu, "-").slice(0, 80)}.png`);
  const options = { env: { ...process.env, DISPLAY: display }, timeout: PATIENCE_MS };
  await promisify(execFile)("import", ["-window", "root", picture], options);
  return picture;
};

const sayUnanswered = (requests: ServiceRequest[]): string[] =>
  requests
    .filter(({ status }) => status === null)
    .map(({ at, method, path }) => `${method} ${path}, asked ${(Date.now() - Date.parse(at)) / 1000} s ago`);

/**
 * A test or hook that fails says, below its error, what took so long and what could be seen. Call it after the hook
 * that ends the desk: of those, the last runs first.
 */
export const explainFailures = (findDesk: () => Partial<Desk> | undefined) => {
  const steps = watchSteps();

  const explain = async ({ name, result }: Pick<RunnerTask, "name" | "result">) => {
    const error = result?.errors?.at(-1);
    if (result?.state !== "fail" || !error) return;
    const took = steps.tell(result.startTime ?? 0);
    const { display, requests, shownPages } = findDesk() ?? {};
    const [picture, unanswered, pages] = await Promise.all([
      display && takePicture(display, name).catch(String),
      requests?.().then(sayUnanswered).catch(String),
      shownPages?.(),
    ]);
    const parts = {
      [`What took long, on ${availableParallelism()} cores with a load of ${loadavg()[0]?.toFixed(1)}`]: took,
      "Requests without an answer": unanswered,
      "The pages": pages,
      "The display": picture,
    };
    for (const [title, lines] of Object.entries(parts))
      if (lines?.length) error.message += `\n\n${title}:\n${[lines].flat().join("\n")}`;
  };

  afterEach(({ task }) => explain(task));
  // biome-ignore lint/correctness/noEmptyPattern: the test runner insists on one.
  afterAll(async ({}, suite) => {
    steps.end();
    // Tests that failed don't count yet: here it was a hook.
    await explain(suite);
  });
};

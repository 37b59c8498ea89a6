import { afterAll, beforeAll } from "vitest";
import { type Application, type Desk, prepareDesk } from "../workbench/application/desk";
import type { LaunchOptions } from "../workbench/application/launch";
import { MAIN_ACCOUNT, signIn } from "../workbench/application/sign-in";
import { explainFailures } from "./explain-failures";

/** A desk of their own for the tests of one file. */
export const useDesk = (): Desk => {
  const desk = {} as Desk;
  beforeAll(async () => void Object.assign(desk, await prepareDesk()));
  afterAll(() => desk.dispose?.());
  explainFailures(() => desk);
  return desk;
};

interface ApplicationOptions extends Partial<LaunchOptions> {
  /** Who signs in; null leaves the sign-in form open. */
  account?: string | null;
  /** Gives the application a speaker and a microphone. */
  sound?: boolean;
}

/**
 * The application, open and signed in, with a desk of its own; it starts once for all tests of the file. Nothing of it
 * is there before the first test runs, so take its parts inside the tests.
 */
export const useApplication = ({
  account = MAIN_ACCOUNT,
  sound = false,
  ...launch
}: ApplicationOptions = {}): Desk & Application => {
  const application = useDesk() as Desk & Application;
  beforeAll(async () => {
    if (sound) await application.startSound();
    Object.assign(application, await application.open(launch));
    if (account) await signIn(application.page, account);
  });
  return application;
};

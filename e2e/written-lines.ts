import type { Page } from "playwright-core";
import type { Desk } from "../workbench/application/desk";
import { installPageCalls, readService } from "./page-calls";

/** What the service writes for the tones of a voice: each line begins with its number. */
export const SPOKEN = {
  tones: true,
  script: Array.from({ length: 20 }, (_, index) => ({ text: `${index}番目の発言です。`, speaker: "1" })),
};

export const listenForTones = (desk: Desk) => desk.lever("speech", SPOKEN);

/** The numbers of the lines that the service has in words, in the order of the transcript. */
export const writtenLines = async (page: Page, meeting: string): Promise<number[]> => {
  await installPageCalls(page);
  const { transcript } = await readService(page, "GET", `minutes/${meeting}/review`);
  return transcript.map(({ text_ja }: { text_ja: string }) => Number.parseInt(text_ja, 10));
};

import { randomUUID } from "node:crypto";

export const newId = (): string => randomUUID();

/** The first two digits of an example id tell what it names. */
const KINDS = {
  organisation: "0a",
  user: "0b",
  folder: "0c",
  meeting: "0d",
  segment: "0e",
  item: "0f",
  binding: "1a",
  account: "1b",
  delivery: "1c",
  template: "1d",
  term: "1e",
  recording: "1f",
  minutes: "2a",
  share: "2b",
} as const;

/** Example records keep their ids from run to run, so that links, tests and pictures can name them. */
export const exampleId = (kind: keyof typeof KINDS, number: number): string =>
  `${KINDS[kind]}000000-0000-4000-8000-${number.toString(16).padStart(12, "0")}`;

export const exampleSegmentId = (meeting: number, seq: number): string =>
  exampleId("segment", meeting * 0x10000 + seq);

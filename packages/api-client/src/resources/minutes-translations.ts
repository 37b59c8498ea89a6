import { apiPath, withQuery } from "../api-path";
import type { AskingClient } from "../create-client";
import type { MinutesContent } from "./minutes";

const TRANSLATION_TIMEOUT_MS = 200_000;

export interface MinutesTranslationEntry {
  language: string;
  minutes_version: number;
  /** Made from the present text of this version. */
  current: boolean;
}

export interface MinutesTranslation extends MinutesTranslationEntry, MinutesContent {}

export const listMinutesTranslations = (client: AskingClient, sessionId: string, version?: number) =>
  client.get<{ translations: MinutesTranslationEntry[] }>(
    withQuery(apiPath`sessions/${sessionId}/minutes-translations`, { minutes_version: version }),
  );

export const getMinutesTranslation = (
  client: AskingClient,
  sessionId: string,
  language: string,
  version?: number,
) =>
  client.get<MinutesTranslation>(
    withQuery(apiPath`sessions/${sessionId}/minutes-translations/${language}`, { minutes_version: version }),
  );

export const createMinutesTranslation = (
  client: AskingClient,
  sessionId: string,
  request: { language: string; minutes_version: number },
) =>
  client.ask<MinutesTranslation>(apiPath`sessions/${sessionId}/minutes-translations`, request, {
    timeoutMs: TRANSLATION_TIMEOUT_MS,
  });

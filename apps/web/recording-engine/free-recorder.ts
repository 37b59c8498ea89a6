import type { ApiClient } from "@rurove/api-client/create-client";
import type { KeptOwner } from "../kept-here/kept-database";
import { farewellsHeard, sayLostFarewells } from "./session/recorder-lease";
import { stopTranscribing } from "./transcribe-kept-sound";

/** Before somebody records here: the service lets a member record one meeting at a time. */
export const freeRecorder = async (client: ApiClient, owner: KeptOwner | null | undefined): Promise<void> => {
  await stopTranscribing();
  if (owner) sayLostFarewells(client, owner);
  await farewellsHeard();
};

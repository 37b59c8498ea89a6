import { once } from "node:events";
import { rm } from "node:fs/promises";
import { createServer as createSecureServer } from "node:https";
import type { AddressInfo } from "node:net";
import { join } from "node:path";
import { createAdaptorServer } from "@hono/node-server";
import { SERVICE_ORIGIN, SPEECH_SOCKET_ORIGIN } from "@rurove/desktop-contract/settings";
import { z } from "zod";
import { createAudioStorage } from "./audio/audio-storage";
import { createResources } from "./resources";
import { createAnswerOnce } from "./server/answer-once";
import { createApp } from "./server/create-app";
import { createEventHub } from "./server/event-hub";
import { createFaults } from "./server/faults";
import { createIncidents } from "./server/incidents";
import { openSockets } from "./server/open-sockets";
import { readBody } from "./server/read-body";
import { createRequestLog } from "./server/request-log";
import type { Resource, Service } from "./service";
import { openStore } from "./store/store";
import { createTimers } from "./store/timers";

export interface LocalServiceOptions {
  /** 0 takes a free one. */
  port: number;
  dataFolder: string;
  /** Begin anew with the example data instead of going on with what is stored. */
  fresh?: boolean;
  /** Stands where an installed application looks for the service: at the names in the settings, which lead here. */
  asOnline?: { address: string; key: string; cert: string };
}

export interface LocalService {
  origin: string;
  close(): Promise<void>;
}

export async function startLocalService({
  port,
  dataFolder,
  fresh,
  asOnline,
}: LocalServiceOptions): Promise<LocalService> {
  const file = join(dataFolder, "service.jsonl");
  const filesFolder = join(dataFolder, "audio");
  if (fresh) await rm(file, { force: true });
  const store = await openStore(file);
  const timers = createTimers(store);
  const service: Service = {
    origin: "",
    speechOrigin: "",
    filesFolder,
    store,
    later: timers.later,
    every: timers.every,
    audioStorage: createAudioStorage(),
    live: createEventHub(),
    answerOnce: createAnswerOnce(store),
    incidents: new Set(),
  };

  const log = createRequestLog();
  const faults = createFaults();
  const begin = async (seed: "full" | "empty" | null) => {
    // Again and again while sound is still being written there.
    if (seed) await rm(filesFolder, { recursive: true, force: true, maxRetries: 20 });
    timers.clear();
    if (seed) {
      store.clear();
      for (const resource of resources) if (seed === "full" || resource.essential) resource.seed?.();
    }
    for (const resource of resources) resource.start?.();
  };
  const reset: Resource = {
    levers(control) {
      control.post("/reset", async (c) => {
        const { seed } = await readBody(c, z.object({ seed: z.enum(["full", "empty"]).default("full") }));
        await begin(seed);
        return c.json({});
      });
    },
  };
  const resources = [log, faults, createIncidents(service), reset, ...createResources(service)];

  const server = createAdaptorServer({
    fetch: createApp(service, resources, [log.record, faults.strike]).fetch,
    ...(asOnline && { createServer: createSecureServer, serverOptions: asOnline }),
  });
  // Clients let go of idle connections themselves; ours would sometimes end one that is just being used again.
  if ("keepAliveTimeout" in server) server.keepAliveTimeout = 0;
  const sockets = openSockets(server, resources);
  server.listen(port, asOnline?.address ?? "127.0.0.1");
  await once(server, "listening");
  // Pages, cookies and stored links all carry this name; the bare address would be another site to them.
  service.origin = asOnline ? SERVICE_ORIGIN : `http://localhost:${(server.address() as AddressInfo).port}`;
  service.speechOrigin = asOnline ? SPEECH_SOCKET_ORIGIN : service.origin.replace(/^http/, "ws");
  await begin(store.isNew ? "full" : null);
  await store.saved();

  return {
    origin: service.origin,
    async close() {
      timers.clear();
      sockets.close();
      server.close();
      if ("closeAllConnections" in server) server.closeAllConnections();
      await store.close();
    },
  };
}

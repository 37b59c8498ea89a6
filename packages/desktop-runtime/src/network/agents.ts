import { readFileSync } from "node:fs";
import * as http from "node:http";
import * as https from "node:https";
import { createSecureContext, rootCertificates, type SecureContext } from "node:tls";
import { needsProxy, openConnection } from "./way-out";

/** Where systems keep the certificates that their administrators trust, which Node does not look at by itself. */
const SYSTEM_CERTIFICATES = [
  "/etc/ssl/certs/ca-certificates.crt",
  "/etc/pki/tls/certs/ca-bundle.crt",
  "/etc/ssl/ca-bundle.pem",
  "/etc/ssl/cert.pem",
];

const read = (file: string | undefined): string | null => {
  try {
    return file ? readFileSync(file, "utf8") : null;
  } catch {
    return null;
  }
};

let context: SecureContext | null = null;

const readCertificates = (): SecureContext => {
  const files = [process.env.SSL_CERT_FILE, ...SYSTEM_CERTIFICATES];
  const system = files.map(read).find((text) => text !== null);
  const added = [system, read(process.env.NODE_EXTRA_CA_CERTS)].filter((text) => typeof text === "string");
  return createSecureContext({ ca: [...rootCertificates, ...added] });
};

/** Made once, because reading all certificates takes longer than a connection. */
const trusted = (): SecureContext => {
  context ??= readCertificates();
  return context;
};

const secureAgent = (options: https.AgentOptions): https.Agent => {
  const agent = new https.Agent(options);
  const secure = agent.createConnection.bind(agent);
  agent.createConnection = (target, done) => {
    const place = `${target.host}:${target.port}`;
    const secured = { ...target, secureContext: trusted() };
    if (!needsProxy(place)) return secure(secured);
    openConnection(place).then(
      (socket) => done?.(null, secure({ ...secured, socket } as typeof target) as never),
      (error) => done?.(error, null as never),
    );
    return undefined;
  };
  return agent;
};

/**
 * An idle connection may be closed by the server just as it is used again, and then nobody knows whether the request
 * was carried out. What must not happen twice therefore gets a connection of its own.
 */
const AGENTS = {
  repeatable: { http: http.globalAgent, https: secureAgent({ keepAlive: true }) },
  once: { http: new http.Agent(), https: secureAgent({}) },
};

export const isRepeatable = (method: string): boolean => method === "GET" || method === "HEAD";

export const agentFor = (url: string, method: string): http.Agent =>
  AGENTS[isRepeatable(method) ? "repeatable" : "once"][url.startsWith("https:") ? "https" : "http"];

/// <reference path="./proxy-from-env.d.ts" />
import * as http from "node:http";
import * as https from "node:https";
import { connect, type Socket } from "node:net";
import { getProxyForUrl } from "proxy-from-env";

const LOOPBACK = /^(?:localhost|127(?:\.\d+){3}|\[::1\])$/;

/** Company networks let nothing out but through their proxy, which the environment names. */
const proxyFor = ({ href, hostname }: URL): URL | null => {
  const proxy = LOOPBACK.test(hostname) ? "" : getProxyForUrl(href);
  return /^https?:/.test(proxy) ? new URL(proxy) : null;
};

const credentialsOf = ({ username, password }: URL): http.OutgoingHttpHeaders => {
  if (!username) return {};
  const pair = `${decodeURIComponent(username)}:${decodeURIComponent(password)}`;
  return { "proxy-authorization": `Basic ${Buffer.from(pair).toString("base64")}` };
};

const connectThrough = (proxy: URL, place: string): Promise<Socket> =>
  new Promise((resolve, reject) => {
    const { protocol, hostname, port } = proxy;
    const request = (protocol === "https:" ? https : http).request({
      method: "CONNECT",
      host: hostname.replace(/^\[|\]$/g, ""),
      port,
      path: place,
      headers: { host: place, ...credentialsOf(proxy) },
      agent: false,
    });
    request.once("connect", ({ statusCode }, socket, early) => {
      if (statusCode !== 200) {
        socket.destroy();
        reject(new Error(`The proxy answers ${statusCode}`));
        return;
      }
      if (early.length > 0) socket.unshift(early);
      resolve(socket as Socket);
    });
    request.once("error", reject);
    request.end();
  });

const connectDirectly = ({ hostname, port }: URL): Promise<Socket> =>
  new Promise((resolve, reject) => {
    const socket = connect(Number(port || 443), hostname.replace(/^\[|\]$/g, ""));
    socket.once("connect", () => resolve(socket));
    socket.once("error", reject);
  });

/** A connection to "host:port", the way that this computer reaches it. */
export const openConnection = async (place: string): Promise<Socket> => {
  const url = new URL(`https://${place}`);
  const proxy = proxyFor(url);
  const socket = await (proxy ? connectThrough(proxy, place) : connectDirectly(url));
  // What is spoken must not wait until there is more of it.
  return socket.setNoDelay();
};

export const needsProxy = (place: string): boolean => proxyFor(new URL(`https://${place}`)) !== null;

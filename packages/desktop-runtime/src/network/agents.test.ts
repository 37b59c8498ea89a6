import { execFileSync } from "node:child_process";
import { mkdtempSync, readFileSync, rmSync } from "node:fs";
import { createServer } from "node:http";
import { createServer as createSecureServer, request } from "node:https";
import { type AddressInfo, connect } from "node:net";
import { tmpdir } from "node:os";
import { join } from "node:path";
import { afterAll, expect, test, vi } from "vitest";
import { agentFor } from "./agents";

const folder = mkdtempSync(join(tmpdir(), "company-"));
const [key, cert] = [join(folder, "key"), join(folder, "cert")];
const wanted = [
  "-newkey",
  "rsa:2048",
  "-nodes",
  "-subj",
  "/CN=service.test",
  "-addext",
  "subjectAltName=DNS:service.test",
];
execFileSync("openssl", ["req", "-x509", ...wanted, "-keyout", key, "-out", cert], { stdio: "ignore" });

const service = createSecureServer({ key: readFileSync(key), cert: readFileSync(cert) }, (_, response) =>
  response.end("ok"),
);
/** Knows the service's name, which nobody else does. */
const proxy = createServer();
proxy.on("connect", ({ url, headers }, socket) => {
  passed.push([url, headers["proxy-authorization"]]);
  const inside = connect((service.address() as AddressInfo).port, "127.0.0.1", () => {
    socket.write("HTTP/1.1 200 OK\r\n\r\n");
    socket.pipe(inside).pipe(socket);
  });
});
const passed: unknown[] = [];

afterAll(() => {
  vi.unstubAllEnvs();
  service.close();
  proxy.close();
  rmSync(folder, { recursive: true });
});

test("a company's network is passed by its proxy, and its own certificates count", async () => {
  for (const server of [service, proxy])
    await new Promise<void>((resolve) => server.listen(0, "127.0.0.1", resolve));
  vi.stubEnv("HTTPS_PROXY", `http://me:se%20cret@127.0.0.1:${(proxy.address() as AddressInfo).port}`);
  vi.stubEnv("SSL_CERT_FILE", cert);
  const url = "https://service.test/";
  const status = await new Promise((resolve, reject) => {
    request(url, { method: "POST", agent: agentFor(url, "POST") }, ({ statusCode }) => resolve(statusCode))
      .on("error", reject)
      .end();
  });
  expect(status).toBe(200);
  expect(passed).toEqual([["service.test:443", `Basic ${btoa("me:se cret")}`]]);
});

import { execFileSync } from "node:child_process";
import { readFileSync, writeFileSync } from "node:fs";
import { join } from "node:path";

const DAYS = "2";

/** A certificate for these hosts, and the authority that stands for it, made for this run. */
export const makeCertificate = (folder: string, hosts: readonly string[]) => {
  const file = (name: string) => join(folder, name);
  const openssl = (...args: string[]) => execFileSync("openssl", args, { stdio: "ignore", cwd: folder });
  const key = (name: string) => ["-newkey", "rsa:2048", "-nodes", "-keyout", file(name)];
  const authority = ["-addext", "basicConstraints=critical,CA:TRUE", "-subj", "/CN=RUROVE trial"];
  openssl(
    "req",
    "-x509",
    ...key("authority.key"),
    "-days",
    DAYS,
    "-out",
    file("authority.crt"),
    ...authority,
  );
  openssl("req", ...key("server.key"), "-out", file("server.csr"), "-subj", `/CN=${hosts[0]}`);
  writeFileSync(file("names"), `subjectAltName=${hosts.map((host) => `DNS:${host}`).join()}`);
  const signed = ["-CA", file("authority.crt"), "-CAkey", file("authority.key"), "-CAcreateserial"];
  const request = ["-in", file("server.csr"), "-extfile", file("names"), "-days", DAYS];
  openssl("x509", "-req", ...request, ...signed, "-out", file("server.crt"));
  const read = (name: string) => readFileSync(file(name), "utf8");
  return { authority: read("authority.crt"), key: read("server.key"), cert: read("server.crt") };
};

/** The cookie that carries the signed-in session. */
export const SESSION_COOKIE = "meeting_session";

const trimmed = (text: string) => text.replace(/^[ \t]+|[ \t]+$/g, "");

const splitAt = (text: string, mark: string): [before: string, after: string | null] => {
  const index = text.indexOf(mark);
  return index < 0 ? [text, null] : [text.slice(0, index), text.slice(index + 1)];
};

/** Splits cookies that were folded into one line; the comma in an expiry date is followed by no "name=". */
const folded = (text: string) => [text, ...text.split(/,(?=\s*[^\s=;,]+=)/)];

const isBare = (host: string) =>
  !host.includes(".") || /^[0-9]+(?:\.[0-9]+){3}$/.test(host) || host.startsWith("[");

/** Whether one cookie text sets the named cookie for exactly this host and the path "/". */
const writes = (text: string, { hostname, pathname }: URL, cookieName: string): boolean => {
  const [pair, rest] = splitAt(text, ";");
  const [name, value] = splitAt(pair, "=");
  if (value === null || trimmed(name) !== cookieName) return false;

  const attributes = new Map(
    (rest ?? "").split(";").map((attribute) => {
      const [key, setting] = splitAt(attribute, "=");
      return [trimmed(key).toLowerCase(), trimmed(setting ?? "")];
    }),
  );
  const domain = attributes.get("domain")?.replace(/^\./, "").toLowerCase();
  const host = hostname.toLowerCase();
  const hostOnly = !domain || (isBare(host) && domain === host);

  const given = attributes.get("path");
  const path = given?.startsWith("/") ? given : pathname.slice(0, pathname.lastIndexOf("/")) || "/";
  return hostOnly && path === "/";
};

/** Whether a response from this address would set the cookie. Reads broken headers as generously as a jar might. */
export const writesCookie = (
  url: string,
  headers: Readonly<Record<string, string | string[]>>,
  cookieName: string,
): boolean =>
  Object.entries(headers)
    .flatMap(([name, value]) => (name.toLowerCase() === "set-cookie" ? [value].flat() : []))
    // A jar may stop reading at a line break or a NUL.
    .flatMap((value) => [value, ...value.split(/[\0\r\n]/, 1)])
    .flatMap(folded)
    .some((text) => writes(text, new URL(url), cookieName));

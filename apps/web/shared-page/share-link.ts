const UUID = /^[0-9a-f]{8}(?:-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;
/** A link has the sixteen bytes of the id in a shorter form. */
const SHORT = /^[\w-]{22}$/;
/** Programs that make links of addresses often take the end of the sentence along. */
const TOKEN = /^[\w-]+(?![\w=-])/;

/** The id that the service knows a share by, or null for text that names none. */
export function normalizeShareId(text: string): string | null {
  if (UUID.test(text)) return text.toLowerCase();
  if (!SHORT.test(text)) return null;
  const bytes = atob(text.replaceAll("-", "+").replaceAll("_", "/"));
  const digits = Array.from(bytes, (byte) => byte.charCodeAt(0).toString(16).padStart(2, "0")).join("");
  return digits.replace(/^(.{8})(.{4})(.{4})(.{4})/, "$1-$2-$3-$4-");
}

/** What opens the share. It stands in the address's fragment, which browsers send to nobody. */
export function readShareToken(fragment: string): string {
  const text = fragment.replace(/^#/, "");
  return TOKEN.exec(text)?.[0] ?? new URLSearchParams(text).get("token") ?? "";
}

import { AuthFailure } from "./auth-failure";

/**
 * Finds the note in the service's page that says whom the page was made for. Anybody's text can stand in a page,
 * so the note only counts where a browser could not read the markup in another way. This is no HTML parser: it
 * follows plain markup and refuses whatever it is not sure of.
 */

const SUBJECT_ID = "rurove-desktop-subject";
const SUBJECT_OPEN = `<script type="application/json" id="${SUBJECT_ID}">`;

const RAW_TEXT = words("script style textarea title xmp iframe noembed noframes noscript");
const UNSUPPORTED = words("plaintext math frameset frame");
const SVG_CONTENT = words(
  "svg g path circle ellipse line polyline polygon rect defs use symbol lineargradient radialgradient stop clippath mask pattern text tspan title desc",
);
const SELECT_CONTENT = words("option optgroup hr");
/** Elements in which the same markup means something else. */
const CONTEXTS = words("template select svg");

const DOCTYPE = /<!doctype[\t\n\f ]+html[\t\n\f ]*>/iy;
const COMMENT = /<!--(?:-?>|[\s\S]*?--!?>)/y;
const END_TAG = /<\/([a-z][a-z0-9:-]*)[\t\n\f ]*>/iy;
const TAG_NAME = /<([a-z][a-z0-9:-]*)(?=[\t\n\f />])/iy;
const ATTRIBUTE =
  /[\t\n\f ]*([^\t\n\f />"'<=]+)(?:[\t\n\f ]*=[\t\n\f ]*(?:"([^"]*)"|'([^']*)'|([^\t\n\f >"'<=`]+)))?(?=[\t\n\f ]|\/?>)/y;
const TAG_END = /[\t\n\f ]*(\/?)>/y;

function words(list: string): ReadonlySet<string> {
  return new Set(list.split(" "));
}

const doubtful = () => new AuthFailure("internal_error");

const character = (code: number) =>
  code >= 1 && code <= 0x10ffff ? String.fromCodePoint(code) : String.fromCodePoint(0xfffd);

const NAMED: Readonly<Record<string, string>> = { "&quot;": '"', "&apos;": "'", "&lt;": "<", "&gt;": ">" };

const decodeId = (value: string): string => {
  const decoded = value
    .replace(/&#x([0-9a-f]+);?/gi, (_, code) => character(Number.parseInt(code, 16)))
    .replace(/&#([0-9]+);?/g, (_, code) => character(Number(code)))
    .replace(/&(?:quot|apos|lt|gt);/g, (name) => NAMED[name] ?? name);
  if (decoded.includes("&")) throw doubtful();
  return decoded;
};

/** The text of the note, or null when the page has none. */
export const findSubject = (html: string): string | null => {
  const text = html.replace(/\r\n?/g, "\n");
  let at = 0;
  let subject: string | null = null;
  const open: string[] = [];
  /** How many elements were open where the SVG that we are in begins. */
  let svgBase: number | null = null;

  const take = (pattern: RegExp): RegExpExecArray | null => {
    pattern.lastIndex = at;
    const match = pattern.exec(text);
    if (match) at = pattern.lastIndex;
    return match;
  };

  const closeElement = (name: string) => {
    const innermost = open.at(-1);
    if (svgBase !== null || CONTEXTS.has(name)) {
      if (innermost !== name) throw doubtful();
      open.pop();
      if (open.length === svgBase) svgBase = null;
    } else if (innermost === "select" && name !== "option" && name !== "optgroup") {
      throw doubtful();
    }
  };

  const takeStartTag = () => {
    const from = at;
    const name = take(TAG_NAME)?.[1]?.toLowerCase();
    if (name === undefined) throw doubtful();
    const ids: string[] = [];
    for (let match = take(ATTRIBUTE); match; match = take(ATTRIBUTE)) {
      const [, attribute, ...values] = match;
      if (attribute?.toLowerCase() === "id")
        ids.push(decodeId(values.find((value) => value !== undefined) ?? ""));
    }
    const end = take(TAG_END);
    if (!end) throw doubtful();
    const isMarker = ids.includes(SUBJECT_ID);
    if (isMarker && (subject !== null || open.length > 0 || text.slice(from, at) !== SUBJECT_OPEN))
      throw doubtful();
    return { name, isMarker, selfClosing: end[1] === "/" };
  };

  const takeRawText = (name: string): string => {
    const from = at;
    const rest = text.slice(from);
    const length = rest.search(new RegExp(`</${name}[\\t\\n\\f />]`, "i"));
    at = from + length;
    if (length < 0 || !take(END_TAG)) throw doubtful();
    return rest.slice(0, length);
  };

  const openElement = () => {
    const { name, isMarker, selfClosing } = takeStartTag();
    const innermost = open.at(-1);
    if (svgBase !== null) {
      if (!SVG_CONTENT.has(name) || innermost === "title" || innermost === "desc") throw doubtful();
      if (!selfClosing) open.push(name);
    } else if (innermost === "select") {
      if (!SELECT_CONTENT.has(name)) throw doubtful();
    } else if (UNSUPPORTED.has(name)) {
      throw doubtful();
    } else if (name === "svg") {
      if (selfClosing) return;
      svgBase = open.length;
      open.push(name);
    } else if (CONTEXTS.has(name)) {
      open.push(name);
    } else if (RAW_TEXT.has(name)) {
      const content = takeRawText(name);
      if (name === "script" && content.includes("<!--")) throw doubtful();
      if (isMarker) {
        if (content.includes("<") || !text.startsWith("</script>", at - "</script>".length)) throw doubtful();
        subject = content;
      } else if (content.includes(SUBJECT_ID)) {
        throw doubtful();
      }
    }
  };

  for (at = text.indexOf("<"); at >= 0; at = text.indexOf("<", at)) {
    if (take(DOCTYPE)) continue;
    const comment = take(COMMENT);
    if (comment) {
      if (comment[0].includes(SUBJECT_ID)) throw doubtful();
      continue;
    }
    const end = take(END_TAG);
    if (end) closeElement(end[1]?.toLowerCase() ?? "");
    else openElement();
  }
  if (open.length > 0) throw doubtful();
  return subject;
};

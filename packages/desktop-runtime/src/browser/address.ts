import { streamingSchemes } from "../schemes/streaming-schemes";

/**
 * The pages' own schemes exist only on the shell's side. The browser knows the pages under a secure origin whose
 * requests never leave the machine; everything that it keeps for them hangs on that origin, so it must not change.
 * All addresses pass through here, in both directions.
 */
const OWN_ORIGIN = "rurove://app";
export const PAGE_ORIGIN = "https://rurove";

/**
 * What the browser opens at its start, so that the pages' own process is there when the application names its page. Nobody
 * answers it: the first real page takes its place.
 */
export const FIRST_ADDRESS = `${PAGE_ORIGIN}/__first`;

/** Below this path stand the addresses of the other schemes: the browser seeks only in media that it gets so. */
const STREAMS = `${PAGE_ORIGIN}/__stream/`;

const replaceOrigin = (address: string, from: string, to: string): string => {
  const blob = address.startsWith("blob:") ? "blob:" : "";
  const rest = address.slice(blob.length);
  const isFrom = rest.startsWith(from) && /^([/?#]|$)/.test(rest.slice(from.length));
  return isFrom ? blob + to + rest.slice(from.length) : address;
};

/** As the browser has to hear it. */
export const toBrowser = (address: string): string => replaceOrigin(address, OWN_ORIGIN, PAGE_ORIGIN);

/** Whether an answer to this address may be taken piece by piece. */
export const isStream = (address: string): boolean =>
  // Any other scheme would let a page load from wherever the application itself can.
  streamingSchemes.some((scheme) => address.startsWith(`${STREAMS}${scheme}/`));

/** As the shell and its bridge scripts know it. */
export const fromBrowser = (address: string): string =>
  isStream(address)
    ? address.slice(STREAMS.length).replace("/", "://")
    : replaceOrigin(address, PAGE_ORIGIN, OWN_ORIGIN);

/** What the application answers to pages; the other schemes that it handles are for its own requests. */
export const isForPages = (url: string): boolean =>
  url.startsWith(`${OWN_ORIGIN}/`) || streamingSchemes.some((scheme) => url.startsWith(`${scheme}:`));

/** "scheme://rest" as the browser can stream it. */
export const toStream = (address: string): string => STREAMS + address.replace("://", "/");

/** A page policy that admits a scheme as a source has to admit the place that its media are streamed from. */
export const streamPolicy = (policy: string, schemes: readonly string[]): string =>
  schemes.reduce(
    (text, scheme) => text.replaceAll(` ${scheme}:`, ` ${scheme}: ${STREAMS}${scheme}/`),
    policy,
  );

/** The package brings no types; this is the part of it that we use. */
declare module "proxy-from-env" {
  /** The proxy that the environment names for this address, or an empty text. */
  export function getProxyForUrl(url: string): string;
}

export interface UpdateBase {
  readonly origin: string;
  /** Empty, or a path without a slash at its end. */
  readonly prefix: string;
}

/** Where releases are announced: an https address written exactly as origin and path, so that joining is safe. */
export const updateBase = (text: string): UpdateBase | null => {
  if (!URL.canParse(text)) return null;
  const { origin, protocol, pathname } = new URL(text);
  const prefix = pathname === "/" ? "" : pathname;
  const exact = protocol === "https:" && text === origin + prefix && !/[%\\\s]|\/$/.test(prefix);
  return exact ? { origin, prefix } : null;
};

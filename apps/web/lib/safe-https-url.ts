/** The address if it is safe to open from here, whoever has given it. */
export const safeHttpsUrl = (url: string | null | undefined): string | null =>
  url?.startsWith("https://") && URL.canParse(url) ? url : null;

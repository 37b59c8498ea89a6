import {
  APP_ORIGIN_ARGUMENT,
  LOCAL_LOCALE_ARGUMENT,
  LOCAL_RENDERER_ARGUMENT,
  LOCAL_STATUS_ARGUMENT,
} from "../wire/local-documents";

export interface PageArguments {
  readonly appOrigin?: string;
  readonly statusPage?: string;
  /** The document that the window is meant to show. */
  readonly renderer?: string;
  readonly locale?: string;
}

export const readPageArguments = (argv: readonly string[]): PageArguments => {
  const value = (prefix: string): string | undefined =>
    argv.find((argument) => argument.startsWith(prefix))?.slice(prefix.length);
  return {
    appOrigin: value(APP_ORIGIN_ARGUMENT),
    statusPage: value(LOCAL_STATUS_ARGUMENT),
    renderer: value(LOCAL_RENDERER_ARGUMENT),
    locale: value(LOCAL_LOCALE_ARGUMENT),
  };
};

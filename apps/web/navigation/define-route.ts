import type { ComponentType, ReactNode } from "react";
import { localizedPath } from "../lib/locales";
import type { AppUrl } from "./app-url";

export type RouteParams = Record<string, string>;
/** A key that occurs more than once has all its values. */
export type QueryRecord = Record<string, string | string[]>;

export interface PageLoaderArgs {
  params: Promise<RouteParams>;
  searchParams: Promise<QueryRecord>;
}

/** A key that is repeated counts once. */
export const firstValue = (query: QueryRecord, key: string): string => [query[key]].flat()[0] ?? "";

/** Loads what the page needs and answers with the page, or throws a signal. */
export type PageLoader = (args: PageLoaderArgs) => Promise<ReactNode>;

/** What a page needs of the frame around it. */
export interface PageFrame {
  /** A list or a home, where a greeting interrupts nothing. */
  isOverview?: boolean;
  /** The page is worked on and needs the width: the navigation beside it begins as icons. */
  needsWidth?: boolean;
  /** What stays of the frame on phones: everything, a way back, or nothing below the page. */
  onPhones?: PhoneFrame | ((address: AppUrl) => PhoneFrame);
  /** Opening the page starts something, so no Back button leads to it. */
  startsMeeting?: boolean;
}
export type PhoneFrame = "tabs" | "back" | "header";

export interface RouteDefinition {
  pattern: RegExp;
  keys: string[];
  page: PageLoader;
  /** Header and navigation around the page, if it has them. */
  appFrame: PageFrame | false;
  /** Stands in for the page while it loads. */
  loading?: ComponentType;
}

/** `path` follows the locale; each ":name" in it takes one segment. */
export function defineRoute(
  path: string,
  page: PageLoader,
  appFrame: PageFrame | false = {},
  loading?: ComponentType,
): RouteDefinition {
  const keys = ["locale", ...Array.from(path.matchAll(/:(\w+)/g), ([, name]) => name as string)];
  const pattern = localizedPath(`${path.replace(/:\w+/g, "([^/]+)")}/?$`);
  return { pattern, keys, page, appFrame, loading };
}

export interface RouteMatch extends Pick<RouteDefinition, "page" | "appFrame" | "loading"> {
  params: RouteParams;
}

/** The first route that fits; a path that cannot be decoded fits none. */
export function findRoute(routes: readonly RouteDefinition[], path: string): RouteMatch | null {
  for (const { pattern, keys, page, appFrame, loading } of routes) {
    const segments = pattern.exec(path)?.slice(1);
    if (!segments) continue;
    try {
      const params = Object.fromEntries(
        keys.map((key, index) => [key, decodeURIComponent(segments[index] ?? "")]),
      );
      return { page, appFrame, loading, params };
    } catch {
      return null;
    }
  }
  return null;
}

export function queryRecord({ searchParams }: Pick<AppUrl, "searchParams">): QueryRecord {
  const record: QueryRecord = {};
  for (const [key, value] of searchParams) {
    const earlier = record[key];
    record[key] = earlier === undefined ? value : [earlier, value].flat();
  }
  return record;
}

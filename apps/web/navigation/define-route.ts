import type { ComponentType, ReactNode } from "react";
import type { AppUrl } from "./app-url";

export type RouteParams = Record<string, string>;
/** A key that occurs more than once has all its values. */
export type QueryRecord = Record<string, string | string[]>;

export interface PageLoaderArgs {
  params: Promise<RouteParams>;
  searchParams: Promise<QueryRecord>;
}

/** Loads what the page needs and answers with the page, or throws a signal. */
export type PageLoader = (args: PageLoaderArgs) => Promise<ReactNode>;

export interface RouteDefinition {
  pattern: RegExp;
  keys: string[];
  page: PageLoader;
  /** Whether header and navigation stand around the page. */
  appFrame: boolean;
  /** Stands in for the page while it loads. */
  loading?: ComponentType;
}

/** `path` follows the locale; each ":name" in it takes one segment. */
export function defineRoute(
  path: string,
  page: PageLoader,
  appFrame = true,
  loading?: ComponentType,
): RouteDefinition {
  const keys = ["locale", ...Array.from(path.matchAll(/:(\w+)/g), ([, name]) => name as string)];
  const pattern = new RegExp(`^/(ja|en|vi)${path.replace(/:\w+/g, "([^/]+)")}/?$`);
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

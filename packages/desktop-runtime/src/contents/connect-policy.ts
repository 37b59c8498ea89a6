/** What a page's policy says of its connections. */

const sourcesOf = (policy: string, name: string): string[] | undefined =>
  policy
    .split(";")
    .map((each) => each.trim().split(/\s+/))
    .find(([directive]) => directive?.toLowerCase() === name)
    ?.slice(1);

/** Where a page may connect to by name. */
export const connectSources = (policy: string): string[] => sourcesOf(policy, "connect-src") ?? [];

/** The policy with one place more. Of two directives with the same name only the first counts. */
export const admitSource = (policy: string, origin: string): string => {
  const sources = sourcesOf(policy, "connect-src") ?? sourcesOf(policy, "default-src");
  return sources ? `connect-src ${[...sources, origin].join(" ")}; ${policy}` : policy;
};

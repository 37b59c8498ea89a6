/** What a page's policy says of its connections. */

interface Directive {
  readonly name: string;
  readonly sources: readonly string[];
  readonly text: string;
}

const directivesOf = (policy: string): Directive[] =>
  policy.split(";").map((each) => {
    const text = each.trim();
    const [name = "", ...sources] = text.split(/\s+/);
    return { name: name.toLowerCase(), sources, text };
  });

const sourcesOf = (directives: Directive[], wanted: string) =>
  directives.find(({ name }) => name === wanted)?.sources;

/** Where a page may connect to by name. */
export const connectSources = (policy: string): readonly string[] =>
  sourcesOf(directivesOf(policy), "connect-src") ?? [];

/** The policy with one place more. What it would contradict goes, or the browser objects on every page. */
export const admitSource = (policy: string, origin: string): string => {
  const directives = directivesOf(policy);
  const sources = sourcesOf(directives, "connect-src") ?? sourcesOf(directives, "default-src");
  if (!sources) return policy;
  const admitted = [...sources.filter((source) => source.toLowerCase() !== "'none'"), origin];
  const others = directives.filter(({ name }) => name !== "connect-src").map(({ text }) => text);
  return [`connect-src ${admitted.join(" ")}`, ...others].join("; ");
};

const ORIGIN = (scheme: string) => new RegExp(`^${scheme}://[a-z0-9.-]+(?::\\d+)?$`);

/** What may be set for a build, as the README lists it; without a value the settings have one of their own. */
const SETTINGS: Readonly<Record<string, RegExp>> = {
  RUROVE_SERVICE: ORIGIN("https"),
  RUROVE_PRODUCT_SITE: ORIGIN("https"),
  RUROVE_SPEECH: ORIGIN("wss"),
  RUROVE_STORAGE: /^[a-z0-9.-]+$/,
  RUROVE_SUPPORT: /^[^\s@]+@[^\s@]+$/,
};

/** Puts the settings into the scripts: where they run, nobody can turn them to another service. */
export const builtSettings = (env: NodeJS.ProcessEnv = process.env): Record<string, string> =>
  Object.fromEntries(
    Object.entries(SETTINGS).map(([name, form]) => {
      const value = env[name] ?? "";
      // Otherwise an installed application would be the first to notice.
      if (value && !form.test(value)) throw new Error(`${name} can't be "${value}"; it has to match ${form}`);
      return [`globalThis.process.env.${name}`, JSON.stringify(value)];
    }),
  );

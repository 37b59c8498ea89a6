const isOrigin = (scheme: string) => (value: string) =>
  value.startsWith(`${scheme}://`) && URL.canParse(value) && new URL(value).origin === value;

const matches = (form: RegExp) => (value: string) => form.test(value);

/** What may be set for a build, as the README lists it; without a value the settings have one of their own. */
const SETTINGS: Readonly<Record<string, readonly [isValid: (value: string) => boolean, example: string]>> = {
  RUROVE_SERVICE: [isOrigin("https"), "https://app.example.com"],
  RUROVE_PRODUCT_SITE: [isOrigin("https"), "https://www.example.com"],
  RUROVE_SPEECH: [isOrigin("wss"), "wss://speech.example.com"],
  RUROVE_STORAGE: [matches(/^[a-z0-9.-]+$/), "storage.example.com"],
  RUROVE_SUPPORT: [matches(/^[^\s@<>]+@[^\s@<>]+$/), "support@example.com"],
  RUROVE_CHANNEL: [matches(/^(?:stable|beta|development)$/), "stable, beta or development"],
};

/** An installed application would be the first to stumble over a wrong one. */
export const checkSettings = (env: NodeJS.ProcessEnv = process.env): void => {
  for (const [name, [isValid, example]] of Object.entries(SETTINGS)) {
    const value = env[name];
    if (value && !isValid(value))
      throw new Error(`${name} is "${value}", but has to be written like this: ${example}`);
  }
};

/** Puts the settings into the scripts: where they run, nobody can turn them to another service. */
export const builtSettings = (env: NodeJS.ProcessEnv = process.env): Record<string, string> => {
  checkSettings(env);
  return Object.fromEntries(
    Object.keys(SETTINGS).map((name) => [`globalThis.process.env.${name}`, JSON.stringify(env[name] ?? "")]),
  );
};

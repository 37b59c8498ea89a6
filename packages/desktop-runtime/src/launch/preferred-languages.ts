/** "ja_JP.UTF-8" as "ja-JP"; nothing for the locales that name no language. */
const tagOf = (locale: string): string | null => {
  const name = locale.split(/[.@]/)[0] ?? "";
  return ["", "C", "POSIX"].includes(name) ? null : name.replace("_", "-");
};

/** In the order in which the user wants them. */
export const preferredLanguages = (env = process.env): string[] => {
  const locale = env.LC_ALL || env.LC_MESSAGES || env.LANG || "";
  const tags = [...(env.LANGUAGE ?? "").split(":"), locale].map(tagOf).filter((tag) => tag !== null);
  // Where the environment is silent, as on Windows and macOS, the system's own setting speaks.
  return tags.length > 0 || locale ? [...new Set(tags)] : [Intl.DateTimeFormat().resolvedOptions().locale];
};

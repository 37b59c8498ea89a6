/** Switches of a command line, "--name=value" or "--name", by their names. */
export type Switches = Map<string, string>;

export const readSwitches = (argv: readonly string[]): Switches =>
  new Map(
    argv
      .filter((argument) => argument.startsWith("--") && argument.length > 2)
      .map((argument) => {
        const [name = "", ...value] = argument.slice(2).split("=");
        return [name, value.join("=")];
      }),
  );

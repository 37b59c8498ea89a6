import { execFile, execFileSync } from "node:child_process";
import { promisify } from "node:util";

const run = promisify(execFile);

/** Sources of ours carry this name, so that one left over from a crash can be told. */
const SOURCE = "rurove_system";

export interface SystemAudio {
  isAvailable(): Promise<boolean>;
  /** The name of an input that carries whatever the computer plays; null where the system cannot do that. */
  open(): Promise<string | null>;
}

/**
 * The browser shows no input for the sound that goes out, so the sound server makes one. It follows the output that
 * was the default when it was made.
 */
export const createSystemAudio = (application: string): SystemAudio => {
  const modules = new Map<string, { id: string; label: string }>();

  process.once("exit", () => {
    for (const { id } of modules.values())
      try {
        execFileSync("pactl", ["unload-module", id], { stdio: "ignore" });
      } catch {
        // The sound server has ended first.
      }
  });

  const removeLeftovers = async () => {
    const { stdout } = await run("pactl", ["list", "short", "modules"]);
    const left = stdout.split("\n").filter((line) => line.includes(`source_name=${SOURCE}`));
    await Promise.all(left.map((line) => run("pactl", ["unload-module", line.split("\t")[0] ?? ""])));
  };

  const load = async (output: string) => {
    if (modules.size === 0) await removeLeftovers();
    const label = `${application} system audio ${modules.size + 1}`;
    const { stdout } = await run("pactl", [
      "load-module",
      "module-remap-source",
      `master=${output}.monitor`,
      `source_name=${SOURCE}_${modules.size + 1}`,
      `source_properties=device.description="${label.replaceAll(" ", "\\ ")}"`,
    ]);
    return { id: stdout.trim(), label };
  };

  return {
    isAvailable: () =>
      run("pactl", ["info"]).then(
        () => true,
        () => false,
      ),
    async open() {
      try {
        const output = (await run("pactl", ["get-default-sink"])).stdout.trim();
        const module = modules.get(output) ?? (await load(output));
        modules.set(output, module);
        return module.label;
      } catch {
        return null;
      }
    },
  };
};

import { readdirSync, readFileSync } from "node:fs";

/** Empty for a process that has ended meanwhile. */
export const readProcess = (pid: string, file: string): string => {
  try {
    return readFileSync(`/proc/${pid}/${file}`, "utf8");
  } catch {
    return "";
  }
};

/** The fields of a process after its name, which may hold anything: state, parent, … */
export const processStat = (pid: string): string[] => {
  const stat = readProcess(pid, "stat");
  return stat.slice(stat.lastIndexOf(")") + 2).split(" ");
};

/** A process and all that it started, itself first. */
export const processTree = (root: number): string[] => {
  const parents = readdirSync("/proc")
    .filter((name) => /^\d+$/.test(name))
    .map((pid) => [pid, processStat(pid)[1]] as const);
  const withDescendants = (pid: string): string[] => [
    pid,
    ...parents.filter(([, parent]) => parent === pid).flatMap(([child]) => withDescendants(child)),
  ];
  return withDescendants(String(root));
};

import { readdirSync, readFileSync } from "node:fs";

const readOrNothing = (path: string) => {
  try {
    return readFileSync(path, "utf8");
  } catch {
    return ""; // The process has ended meanwhile.
  }
};

const parentOf = (pid: string) => {
  const stat = readOrNothing(`/proc/${pid}/stat`);
  return stat.slice(stat.lastIndexOf(")") + 2).split(" ")[1];
};

/** Memory of the shell and of the browser below it, in MB; shared pages count by their share. */
export const measureMemory = (shell: number) => {
  const processes = readdirSync("/proc").filter((name) => /^\d+$/.test(name));
  const parents = processes.map((pid) => [pid, parentOf(pid)] as const);
  const withDescendants = (pid: string): string[] => [
    pid,
    ...parents.filter(([, parent]) => parent === pid).flatMap(([child]) => withDescendants(child)),
  ];
  const megabytes = (pid: string) =>
    Number(/^Pss:\s+(\d+)/m.exec(readOrNothing(`/proc/${pid}/smaps_rollup`))?.[1] ?? 0) / 1024;
  const all = withDescendants(String(shell)).map(megabytes);
  return { shell: all[0] ?? 0, pages: all.slice(1).reduce((sum, size) => sum + size, 0) };
};

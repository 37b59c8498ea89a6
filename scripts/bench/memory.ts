import { processTree, readProcess } from "../../workbench/application/process-tree";

/** Memory of the shell and of the browser below it, in MB; shared pages count by their share. */
export const measureMemory = (shell: number) => {
  const megabytes = (pid: string) =>
    Number(/^Pss:\s+(\d+)/m.exec(readProcess(pid, "smaps_rollup"))?.[1] ?? 0) / 1024;
  const all = processTree(shell).map(megabytes);
  return { shell: all[0] ?? 0, pages: all.slice(1).reduce((sum, size) => sum + size, 0) };
};

import { spawnSync } from "node:child_process";

/** Works without any window, also before the application is ready, and waits for the user. */
export const showErrorBox = (title: string, content: string): void => {
  const programs: [name: string, ...args: string[]][] = [
    ["zenity", "--error", "--no-markup", `--title=${title}`, `--text=${content}`],
    ["kdialog", "--title", title, "--error", content],
    // Plain, but it comes with the browser.
    ["xmessage", "-center", "-title", title, content],
  ];
  programs.some(([name, ...args]) => !spawnSync(name, args).error);
};

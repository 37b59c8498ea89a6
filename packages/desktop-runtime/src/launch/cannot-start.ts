import { showErrorBox } from "../system/error-box";
import { launcher } from "./launcher";

const FULL = ["ENOSPC", "EDQUOT"];
const CLOSED = ["EACCES", "EPERM", "EROFS"];

/** In words for whoever has to mend it. */
const reasonOf = ({ code = "", path, dest, message }: NodeJS.ErrnoException & { dest?: string }): string => {
  if (FULL.includes(code)) return "The disk is full.";
  // Of a link, the path is only what it says.
  const place = dest ?? path;
  return CLOSED.includes(code) && place ? `It isn't allowed to write to ${place}` : message;
};

/** Ends the process. Who starts an installed application from a menu sees nothing but the box. */
export const cannotStart = (application: string, error: Error): never => {
  const title = `${application} cannot start`;
  const reason = reasonOf(error);
  console.error(`${title}: ${reason}`);
  if (launcher !== undefined) showErrorBox(title, reason);
  process.exit(1);
};

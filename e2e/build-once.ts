import { buildApplication } from "../workbench/application/build";
import { ensureTools } from "../workbench/setup/tools";

export default () => {
  ensureTools("browser", "display");
  return buildApplication();
};

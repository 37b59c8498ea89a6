import { buildApplication } from "../scripts/application/build";
import { ensureTools } from "../scripts/setup/tools";

export default () => {
  ensureTools("browser", "display");
  return buildApplication();
};

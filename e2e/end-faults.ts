import type { Desk } from "../workbench/application/desk";

/** The service answers everything again. */
export const endFaults = (desk: Desk) => fetch(`${desk.service}/_control/fault`, { method: "DELETE" });

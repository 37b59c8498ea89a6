import { recall, remember } from "./user-data";

/** Where the browser's way to the network stood the last time; 0 before the first start. */
export const lastPort = (userData: string): number => Number(recall(userData, "port", /^\d{4,5}$/));

export const rememberPort = (userData: string, address: string): void =>
  remember(userData, "port", new URL(address).port);

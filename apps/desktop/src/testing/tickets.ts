import { Cookies } from "@rurove/desktop-runtime/session/cookies";
import type { Session } from "electron";
import { type Ticket, ticketJar } from "../main/service/partition/ticket-jar";

export const SERVICE = "https://service.example";

/** A ticket as the service gives it. */
export const ticket = (value: string): Ticket => ({
  name: "meeting_session",
  value,
  path: "/",
  secure: true,
  httpOnly: true,
  sameSite: "lax",
  expirationDate: Date.now() / 1000 + 3600,
});

/** The platform's own jar, in memory. */
export const newJar = () => {
  const cookies = new Cookies(null);
  return { cookies, jar: ticketJar({ cookies } as unknown as Session, SERVICE) };
};

// The browser starts here, before anything else is loaded.
import "./launch/start";

export * from "./electron";

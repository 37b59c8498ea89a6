import { suppressBrowserCommands } from "./keys";

/** Runs in frames with a process of their own, such as the PDF viewer's: the page never hears of their keys. */
suppressBrowserCommands();

import { tryEveryPage } from "./try-every-page";

tryEveryPage({ width: 1280, height: 800, lateMs: 3000 });

import { tryEveryPage } from "./try-every-page";

tryEveryPage({ width: 1920, height: 1080, lateMs: 300 });

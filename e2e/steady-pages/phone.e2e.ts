import { tryEveryPage } from "./try-every-page";

tryEveryPage({ width: 390, height: 844, lateMs: 300 });

import { useEffect, useState } from "react";

/** So long the recording may need to notice; after that its own state tells. */
const GRACE_MS = 10_000;

/** Whether the network has just gone. */
export function useOffline(): boolean {
  const [isOffline, setOffline] = useState(false);
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const follow = () => {
      clearTimeout(timer);
      setOffline(!navigator.onLine);
      if (!navigator.onLine) timer = setTimeout(() => setOffline(false), GRACE_MS);
    };
    follow();
    window.addEventListener("online", follow);
    window.addEventListener("offline", follow);
    return () => {
      clearTimeout(timer);
      window.removeEventListener("online", follow);
      window.removeEventListener("offline", follow);
    };
  }, []);
  return isOffline;
}

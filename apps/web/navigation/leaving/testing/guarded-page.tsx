import { useEffect, useState, useSyncExternalStore } from "react";
import { createRoot } from "react-dom/client";
import { AppIntlProvider, loadMessages } from "../../../messages";
import { AppLink } from "../../app-link";
import { getCommittedAppLocation, subscribeAppLocation } from "../../hash-router";
import { openBackLayer } from "../../history/back-layers";
import { useLeavePrompt } from "../ask-consent";
import { useLeaveGuard } from "../use-leave-guard";

/** A page that can be told what is at stake on it, for tests in a real engine. */
function GuardedPage() {
  const [stake, setStake] = useState<"recording" | "unsaved" | null>(null);
  const [answer, setAnswer] = useState<{ leave: () => void; stay: () => void } | null>(null);
  const [isScreenOpen, setScreenOpen] = useState(false);
  const prompt = useLeavePrompt();
  useLeaveGuard(stake, stake === "recording" ? (leave, stay) => setAnswer({ leave, stay }) : undefined);
  useEffect(() => (isScreenOpen ? openBackLayer(() => setScreenOpen(false)) : undefined), [isScreenOpen]);

  const give = (choice: "leave" | "stay") => () => {
    setAnswer(null);
    answer?.[choice]();
  };
  return (
    <>
      <button type="button" onClick={() => setStake("recording")}>
        record
      </button>
      <button type="button" onClick={() => setStake("unsaved")}>
        edit
      </button>
      <button type="button" onClick={() => setScreenOpen(true)}>
        open screen
      </button>
      {isScreenOpen && <p>screen</p>}
      {answer && (
        <button type="button" onClick={give("leave")}>
          leave
        </button>
      )}
      {answer && (
        <button type="button" onClick={give("stay")}>
          stay
        </button>
      )}
      {prompt && <p role="alertdialog">{prompt.words}</p>}
      {prompt && (
        <button type="button" onClick={() => prompt.answer(false)}>
          keep
        </button>
      )}
      {prompt && (
        <button type="button" onClick={() => prompt.answer(true)}>
          discard
        </button>
      )}
      <AppLink href="/ja/items">items</AppLink>
    </>
  );
}

function App() {
  const location = useSyncExternalStore(subscribeAppLocation, getCommittedAppLocation);
  const [loads, setLoads] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a new location is a new load, whatever its address
  useEffect(() => setLoads((count) => count + 1), [location]);
  return (
    <>
      <h1>{location.pathname}</h1>
      <output>{loads}</output>
      {location.pathname === "/ja/folders" ? <GuardedPage /> : <AppLink href="/ja/folders">folders</AppLink>}
    </>
  );
}

void loadMessages("ja").then(() =>
  createRoot(document.getElementById("root") as HTMLElement).render(
    <AppIntlProvider locale="ja">
      <App />
    </AppIntlProvider>,
  ),
);

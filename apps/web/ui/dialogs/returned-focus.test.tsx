import { cleanup, screen } from "@testing-library/react";
import { useEffect, useRef, useState } from "react";
import { expect, test } from "vitest";
import { AnchoredPopover } from "../floating/anchored-popover";
import { BodyLayer } from "../layers/body-layer";
import { useLostFocus } from "../layers/use-lost-focus";
import { ErrorNoticeWithRetry } from "../notices/error-notice-with-retry";
import { Notice } from "../notices/notice";
import { renderKit } from "../testing/render-kit";
import { Modal } from "./modal";

const Dialog = ({ onClose }: { onClose: () => void }) => (
  <Modal title="Dialog" closeLabel="Close" onClose={onClose}>
    {null}
  </Modal>
);

function Menu() {
  const [open, setOpen] = useState<"menu" | "settings" | null>(null);
  const button = useRef<HTMLButtonElement>(null);
  return (
    <>
      <button ref={button} type="button" onClick={() => setOpen("menu")}>
        Account
      </button>
      {open === "menu" && button.current && (
        <AnchoredPopover anchor={button.current} label="Account" onClose={() => {}}>
          <button type="button" onClick={() => setOpen("settings")}>
            Settings
          </button>
        </AnchoredPopover>
      )}
      {open === "settings" && <Dialog onClose={() => setOpen(null)} />}
    </>
  );
}

/** Closing the dialog deletes the entry that it was opened from. */
function List() {
  const [entries, setEntries] = useState(["first", "second", "third"]);
  const [asked, setAsked] = useState<string | null>(null);
  const remove = () => {
    setEntries(entries.filter((entry) => entry !== asked));
    setAsked(null);
  };
  return (
    <>
      <button type="button">above</button>
      <ul>
        {entries.map((entry) => (
          <li key={entry}>
            <button type="button" onClick={() => setAsked(entry)}>
              {entry}
            </button>
          </li>
        ))}
      </ul>
      {asked && <Dialog onClose={remove} />}
    </>
  );
}

function NextStep() {
  return (
    <h2 ref={useLostFocus()} tabIndex={-1}>
      Second step
    </h2>
  );
}

/** Closing the dialog leads on to something else, beside what stays. */
function Steps() {
  const [step, setStep] = useState<"first" | "asked" | "second">("first");
  return (
    <>
      {step === "second" ? (
        <NextStep />
      ) : (
        <button type="button" onClick={() => setStep("asked")}>
          next
        </button>
      )}
      <button type="button">beside</button>
      {step === "asked" && <Dialog onClose={() => setStep("second")} />}
    </>
  );
}

/** The button that tries again goes with what it is about, while the notice stays. */
function Failure() {
  const [hasFailed, setFailed] = useState(true);
  return (
    <>
      <button type="button">above</button>
      <Notice
        actions={
          hasFailed && (
            <button type="button" onClick={() => setFailed(false)}>
              again
            </button>
          )
        }
      >
        Translating
      </Notice>
    </>
  );
}

/** Here the notice goes, too. */
function UnreadList() {
  const [hasFailed, setFailed] = useState(true);
  const retry = () => setFailed(false);
  return (
    <>
      <button type="button">above</button>
      {hasFailed && <ErrorNoticeWithRetry message="Not read" retryLabel="again" onRetry={retry} />}
    </>
  );
}

/** Floats over the page, and gives way to every dialog as soon as that is there. */
function Invitation() {
  const [hasDialog, setDialog] = useState(false);
  const [isThere, setThere] = useState(true);
  useEffect(() => {
    if (hasDialog) setThere(false);
  }, [hasDialog]);
  return (
    <>
      <button type="button">end of the page</button>
      {isThere && (
        <BodyLayer>
          <button type="button" onClick={() => setDialog(true)}>
            start
          </button>
        </BodyLayer>
      )}
      {hasDialog && <Dialog onClose={() => setDialog(false)} />}
    </>
  );
}

const focusedButton = () => document.activeElement?.closest("button")?.textContent;

test("a dialog opened from a menu gives the focus back to the menu's button", async () => {
  const { user } = renderKit(<Menu />);
  for (const name of ["Account", "Settings"]) await user.click(screen.getByRole("button", { name }));
  await user.keyboard("{Escape}");
  expect(focusedButton()).toBe("Account");
});

test("what floated and has gone doesn't send the focus to the end of the page", async () => {
  const { user } = renderKit(<Invitation />);
  await user.click(screen.getByRole("button", { name: "start" }));
  await user.keyboard("{Escape}");
  expect(document.activeElement).toBe(document.body);
});

test("the focus goes on from where a deleted entry was", async () => {
  const { user } = renderKit(<List />);
  const focused = [];
  for (const name of ["second", "first", "third"]) {
    await user.click(screen.getByRole("button", { name }));
    await user.keyboard("{Escape}");
    focused.push(focusedButton());
  }
  expect(focused).toEqual(["first", "third", "above"]);
});

test("a dialog that leads on leaves the focus to the heading of what comes", async () => {
  const { user } = renderKit(<Steps />);
  await user.click(screen.getByRole("button", { name: "next" }));
  await user.keyboard("{Escape}");
  expect(document.activeElement?.textContent).toBe("Second step");
});

test("a dialog that goes with its page leaves the focus to the next one", async () => {
  const { user } = renderKit(<Steps />);
  await user.click(screen.getByRole("button", { name: "next" }));
  location.hash = "#/another-page";
  cleanup();
  renderKit(<button type="button">first control</button>);
  await Promise.resolve();
  expect(document.activeElement).toBe(document.body);
});

test.each([Failure, UnreadList])(
  "a pressed button of a notice gives the focus back when it goes",
  async (Page) => {
    const { user } = renderKit(<Page />);
    await user.tab();
    await user.tab();
    await user.keyboard("{Enter}");
    expect(focusedButton()).toBe("above");
  },
);

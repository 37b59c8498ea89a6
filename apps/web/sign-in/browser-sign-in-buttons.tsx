import type { SignInProvider } from "@rurove/desktop-contract/sign-in";
import { GoogleMark, MicrosoftMark } from "../icons";
import { Button, Notice } from "../ui";
import { useSignInCopy } from "./sign-in-copy";

interface Props {
  isPending: boolean;
  /** A press while the browser is open starts over, so the buttons stay enabled. */
  onChoose: (provider: SignInProvider, button: HTMLButtonElement) => void;
}

const PROVIDERS = [
  { provider: "google", Mark: GoogleMark, label: "continueWithGoogle" },
  { provider: "microsoft", Mark: MicrosoftMark, label: "continueWithMicrosoft" },
] as const;

export function BrowserSignInButtons({ isPending, onChoose }: Props) {
  const { auth, desktop } = useSignInCopy();
  return (
    <>
      <p className="mt-4.5 mb-3.5 flex items-center gap-3 text-ink-600 text-xs leading-5.5 before:h-px before:flex-1 before:bg-ink-200 after:h-px after:flex-1 after:bg-ink-200">
        {auth("orDivider")}
      </p>
      <div className="grid gap-2">
        {isPending && (
          <Notice announce="status">
            {desktop("browserPending")} {desktop("browserPendingHint")}
          </Notice>
        )}
        {PROVIDERS.map(({ provider, Mark, label }) => (
          <Button
            key={provider}
            type="button"
            className="min-h-10 gap-2.5"
            aria-busy={isPending}
            onClick={(event) => onChoose(provider, event.currentTarget)}
          >
            <Mark size={18} />
            {auth(label)}
          </Button>
        ))}
      </div>
    </>
  );
}

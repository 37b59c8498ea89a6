import { clsx } from "clsx";
import type { ReactNode, ToggleEvent } from "react";
import { ChevronRightIcon } from "../../icons";

interface DisclosureProps {
  title: ReactNode;
  defaultOpen?: boolean;
  onToggle?: (isOpen: boolean) => void;
  /** For a part of a form; otherwise the title is as quiet as a hint */
  strong?: boolean;
  children: ReactNode;
}

/** What few need to see, folded away below its title. */
export const Disclosure = ({
  title,
  defaultOpen = false,
  onToggle,
  strong = false,
  children,
}: DisclosureProps) => (
  <details
    open={defaultOpen}
    onToggle={(event: ToggleEvent<HTMLDetailsElement>) => onToggle?.(event.currentTarget.open)}
  >
    <summary
      className={clsx(
        "inline-flex cursor-pointer list-none items-center rounded-tag pr-2 [[open]>&>svg]:rotate-90",
        strong ? "min-h-9 gap-1.5 font-semibold" : "min-h-7 gap-1 text-ink-700 text-xs",
        "max-sm:min-h-touch",
      )}
    >
      <ChevronRightIcon size={14} className="flex-none text-ink-500" />
      {title}
    </summary>
    {children}
  </details>
);

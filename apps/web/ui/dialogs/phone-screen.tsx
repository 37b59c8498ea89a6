import { type ReactNode, type Ref, useId } from "react";
import { BodyLayer } from "../layers/body-layer";
import { ScreenBox } from "./screen-box";
import { useBackToLeave } from "./use-back-to-leave";
import { useModalSurface } from "./use-modal-surface";

interface PhoneScreenProps {
  title: string;
  /** Stands in place of the title, which then is only the accessible name */
  bar?: ReactNode;
  leading?: "back" | "close";
  leaveLabel: string;
  onLeave: () => void;
  children: ReactNode;
  footer?: ReactNode;
  busy?: boolean;
  returnFocus?: HTMLElement | null;
  /** Names what the screen shows now, for a screen with several views */
  view?: string | number;
  bodyRef?: Ref<HTMLDivElement>;
  bodyClassName?: string;
}

/** A full-screen layer on phones, closed by Back too. */
export function PhoneScreen({ busy = false, returnFocus, view, ...screen }: PhoneScreenProps) {
  const titleId = useId();
  const { surfaceProps } = useModalSurface({ busy, onClose: screen.onLeave, returnFocus, view });
  useBackToLeave(true, busy, screen.onLeave);
  return (
    <BodyLayer level={40}>
      <ScreenBox
        role="dialog"
        {...(screen.bar ? { "aria-label": screen.title } : { "aria-labelledby": titleId })}
        data-phone-screen=""
        className="fixed inset-0 z-(--layer) pt-(--notices-room)"
        titleId={titleId}
        leaveDisabled={busy}
        {...screen}
        {...surfaceProps}
      />
    </BodyLayer>
  );
}

import {
  cloneElement,
  type FocusEvent,
  isValidElement,
  type KeyboardEvent,
  type ReactNode,
  useEffect,
  useId,
  useRef,
  useState,
} from "react";
import { BodyLayer } from "../layers/body-layer";
import { isEscape } from "../layers/open-layers";
import { usePopoverPosition } from "./use-popover-position";

/** Time for the pointer to reach the tip itself */
const TOOLTIP_HIDE_DELAY_MS = 160;

/** Closes the tip that is open: none covers another. */
let hideOpenTip: (() => void) | null = null;

export interface TooltipProps {
  children: ReactNode;
  /** Without it there is no tip */
  label?: ReactNode;
  className?: string;
  side?: "top" | "bottom";
  /** Marks the tips of speaker changes in a transcript */
  marker?: boolean;
  /** Clicks and the focus they give don't show the tip */
  keyboardOnly?: boolean;
}

/** A dark tip beside its trigger, which may be read and pointed at. */
export function Tooltip({
  children,
  label = null,
  className = "inline-flex",
  side = "top",
  marker = false,
  keyboardOnly = false,
}: TooltipProps) {
  const id = useId();
  const wrapper = useRef<HTMLSpanElement>(null);
  const tip = useRef<HTMLDivElement>(null);
  // The trigger may stand in another window, and its tip belongs there too.
  const [openIn, setOpenIn] = useState<Document | null>(null);
  const hiding = useRef<ReturnType<typeof setTimeout>>(undefined);
  const isShown = openIn !== null && label !== null;
  const style = usePopoverPosition(isShown, wrapper, tip, { side, align: "start" });

  const show = () => {
    clearTimeout(hiding.current);
    setOpenIn(wrapper.current?.ownerDocument ?? null);
  };
  const hide = () => {
    clearTimeout(hiding.current);
    setOpenIn(null);
  };
  const hideSoon = () => {
    clearTimeout(hiding.current);
    hiding.current = setTimeout(() => setOpenIn(null), TOOLTIP_HIDE_DELAY_MS);
  };
  useEffect(() => () => clearTimeout(hiding.current), []);

  useEffect(() => {
    if (!openIn) return;
    const hideThis = () => setOpenIn(null);
    hideOpenTip?.();
    hideOpenTip = hideThis;
    return () => {
      if (hideOpenTip === hideThis) hideOpenTip = null;
    };
  }, [openIn]);

  useEffect(() => {
    if (!openIn) return;
    const onPress = ({ target }: PointerEvent) => {
      const isInside = [wrapper, tip].some(({ current }) => current?.contains(target as Node));
      if (!isInside) setOpenIn(null);
    };
    openIn.addEventListener("pointerdown", onPress, true);
    return () => openIn.removeEventListener("pointerdown", onPress, true);
  }, [openIn]);

  const onFocus = (event: FocusEvent) => {
    if (!keyboardOnly || event.target.matches(":focus-visible")) show();
  };
  const onKeyDown = (event: KeyboardEvent) => {
    if (!isShown || !isEscape(event.nativeEvent)) return;
    event.stopPropagation();
    hide();
  };

  return (
    <>
      {/* biome-ignore lint/a11y/noStaticElementInteractions: the trigger inside is the control */}
      <span
        ref={wrapper}
        className={className}
        onPointerEnter={show}
        onPointerLeave={hideSoon}
        onFocus={onFocus}
        onBlur={hide}
        onClick={keyboardOnly ? undefined : show}
        onKeyDown={onKeyDown}
      >
        {isShown ? describedBy(children, id) : children}
      </span>
      {isShown && (
        <BodyLayer target={openIn}>
          <div
            ref={tip}
            id={id}
            role="tooltip"
            data-speaker-seam-tip={marker ? "" : undefined}
            onPointerEnter={show}
            onPointerLeave={hideSoon}
            className="ui-tip fixed z-(--layer)"
            style={style}
          >
            {label}
          </div>
        </BodyLayer>
      )}
    </>
  );
}

function describedBy(trigger: ReactNode, id: string): ReactNode {
  if (!isValidElement<{ "aria-describedby"?: string }>(trigger)) return trigger;
  const own = trigger.props["aria-describedby"];
  return cloneElement(trigger, { "aria-describedby": own ? `${own} ${id}` : id });
}

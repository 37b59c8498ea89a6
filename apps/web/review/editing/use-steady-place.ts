import { type RefObject, useEffect, useLayoutEffect, useRef } from "react";
import { type MinutesPlace, placeIn, returnTo } from "../../document/minutes-place";

/** Keeps what is being read where it stands, while the text around it changes its form. */
export function useSteadyPlace(scroller: RefObject<HTMLElement | null>, form: unknown): void {
  const place = useRef<MinutesPlace | null>(null);

  useEffect(() => {
    const box = scroller.current;
    if (!box) return;
    const remember = () => {
      place.current = placeIn(box);
    };
    box.addEventListener("scroll", remember, { passive: true });
    return () => box.removeEventListener("scroll", remember);
  }, [scroller]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the form is what changes the text
  useLayoutEffect(() => {
    if (scroller.current && place.current) returnTo(place.current, scroller.current);
  }, [form]);
}

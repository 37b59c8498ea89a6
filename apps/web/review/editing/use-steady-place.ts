import { type RefObject, useEffect, useLayoutEffect, useRef } from "react";

const PLACES = "[data-place], [data-item]";

/** The first line or item in view, and how far below the upper edge it stands */
interface Place {
  name: string;
  offset: number;
}

/** Keeps what is being read where it stands, while the text around it changes its form. */
export function useSteadyPlace(scroller: RefObject<HTMLElement | null>, form: unknown): void {
  const place = useRef<Place | null>(null);

  useEffect(() => {
    const box = scroller.current;
    if (!box) return;
    const remember = () => {
      const { top } = box.getBoundingClientRect();
      const first = [...box.querySelectorAll<HTMLElement>(PLACES)].find(
        (element) => element.getBoundingClientRect().top >= top,
      );
      place.current = first ? { name: nameOf(first), offset: first.getBoundingClientRect().top - top } : null;
    };
    box.addEventListener("scroll", remember, { passive: true });
    return () => box.removeEventListener("scroll", remember);
  }, [scroller]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the form is what changes the text
  useLayoutEffect(() => {
    const box = scroller.current;
    const { name, offset } = place.current ?? {};
    const now =
      box && [...box.querySelectorAll<HTMLElement>(PLACES)].find((element) => nameOf(element) === name);
    if (now && offset !== undefined)
      box.scrollTop += now.getBoundingClientRect().top - box.getBoundingClientRect().top - offset;
  }, [form]);
}

const nameOf = ({ dataset }: HTMLElement): string => dataset.item ?? `line ${dataset.place}`;

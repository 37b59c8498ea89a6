/** The event that a listener may object to by `preventDefault`. */
export interface PlatformEvent {
  readonly defaultPrevented: boolean;
  preventDefault(): void;
}

export const createEvent = <Details extends object>(details?: Details): PlatformEvent & Details => {
  let prevented = false;
  const event = {
    get defaultPrevented() {
      return prevented;
    },
    preventDefault() {
      prevented = true;
    },
  };
  // Copied one by one, so that the getter stays one.
  return Object.defineProperties(event, Object.getOwnPropertyDescriptors(details ?? {})) as PlatformEvent &
    Details;
};

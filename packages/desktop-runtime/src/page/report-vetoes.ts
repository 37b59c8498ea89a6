/**
 * The browser does not tell whether a page objects to being left. Our listener comes first, and the page's own
 * listeners get the very same event, so what they do to it can be seen.
 */
export const reportVetoes = (veto: () => void): void => {
  const preventDefault = Event.prototype.preventDefault;
  const returnValue = Object.getOwnPropertyDescriptor(BeforeUnloadEvent.prototype, "returnValue");

  window.addEventListener("beforeunload", (event) => {
    Object.defineProperties(event, {
      preventDefault: {
        value() {
          veto();
          preventDefault.call(event);
        },
      },
      returnValue: {
        get: () => returnValue?.get?.call(event),
        set(text: unknown) {
          if (text !== "") veto();
          returnValue?.set?.call(event, text);
        },
      },
    });
  });
};

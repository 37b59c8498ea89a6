/** Whether minutes failed because the service has nothing to write them with: another try would bring the same. */
export const isNotConfigured = (reason: string | null | undefined): boolean =>
  reason === "minutes_service_unconfigured" || reason?.startsWith("no enabled Llm provider binding") === true;

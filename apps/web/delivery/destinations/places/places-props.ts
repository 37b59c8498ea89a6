import type { DestinationTarget, DestinationView } from "@rurove/api-client/resources/minutes-destinations";

/** How one service's places are found and chosen. */
export interface PlacesProps {
  sessionId: string;
  /** The account whose places they are */
  bindingId: string;
  options: DestinationView["options"];
  chosen: DestinationTarget | null;
  /** Stands under the chosen place */
  note: string | null;
  disabled: boolean;
  /** Null when the chosen place turns out to be gone */
  onChoose: (place: DestinationTarget | null) => void;
  /** Hears why places could not be read */
  onError: (error: unknown) => void;
}

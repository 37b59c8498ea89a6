import { PASSCODE_DIGITS } from "@rurove/api-client/resources/shares";

/** The highest multiple of ten that a byte can hold: what lies above would make some digits likelier than others. */
const FAIR_BYTES = 250;

/** For people without an account. */
export function makePasscode(): string {
  let code = "";
  while (code.length < PASSCODE_DIGITS) {
    const [byte = FAIR_BYTES] = crypto.getRandomValues(new Uint8Array(1));
    if (byte < FAIR_BYTES) code += byte % 10;
  }
  return code;
}

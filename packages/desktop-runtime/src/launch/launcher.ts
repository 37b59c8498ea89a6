/** An installed application is started by a program of its own, which names itself here. */
export const launcher = process.env.RUROVE_LAUNCHER;

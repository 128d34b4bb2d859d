interface InputDevice {
  getSupportedKeys(): { name: string }[];
  registerKey(name: string): void;
}
declare global {
  var tizen:
    | {
        application: { getCurrentApplication(): { exit(): void } };
        tvinputdevice: InputDevice;
      }
    | undefined;
}

/** Samsung sets keep the keys to themselves that nobody asks for, but for the arrows, select and back. */
export function askForKeys(isWanted: (name: string) => boolean) {
  try {
    const device = globalThis.tizen?.tvinputdevice;
    for (const { name } of device?.getSupportedKeys() ?? []) {
      if (isWanted(name)) device?.registerKey(name);
    }
  } catch (error) {
    console.warn('The set does not hand over its media keys', error);
  }
}

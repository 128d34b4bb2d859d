/** A picture as a "data:" address, which can be drawn without a request; the empty text for none. */
export async function imageUrlToBase64(url: string): Promise<string> {
  try {
    const answer = await fetch(url);
    if (!answer.ok) throw new Error(`A picture was answered with ${answer.status}`);
    const bytes = new Uint8Array(await answer.arrayBuffer());
    const text = Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
    return `data:${answer.headers.get('Content-Type')};base64,${btoa(text)}`;
  } catch (error) {
    console.error(error);
    return '';
  }
}

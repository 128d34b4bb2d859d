/**
 * Downloads an image and returns it as a `data:` URL, which can be displayed without another request.
 * Returns an empty string if the download fails.
 */
export async function imageUrlToBase64(url: string): Promise<string> {
  try {
    const answer = await fetch(url);
    if (!answer.ok) throw new Error(`The image request failed with status ${answer.status}`);
    const bytes = new Uint8Array(await answer.arrayBuffer());
    const text = Array.from(bytes, (byte) => String.fromCharCode(byte)).join('');
    return `data:${answer.headers.get('Content-Type')};base64,${btoa(text)}`;
  } catch (error) {
    console.error(error);
    return '';
  }
}

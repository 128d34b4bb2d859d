/** URIs of the schemes that metadata events in DASH streams can have. */
export const SchemeIdUris = {
  GOOGLE_DAI: 'urn:google:dai:2018',
  ID3: 'https://aomedia.org/emsg/ID3',
  SCTE35_BIN: 'urn:scte:scte35:2013:bin',
  SCTE35_XML: 'urn:scte:scte35:2013:xml',
  SCTE35_XML_BIN: 'urn:scte:scte35:2014:xml+bin',
} as const;

export const isScte35EventStream = (schemeIdUri: string) =>
  schemeIdUri.startsWith('urn:scte:scte35:');

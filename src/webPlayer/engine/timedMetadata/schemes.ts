/** What the events of a DASH stream carry, as it names that itself. */
export const SchemeIdUris = {
  GOOGLE_DAI: 'urn:google:dai:2018',
  ID3: 'https://aomedia.org/emsg/ID3',
  SCTE35_BIN: 'urn:scte:scte35:2013:bin',
  SCTE35_XML: 'urn:scte:scte35:2013:xml',
  SCTE35_XML_BIN: 'urn:scte:scte35:2014:xml+bin',
} as const;

export const isScte35EventStream = (schemeIdUri: string) =>
  schemeIdUri.startsWith('urn:scte:scte35:');

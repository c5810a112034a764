const MOST_ENCODINGS = 11;

/** Encodes a picture, worse each time, until it is small enough or as bad as it may become. */
export async function encode(
  toJpeg: (quality: number) => Promise<Blob | null>,
  maxBytes: number,
  lowestQuality: number,
): Promise<Blob> {
  let quality = 1;
  for (let count = 1; ; count++) {
    const result = await toJpeg(quality);
    if (!result) throw new Error('Canvas to Blob failed');
    if (result.size <= maxBytes || quality <= lowestQuality || count === MOST_ENCODINGS) return result;
    quality -= (quality - lowestQuality) / 2;
  }
}

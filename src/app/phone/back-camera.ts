/** The camera on the back, or the only one. Rejects when there is none to use. */
export const openBackCamera = (width: number, height: number): Promise<MediaStream> =>
  navigator.mediaDevices.getUserMedia({
    video: { facingMode: 'environment', width: { ideal: width }, height: { ideal: height } },
  });

export const closeCamera = (camera: MediaStream): void => camera.getTracks().forEach((track) => track.stop());

/** Does nothing where the camera has no light. */
export async function setTorch(camera: MediaStream | null, on: boolean): Promise<void> {
  const [track] = camera?.getVideoTracks() ?? [];
  await track?.applyConstraints({ advanced: [{ torch: on } as MediaTrackConstraintSet] });
}

/** The parameters of the event "initialLoadingDuration": how long the user has waited until now. */
export function loadingDuration(category: 'initializeApp' | 'userLogin', loaderStartTime: number) {
  const loaderEndTime = Date.now();
  const averageDuration = (loaderEndTime - loaderStartTime) / 1000;
  return { action: 'initialLoadingDuration', category, loaderStartTime, loaderEndTime, averageDuration };
}

/** How long the user has waited until now: the parameters of the event "initialLoadingDuration". */
export function loadingDuration(category: 'initializeApp' | 'userLogin', loaderStartTime: number) {
  const loaderEndTime = Date.now();
  const averageDuration = (loaderEndTime - loaderStartTime) / 1000;
  return { action: 'initialLoadingDuration', category, loaderStartTime, loaderEndTime, averageDuration };
}

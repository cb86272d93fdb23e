import {
  alarmOutline,
  albumsOutline,
  alertCircle,
  alertCircleOutline,
  checkmarkCircle,
  checkmarkCircleOutline,
  closeCircle,
  closeCircleOutline,
  removeCircle,
  stopwatchOutline,
} from 'ionicons/icons';

/** The icons that the status styles name, for `addIcons`. */
export const statusIcons = {
  alarmOutline,
  albumsOutline,
  alertCircle,
  alertCircleOutline,
  checkmarkCircle,
  checkmarkCircleOutline,
  closeCircle,
  closeCircleOutline,
  removeCircle,
  stopwatchOutline,
};

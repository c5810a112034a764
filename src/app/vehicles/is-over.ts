import dayjs from 'dayjs';
import utc from 'dayjs/plugin/utc';

dayjs.extend(utc);

/** A vehicle is given up as soon as its last day has begun, in universal time as the back-end counts it. */
export const isOver = (dateSortie: string | null | undefined): boolean =>
  !!dateSortie && dayjs.utc(dateSortie).diff(dayjs(), 'second') < 0;

import { Pipe, PipeTransform } from '@angular/core';
import type { CodeLibelle } from '@app/core/records';

/** Joins the parts that are not blank; the piped value is the separator. */
@Pipe({ name: 'qelConcat' })
export class ConcatPipe implements PipeTransform {
  transform(separator: string, ...parts: (string | null | undefined)[]): string {
    return parts.filter((part) => part?.trim()).join(separator);
  }
}

/** Grams and kilograms of carbon: whole above ten, two decimals below. */
@Pipe({ name: 'empreinteCarbone' })
export class EmpreinteCarbonePipe implements PipeTransform {
  transform(value: number): number {
    return value > 10 ? Math.round(value) : Math.round(value * 100) / 100;
  }
}

/** "FR" for the language "fr-FR". */
@Pipe({ name: 'qelLangueFormat' })
export class LangueFormatPipe implements PipeTransform {
  transform(langue?: CodeLibelle | null): string {
    return langue?.code?.slice(3) ?? '';
  }
}

/** That many numbers from a start on; the piped value plays no part. */
@Pipe({ name: 'range' })
export class RangePipe implements PipeTransform {
  transform(_value: unknown, count = 0, start = 1, step = 1): number[] {
    return Array.from({ length: Math.max(0, count) }, (_, index) => start + index * step);
  }
}

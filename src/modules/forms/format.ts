import { webAddress } from '@/api/config';
import { formatDate } from '@/shared/basics/days';
import { FORM_FIELD_TYPES, type FormResponse } from '@/shared/forms';

export const FIELD_TYPES = FORM_FIELD_TYPES;

/** Types of questions that are not offered. The builder names them, so that nobody looks for them. */
export const UNAVAILABLE_FIELDS = ['File upload', 'Rating', 'Signature', 'Contact lookup', 'Product picker'];

/** An id for a new part of a form: "f3a09c1b7". */
export const nid = (prefix: string) =>
  prefix +
  Math.floor(Math.random() * 2 ** 32)
    .toString(16)
    .padStart(8, '0');

export const formPublicUrl = webAddress;

/** "Jan 4, 10:05", as the phone writes it. What is no time stays as it is. */
export const formWhen = (text: string) =>
  formatDate(new Date(text), { month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' }) || text;

/** The first words of a response, by which people know it again. */
export const firstAnswer = ({ answers }: Pick<FormResponse, 'answers'>) =>
  Object.values(answers)
    .flat()
    .find((text) => text.trim() !== '');

export { merge } from './merge';
export { mergeDocs } from './mergeDocs';

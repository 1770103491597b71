/** The record in use: builds for development put their own file in this one's place. */
export { environment } from './environment.production';

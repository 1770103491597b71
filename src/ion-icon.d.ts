/** The icon as the UI kit's own parts use it; the kit gives it no types. */
declare module '@ionic/core/components/ion-icon.js' {
  export function defineCustomElement(): void;
}

/** False in production builds, which then leave out whatever depends on it. */
declare const ngDevMode: boolean;

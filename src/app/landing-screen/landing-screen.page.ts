import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';

@Component({
  selector: 'app-landing-screen',
  imports: [IonContent],
  template: `<ion-content><p>Kordin-Taleso</p></ion-content>`,
})
export class LandingScreenPage {}

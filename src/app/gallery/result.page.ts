/*
 * Shows the shared result block in the state named by the address. The route's parameter picks an
 * entry from a fixed table, and the template passes it on and chooses the buttons by its picture.
 * While a payment is pending, the check is the main button and the way back is only outlined.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonButton } from '@ionic/angular/ion-button';
import { IonContent } from '@ionic/angular/ion-content';
import { PageHeaderComponent } from '../../ui/page/page-header.component';
import { type Result, ResultComponent } from '../../ui/page/result.component';

/**
 * One object shared by three results, so a change to it shows in all of them.
 */
const id = { label: 'Your Transaction ID:', value: 'PG2707091435120094', copy: true };
/**
 * The keys are the last part of the address. The entry for asking has no picture, amount or pairs,
 * which shows the block with its least content.
 */
const results: Record<string, Result> = {
  success: {
    picture: 'success',
    heading: 'Transaction successful',
    amount: 20000,
    text: 'Thank you for your payment. Your payment will be updated at your wallet.',
    pairs: [id],
  },
  failed: {
    picture: 'failed',
    heading: 'Transaction failed',
    amount: 20000,
    text: 'Payment failed. Please try again.',
    pairs: [id],
  },
  pending: {
    picture: 'pending',
    heading: 'Transaction pending',
    amount: 20000,
    text: 'Your bank has not confirmed this payment yet. Please do not pay again.',
    pairs: [id],
  },
  asking: { heading: 'Transaction processing', text: 'Getting status for your payment.' },
};

@Component({
  selector: 'app-gallery-result',
  imports: [IonButton, IonContent, PageHeaderComponent, ResultComponent],
  template: `
    <app-page-header heading="Recharge Wallet" back="/gallery" />
    <ion-content>
      <app-result [result]="result">
        @if (result.picture === 'pending') {
          <ion-button expand="block">Check status again</ion-button>
        }
        <ion-button expand="block" [fill]="result.picture === 'pending' ? 'outline' : 'solid'"
          >Back to Wallet</ion-button
        >
      </app-result>
    </ion-content>
  `,
})
export class ResultPage {
  /**
   * The parameter must be one of the table's keys: the mark at the end only quiets the type check,
   * and the template reads the picture at once.
   */
  protected readonly result = results[inject(ActivatedRoute).snapshot.params['result']]!;
}

/** Named once: all of them are what the page draws. */
export {
  businessOutline,
  callOutline,
  documentTextOutline,
  helpCircleOutline,
  informationCircleOutline,
  logOutOutline,
  mailOutline,
  peopleOutline,
  pencil,
  personOutline,
  shareSocialOutline,
  shieldCheckmarkOutline,
} from 'ionicons/icons';

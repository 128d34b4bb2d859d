/**
 * Texts for labels that the service may not have yet. If the service has a text for the same label,
 * that text is used.
 */
export const fallbackTexts = {
  addCardAt: 'You can add a card at {{address}}',
  askAdult: 'Ask a grown-up',
  askAdultDescription: "This isn't part of your profile. Somebody at home can open it for you.",
  consentQuestion: 'May this application measure how you use it?',
  paymentOpen: 'Look at your subscriptions in half an hour before you pay again.',
  purchaseNotConfirmed: "Your purchase isn't confirmed yet",
  purchaseNotConfirmedDescription:
    'Your order has reached the store, and you need not buy it again. Choose “{{restore}}” on the page of your subscriptions in a few minutes to finish it.',
  purchaseOfAnotherAccount: 'Bought with another account',
  purchaseOfAnotherAccountDescription:
    'What was bought on this TV belongs to another account. Sign in with that one to watch.',
  purchasePending: 'Your purchase is pending',
  purchasePendingDescription:
    'Your plan begins as soon as the store has your payment. You need not buy it again.',
  purchaseRefused: "Your purchase couldn't be confirmed",
  purchaseRefusedDescription:
    "It may belong to another account already. Please contact our support team, and don't buy it again.",
  purchaseToFinish: "Choose the plan again in {{time}} to finish it. You won't pay twice.",
  purchaseUnansweredDescription:
    'The store has not said whether you have paid. Choose “{{restore}}” on the page of your subscriptions before you buy again.',
  purchaseUnansweredWait:
    'The store has not said whether you have paid. Wait {{time}}, and then choose “{{restore}}” on the page of your subscriptions before you buy again.',
  storeAccountSettings: 'Settings of your store account',
  storeAway: "The store can't be reached",
  termsAndConditions: 'Terms and conditions',
  termsContent: 'Terms content comes here',
};

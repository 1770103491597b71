/*
 * Builds the three legal texts of the about page as strings of HTML, once, when the module is
 * first loaded. Small helpers wrap plain sentences into paragraphs, lists and headed sections, and
 * the exported constants join the pieces in the order in which they are read. The page imports
 * this module on demand and picks a text by its export name, `terms`, `policy` or `contact`, so
 * these names must stay in step with the page. Nothing here escapes characters: whatever stands in
 * a string, or comes from the environment or the Issuer's addresses, is taken as markup.
 */
import { environment } from '../../environments/environment';
import { ISSUER } from '../../services/core/request/issuer';

/**
 * The support address serves both as target and as label, so a reader can copy it even where no
 * mail program opens. It is filled in on loading and shared by the policy and the contact note,
 * which therefore name the same address.
 */
const mail = `<a href="mailto:${environment.supportEmail}">${environment.supportEmail}</a>`;
/**
 * Opens the address in a window of its own, so the reader does not lose the App; `noopener` gives
 * the opened page no handle on this one. The address goes between quotes as it is, so a double
 * quote in it would end the attribute early. The Issuer's grievance policy is written below as an
 * anchor of its own, without a target: a change here does not reach it.
 */
const link = (address: string, label: string): string =>
  `<a href="${address}" target="_blank" rel="noopener">${label}</a>`;

/**
 * `list('a;', 'b.')` gives `<ul><li>a;</li><li>b.</li></ul>`. Semicolons and the final full stop
 * belong to the points themselves, so whoever adds a point at the end must also change the one
 * before it. The result has to begin with exactly `<ul>`: `block` knows a list by that, and an
 * attribute on the tag would make it wrap the list in a paragraph.
 */
const list = (...points: string[]): string => `<ul>${points.map((point) => `<li>${point}</li>`).join('')}</ul>`;
/**
 * `sections({ Refunds: ['a', list('b')] })` gives `<h3>Refunds</h3><p>a</p><ul><li>b</li></ul>`.
 * Sections appear in the order in which their titles are written, but a title that is a bare whole
 * number, such as `1`, would move to the front, as such keys do in every object. Titles must
 * differ, since an object holds one value for each key. `block` is declared only after this
 * function, which works because the first call comes later still: the texts must stay below both.
 */
const sections = (parts: Record<string, string[]>): string =>
  Object.entries(parts)
    .map(([title, paragraphs]) => `<h3>${title}</h3>` + paragraphs.map(block).join(''))
    .join('');
/**
 * A paragraph cannot hold a list in HTML: the browser would close the `<p>` before the `<ul>` and
 * leave stray empty paragraphs. So a text that begins with a list stays as it is, and any other is
 * wrapped, even one that begins with a link. Only the very start is looked at: a space before the
 * tag, or a sentence in front of a list within the same string, would bring the wrapping back.
 */
const block = (text: string): string => (text.startsWith('<ul>') ? text : `<p>${text}</p>`);

/**
 * The opening paragraph stands before the first heading and so outside `sections`. Where a
 * sentence leads into a list, the two are separate entries of the array: 'You may not:' becomes a
 * paragraph and the list follows it as a block of its own, so each point must read on from that
 * sentence. There is one level of headings only, which is why the sections on cards carry the
 * prefix 'Prepaid cards'; it also keeps their titles distinct from the general ones. The Issuer's
 * addresses come from ISSUER, whose terms and grievances the about page also opens directly.
 */
export const terms =
  block(
    `These terms apply to Kordin-Taleso, the application for paying tolls and running a fleet (the "App"), which Orvanta
    ("we", "us") operates. Please read them before you use the App: by signing in you agree to them.`,
  ) +
  sections({
    Acceptance: [
      'You accept these terms when you register, sign in or use any part of the App. If you do not agree with them, please do not use the App.',
      'If you use the App for a company, you confirm that you may bind that company, and "you" means the company too.',
    ],
    Eligibility: [
      'You may use the App if:',
      list(
        'you are at least 18 years old and able to enter into a contract under Indian law;',
        'you own or run the vehicles that you register, or their owner has allowed you to act;',
        'you have not been barred from the services before.',
      ),
    ],
    'Further terms': [
      'Some services come with terms of their own, among them FASTag, virtual accounts, prepaid cards and bill payments. We show them where you first use the service. Where they differ from these terms, they hold for that service.',
    ],
    'Access to the App': [
      'We give you a personal right to use the App on your devices. It cannot be sold or passed on, and we may withdraw it as described below.',
      'You need a phone or a browser of a recent make and a connection to the internet. What your network operator charges for it is yours to pay.',
    ],
    'Your account': [
      'Your account is tied to your mobile number. You sign in with a one-time password that we send to it.',
      list(
        'Keep your phone and your one-time passwords to yourself. We never ask for them by phone, message or e-mail.',
        'Tell us at once when your phone is lost or when somebody else may have used your account.',
        'Keep the details of your company, your vehicles and your contacts true and up to date.',
      ),
    ],
    'Users of your fleet': [
      'You may give managers and drivers access of their own. What they do in the App counts as done by you until you take their access away.',
    ],
    'Alerts and messages': [
      'We send alerts by SMS, e-mail and push message: one-time passwords, payments, tolls, low balances, the state of your requests and changes to the services.',
      'Alerts depend on networks that are not ours. One that is late or missing does not change what you owe. The statement in the App is what counts.',
    ],
    'Using the App': [
      'Amounts, tolls and routes that the App estimates are a help for planning. The toll plaza charges what applies to your class of vehicle on the day.',
      'Vehicle, licence and challan records come from public registers. We show them as we receive them.',
    ],
    'Recharges and payments': [
      'You can add money through the payment methods that the App offers. A recharge is complete when the App shows it as successful.',
      'When a payment is pending, please do not pay again. Its outcome is settled with the bank, as a rule within a few working days.',
    ],
    Refunds: [
      'Money that was taken for a recharge that failed goes back to the account it came from.',
      'A toll that was charged twice or wrongly can be disputed in the App. We pass the dispute to the bank that acquired the toll, and its decision applies.',
    ],
    'Fees and taxes': ['Fees are shown before you confirm a payment. Taxes are added where the law asks for them.'],
    'What is not allowed': [
      'You may not:',
      list(
        'use the App for anything unlawful, or to hide where money comes from;',
        'register vehicles, persons or documents that are not genuine;',
        'get, or try to get, into accounts or systems that are not yours;',
        'copy, change or take apart the App, or read it out by machine;',
        'disturb the services or the people who use them.',
      ),
    ],
    'Your documents': [
      'You allow us to store the documents that you upload, to check them and to share them with the banks and authorities that need them to serve you.',
    ],
    'Suspension and termination': [
      'You can stop using the App at any time and ask us to close your account.',
      'We may suspend or close an account that breaks these terms, that is used for fraud, or when a bank or an authority asks for it. What was owed before remains owed, and your balance is paid out after that.',
    ],
    'Services of others': [
      'Banks, card issuers, toll operators and map providers take part in the services. Each of them answers for its own part.',
    ],
    'Limits of our liability': [
      'We answer for loss that we cause by intent or gross negligence, and wherever the law does not let us limit it.',
      'Otherwise we are not liable for lost profit, for indirect loss, or for failures of networks, banks and toll plazas. Our liability is limited to the fees that you paid us in the six months before.',
    ],
    Indemnity: [
      'If others make claims against us because you broke these terms or the law, you compensate us for them and for the reasonable cost of our defence.',
    ],
    'No further warranties': [
      'We work to keep the App available and correct. We cannot promise that it is free of faults or always reachable, and we give no warranties beyond those in these terms.',
    ],
    Ownership: [
      'The App, its name, its texts and its design belong to us or to those who license them to us. These terms give you no right to them beyond using the App.',
    ],
    Changes: [
      'We may change the App and these terms. Important changes are announced in the App before they apply. If you go on using the App after that, the new terms hold.',
    ],
    'Notices, disputes and governing law': [
      'We write to the contacts in your profile. You reach us through the helpdesk in the App, or at the address in the contact note.',
      'These terms are governed by the laws of India. Please write to us first when something is wrong. What cannot be settled that way is decided by the competent courts at the place of our registered office.',
    ],
    'Closing clauses': [
      'If a part of these terms does not hold, the rest remains. If we do not use a right at once, we do not give it up. You may not transfer your rights under these terms without our consent; we may transfer ours to whoever takes over the services.',
    ],
    'Prepaid cards: the card and its limits': [
      `The prepaid card is issued by the bank or company named on it (the "Issuer"), together with us. It is also subject to the Issuer's ${link(ISSUER.terms, 'Terms')}.`,
      list(
        'The card can be used up to the balance loaded on it. It gives no credit and earns no interest.',
        'How much can be loaded, spent and transferred in a month depends on how far your identity has been verified.',
        'Owners and managers can set lower limits for each card.',
      ),
    ],
    'Prepaid cards: expiry': [
      'The card is valid until the date printed or shown on it. You are reminded before it expires. A balance that is left can be moved to a new card or paid out as the Issuer provides.',
    ],
    'Prepaid cards: policies of the Issuer': [
      "The Issuer's policies apply to every card:",
      list(
        link(ISSUER.terms, 'PPI Issuer - Terms and Conditions'),
        `<a href="${ISSUER.grievances}">PPI Issuer - Grievance Policy</a>`,
        link(ISSUER.privacy, 'PPI Issuer - Privacy Policy'),
        link(ISSUER.faq, 'PPI Issuer - FAQ'),
      ),
    ],
    'Prepaid cards: lost cards and misuse': [
      'Lock the card in the App as soon as it is lost, stolen or used by somebody else, and tell us. The loss that you bear until then and after it follows the rules of the Reserve Bank of India.',
    ],
    'Prepaid cards: disputes': [
      'Report a card payment that you do not recognise as soon as you see it, through the helpdesk in the App. We examine it with the Issuer and tell you the result.',
    ],
    'Prepaid cards: charges and fees': [
      'Charges for issuing, replacing and loading cards, and for taking out cash, are shown in the App before you confirm them. The Issuer may change them with notice.',
    ],
  });

/**
 * The page shows this text for any name it does not know, not just for `policy`. The first list is
 * joined on without `block`, since it is a block already, and it has no heading because it belongs
 * to the introduction. In the last section `mail` is an entry of its own and so becomes a
 * paragraph that holds only the link. The text makes promises about the App, such as the encrypted
 * session on phones, its removal on signing out and fault reports without the contents of
 * requests: a change to any of these has to be matched here.
 */
export const policy =
  block('This policy says which information Kordin-Taleso collects, what it is used for, and what you can decide.') +
  block('We collect what we need to serve your fleet:') +
  list(
    'your name, mobile number, e-mail address and company;',
    'identity and company documents, such as PAN and registration papers, where the law asks for them;',
    'your vehicles, their documents and their tags, and the drivers and managers that you add;',
    'payments, tolls, recharges, disputes and tickets;',
    'the kind of device you use and, if you allow it, the address for push messages;',
    'reports of faults in the App, without the contents of your requests.',
  ) +
  sections({
    'How we use personal information': [
      'We use it to open and protect your account, to carry out payments, to show you what your fleet spends, to answer your tickets, and to meet our legal duties. We also use it to find faults and to make the App better.',
      'We do not sell personal information.',
    ],
    'Communicating with you': [
      'We write to you about your account, your payments and your requests. These messages belong to the service. You can turn off push messages in the settings of your phone.',
    ],
    'Third parties': [
      'We share information with those who take part in a service that you use, and only what they need for it:',
      list(
        'banks and card issuers, to carry out payments and to verify your identity;',
        'toll operators and public registers, for tags, vehicles and challans;',
        'companies that work for us, such as those that send messages or store data, under contract and under our control;',
        'authorities, where the law obliges us.',
      ),
    ],
    Security: [
      'Information travels encrypted, and only people who need it for their work can see it. On phones your session lies in the encrypted storage of the device. Signing out removes it.',
      'No system is perfectly safe. If something happens that may harm you, we tell you and the authorities as the law provides.',
    ],
    'Reviewing, changing and deleting information': [
      'You see most of your information in the App and can correct it there. You can ask us for a copy, for a correction, or to delete it. Records of payments are kept as long as the law demands.',
    ],
    'Applicable law and jurisdiction': [
      'This policy is governed by the laws of India, and the courts at the place of our registered office are competent.',
    ],
    Contact: ['Questions about this policy and about your information reach us at:', mail],
  });

/**
 * Has a single section, so its heading is written out instead of going through `sections`. Here
 * `mail` stands within the sentence, and the whole becomes one paragraph; the line break in the
 * template is shown as a mere space. The terms send readers to the address in this note, so it
 * must go on naming one.
 */
export const contact =
  '<h3>Contact Us</h3>' +
  block(
    `Do you have a question, or did you find something that is not right? Write to us through the helpdesk in the App or
    by e-mail to ${mail}. We are glad to help, and to correct what is wrong.`,
  );

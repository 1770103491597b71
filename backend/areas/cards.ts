/*
 * Answers the client's requests about prepaid cards, their funding accounts, auto-recharge rules
 * and video KYC, over the purses that card-store keeps. One loop registers the routes that both
 * platforms share, and the routes after it belong to one platform or to the user as a whole.
 * Handlers finish their checks before they move money, so a refusal leaves the balances as they
 * were. The issuer's card and KYC pages work from a ticket alone, which viewOf or callOf must have
 * stored first. The end of a video call is written to the purse, where it decides whether the
 * holder's own card is shown.
 */
import { randomUUID } from 'node:crypto';
import type { Fleet } from '../fleet.ts';
import { escapeHtml, htmlReply, Refusal, successReply } from '../replies.ts';
import { report } from '../reports.ts';
import { openRoute, route } from '../router.ts';
import { OTP } from '../sessions.ts';
import { midnight, stamp } from '../time.ts';
import {
  amountIn,
  type Card,
  cardOf,
  cardsOf,
  type Config,
  masked,
  MOST,
  move,
  type Movement,
  type Platform,
  purseOf,
} from './card-store.ts';

/** Prepaid cards of both platforms: what the client can do with them, below each platform's own path. */

const usable = ({ status }: Card) => status === 'ACTIVE' || status === 'UNLOCKED';

/** What may still be loaded in the rest of the month. */
function reloadable({ balance, movements }: Card): number {
  // Only credits count here; spending lowers the balance and so makes room by itself.
  const loaded = movements.filter(({ type, at }) => type === 'CREDIT' && at > midnight(10));
  const sum = loaded.reduce((total, { amount }) => total + amount, 0);
  // Loads count by half. A balance of 18,240.50 with 10,000 loaded leaves 200,000 - 18,240.50 -
  // 5,000 = 176,759.50. The result is rounded to paise and never falls below zero.
  return Math.max(0, Math.round((MOST - balance - sum / 2) * 100) / 100);
}

/**
 * Gives a card the field names of its platform: the same key is kitNumber on one and
 * referenceNumber on the other. Rows from here carry id and userId, which listed takes out again
 * for m2p.
 */
function cardRow(card: Card) {
  const { id, platform, key, entityId, userId, holder, number, status, balance, recorded, silent, own } = card;
  const row = { id, entityId, userId, customerName: holder, maskedCardNumber: masked(number), cardStatus: status };
  if (platform === 'm2p') return { ...row, kitNumber: key, balance };
  // Here balance is normally the lagging record and pinelabBalance the true figure. For a silent
  // card pinelabBalance is null, and balance holds the true figure instead. Only the holder's own
  // card gets cardDetails.
  return {
    ...row,
    referenceNumber: key,
    balance: silent ? balance : recorded,
    pinelabBalance: silent ? null : balance,
    monthlyReloadableAmount: reloadable(card),
    ...(own && { cardDetails: { balance } }),
  };
}

/** On one platform a card's ids come with the card's own record alone. */
const listed = (card: Card) =>
  card.platform === 'pine' ? cardRow(card) : { ...cardRow(card), id: undefined, userId: undefined };

/**
 * Tests for the cardListFlag of the card list, by whether the card is the account holder's own.
 */
const FLAGS: Readonly<Record<string, (card: Card) => boolean>> = {
  CORPORATE_CUSTOMER: ({ own }) => own,
  EMPLOYEES: ({ own }) => !own,
  ALL: () => true,
};

interface ConfigBody {
  threshold: number | string;
  rechargeUpto: number | string;
  cardId: number[];
}

/**
 * Turns both amounts into numbers and gathers the errors of both before it refuses, so that the
 * client can mark the two fields at once.
 */
function checkConfig({ threshold, rechargeUpto }: ConfigBody): Pick<Config, 'threshold' | 'rechargeUpto'> {
  const amounts = { threshold: Number(threshold), rechargeUpto: Number(rechargeUpto) };
  const errors: Record<string, string> = {};
  if (!Number.isInteger(amounts.threshold)) errors['threshold'] = 'Threshold limit should be a whole number';
  // The negated comparison also catches NaN. A threshold of 1000 needs a rechargeUpto above 1000;
  // 200,000 itself is still accepted.
  if (!(amounts.rechargeUpto > amounts.threshold) || amounts.rechargeUpto > MOST) {
    errors['rechargeUpto'] = 'Recharge up to limit should be above the threshold limit';
  }
  if (Object.keys(errors).length) throw new Refusal('PRE422', 'Please check the amounts.', { errors });
  return amounts;
}

/** Saves a rule, or makes a new one where the address names none, and puts the cards under it. */
function saveConfig(fleet: Fleet, platform: Platform, body: ConfigBody, id?: string) {
  // The amounts are checked before anything is looked up or changed, so bad ones never leave a
  // half-made rule behind.
  const amounts = checkConfig(body);
  const { configs, cards } = purseOf(fleet, platform);
  let config = configs.find((one) => String(one.id) === id);
  // An id that matches nothing is refused here; otherwise the code below would quietly make a new
  // rule for it.
  if (id && !config) throw new Refusal('PRE404', 'This configuration no longer exists.', { status: 404 });
  if (!config) {
    // Only a new rule must name a card. An existing one may be saved with new amounts alone.
    if (!body.cardId?.length) throw new Refusal('PRE423', 'Please select a card.');
    // With rules 61 and 62 the next id is 63, and with none it is 61. The id of a deleted last
    // rule can come back, which is why deletion has to release its cards.
    config = { id: Math.max(60, ...configs.map((one) => one.id)) + 1, ...amounts };
    configs.push(config);
  }
  Object.assign(config, amounts);
  // A card holds one configId, so this takes it out of any rule it was under before. Cards that
  // the request leaves out stay where they are.
  for (const card of cards) if (body.cardId?.includes(card.id)) card.configId = config.id;
  return successReply(null, 'Auto-recharge saved successfully');
}

// Each turn registers a full set of routes whose handlers keep their own platform. Without "as
// const" the platform would widen to a plain string and no longer fit Platform.
for (const [path, platform] of [
  ['/talesoapp/prepaid', 'm2p'],
  ['/talesoapp/pinelab', 'pine'],
] as const) {
  const rules = `${path}/auto-recharge`;

  route('GET', `${path}/cards`, ({ fleet, query }) => {
    // Without a cardListFlag the test is false for every card, so the answer is an empty list and
    // not the whole one.
    const shown = FLAGS[query['cardListFlag'] ?? ''] ?? (() => false);
    const active = query['cardStatus'] === 'ACTIVE';
    return successReply(
      cardsOf(fleet, platform)
        .filter((card) => shown(card) && (!active || usable(card)))
        .map(listed),
    );
  });

  route('GET', `${path}/wallet/corporate`, ({ fleet }) => {
    const { balance, accountNumber } = purseOf(fleet, platform);
    const account = { balance, name: fleet.corporateName, accountNumber, ifscCode: 'KORD0000104' };
    return successReply(platform === 'm2p' ? { ...account, cashbackInfo: 1245.5 } : account);
  });

  route('POST', `${path}/wallet/corporate/:key`, ({ fleet, params, body }) => {
    const purse = purseOf(fleet, platform);
    // The search is held to this platform, so a key of the other one is answered as not found.
    const card = cardOf(fleet, params['key'], [platform]);
    const amount = amountIn(body['amount']);
    if (!usable(card)) throw new Refusal('PRE110', 'This card cannot take money now.');
    if (amount > purse.balance) throw new Refusal('PRE111', 'Insufficient balance in your corporate account.');
    // Measured against the room left on the card: one that holds 199,750.50 takes 249.50 at most.
    if (amount > MOST - card.balance) throw new Refusal('PRE112', 'This card can hold ₹2,00,000 at most.');
    const { holder } = card;
    const cardNo = masked(card.number);
    // move checks no balance itself, so it relies on the tests above. The two entries mirror each
    // other, and the purse's entry names the card for the corporate statement.
    move(purse, { type: 'DEBIT', amount, text: 'Transferred to card', cardNo, holder });
    move(card, { type: 'CREDIT', amount, text: 'From the corporate account', holder });
    return successReply(null, 'Money transferred successfully');
  });

  route('GET', `${rules}/config-exists`, ({ fleet }) => successReply(purseOf(fleet, platform).configs.length > 0));

  route('GET', `${rules}/config`, ({ fleet }) => {
    const { configs, cards } = purseOf(fleet, platform);
    // Counted from the cards at each request, since a rule keeps no list of its own that could
    // fall behind.
    const under = ({ id }: Config) => cards.filter(({ configId }) => configId === id).length;
    return successReply(configs.map((config) => ({ ...config, totalCards: under(config) })));
  });

  // Lists the visible cards under one rule. The name of the list depends on the platform: cards
  // for m2p, plCards for pine.
  route('GET', `${rules}/card-details/:id`, ({ fleet, params }) => {
    const config = purseOf(fleet, platform).configs.find(({ id }) => String(id) === params['id']);
    if (!config) throw new Refusal('PRE404', 'This configuration no longer exists.', { status: 404 });
    const cards = cardsOf(fleet, platform).filter(({ configId }) => configId === config.id);
    return successReply({ ...config, [platform === 'm2p' ? 'cards' : 'plCards']: cards.map(cardRow) });
  });

  // Offers the cards that can still be put under a rule. Locked ones are included, blocked ones
  // are not. It uses cardRow and not listed, because saveConfig needs the ids as its cardId
  // values.
  route('GET', `${rules}/cards`, ({ fleet }) =>
    successReply(
      cardsOf(fleet, platform)
        .filter(({ configId, status }) => !configId && status !== 'BLOCKED')
        .map(cardRow),
    ),
  );

  // No id reaches saveConfig from this address, so it makes a new rule; the next one changes the
  // rule it names.
  route<ConfigBody>('POST', `${rules}/config/`, ({ fleet, body }) => saveConfig(fleet, platform, body));
  route<ConfigBody>('POST', `${rules}/config/:id`, ({ fleet, body, params }) =>
    saveConfig(fleet, platform, body, params['id']),
  );

  // This PUT deletes the rule, while changes to it go through POST on the same address.
  route('PUT', `${rules}/config/:id`, ({ fleet, params }) => {
    const { configs, cards } = purseOf(fleet, platform);
    const at = configs.findIndex(({ id }) => String(id) === params['id']);
    if (at < 0) throw new Refusal('PRE404', 'This configuration no longer exists.', { status: 404 });
    const [{ id }] = configs.splice(at, 1);
    // Cards left with the old id would be missing from the list of cards to choose from, and would
    // fall under the next rule that gets this id.
    for (const card of cards) if (card.configId === id) card.configId = undefined;
    return successReply(null, 'Auto-recharge configuration deleted successfully');
  });

  // The body is a bare array of card ids. The cards leave whatever rule they are under; the rule
  // itself stays, even with no cards left.
  route<number[]>('PUT', `${rules}/delete-cards`, ({ fleet, body }) => {
    for (const card of cardsOf(fleet, platform)) if (body.includes(card.id)) card.configId = undefined;
    return successReply(null, 'Cards removed from auto-recharge successfully');
  });
}

// One card

const ownCard = (fleet: Fleet, platform: Platform) => cardsOf(fleet, platform).find(({ own }) => own);
/**
 * Limits the search to m2p, where cardOf alone would look through both platforms.
 */
const m2pCard = (fleet: Fleet, key: unknown) => cardOf(fleet, key, ['m2p']);
/**
 * Compares as text, because ids from an address are texts and those of cards are numbers. It goes
 * through cardsOf, so the holder's own card is not found before the KYC is FULL.
 */
const cardBy = (fleet: Fleet, name: 'id' | 'entityId', value: unknown) => {
  const card = cardsOf(fleet, 'm2p').find((one) => String(one[name]) === String(value));
  if (!card) throw new Refusal('PRE404', 'This card was not found.', { status: 404 });
  return card;
};

route('GET', '/talesoapp/prepaid/card', ({ fleet, query }) => {
  const card = query['kitNumber'] ? m2pCard(fleet, query['kitNumber']) : ownCard(fleet, 'm2p');
  // Reached only when no kitNumber was given, as m2pCard throws by itself. The holder's card also
  // counts as absent until the KYC is FULL.
  if (!card) throw new Refusal('PRE404', 'You have no card yet.');
  // The owner, who asks by its number, is not told again how the platform names it.
  return successReply({ ...cardRow(card), ...(query['kitNumber'] && { kitNumber: undefined, entityId: null }) });
});

// The success field comes after the spread so that it replaces the one from successReply. A
// missing card is a normal answer here, not a refusal.
route('GET', '/talesoapp/prepaid/check-prepaid-card', ({ fleet }) => ({
  ...successReply(null),
  success: !!ownCard(fleet, 'm2p'),
}));

/**
 * Shared by two requests: lockUnlock reads entityId and flag, the check of the block code reads
 * otp, and both read kitNo.
 */
interface Lock {
  entityId: string;
  kitNo: string;
  flag: string;
  otp?: string;
}

route<Lock>('POST', '/talesoapp/prepaid/card/lockUnlock', ({ fleet, body }) => {
  const card = cardOf(fleet, body.kitNo);
  // Both names must belong to the same card; a right kitNo with another card's entityId is
  // answered as not found.
  if (card.entityId !== body.entityId) throw new Refusal('PRE404', 'This card was not found.');
  // Stands before the status is set, or an unlock would bring a blocked card back into use.
  if (card.status === 'BLOCKED') throw new Refusal('PRE113', 'This card is blocked for good.');
  // Any flag other than L unlocks. The card becomes UNLOCKED and not ACTIVE again, and usable
  // accepts either.
  card.status = body.flag === 'L' ? 'LOCKED' : 'UNLOCKED';
  return successReply(null, `Card ${body.flag === 'L' ? 'locked' : 'unlocked'} successfully`);
});

route('GET', '/talesoapp/prepaid/get-expense', ({ fleet, query }) => {
  const { movements } = m2pCard(fleet, query['kitNumber']);
  const today = stamp(Date.now());
  // Compares the start of the stamps: 10 characters match the day, 7 the month, 4 the year.
  // Amounts are summed in paise and rounded once, so 0.1 and 0.2 give 30 paise and thus 0.3.
  const spent = (length: number) =>
    Math.round(
      movements
        .filter(({ type, at }) => type === 'DEBIT' && stamp(at).slice(0, length) === today.slice(0, length))
        .reduce((sum, { amount }) => sum + amount * 100, 0),
    ) / 100;
  const [dailyBalance, monthlyBalance, yearlyBalance] = [spent(10), spent(7), spent(4)];
  // Spending of 5,000 in the month leaves 195,000. The yearly limit is twelve monthly ones,
  // 2,400,000.
  const left = (most: number, used: number) => Math.round((most - used) * 100) / 100;
  return successReply({
    dailyBalance,
    monthlyBalance,
    yearlyBalance,
    monthlyLimitLeft: left(MOST, monthlyBalance),
    yearlyLimitLeft: left(MOST * 12, yearlyBalance),
  });
});

/** Refuses values that are no whole numbers, as texts beside the fields. */
function wholeNumbers(value: unknown, count: unknown): void {
  // Digits only, whether sent as text or number: 10 passes, while 10.5, -1 and a missing value do
  // not.
  const whole = (one: unknown) => /^\d+$/.test(String(one));
  const limitConfig = {
    ...(!whole(count) && { dailyLimitCnt: 'Number of transactions should be a whole number.' }),
    ...(!whole(value) && { dailyLimitValue: 'Transaction amount should be a whole number.' }),
  };
  if (Object.keys(limitConfig).length)
    throw new Refusal('PRE422', 'Please check the limits.', { errors: { limitConfig } });
}

route('POST', '/talesoapp/prepaid/card/fetchPreference', ({ fleet, body }) => {
  const { limits } = cardBy(fleet, 'entityId', body['entityId']);
  const decimal = (value: unknown) => Number(value).toFixed(1);
  const { dailyLimitValue, dailyLimitCnt } = limits ?? {};
  // Limits are kept as they were sent, so 5000 becomes "5000.0" only here. Without limits both
  // texts would be NaN, which is why the next line then sends an empty result.
  const known = { dailyLimitValue: decimal(dailyLimitValue), dailyLimitCnt: decimal(dailyLimitCnt) };
  return successReply({ result: limits ? { limitConfig: [known] } : {} });
});

type Preference = { entityId: string; limitConfig: Record<'dailyLimitValue' | 'dailyLimitCnt', string | number> };

route<Preference>('POST', '/talesoapp/prepaid/card/setPreference', ({ fleet, body: { entityId, limitConfig } }) => {
  wholeNumbers(limitConfig.dailyLimitValue, limitConfig.dailyLimitCnt);
  // The new limits replace the old ones whole, and only after both numbers have passed.
  cardBy(fleet, 'entityId', entityId).limits = limitConfig;
  return successReply(null, 'Limits updated successfully');
});

route('GET', '/talesoapp/prepaid/auto-recharge/card-config/:card', ({ fleet, params }) => {
  const { configId, key, balance } = cardBy(fleet, 'id', params['card']);
  const config = purseOf(fleet, 'm2p').configs.find(({ id }) => id === configId);
  // A card under no rule is answered with zeros, not refused.
  const { threshold, rechargeUpto } = config ?? { threshold: 0, rechargeUpto: 0 };
  return successReply({ threshold, rechargeUpto, configId: configId ?? '', kitNumber: key, balance });
});
// Registers the address without an id, which makes a rule, and the one with an id, which changes
// it. Both share saveConfig with the rules routes above.
for (const end of ['', ':id']) {
  route<ConfigBody>('POST', `/talesoapp/prepaid/auto-recharge/card-config/${end}`, ({ fleet, body, params }) =>
    saveConfig(fleet, 'm2p', body, params['id']),
  );
}

route('POST', '/talesoapp/prepaid/transfer-to-corporate/:kit', ({ fleet, params, body }) => {
  const card = m2pCard(fleet, params['kit']);
  const amount = amountIn(body['amount']);
  // The exact balance may be moved; only more than that is refused.
  if (amount > card.balance) throw new Refusal('PRE114', 'The card does not hold this amount.');
  withdraw(fleet, card, amount);
  return successReply(null, 'Money moved to your corporate account');
});

/**
 * Moves money from a card back to the corporate account, as two entries that mirror each other. It
 * tests nothing, so the caller must see to it that the card holds the amount.
 */
function withdraw(fleet: Fleet, card: Card, amount: number): void {
  const { holder, number } = card;
  move(card, { type: 'DEBIT', amount, text: 'To the corporate account', holder });
  move(purseOf(fleet, 'm2p'), { type: 'CREDIT', amount, text: 'Back from card', cardNo: masked(number), holder });
}

/** How often a card's code was asked for, and typed wrong since. */
const codes = new WeakMap<Card, { sent: number; wrong: number }>();

route('GET', '/talesoapp/prepaid/generate-block-card-otp', ({ fleet, query }) => {
  const card = m2pCard(fleet, query['kitNumber']);
  // The fifth request still passes and the sixth is refused.
  const sent = (codes.get(card)?.sent ?? 0) + 1;
  if (sent > 5) throw new Refusal('AP209', 'Too many codes were requested. Please try again later.');
  // A new code clears the wrong attempts but carries the number of requests on.
  codes.set(card, { sent, wrong: 0 });
  return successReply(null, 'Authorization code sent successfully');
});

route<Lock>('POST', '/talesoapp/prepaid/verify-block-card-otp', ({ fleet, body }) => {
  const card = m2pCard(fleet, body.kitNo);
  const code = codes.get(card);
  // The third wrong code is still answered as incorrect. After it even the right one is refused
  // until a new code is requested.
  if (!code || code.wrong >= 3) throw new Refusal('AP205', 'The code has expired. Please request a new one.');
  if (body.otp !== OTP) {
    code.wrong++;
    throw new Refusal('AP203', 'The code you entered is incorrect.');
  }
  // The whole balance goes back to the corporate account. An empty card is passed over, or both
  // statements would gain a movement of zero.
  if (card.balance) withdraw(fleet, card, card.balance);
  card.status = 'BLOCKED';
  return successReply(null, 'Card blocked successfully');
});

// Tells the platform's true balance, where the card lists mostly show the lagging record.
route<{ cardRefNo: string }>('POST', '/talesoapp/pinelab/get-card-balance', ({ fleet, body }) => {
  const card = cardOf(fleet, body.cardRefNo, ['pine']);
  return successReply({ availableAmount: card.balance, monthlyReloadableAmount: reloadable(card) });
});

route('GET', '/talesoapp/pinelab/card', ({ fleet, origin }) => {
  const card = ownCard(fleet, 'pine');
  if (!card) throw new Refusal('PRE404', 'You have no card yet.');
  // Puts a dash after each four characters, as in 6123-XXXX-XXXX-4567. The lookahead wants one
  // more character, which keeps a dash off the end. It must follow the spread below to replace the
  // plain masked number.
  const maskedCardNumber = masked(card.number).replace(/(.{4})(?=.)/g, '$1-');
  return successReply({ ...cardRow(card), maskedCardNumber, cardViewLink: viewOf(card, origin) });
});

/**
 * Figures shown until the holder sets limits; the keys also give the shape of the update request.
 */
const NO_LIMITS = { dailyLimit: 50_000, dailyCount: 10, monthlyLimit: 200_000, monthlyCount: 100 };

route('GET', '/talesoapp/pinelab/get-card-limit', ({ fleet }) => {
  // Limits of the card override the defaults because they are spread last. A user without a card
  // gets the defaults and no refusal.
  const limits = Object.entries({ ...NO_LIMITS, ...ownCard(fleet, 'pine')?.limits });
  // Saved limits may be texts, since they are stored as sent; the client gets numbers.
  return successReply(Object.fromEntries(limits.map(([name, value]) => [name, Number(value)])));
});

route<typeof NO_LIMITS>('POST', '/talesoapp/pinelab/update-card-limit', ({ fleet, body }) => {
  wholeNumbers(body.dailyLimit, body.dailyCount);
  wholeNumbers(body.monthlyLimit, body.monthlyCount);
  const card = ownCard(fleet, 'pine');
  if (!card) throw new Refusal('PRE404', 'You have no card yet.');
  card.limits = body;
  return successReply({ responseMessage: 'Limits updated successfully' });
});

// The issuer's pages. Their addresses name no card.

const views = new Map<string, Card>();

/**
 * Stores the card under a fresh ticket for every link, so that the address itself tells neither
 * key nor number.
 */
function viewOf(card: Card, origin: string): string {
  const ticket = randomUUID();
  views.set(ticket, card);
  return `${origin}/issuer/card/${ticket}`;
}

// The link travels as the second argument of successReply, where other routes put their message;
// the data is null.
route('GET', '/talesoapp/prepaid/card/widget/:kit', ({ fleet, params, origin }) =>
  successReply(null, viewOf(m2pCard(fleet, params['kit']), origin)),
);

openRoute('GET', '/issuer/card/:ticket', ({ params }) => {
  const card = views.get(params['ticket']);
  if (!card) throw new Refusal('PRE404', 'This page is no longer available.', { status: 404 });
  // Shows the number in full, in groups of four with spaces between them.
  const number = card.number.replace(/(.{4})(?=.)/g, '$1 ');
  return htmlReply(`<h1>${escapeHtml(card.holder)}</h1><p>${number}</p><p>Valid thru 08/31</p>`, 'Card issuer');
});

/**
 * What the KYC page must know of a call, since its address carries only the ticket.
 */
const calls = new Map<string, { fleet: Fleet; platform: Platform }>();

function callOf(fleet: Fleet, platform: Platform, origin: string): string {
  const ticket = randomUUID();
  calls.set(ticket, { fleet, platform });
  return `${origin}/issuer/kyc/${ticket}`;
}

/** How a video call can end, on each platform. */
const ENDS = {
  m2p: ['CALL_COMPLETED', 'CALL_NOT_COMPLETE', 'REJECTED', 'FULL'],
  pine: ['INITIATED', 'FULL'],
} as const;

// Serves both steps of a call. The first visit shows a button for each possible end; pressing one
// loads the same address with end in the query, which records it.
openRoute('GET', '/issuer/kyc/:ticket', ({ params, query }) => {
  const call = calls.get(params['ticket']);
  if (!call) throw new Refusal('KYC404', 'This page is no longer available.', { status: 404 });
  // Only an end of this platform counts: INITIATED does nothing for m2p. Anything else shows the
  // buttons again.
  const ended = ENDS[call.platform].find((one) => one === query['end']);
  if (ended) {
    // With FULL, cardsOf begins to show the holder's own card; any other end hides it.
    purseOf(call.fleet, call.platform).kyc = ended;
    return htmlReply('<p>You can close this page.</p>', 'Card issuer');
  }
  const buttons = ENDS[call.platform].map((end) => `<button name="end" value="${end}">${end}</button>`);
  return htmlReply(`<h1>Video KYC</h1><form>${buttons.join('')}</form>`, 'Card issuer');
});

// Who the user is to each platform

route('GET', '/talesoapp/menu/check-wallet-menu', ({ fleet }) =>
  successReply({
    isM2pAvailable: purseOf(fleet, 'm2p').kyc !== 'NONE',
    isPineLabAvailable: purseOf(fleet, 'pine').kyc !== 'NONE',
  }),
);

route('GET', '/talesoapp/menu/get-wallet-provider-detail', ({ fleet }) => {
  const details = (platform: Platform) => {
    const { kyc, cards } = purseOf(fleet, platform);
    // Read from the purse and not through cardsOf, so the holder's card is told even before the
    // KYC is FULL. A purse without cards gives null.
    const own = cards.find((card) => card.own);
    return own ? { kycStatus: kyc, cardNumber: masked(own.number), cardHolderName: own.holder } : null;
  };
  return successReply({
    cardHolderName: fleet.userName,
    m2pCardDetailsDto: details('m2p'),
    pineLabCardDetailsDto: details('pine'),
  });
});

/**
 * Texts for the m2p status route. A state that has no entry, such as NONE, leaves the message
 * undefined.
 */
const KYC_TEXTS: Readonly<Record<string, string>> = {
  PENDING: 'Please complete your video KYC to use your card.',
  CALL_NOT_COMPLETE: 'Your video call was cut off. Please start it again.',
  REJECTED: 'Your video KYC was rejected: the PAN card could not be read. Please start it again.',
  CALL_COMPLETED: 'Your video call is being checked. This takes up to 24 hours.',
  FULL: 'Your KYC is complete.',
};

// True means that the user still has to go to the video KYC.
route('GET', '/talesoapp/prepaid/redirect-to-vkyc', ({ fleet }) => successReply(purseOf(fleet, 'm2p').kyc !== 'FULL'));
route('GET', '/talesoapp/prepaid/check-kyc-status', ({ fleet }) => {
  const { kyc } = purseOf(fleet, 'm2p');
  return successReply({ kycStatus: kyc, message: KYC_TEXTS[kyc] });
});
route('GET', '/talesoapp/prepaid/vkycLink', ({ fleet, origin }) =>
  successReply({ vciplink: callOf(fleet, 'm2p', origin) }),
);
route('GET', '/talesoapp/pinelab/check-plkyc-status', ({ fleet }) =>
  successReply({ kycStatus: purseOf(fleet, 'pine').kyc }),
);
route('GET', '/talesoapp/pinelab/vkycLink', ({ fleet, origin }) => {
  // One ticket serves both links. The page reads only end from the query, so the app mark changes
  // nothing there.
  const link = callOf(fleet, 'pine', origin);
  return successReply({ vcWebLink: link, vcMobileLink: `${link}?app` });
});

/**
 * Consent given since the start, by fleet. Until there is an entry, the check falls back to what
 * the fleet came with.
 */
const agreed = new WeakMap<Fleet, boolean>();

route('GET', '/talesoapp/consent/check', ({ fleet }) =>
  successReply({ isAvailable: agreed.get(fleet) ?? fleet.cards.consent }),
);
route('GET', '/talesoapp/consent/get-consent', ({ origin }) =>
  successReply({ termsConditionPath: `${origin}/issuer/terms`, privacyPolicyPath: `${origin}/issuer/privacy` }),
);
route('PUT', '/talesoapp/consent', ({ fleet }) => {
  agreed.set(fleet, true);
  return successReply(null, 'Consent saved successfully');
});
// The two pages that get-consent links to.
for (const [path, title] of [
  ['terms', 'Terms and conditions'],
  ['privacy', 'Privacy policy'],
]) {
  openRoute('GET', `/issuer/${path}`, () => htmlReply(`<h1>${title}</h1>`, title));
}

// Reports

/** What every statement of cards tells; its dates are texts in the order of the country. */
export const statement = {
  'txn ref no': ({ id }: Movement) => id,
  'txn date': ({ at }: Movement) => stamp(at).slice(0, 10).split('-').reverse().join('/'),
  'txn time': ({ at }: Movement) => stamp(at).slice(11),
  'txn type': ({ type }: Movement) => type,
  'txn description': ({ text }: Movement) => text,
  amount: ({ amount }: Movement) => amount,
  'closing balance': ({ closing }: Movement) => closing,
  'cardholder name': ({ holder }: Movement) => holder,
  'card no': ({ cardNo }: Movement) => cardNo,
  'txn status': ({ status }: Movement) => status,
};
/**
 * Values that the filters work on. Dates stay in the order of the stamp, year first, unlike the
 * day-first text of the "txn date" column.
 */
export const searched = {
  txn_date: ({ at }: Movement) => stamp(at),
  created_on: ({ at }: Movement) => stamp(at),
  txn_type: ({ type }: Movement) => type,
};

/**
 * Takes the platform first and the report's request later. user_id is compared as text, and the
 * rows come card after card, each card's newest first.
 */
const ofUser = (platform: Platform) => (asked: { fleet: Fleet; params: Readonly<Record<string, unknown>> }) =>
  cardsOf(asked.fleet, platform)
    .filter(({ userId }) => String(userId) === String(asked.params['user_id']))
    .flatMap(({ movements }) => movements);
/**
 * A card's own movements do not name the card, so each is copied with the masked number added; the
 * stored ones stay as they are.
 */
const everyCard = ({ fleet }: { fleet: Fleet }) =>
  cardsOf(fleet, 'm2p').flatMap(({ movements, number }) =>
    movements.map((movement) => ({ ...movement, cardNo: masked(number) })),
  );

/**
 * Adds a second id made from the first: CT4100007 becomes X94100007.
 */
const external = { ...statement, 'ext txn id': ({ id }: Movement) => id.replace('CT', 'X9') };

// The funding account's movements. Those that went to or from a card already carry its masked
// number and holder, so no number is added here.
report<Movement>('m2p_corporate_wallet_transaction', {
  rows: ({ fleet }) => purseOf(fleet, 'm2p').movements,
  columns: statement,
  filters: searched,
});
report<Movement>('personal_prepaid_card_transaction', { rows: ofUser('m2p'), columns: statement, filters: searched });
report<Movement>('prepaid_txns_under_corporate', { rows: everyCard, columns: statement, filters: searched });
report<Movement>('pinelab_corporate_wallet_transaction', {
  rows: ({ fleet }) => purseOf(fleet, 'pine').movements,
  columns: external,
  filters: searched,
});
report<Movement>('pinelab_personal_prepaid_card_transaction', {
  rows: ofUser('pine'),
  columns: external,
  filters: searched,
});

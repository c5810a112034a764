/*
 * Drives the trip pages in a browser as a signed-in user: the list of trips, one trip with its
 * bookings, drafts on their way to approval, and the carbon pages. Small helpers build addresses
 * and locators, and breakDown makes one address fail until a test lets it recover. Where a test
 * fails or holds back requests, it registers the route before the step that sends them, because
 * signIn opens the given page straight away. Within a test the steps build on each other: a card
 * unfolded or a filter chosen stays so for the lines below.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './fixture.ts';

/**
 * Ids in the back end's test data: trip 3 is the one to Vienna, with ten cards in all, and trip 19
 * is the long one, with 48 cards.
 */
const FAIR = 3;
const ROADSHOW = 19;
const trip = (id: number) => `/travel-saisie/details-voyage/${id}`;
/**
 * Ionic keeps earlier pages in the DOM beneath the current one, so several Back buttons can match.
 * The last one belongs to the page added latest.
 */
const back = (page: Page) => page.getByRole('button', { name: 'Back' }).last();
const rows = (page: Page) => page.locator('app-voyage-card');
const cards = (page: Page) => page.locator('app-timeline-card');
const card = (page: Page, text: string | RegExp) => cards(page).filter({ hasText: text });
const showAll = (page: Page) => page.locator('ion-segment-button[value=tous]').click();

/** Answers one address with a failure until the test has it mended. */
async function breakDown(page: Page, address: string | RegExp): Promise<() => void> {
  // Read anew at each request, so calling the returned function changes the answers from then on
  // without removing the route.
  let isDown = true;
  // Once mended, fallback hands the request to handlers registered earlier, so other routes on the
  // same address still get their turn.
  await page.route(address, (route) => (isDown ? route.fulfill({ status: 500 }) : route.fallback()));
  return () => (isDown = false);
}

test('a trip is followed booking by booking', async ({ page, signIn }) => {
  await signIn('alice', '/travel-saisie/liste-voyages');
  await expect(page.getByRole('heading', { name: '24 upcoming trips' })).toBeVisible();
  // The list arrives twelve trips at a time. Scrolling to the last row asks for the next ones, so
  // that a row further down can be found too.
  await rows(page).last().scrollIntoViewIfNeeded();
  await rows(page).filter({ hasText: 'Vienna' }).click();
  await expect(page).toHaveURL(trip(FAIR));
  await expect(page.getByRole('heading', { name: 'Vienna' })).toBeVisible();
  await expect(page.getByRole('button', { name: '4 security alerts', exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: '2 services and documents', exact: true })).toBeVisible();

  const flight = card(page, 'LX 2210');
  // Label and value sit in neighbouring elements, where the text may hold a space or none between
  // them. The \s* accepts both.
  await expect(flight).toContainText(/Boarding\s*6:50 AM\s*Take-off\s*7:15 AM\s*Landing\s*9:20 AM\s*Terminal\s*2D/);
  // The booking reference must be absent first, otherwise finding it after the click would not
  // prove that the click unfolded it.
  await expect(flight).not.toContainText('K7QX2M');
  await flight.getByRole('button', { name: 'details' }).click();
  await expect(flight).toContainText(/Booking ref.\s*K7QX2M/);
  await expect(card(page, 'Memo')).toContainText('Take the exhibitor badge');
  await expect(card(page, 'Flughafen, Ankunft 1')).toContainText('2 travellers');
  await expect(card(page, 'Dinner with the distributor')).toContainText('7:00 PM');
  await expect(card(page, 'Fair pass')).toContainText(/Valid from/);
  await expect(card(page, 'Velmont Estate')).toContainText('Out of policy');
  await expect(card(page, 'Velmont Estate')).toContainText('Returned to another agency');
  await expect(card(page, /10:26 AM\s*Graz/)).toContainText('2 h 36');
  await expect(card(page, 'Flight class')).toContainText(/96 kg CO2e\s*4.32 kg CO2e/);
  await expect(card(page, 'GH-482-LM')).toContainText('9 km');

  // What is over is among all of them only.
  await expect(card(page, 'Freight')).toHaveCount(0);
  await showAll(page);
  await expect(card(page, 'Freight')).toContainText('Past');
  // Counts past bookings together with those to come, so a card shown twice or dropped by the
  // filter would change the ten.
  await expect(cards(page)).toHaveCount(10);

  await flight.getByRole('button', { name: 'Confirmed' }).click();
  await page.getByText('Confirmed by Travel desk: Flight.').click();
  await expect(page.locator('app-status')).toHaveCount(0);

  const hotel = page.getByRole('button', { name: 'Hotel' });
  await hotel.click();
  await expect(page.locator('app-hotel')).toContainText('Hotel Am Kanal');
  // Waiting starts before the click, or the request could be gone before anybody listens. It
  // listens on the context because the map may open in a new tab, which the page itself would not
  // report.
  const map = page.context().waitForEvent('request', (request) => request.url().startsWith('https://'));
  await page.context().route(/^https:/, (route) => route.fulfill({ body: '' }));
  await page.locator('app-hotel').getByRole('button', { name: 'Lände 18' }).click();
  // searchParams decodes the address, so it can be compared as plain text. The button shows only
  // the street, but the map is asked for the postcode, town and country as well.
  expect(new URL((await map).url()).searchParams.get('q')).toBe('Lände 18, 1020 Wien, Austria');
  // Clicks near the corner, because the middle of the backdrop may lie under the popover's own
  // content.
  await page.locator('ion-popover ion-backdrop').click({ position: { x: 5, y: 5 } });
  await expect(hotel).toHaveAttribute('aria-expanded', 'false');

  await flight.getByRole('button', { name: '182 kg CO2e' }).click();
  await expect(page.getByText('kilograms of CO2 equivalent')).toBeVisible();
  await back(page).click();
  await expect(page).toHaveURL(trip(FAIR));
  await back(page).click();
  await expect(page).toHaveURL('/travel-saisie/liste-voyages');
  await expect(rows(page).first()).toBeVisible();
});

test('sixty bookings are there at once, fill in one by one and stay under the finger', async ({ page, signIn }) => {
  // Each held request adds the function that lets it go, so the length is also the number of
  // requests made so far.
  const answers: (() => void)[] = [];
  await page.route('**/time-line/details/*', async (route) => {
    await new Promise<void>((resolve) => answers.push(resolve));
    await route.fallback();
  });
  await signIn('alice', trip(ROADSHOW));
  // Hotels have no card.
  await expect(cards(page)).toHaveCount(48);
  // All 48 cards stand although no details have come, and only one request is out: the next one
  // waits for the answer to this one.
  expect(answers).toHaveLength(1);

  const second = cards(page).nth(1);
  await second.scrollIntoViewIfNeeded();
  const toggle = second.getByRole('button', { name: 'Details' });
  await toggle.click();
  await expect(second).toContainText('Can be cancelled');
  // Measures where the button stands on the screen, not in the document, so content growing above
  // it shows up unless the scroll position makes up for it.
  const top = async () => Math.round((await toggle.boundingBox())!.y);
  const before = await top();
  await expect(cards(page).first()).not.toContainText('6603');
  answers[0]!();
  await expect(cards(page).first()).toContainText('6603');
  // One pixel is left for rounding: from 300 to 301 passes, to 302 does not. The first card grows
  // above the second, which must stay where the finger is.
  expect(Math.abs((await top()) - before)).toBeLessThanOrEqual(1);
  await expect(second).toContainText('Can be cancelled');

  // Nothing more is asked for once the traveller has left.
  await expect.poll(() => answers.length).toBe(2);
  await back(page).click();
  await expect(rows(page).first()).toBeVisible();
  // Lets the second answer arrive after the page was left. If the chain were still running, a
  // third request would follow it.
  answers[1]!();
  // That nothing happens cannot be polled for, so the test gives a third request time to show up
  // before it counts.
  await page.waitForTimeout(200);
  expect(answers).toHaveLength(2);
});

test('a list that fails can be asked for again, from its first page or a later one', async ({ page, signIn }) => {
  const mendFirst = await breakDown(page, '**/travel-saisie-voyages/voyages');
  await signIn('alice', '/travel-saisie/liste-voyages');
  await expect(page.getByText('This list could not be loaded.')).toBeVisible();
  // A failed list must not be taken for an empty one.
  await expect(page.getByText('No upcoming trips')).toHaveCount(0);
  mendFirst();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(rows(page)).toHaveCount(12);

  // Playwright asks the route registered last first, so this failure takes hold although the
  // mended route is still in place.
  const mendNext = await breakDown(page, '**/travel-saisie-voyages/voyages');
  await rows(page).last().scrollIntoViewIfNeeded();
  await expect(page.getByText('This list could not be loaded.')).toBeVisible();
  await expect(page.getByRole('heading', { name: '24 upcoming trips' })).toHaveCount(1);
  mendNext();
  await page.getByRole('button', { name: 'Retry' }).click();
  // Twelve rows were there and twelve are added: the retry asks for the page that failed and does
  // not repeat the first.
  await expect(rows(page)).toHaveCount(24);
});

test('somebody without trips is led home', async ({ backEnd, page, signIn }) => {
  // Empties the array in place before signing in, so whoever already holds a reference to it sees
  // no trips either.
  backEnd.world.trips.length = 0;
  await signIn('alice', '/travel-saisie/liste-voyages');
  await expect(page.getByRole('heading', { name: 'No upcoming trips' })).toBeVisible();
  await page.getByRole('button', { name: 'Back to home' }).click();
  await expect(page).toHaveURL(/\/home/);
});

test('what fails on the page of a trip costs nothing else', async ({ page, signIn }) => {
  // Hits the hotel and the details of booking 3003 only. The trip itself and the details of its
  // other bookings still get through, as the 10:26 AM card shows.
  const mend = await breakDown(page, /\/travel-saisie-voyages\/(hotel|time-line\/details\/3003)/);
  await signIn('alice', trip(FAIR));
  await expect(page.getByText('Some details of this trip could not be loaded.')).toBeVisible();
  await expect(card(page, '10:26 AM')).toContainText('6603');
  await expect(page.getByRole('button', { name: '1 Attachment' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Hotel' })).toHaveCount(0);
  // Parts that failed must stop showing that they load, or the page would seem busy for ever.
  await expect(page.getByRole('progressbar')).toHaveCount(0);
  mend();

  const mendTrip = await breakDown(page, '**/travel-saisie-voyages/voyage/*');
  await page.reload();
  await expect(page.getByText('This trip could not be loaded.')).toBeVisible();
  mendTrip();
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('button', { name: 'Hotel' })).toBeVisible();
  await expect(card(page, 'LX 2210')).toHaveCount(1);
});

test('a draft says what keeps it from being handed in, at every visit', async ({ backEnd, page, signIn }) => {
  // The order of the ids decides the names: 7 is the seminar without bookings, 6 is Istanbul with
  // its security alerts.
  const [seminar, istanbul] = [7, 6].map((id) => backEnd.world.trips.find((trip) => trip.id === id)!);
  // What the trip itself tells is there with it, and does not push it down later.
  let answer!: () => void;
  // The Promise constructor runs its function at once, so answer is set before anything can call
  // it. The exclamation mark in its declaration tells TypeScript so.
  const answered = new Promise<void>((resolve) => (answer = resolve));
  // Every check waits for the same promise. Once it is resolved, later checks, such as the one
  // after the reload, pass without delay.
  await page.route('**/isremisableaucontrole', (route) => answered.then(() => route.fallback()));
  await signIn('alice', trip(seminar!.id));
  await expect(page.getByText('No bookings for this trip')).toBeVisible();
  await expect(page.getByText('This trip has no bookings yet.')).toBeVisible();
  answer();
  await page.getByRole('button', { name: 'Got it' }).click();
  await expect(page.getByText('This trip has no bookings yet.')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Draft' })).toBeDisabled();
  // Closing the banner lasts for this visit only, so a fresh load has to bring it back.
  await page.reload();
  await expect(page.getByText('This trip has no bookings yet.')).toBeVisible();

  await page.goto(trip(istanbul!.id));
  await expect(page.getByText('This trip has security alerts.')).toBeVisible();
  await page.getByRole('button', { name: 'Read the security alerts' }).click();
  await expect(page).toHaveURL(`/travel-common/liste-alertes-securite-voyage/${istanbul!.id}/0`);
  // Marks the alerts as read in the back end's data. This has to come before going back, so that
  // the trip finds them read when it asks again.
  for (const alert of istanbul!.alerts) alert.readAt.traveller = new Date().toISOString();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Istanbul' })).toBeVisible();
  await expect(page.getByText('This trip has security alerts.')).toHaveCount(0);
});

test('a draft whose check fails can be handed in all the same', async ({ page, signIn }) => {
  const mend = await breakDown(page, '**/isremisableaucontrole');
  await signIn('alice', trip(1));
  await expect(page.getByText('Some details of this trip could not be loaded.')).toBeVisible();
  const submit = page.getByRole('button', { name: 'Submit for approval' });
  // Tapped while the check still fails, the button shows an error but stays usable. The same
  // button leads on once the address is mended.
  await submit.click();
  await expect(page.getByText('went wrong')).toBeVisible();
  mend();
  await submit.click();
  await expect(page.getByRole('heading', { name: 'Approval request' })).toBeVisible();
});

test('what forbids to hand a draft in comes into sight, though its page was touched before', async ({
  page,
  signIn,
}) => {
  let answer!: () => void;
  const answered = new Promise<void>((resolve) => (answer = resolve));
  await page.route('**/isremisableaucontrole', (route) => answered.then(() => route.fallback()));
  await signIn('alice', trip(6));
  // Touches the page while the answer is still held, so the reason arrives on a page already in
  // use and must come into view even then.
  await page.getByRole('button', { name: 'purpose' }).click();
  answer();
  const reason = page.getByText('This trip has security alerts.');
  await expect(reason).toBeInViewport({ ratio: 1 });
  await showAll(page);
  // Moves the reason out of sight first, so that only the tap on Submit can bring it back.
  await cards(page).last().scrollIntoViewIfNeeded();
  await page.getByRole('button', { name: 'Submit for approval' }).click();
  await expect(reason).toBeInViewport({ ratio: 1 });
});

test('a double tap closes one banner', async ({ backEnd, page, signIn }) => {
  // A start in the past gives trip 7 a second banner beside the one about missing bookings.
  backEnd.world.trips.find(({ id }) => id === 7)!.start = '2020-01-01T08:00:00Z';
  await signIn('alice', trip(7));
  const [first, second] = [page.getByText('This trip has no bookings yet.'), page.getByText('Trip in the past')];
  await expect(second).toBeVisible();
  // When the first banner goes, the second can move up under the finger. The second tap must not
  // close it.
  await page.getByRole('button', { name: 'Got it' }).first().dblclick();
  await expect(first).toHaveCount(0);
  await expect(second).toBeVisible();
});

test('a trip left open goes with the time', async ({ page, signIn }) => {
  await signIn('alice', trip(FAIR));
  const flight = card(page, 'LX 2210');
  await expect(flight).toHaveCount(1);
  // Sets the page's clock 1000 days ahead, at 86,400,000 ms a day, which puts the flight in the
  // past.
  await page.clock.setFixedTime(Date.now() + 1000 * 86_400_000);
  // Stands in for the traveller coming back to the app, which is when the page looks at the time
  // again.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(flight).toHaveCount(0);
  // Date.now() runs in the test process, whose clock was not moved, so this returns the page to
  // the present.
  await page.clock.setFixedTime(Date.now());
  await showAll(page);
  await expect(flight).toHaveCount(1);
  await expect(flight).not.toContainText('Past');
});

test('every page of a trip survives a reload, and the way back leads somewhere', async ({ page, signIn }) => {
  await page.route(/^https:/, (route) => route.fulfill({ body: 'The calculator' }));
  await signIn('alice', '/travel-saisie/details-emission-carbone');
  await page.getByRole('button', { name: 'Calculate the impact of transport' }).click();
  await expect(page.locator('iframe')).toHaveAttribute('src', /transport\/itineraire\?theme=default$/);
  await expect(page.frameLocator('iframe').getByText('The calculator')).toBeVisible();
  await back(page).click();
  await expect(page.locator('iframe')).toHaveCount(0);
  // With a finger, so soon, it would count as the second half of a double tap.
  await back(page).press('Enter');
  await expect(page).toHaveURL(/\/home/);

  // Opened by its address, the page has no earlier page of the app to return to, so Back must lead
  // to the page it belongs under.
  await page.goto('/travel-saisie/iframe-empreinte-carbone');
  await expect(page.locator('iframe')).toHaveCount(1);
  await back(page).click();
  await expect(page).toHaveURL('/travel-saisie/details-emission-carbone');

  await page.goto(trip(FAIR));
  await back(page).click();
  await expect(page).toHaveURL('/travel-saisie/liste-voyages');
});

/*
 * Lists older screens and widgets by name, each tied to a controller or a drawing function and
 * some to a function that sets the stage for it. Those functions hand over nothing: they write
 * into shared objects (the user, the casino day, the offers, the event flags, the boards) and
 * return an empty With(). One stage can serve several entries, as casinoDay() does in both lists,
 * so a number changed there shows in all of them.
 */
#include "app/older/OlderScreens.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/time/Clock.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/achievements/AchievementView.h"
#include "meta/older/spins/casino/ControlTimingGift.h"
#include "meta/older/spins/casino/SupplyDepotView.h"
#include "meta/older/spins/casino/TimingGiftBonus.h"
#include "meta/older/spins/casino/TimingGiftDay.h"
#include "meta/older/spins/mystery/MysteryEvent.h"
#include "meta/older/spins/mystery/MysteryEventController.h"
#include "meta/older/spins/mystery/SpinView.h"

namespace QProject {

namespace {

/// The afternoon of a busy day.
Parameters casinoDay() {
    User().payMoney = 240;
    TimingGiftDay& today = TimingGiftDay::Today();
    today.spins = {6, 3, 2};
    today.claimed = {3};
    // The middle one is due 108 seconds, or 1:48, after the present. Counted from now and not from
    // a fixed date, it is equally far off on each call.
    today.nextFree = {0, ServerConfigManager::Now().ticks() + 108 * Span::kPerSecond, 0};
    return With();
}

/// The second day of an event, with two rewards won.
Parameters mysteryEvent() {
    User().payMoney = 240;
    OlderServerOffers& offers = ServerConfigManager::Offers();
    offers.isMysteryEventValid = true;
    // Twenty hours back and a hundred ahead: a span of 120 hours around the present, so the event
    // runs on whatever day this is called.
    offers.mysteryEvent.start = clock().now() - Span::fromHours(20);
    offers.mysteryEvent.end = ServerConfigManager::Now() + Span::fromHours(100);
    EventStatics::Current().ActiveMysteryEvent = true;
    EventStatics::Current().currentMysteryEventHaveKillTrak = true;
    MysteryEventController& boards = MysteryEventController::Instance();
    // The whole record is replaced, so a field that isn't named here falls back to its default.
    boards.DataOf(0) = {
        .ReceivedMysteryRewards = {1, 3}, .ReceivedMysteryRewardsType = {1, 3}, .MysteryReceivedRank = 2};
    boards.Save();
    return With();
}

}  // namespace

OlderScreenList olderSpinScreens() {
    return {olderScreen<ControlTimingGiftController>("TimingGift", casinoDay),
            olderScreen<SupplyDepotController>("SupplyDepot", casinoDay),
            olderScreen<TimingGiftController>("TimingGiftSpinner"),
            olderScreen<MysteryEventScreenController>("MysteryEvent", mysteryEvent),
            olderScreen<SpinViewController>("MysterySpin", mysteryEvent),
            olderScreen<AchievementViewController>("Achievements")};
}

OlderScreenList olderSpinWidgets() {
    return {olderWidget("CasinoBadge", [](const auto& map) { putOlder("Spins/WorldTimingGift", map); }),
            filled<TimingGiftBonus>(olderScreen<ControlTimingGiftController>("CasinoBonuses", casinoDay),
                                    [](TimingGiftBonus& bonuses) { bonuses.OnShowSpinInfo(); })};
}

}  // namespace QProject

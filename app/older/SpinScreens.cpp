#include "app/older/OlderScreens.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "flow/map/ControlMapView.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/achievements/AchievementView.h"
#include "meta/older/spins/casino/ControlTimingGift.h"
#include "meta/older/spins/casino/SupplyDepotView.h"
#include "meta/older/spins/casino/TimingGiftBonus.h"
#include "meta/older/spins/casino/TimingGiftDay.h"
#include "meta/older/spins/casino/WorldTimingGift.h"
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
    today.nextFree = {0, ServerConfigManager::Now().ticks() + 108 * Span::kPerSecond, 0};
    return With();
}

/// The second day of an event, with two rewards won.
Parameters mysteryEvent() {
    User().payMoney = 240;
    OlderServerOffers& offers = ServerConfigManager::Offers();
    offers.isMysteryEventValid = true;
    offers.mysteryEvent.start = clock().now() - Span::fromHours(20);
    offers.mysteryEvent.end = ServerConfigManager::Now() + Span::fromHours(100);
    EventStatics::Current().ActiveMysteryEvent = true;
    EventStatics::Current().currentMysteryEventHaveKillTrak = true;
    MysteryEventController& boards = MysteryEventController::Instance();
    boards.DataOf(0) = {
        .ReceivedMysteryRewards = {1, 3}, .ReceivedMysteryRewardsType = {1, 3}, .MysteryReceivedRank = 2};
    boards.Save();
    return With();
}

/// On the world map, at the way to the casino.
OlderScreen casinoBadge() {
    const auto open = [] {
        return world().copy(load<SceneObject>("Prefab/UI/Older/Spins/WorldTimingGift"),
                            ControlMapView::instance()->object());
    };
    return {"CasinoBadge", open, [] { destroy(world().first<WorldTimingGift>()->object()); }};
}

OlderScreen casinoBonuses() {
    OlderScreen casino = olderScreen<ControlTimingGiftController>("CasinoBonuses", casinoDay);
    casino.open = [open = casino.open] {
        const Handle<SceneObject> screen = open();
        screen->componentBelow<TimingGiftBonus>()->OnShowSpinInfo();
        return screen;
    };
    return casino;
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
    return {casinoBadge(), casinoBonuses()};
}

}  // namespace QProject

// The golden fortune. Its boards follow each other, with two days between them.

#include "config/events/ShortTimeEventTables.h"
#include "engine/ui/Control.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/events/fortune/GoldenFortuneView.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/offers/packs/PromotionIconUI.h"
#include "tests/everyevent/EveryEvent.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr int kGoldSlot = 8, kGoldOfSlot = 60;  // see content/Config/GoldenFortune/1
constexpr int kPurse = 500;

GoldenFortuneData& Fortune() {
    return GoldenFortuneManager::CurrentData();
}

// The servers switch on this event alone, so its icon is taken as the first.
Handle<SceneObject> FortuneIcon() {
    return PromotionIconController::Instance()->iconList.first()->object();
}

// Answers the difference, not the purse: from 440 gold it is 60, from 520 it is -20. When nothing
// is missing the answer has to be empty, since GainSince leaves out unchanged kinds.
Wealth FillPurse(EventLife&) {
    const std::int64_t missing = kPurse - User().payMoney;
    User().payMoney = kPurse;
    QSystem::instance()->SaveGameLocal();
    return missing == 0 ? Wealth() : Wealth{{"gold", missing}};
}

/// The last slot that is left, so that the prize is known.
Wealth PullTheLast(EventLife& game) {
    GoldenFortuneData& fortune = Fortune();
    if (!fortune.HasRemainingSlot()) return {};  // it was pulled before the game ended
    // A list that isn't empty was prepared by a run that was cut off, and is kept.
    if (fortune.ListIDCollected.empty()) {
        for (const auto& slot : fortune.ConfigGoldenFortuneDetail()->records) {
            if (slot->ID != kGoldSlot) fortune.ListIDCollected.add(slot->ID);
        }
        fortune.IsRemind = true;
        // Saved before the touch, so that the prepared board outlasts a kill.
        GoldenFortuneManager::Save();
    }
    const int price = fortune.ConfigGoldenFortunePrice()->records.last()->Price;
    game.TouchIcon(FortuneIcon());
    game.TouchToPay(GoldenFortuneView::Instance()->BtnSpin->object());
    game.Wait(8);
    // Less than 0 when the last pull costs more than its 60 gold: a price of 100 gives -40.
    return {{"gold", kGoldOfSlot - price}};
}

EventRow GoldenFortune() {
    constexpr int kMinutesToTicks = 600'000'000;
    EventRow row;
    row.name = "GoldenFortune";
    row.switches = "GOLDEN_FORTUNE";
    row.isOnMap = [] { return Fortune().IsActive() && FortuneIcon()->isActive(); };
    // Counted in minutes, because ticks would overflow an int after less than four minutes.
    row.season = [] { return int(Fortune().StartTimeInTick / kMinutesToTicks); };
    row.begin = FillPurse;
    row.claim = PullTheLast;
    // One minute more than the season lasts, so that it is surely over.
    row.length = [] { return Span::fromMinutes(Fortune().DurationInMinute + 1); };
    row.pause = [] { return Span::fromMinutes(Fortune().WaitingInMinute); };
    return row;
}

EVERY_EVENT(Fortune, GoldenFortune());

}  // namespace

}  // namespace QProject

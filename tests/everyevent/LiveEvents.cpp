// Lucky wheel, step-up purchase, wheel of fortune, gacha box and exchange spin. In each claim only one thing
// can be won; its price is put into the player's hand before.

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/object/ClassInfo.h"
#include "engine/ui/Control.h"
#include "meta/liveops/EventLiveOpsContent.h"
#include "meta/liveops/EventLiveOpsIconController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinRewardPanel.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinView.h"
#include "meta/liveops/gachabox/ELO_GachaBoxClaimRewardView.h"
#include "meta/liveops/gachabox/ELO_GachaBoxView.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseContent.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"
#include "meta/liveops/wheels/ELO_LuckyWheelRewardView.h"
#include "meta/liveops/wheels/ELO_LuckyWheelView.h"
#include "meta/liveops/wheels/ELO_WheelOfFortuneView.h"
#include "net/RealTimeController.h"
#include "tests/everyevent/EveryEvent.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using Live = EventLiveOpsController;

constexpr std::int64_t kSecondsPerDay = 86400;
constexpr int kPause = 5;  ///< days until an event comes again

// Answers an empty gain, since finding events pays nothing. The check may take up to a minute.
Wealth LookForEvents(EventLife& game) {
    Live::FetchEvent();
    EXPECT_TRUE(game.WaitUntil([] { return !Live::IsChecking(); }, 60));
    game.Wait(1);
    return {};
}

/// The new player's own events would hide the server's.
Wealth MeetServersEvents(EventLife& game) {
    Live::SetHasLocalEvent(false);
    Live::LocalEventNewUser.Set({});
    return LookForEvents(game);
}

/// From the map's icon through the list of events to the screen of this one.
void OpenLiveEvent(EventLife& game, EventID kind) {
    const auto isThere = [kind] { return !Live::IsChecking() && Live::HasActivatedEvent(kind); };
    game.VisitMap();
    EXPECT_TRUE(game.WaitUntil(isThere, 30));
    // Touched again if the list didn't open, up to three times.
    for (int tries = 0; tries < 3 && !GUIManager::IsCurrentView("Screen_EventLiveOpsView"); ++tries)
        game.TouchIcon(Live::EventIcon()->icon);
    game.Wait(1);
    const int name = Live::GetActivatedConfigEventLiveOpsRecord(kind)->EventNameDes;
    // The cards are told apart by the title they show, so it is compared with the event's name in
    // the player's language.
    for (const auto& card : world().all<EventLiveOpsContent>()) {
        if (card->Title->text() == QUtil::GetString(name)) return game.Touch(card->object(), 2);
    }
    throw Error("the list lacks the event");
}

/// Gold is spent without a question. What was prepared outlasts a kill.
void HandOverGold(int gold) {
    // The price is given here and paid at the touch, so claims answer the prize alone: 180 given,
    // 180 paid and 60 won make 60. Callers change the event's data first, because the save here
    // has to include it, and call this just when the prize isn't won yet.
    Live::GetCurEventLiveOpsSingleData()->IsRemind = true;
    Live::Save();
    User().payMoney += gold;
}

// Describes an event that the servers tell of, running seven days with five days of pause. Rows
// that differ change the result afterwards.
EventRow LiveRow(const std::string& name, EventID kind, EventRow::Step claim) {
    EventRow row;
    row.name = name;
    row.events = Json()
                     .set("type", enumName(kind))
                     .set("name", name)
                     .set("start", "2026/01/04 00:00:00")
                     .set("durationDays", 7)
                     .set("intervalDays", kPause)
                     .set("bundle", format("ELO_{0}_1.qvobj", name))
                     .write();
    // The icon leads to the list of all live events, so the kind has to be asked for too.
    row.isOnMap = [kind] { return Live::EventIcon()->icon->isActive() && Live::HasActivatedEvent(kind); };
    row.season = [kind] {
        // The number of the day on which the season starts; with seven days and five of pause it
        // grows by 12 each time.
        return int(Live::GetActivatedConfigEventLiveOpsRecord(kind)->EventStartTimeStamp / kSecondsPerDay);
    };
    row.begin = MeetServersEvents;
    row.claim = std::move(claim);
    // What is left from now on, not the full seven days, and a second more to be past the end: an
    // end at 1000 and now at 400 give 601 seconds.
    row.length = [kind] {
        const auto left = Live::GetActivatedConfigEventLiveOpsRecord(kind)->EventEndTimeStamp -
                          RealTimeController::Instance()->RealTimestampSec();
        return Span::fromSeconds(double(left + 1));
    };
    row.pause = [] { return Span::fromDays(kPause); };
    return row;
}

// --- Lucky wheel ------------------------------------------------------------------------------------------

Wealth WinLastPrize(EventLife& game) {
    constexpr int kPrize = 8, kGold = 60, kPrice = 180;
    OpenLiveEvent(game, EventID::EVENT_LUCKY_WHEEL);
    const auto data = Live::CurData<EventLiveOpsLuckyWheelData>();
    // Already collected means that the cut-off run has paid, so neither gold nor touch may come
    // again.
    if (!data->ListIDCollected.contains(kPrize)) {
        // Eleven of the twelve prizes are gone, so the wheel can only stop at 8.
        data->ListIDCollected = {1, 2, 3, 4, 5, 6, 7, 9, 10, 11, 12};
        HandOverGold(kPrice);
        // The open screen was built from the old data.
        ELO_LuckyWheelView::Instance()->Refresh();
        game.TouchToPay(ELO_LuckyWheelView::Instance()->BtnSpin->object());
    }
    const auto popup = [] { return world().first<ELO_LuckyWheelRewardView>(); };
    // The popup may not come when the prize was won before a kill; then the claim goes on without
    // it.
    if (game.WaitUntil([&] { return bool(popup()); }, 8)) {
        game.Wait(1);
        game.Touch(popup()->object().findDeep("Take"));
    }
    return {{"gold", kGold}};
}

// --- Step-up purchase -------------------------------------------------------------------------------------

/// The first step that the store sells.
Wealth BuyStep(EventLife& game) {
    constexpr int kStep = 3, kGold = 80, kCash = 150'000;
    OpenLiveEvent(game, EventID::EVENT_STEP_UP_PURCHASE);
    const auto data = Live::CurData<EventLiveOpsStepUpPurchaseData>();
    // The cash depends on the battles completed, so the expected amount is worked out the way the
    // game does it.
    const int cash = LiveReward::CashValue(kCash, data->MaxBattleCompleted);
    if (!data->ListIDCollected.contains(kStep)) {
        // Steps 0 to 2 count as taken, which makes step 3 the next one. The store takes no gold,
        // so none is handed over.
        data->ListIDCollected = {0, 1, 2};
        Live::Save();
        ELO_StepUpPurchaseView::Instance()->Refresh();
        game.Wait(1);
        game.TouchToPay(ELO_StepUpPurchaseView::Instance()
                            ->ListELO_StepUpPurchaseContent[kStep]
                            ->Collects[int(ELO_SUPItemType::IAP)]);
    }
    return {{"skin", 1}, {"gold", kGold}, {"cash", cash}};
}

// --- Wheel of fortune -------------------------------------------------------------------------------------

Wealth TurnWheelOfFortune(EventLife& game) {
    constexpr int kPrize = 6, kGold = 100;
    OpenLiveEvent(game, EventID::EVENT_WHEEL_OF_FORTUNE);
    const auto data = Live::CurData<EventLiveOpsWheelOfFortuneData>();
    // The count of prize 6 also tells the second run whether the spin was already paid.
    if (data->SpinHistory[kPrize] == 0) {
        // Slot 6 is the one that still stands at 0. The ticket below pays for the spin, so no gold
        // is needed.
        data->SpinHistory = {1, 12, 6, 12, 3, 6, 0, 6, 4, 8};
        data->RemainTicket = 1;
        Live::Save();
        ELO_WheelOfFortuneView::Instance()->Init();
        game.TouchToPay(ELO_WheelOfFortuneView::Instance()->btnSpin->object());
    }
    const auto view = ELO_WheelOfFortuneView::Instance();
    // The view may be gone after a kill, which ends the wait too.
    game.WaitUntil([&] { return !view || !view->IsSpinning(); }, 10);
    game.Wait(1);
    return {{"gold", kGold}};
}

EventRow WheelOfFortune() {
    EventRow row = LiveRow("WheelOfFortune", EventID::EVENT_WHEEL_OF_FORTUNE, TurnWheelOfFortune);
    // Read from the event's saved data and not from a view, so that it can be asked on the map
    // before and after a battle.
    row.score = [] {
        const auto wheels = Live::GetEventLiveOpsSingleDataByEventType(EventID::EVENT_WHEEL_OF_FORTUNE);
        return wheels.first().as<EventLiveOpsWheelOfFortuneData>()->QuestProgress.get(
            int(DailyQuestType::KillRovivus));
    };
    return row;
}

// --- Gacha box --------------------------------------------------------------------------------------------

constexpr int kGiftOfBox = 6;

Wealth OpenBox(EventLife& game) {
    constexpr int kGold = 25, kPrice = 50;
    OpenLiveEvent(game, EventID::EVENT_GACHA_BOX);
    if (Live::CurData<EventLiveOpsGachaBoxData>()->CountOpenBox == 0) {
        const auto config = Live::CurConfig<ELOConfigGachaBox>();
        // The box keeps a single gift. With all rates at 0 but the mythic one, and the gift made
        // mythical, each level of the box has to draw it.
        config->ConfigELOGachaBoxDetail->records.removeWhere(
            [](const auto& reward) { return reward->ID != kGiftOfBox; });
        for (const auto& level : config->ConfigELOGachaBoxRate->records) {
            level->RateCommon = level->RateUncommon = level->RateRare = level->RateLegendary = 0;
            level->RateMythic = 1;
        }
        config->ConfigELOGachaBoxDetail->records.first()->Rarity = Rarity::Mythical;
        HandOverGold(kPrice);
        game.TouchToPay(ELO_GachaBoxView::Instance()->object().find("Open1"));
    }
    // After a kill the player is on the map and there is nothing to open.
    if (GUIManager::IsCurrentView(ELO_GachaBoxClaimRewardView::kScreen)) {
        const auto claims = ELO_GachaBoxClaimRewardView::Instance();
        game.Touch(claims->btnOpen->object(), 3);
        game.Touch(claims->groupButtons->find("Claim"), 3);
    }
    return {{"gold", kGold}};
}

/// The new player's own, which never ends.
EventRow GachaBox() {
    EventRow row = LiveRow("GachaBox", EventID::EVENT_GACHA_BOX, OpenBox);
    // Without server entries the local event stays the one in sight. It is looked for with
    // LookForEvents, because MeetServersEvents would remove it, and without a length End has
    // nothing to do.
    row.events = "";
    row.begin = LookForEvents;
    row.length = nullptr;
    return row;
}

// --- Exchange spin ----------------------------------------------------------------------------------------

Wealth SpinBoard(EventLife& game) {
    constexpr int kPrize = 13, kGold = 15, kPrice = 9;
    OpenLiveEvent(game, EventID::EVENT_EXCHANGE_SPIN);
    if (Live::CurData<EventLiveOpsExchangeSpinData>()->SpinCount == 0) {
        for (const auto& row :
             Live::CurConfig<ELOConfigExchangeSpin>()->ConfigELOExchangeSpinRewards->records) {
            // Prize 13 is the one left with a chance. This changes the loaded tables and not the
            // save, so it is done right before the spin.
            if (row->ID != kPrize) row->Rate = 0;
        }
        HandOverGold(kPrice);
        game.TouchToPay(world().first<ELO_ExchangeSpinView>()->_spinBtn->object());
    }
    // A kill at the touch leads back to the map; the prize is expected all the same.
    if (!GUIManager::IsCurrentView(ELO_ExchangeSpinView::kScreen)) return {{"gold", kGold}};
    const auto won = world().first<ELO_ExchangeSpinView>()->_rewardPanel;
    // Either the panel has closed or its button can be touched; the button is touched just in the
    // second case.
    game.WaitUntil([&] { return !won->object().isActive() || won->_btnClaim->isActive(); }, 20);
    if (won->_btnClaim->isActive()) game.Touch(won->_btnClaim, 3);
    return {{"gold", kGold}};
}

// The wheel of fortune and the gacha box have functions of their own, since one adds a score and
// the other is endless.
EVERY_EVENT(LiveOps, LiveRow("LuckyWheel", EventID::EVENT_LUCKY_WHEEL, WinLastPrize),
            LiveRow("StepUpPurchase", EventID::EVENT_STEP_UP_PURCHASE, BuyStep), WheelOfFortune(), GachaBox(),
            LiveRow("ExchangeSpin", EventID::EVENT_EXCHANGE_SPIN, SpinBoard));

}  // namespace

}  // namespace QProject

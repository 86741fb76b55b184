// The short-time event, which has a city of its own. What was reached there is paid at its end.

#include "config/ConfigManager.h"
#include "config/events/ShortTimeEventTables.h"
#include "engine/ui/Control.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/gifts/GiftRewardData.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "meta/shorttime/map/EventShortTimeRewardItem.h"
#include "meta/shorttime/map/EventShortTimeUIIntroduceController.h"
#include "meta/shorttime/rank/EventRankView.h"
#include "meta/shorttime/rank/RankReward.h"
#include "tests/everyevent/EveryEvent.h"
#include "ui/dialogs/QMessageBoxRewardList.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

using State = EventShortTimeController::MyState;
// Both must equal durationDays and intervalDays in the JSON of CityEvent. Together they make a
// cycle of seven days.
constexpr int kDays = 3, kDaysBetween = 4;

EventShortTimeController& ShortEvent() {
    return *EventShortTimeController::Instance();
}

Handle<SceneObject> CityIcon() {
    return ShortEvent().EventIcon->object();
}

// Enters the city by its icon, passes the two introductions in the order they appear, then starts
// a mission from the map. Each touch needs the screen that the one before it opened.
void FightInTheCity(EventLife& game) {
    game.TouchIcon(CityIcon());
    game.Touch(ShortEvent().UIIntroduce->object().find("Panel/Go"));
    game.Touch(ShortEvent().EventFirstShow->find("Panel/Go"));
    game.ClearTheMap();
    game.TouchPoint("Battle");
    game.Touch(world().first<MissionInfoView>()->startButton->object(), 0);
    game.WaitForBattle();
    game.LetBotWin();
    game.CloseResult();
    game.WaitForMap();
}

/// Far behind the best, and with the tokens or bosses for two milestones: cash and gold.
void ReachSomething() {
    // Tokens and bosses are both set because the two rows of this file share this function.
    // Afterwards the row's score reads 30, the highest battle completed.
    constexpr int kMissions = 30, kTokens = 60, kBosses = 2;
    User().EST_battleCompleted.Init({1, kMissions});
    User().EST_totalToken = kTokens;
    User().EST_NumOfBossKill = kBosses;
}

// Works out the payment from the tables alone: the rewards of rank 500, then the first milestone
// as cash and the second as gold. The sums are added up, since a rank may pay the same currency.
Wealth Due() {
    constexpr int kFarBehind = 500;
    Wealth due;
    const auto place = Tables().ConfigESTLeaderboard()->GetConfigAtRank(kFarBehind);
    for (const RankReward& reward : RankReward::Of(*place)) {
        // A rank reward that is no gift is left out. Every gift that isn't PayMoney counts as
        // cash.
        if (const auto gift = reward.AsGift())
            due[gift->RewardType == GiftRewardType::PayMoney ? "gold" : "cash"] += gift->number;
    }
    const auto& milestones = Tables().ConfigEventShortTimeMilestone()->records;
    due["cash"] += EventShortTimeRewardItem::CashOf(*milestones[0]);
    due["gold"] += milestones[1]->Amount;
    return due;
}

Wealth CollectAll(EventLife& game) {
    constexpr int kMostTouches = 5;
    if (ShortEvent().CurMyState != State::CollectReward) return {};
    // Reckoned before the first touch, so that collecting can't change what is expected.
    const Wealth due = Due();
    for (int i = 0; i < kMostTouches && ShortEvent().CurMyState == State::CollectReward; ++i) {
        // Each round does one step: open the ranking if it isn't shown, then confirm the reward
        // list if it is up, or else touch the claim button. The list comes first because it lies
        // over the ranking. The state ends the loop, and five rounds are the limit.
        if (!GUIManager::IsCurrentView("Screen_EventRankView")) game.TouchIcon(CityIcon());
        const auto place = QMessageBoxRewardList::instance();
        const auto claim = EventRankView::Instance()->BtnClaim;
        if (place->object().isActive()) {
            game.TouchToPay(place->btnOk->object());
        } else if (claim->object().isActive()) {
            game.TouchToPay(claim->object());
        }
        game.Wait(3);
    }
    return due;
}

/// With its form, bundle and theme.
EventRow CityEvent(const std::string& name, const std::string& content) {
    EventRow row;
    row.name = name;
    // The content is spliced in before the closing brace, so it must be bare JSON members without
    // a leading comma.
    row.events = R"({"type": "EVENT_SHORT_TIME", "name": "City", "start": "2026/01/04 00:00:00",
                     "durationDays": 3, "intervalDays": 4, )" +
                 content + "}";
    row.isOnMap = [] {
        return ShortEvent().CurMyState == State::InNormalSpaceEvent && CityIcon()->isActive();
    };
    // Days since 1 January tell the editions apart: the starts on 4, 11 and 18 January give 3, 10
    // and 17.
    row.season = [] { return (ShortEvent().CurEvent.EventStartTimeStamp - Date(2026, 1, 1)).days(); };
    row.begin = [](EventLife& game) {
        game.WaitUntil([] { return ShortEvent().CurMyState == State::InNormalSpaceEvent; }, 20);
        return Wealth();
    };
    row.score = [] { return User().EST_battleCompleted.Max(); };
    row.battle = FightInTheCity;
    row.win = ReachSomething;
    row.length = [] { return Span::fromDays(kDays); };
    row.settle = CollectAll;
    row.pause = [] { return Span::fromDays(kDaysBetween); };
    return row;
}

// The same row runs for two forms of the city; the second gives no theme.
EVERY_EVENT(City,
            CityEvent("ShortTimeEvent",
                      R"("bundle": "EventShortTimeForm3Lantern.qvobj", "form": "3", "theme": "Lantern")"),
            CityEvent("BossHunt", R"("bundle": "EventShortTimeForm2Hunt.qvobj", "form": "2")"));

}  // namespace

}  // namespace QProject

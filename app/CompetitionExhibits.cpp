/*
 * Puts the data of passes and competitions into chosen states and opens the popups, screens and
 * map icons that show them. An opener joins an event, which fills the shared data in PassSystem,
 * adjusts that data where the exhibit needs more, and shows a view. The closer takes the view away
 * and then resets the passes through leave. Since this state is global, one exhibit has to be left
 * before the next one opens. A caller that opens a competition's screen by name can have the
 * matching event joined for it as well.
 */
#include "app/CompetitionExhibits.h"

#include "config/ConfigManager.h"
#include "config/passes/ConfigSeasonPass.h"
#include "core/Game.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Date.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "flow/battle/MissionInfoView.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/passes/PassSystem.h"
#include "meta/passes/PopupSeasonPass.h"
#include "meta/passes/TimedEvent.h"
#include "meta/passes/TimedEventIcon.h"
#include "meta/passes/competition/Competitions.h"
#include "meta/passes/competition/screens/UltimateStreakView.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/PassShells.h"

using namespace QProject;

namespace {

constexpr int kMissionsOfCompetitor = 40;

// Common ground for an event: missions won, a growth fund popup that stays out of the way, and a
// fixed list of names, so that the boards do not depend on whatever list was there before.
void begin(EventID event) {
    User().battleCompleted.Init({1, kMissionsOfCompetitor});
    GrowthFundSystem::isShowPopUp_GrowthFund = true;
    GrowthFundSystem::growthFund_ExpireTime = 1;  // or its popup comes first
    PassSystem::Run(event).done_CheckDataEvent = true;
    PassSystem::randomNames() = {"Ashgrove", "Nightowl", "Brisa", "Kestrel", "Varga", "Juniper", "Deadeye"};
}

/// Half of the season is over, and the player is among the first.
void joinBoard(BoardData& board, EventID event, int score) {
    begin(event);
    board.JoinEvent();
    // Set before UpdateBoard, so the board is brought up to date with 27 hours left. The player's
    // own score goes in last, on top of that result.
    PassSystem::SetRemainTime(event, Span::kPerDay + 3 * Span::kPerHour);
    board.UpdateBoard();
    board.BoardDataChange(BulletRushPlayerData::kPlayer, "score", score, false);
}

void joinStreak() {
    begin(EventID::ULTIMATE_STREAK);
    UserUltimateData& streak = PassSystem::ultimateStreakData();
    streak.JoinEvent();
    // Runs over missions 40, 41 and 42, so the streak has grown three times when this returns.
    for (int mission = kMissionsOfCompetitor; mission < kMissionsOfCompetitor + 3; ++mission)
        streak.IncreaseStreak(true, 1, mission);
}

/// In the middle of the season, with four tiers behind the player.
void joinHeadShots() {
    // Fills the pass field by field, without begin or a JoinEvent. It starts now and lasts 5 * 24
    // * 60 = 7200 minutes, and the last line then sets what remains to two days and seven hours.
    UserHeadShotMasterData& pass = PassSystem::HeadShotMasterData();
    pass.configName = "HeadShotMasterEarly";
    pass.startTimeInTick = ServerConfigManager::Now().ticks();
    pass.durationInMinutes = 5 * 24 * 60;
    pass.passTier = 4;
    pass.currentEXP = 18;
    PassSystem::SetRemainTime(EventID::BATTLEPASS_HEADSHOT_MASTER, 2 * Span::kPerDay + 7 * Span::kPerHour);
}

// An event without a branch here, such as the season pass, is left as it is, and the call does
// nothing.
void join(EventID event) {
    if (event == EventID::BATTLEPASS_HEADSHOT_MASTER) joinHeadShots();
    if (event == EventID::BULLET_RUSH) joinBoard(PassSystem::bulletRushData(), event, 480);
    if (event == EventID::SURVIVAL_CUP) joinBoard(PassSystem::survivalCupData(), event, 26);
    if (event == EventID::ULTIMATE_STREAK) joinStreak();
}

void leave() {
    PassSystem::SetBulletRushData({});
    PassSystem::SetSurvivalCupData({});
    PassSystem::SetUltimateStreakData({});
    PassSystem::SetSeasonPassData({});
    PassSystem::SetHeadShotMasterData({});
    // Comes after the data are replaced, so the times are worked out from the emptied passes and
    // those set by hand on joining do not linger.
    for (const TimedEvent& event : TimedEvent::All()) PassSystem::RecalculateRemainingTime(event.id);
}

void leaveScreen() {
    GUIManager::BackHandle(ViewLayerType::Main);
    leave();
}

Handle<SceneObject> openPopup(PopupSeasonPassType type, EventID event) {
    // ShowView gets only a name, so type and event travel through these statics and must be set
    // before it.
    Popup_SeasonPassView::popupType() = type;
    Popup_SeasonPassView::eventType() = event;
    GUIManager::ShowView("Popup_SeasonPassView");
    return world().first<PopupSeasonPass>()->object().parent();
}

WidgetExhibit popup(const char* name, PopupSeasonPassType type, EventID event) {
    // Type and event are captured by value, because the function runs long after popup() has
    // returned.
    const auto open = [=] {
        join(event);
        return openPopup(type, event);
    };
    return {name, open, [] {
                // The popup goes first and the data under it afterwards, so it is never open over
                // emptied data. The closers written out in the list below keep the same order.
                GUIManager::BackHandle(ViewLayerType::Topmost);
                leave();
            }};
}

/// The player has become second, and looks at his prizes.
Handle<SceneObject> openWinner() {
    join(EventID::SURVIVAL_CUP);
    UserSurvivalCupData& cup = PassSystem::survivalCupData();
    // One rival gets 1000 and the player rises from the 26 of joinBoard to 900, which makes him
    // second as long as the others stay below that.
    cup.boardData.at(1).score = 1000;
    cup.BoardDataChange(BulletRushPlayerData::kPlayer, "score", 900, false);
    const Handle<SceneObject> popup = openPopup(PopupSeasonPassType::End, EventID::SURVIVAL_CUP);
    // Exit is pressed by code to get from the result to the prizes. The popup's object was fetched
    // before, and it is the one returned.
    world().first<PopupSeasonPass>()->OnExitBtnClick();
    return popup;
}

/// The last battle's points have brought two tiers that the map never showed.
Handle<SceneObject> openLastTiers() {
    join(EventID::BATTLEPASS_HEADSHOT_MASTER);
    UserHeadShotMasterData& pass = PassSystem::HeadShotMasterData();
    // Claims are cleared for the full length of the table and then made again for tiers 1 to 4,
    // the passTier that joinHeadShots has set. Only tiers that the 60 points add are still
    // unclaimed.
    pass.ClearClaimedRewards(Tables().configHeadShotMaster()->count());
    for (int tier = 1; tier <= pass.passTier; ++tier) pass.ClaimReward(tier);
    pass.Score = 60;
    return openPopup(PopupSeasonPassType::End, EventID::BATTLEPASS_HEADSHOT_MASTER);
}

/// Nothing of a bought pass was ever claimed, in a season with one skin: it owes each kind of reward.
Handle<SceneObject> openOwed() {
    begin(EventID::BATTLEPASS_SEASONPASS);
    UserSeasonPassData& pass = PassSystem::SeasonPassData();
    pass.configName = "SeasonPassLate";
    pass.skinReward = "AK47_7";
    // Stands between the new configName and the first read of the table, so rows loaded under
    // another name are not used.
    Tables().Empty("_configSeasonPass");
    pass.startTimeInTick = ServerConfigManager::Now().ticks();
    pass.ClearClaimedRewards(Tables().configSeasonPass()->count());
    pass.passPremium_Type = int(PassPremiumType::Premium);
    // Read from the table and not written as a number, so the pass is complete whatever the
    // table's length.
    pass.passTier = Tables().configSeasonPass()->GetConfigHighestTier()->level;
    return openPopup(PopupSeasonPassType::End, EventID::BATTLEPASS_SEASONPASS);
}

/// Before a mission that counts for bullet rush.
Handle<SceneObject> openMission() {
    join(EventID::BULLET_RUSH);
    GUIManager::ShowView("Screen_MissionInfoView");
    return MissionInfoView::instance()->object().parent();
}

/// Everybody is on the way to the next step, and some have fallen out.
Handle<SceneObject> openStep() {
    joinStreak();
    GUIManager::ShowView("Screen_UltimateStreakView");
    // This increase comes after the screen is shown, unlike the three in joinStreak, so the step
    // takes place while the view is there.
    PassSystem::ultimateStreakData().IncreaseStreak(true, 1, kMissionsOfCompetitor);
    return world().first<UltimateStreakView>()->object().parent();
}

/// The map with an icon for each event.
Handle<SceneObject> openMap() {
    for (const TimedEvent& event : TimedEvent::All()) {
        join(event.id);
        // Needed besides join, which does not reach begin for the head shot pass or for an event
        // that has no branch there.
        begin(event.id);
        event.Data().startTimeInTick = 1;
        event.Data().durationInMinutes = 5 * 24 * 60;
        // Set after start and duration, and alike for each event, so the icons agree on 53 hours
        // whatever join has set before.
        PassSystem::SetRemainTime(event.id, 2 * Span::kPerDay + 5 * Span::kPerHour);
        if (const auto icon = TimedEventIcon::Of(event.id)) icon->object().setActive(true);
    }
    // Cleared after the loop, since joining the streak has just increased it.
    UserUltimateData::IsStreakChange() = false;
    PassSystem::SeasonPassData().configName = "SeasonPassEarly";
    PassSystem::SeasonPassData().currentEXP = 130;
    return TimedEventIcon::Of(EventID::BULLET_RUSH)->object().parent();
}

}  // namespace

void joinForScreen(std::string_view shell) {
    // Matches on the view that an event names as its own. A shell that belongs to no event joins
    // nothing, so any name may be passed.
    for (const TimedEvent& event : TimedEvent::All()) {
        if (event.view == shell) join(event.id);
    }
}

std::vector<WidgetExhibit> competitionExhibits() {
    using enum PopupSeasonPassType;
    // Exhibits that need no more than a joined event are made by popup(); those that need further
    // data bring their own opener.
    return {popup("SeasonPassStart", Start, EventID::BATTLEPASS_SEASONPASS),
            popup("BulletRushStart", Start, EventID::BULLET_RUSH),
            popup("UltimateStreakInfo", Info, EventID::ULTIMATE_STREAK),
            popup("BulletRushEnd", End, EventID::BULLET_RUSH),
            {"SurvivalCupWon", openWinner,
             [] {
                 GUIManager::BackHandle(ViewLayerType::Topmost);
                 leave();
             }},
            {"SeasonPassOwed", openOwed,
             [] {
                 GUIManager::BackHandle(ViewLayerType::Topmost);
                 leave();
             }},
            {"HeadShotMasterEnd", openLastTiers,
             [] {
                 GUIManager::BackHandle(ViewLayerType::Topmost);
                 leave();
             }},
            {"UltimateStreakStep", openStep, leaveScreen},
            {"BulletRushMission", openMission, leaveScreen},
            {"MapEvents", openMap, leave}};
}

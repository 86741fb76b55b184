/*
 * Brings a test's player to the event, into its special space and home again. StartInEvent starts
 * the session on a day of the event, raises the player's progress and waits for the state in which
 * the icon can be used. Enter needs that state and goes through the introduction. Leave sets the
 * home state directly.
 */
#include "tests/shorttime/EventGame.h"

#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "engine/settings/Settings.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

void EventGame::StartInEvent(int missionsWon) {
    profile.startDate = kInTheEvent;
    Start();
    ComeFar(missionsWon);
    ASSERT_TRUE(Reaches(MyState::InNormalSpaceEvent)) << toText(TheEvent().CurMyState);
    Wait(8);  // whatever else begins for such a player has begun
}

void EventGame::ComeFar(int missionsWon) {
    User().countLastDayGift = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::Now());
    Game().isShowFirstPlay = false;  // or nothing is saved
    User().BattleCompletedVal().Init({1, missionsWon});
    User().HighestMissionWonId() = missionsWon;
    User().GunLevel() = missionsWon;
    // The gun level was set directly above, so the power that depends on it is worked out again.
    GunSystem::Instance()->ReCalculatePower();
    ControlMapView::instance()->Refresh();
}

void EventGame::Enter() {
    TheEvent().OnEventIconClick();
    ASSERT_EQ(TheEvent().CurMyState, MyState::ShowIntroduce);
    Wait(1);
    TheEvent().OnBtnExploreClick();
    Wait(1);
    ASSERT_TRUE(EventShortTimeController::IsInSpecialSpace());
    TheEvent().OnCloseEventFirstShow();
    ClearTheMap();
}

std::map<std::string, std::string> EventGame::AllStored() {
    std::map<std::string, std::string> all;
    // Texts are assigned and numbers appended, so a key that is listed only as a number starts
    // from the empty text that the map makes for it.
    for (const std::string& key : PlayerPrefs::KeysString()) all[key] = settings().text(key, "none");
    for (const std::string& key : PlayerPrefs::KeysInt()) all[key] += toText(settings().integer(key));
    for (const std::string& key : PlayerPrefs::KeysFloat()) all[key] += toText(settings().real(key));
    return all;
}

void EventGame::Leave() {
    TheEvent().SetMyState(MyState::InNormalSpaceEvent);
    Wait(1);
}

}  // namespace QProject

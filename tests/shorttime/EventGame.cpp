#include "tests/shorttime/EventGame.h"

#include "core/util/QUtil.h"
#include "data/weapons/GunSystem.h"
#include "flow/map/ControlMapView.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

void EventGame::StartInEvent() {
    profile.startDate = Date(2026, 1, 9, 12, 0, 0, DateKind::Utc);  // see content/standin.json
    Start();
    User().countLastDayGift = QUtil::GetNumberOfDayFromMilestoneFMaster(ServerConfigManager::Now());
    Game().isShowFirstPlay = false;  // or nothing is saved
    User().BattleCompletedVal().Init({1, kMissionsWon});
    User().HighestMissionWonId() = kMissionsWon;
    User().GunLevel() = kMissionsWon;
    GunSystem::Instance()->ReCalculatePower();
    ControlMapView::instance()->Refresh();
    ASSERT_TRUE(Reaches(MyState::InNormalSpaceEvent)) << toText(TheEvent().CurMyState);
    Wait(8);  // whatever else begins for such a player has begun
}

void EventGame::Enter() {
    TheEvent().OnEventIconClick();
    ASSERT_EQ(TheEvent().CurMyState, MyState::ShowIntroduce);
    Wait(1);
    TheEvent().OnBtnExploreClick();
    Wait(1);
    ASSERT_TRUE(EventShortTimeController::IsInSpecialSpace());
}

void EventGame::Leave() {
    TheEvent().SetMyState(MyState::InNormalSpaceEvent);
    Wait(1);
}

}  // namespace QProject

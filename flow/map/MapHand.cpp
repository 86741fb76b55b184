// The hand that shows a new player what to press on the map.

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/missions/ConfigBattle.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "data/MissionList.h"
#include "data/SuggestedPower.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "flow/battle/TowerInfoView.h"
#include "flow/map/ControlMapHelper.h"
#include "flow/map/ControlMapView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/unlock/TowerModeFlow.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "net/bundles/DownloadManager.h"
#include "tutorial/QV2TutorialViewNew.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialHand.h"

namespace QProject {

/// It lies above all points, and still below the screens that are opened from the map.
Handle<TutorialHand> ControlMapView::TutorialHand() {
    if (hand) return hand;
    constexpr int kAbovePoints = 109;
    hand = QProject::TutorialHand::Create(object());
    const Handle<Canvas> canvas = hand->object().add<Canvas>();
    canvas->overridesOrder = true;
    canvas->order = kAbovePoints;
    return hand;
}

void ControlMapView::UpdateHand() {
    // Both times must have passed. `InitIconMission` moves `iconsStandFrom` ahead while icons come
    // and go, so the hand doesn't point at one that is still moving.
    const float from = std::max(timeTargetMission, iconsStandFrom);
    if (clock().realTime() <= from || EventShortTimeController::IsInSpecialSpace()) return;
    if (!QuickTutorial::CheckPlayExtraTutorial(hand ? &hand->object() : nullptr)) {
        if (QV2TutorialViewNew::nodeShowing()) HideHand();  // there must not be two
        return;
    }
    Point target = EasiestMission();
    if (!target) return;
    // The mission is noted first as the default. `ModeInstead` and `RaidInstead` overwrite both
    // values, but just when they return a point, so a failed attempt leaves the mission in place.
    CurrentTypeTutorialHand = MissionType::Normal;
    cacheBattleInfoIDForTutorial = target->MissionInfoId;
    if (AsksTooMuch(target)) {
        if (const Point mode = ModeInstead()) {
            target = mode;
        } else if (const Point raid = RaidInstead()) {
            target = raid;
        }
    }
    // `Refresh` clears this flag; until then a later call merely hides the hand.
    if (showHandTutorialDone) return HideHand();
    showHandTutorialDone = true;
    if (target->pic) TutorialHand()->PlayAnimX(target->pic->object(), object(), false);
}

/// The one that asks for the least power; of equals the first.
ControlMapView::Point ControlMapView::EasiestMission() const {
    Point easiest;
    double least = 0;
    for (const Point& icon : listGoIconMission) {
        const auto battle =
            icon ? system->missions.GetMainMissionBattleConfigById(icon->MissionInfoId) : nullptr;
        // Icons that are gone or have no battle row are passed over. As an equal power doesn't
        // replace the choice, powers of 300, 200 and 200 give the second icon. With no usable icon
        // the result is null.
        if (!battle || (easiest && battle->PowerAsked() >= least)) continue;
        easiest = icon;
        least = battle->PowerAsked();
    }
    return easiest;
}

bool ControlMapView::IsPlayerTooWeak() const {
    return AsksTooMuch(EasiestMission());
}

bool ControlMapView::AsksTooMuch(const Point& mission) const {
    // No mission, or one without a row, doesn't count as asking too much, so `IsPlayerTooWeak` is
    // false on a map without missions.
    const auto battle =
        mission ? system->missions.GetMainMissionBattleConfigById(mission->MissionInfoId) : nullptr;
    return battle && !PowerMatch::With(*battle).IsEnough();
}

/// What a player who is too weak for the missions can win.
ControlMapView::Point ControlMapView::ModeInstead() {
    // The tower is offered if its point and the row of the current floor exist, the unlocking
    // mission is won, the player owns the gun suggested for the floor and has enough power, and
    // the files are there. Failing any of these gives null, and the caller tries the raid.
    const Point tower = PointOf("TowerMode");
    const auto floor = system->GetConfigByID(TowerInfoView::CurTower(), MissionType::Extreme);
    if (!tower || !floor) return nullptr;
    const bool isOpen = system->userData.HighestMissionWonId() >=
                        ControlMapHelper::GetMissionUnlockByFunctionName("TowerMode");
    const bool hasGun = system->userData.Inventory().contains(floor->suggestGun);
    if (!isOpen || !hasGun || !PowerMatch::With(*floor).IsEnough()) return nullptr;
    for (const std::string& bundle : TowerModeFlow::GetMainBundleToDownload()) {
        // One missing bundle is enough to rule the tower out, as a click on its point may then be
        // taken for the download instead of opening the mode.
        if (!DownloadManager::IsBundleCached(bundle)) return nullptr;
    }
    // The shared state is written after the last check, because the caller relies on it being
    // unchanged when null comes back.
    CurrentTypeTutorialHand = MissionType::Extreme;
    cacheBattleInfoIDForTutorial = 0;
    return tower;
}

/// Or else the raid, while it is free.
ControlMapView::Point ControlMapView::RaidInstead() {
    const Point raid = PointOf("RaidBoss");
    const int opens = ControlMapHelper::GetMissionUnlockByFunctionName("RaidBoss");
    // An inactive point can't be pressed, so the hand must not be sent there even if the raid is
    // unlocked.
    if (!raid || !raid->object().isActive() || system->userData.HighestMissionWonId() < opens) return nullptr;
    const RaidBossSaveData_QV2& record = RaidBossManager_QV2::current_SaveData_RaidBoss_QV2();
    // A record whose `configId` is 0 has to be initialised before its daily limit is read below;
    // below 1 means no free raid is left.
    if (record.configId == 0) RaidBossManager_QV2::Init();
    if (record.raidBoss_Limit_Perday < 1 || !RaidBossManager_QV2::HasAllBundles()) return nullptr;
    CurrentTypeTutorialHand = MissionType::RaidBoss_QV2;
    cacheBattleInfoIDForTutorial = 0;
    return raid;
}

void ControlMapView::HideHand() {
    // The hand is kept inactive rather than destroyed, so `TutorialHand` can return the same one
    // next time. The type is left without a value, which differs from `MissionType::Normal`.
    if (hand) hand->object().setActive(false);
    CurrentTypeTutorialHand.reset();
}

}  // namespace QProject

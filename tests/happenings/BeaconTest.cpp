/*
 * Drives whole battles of tower 4 in which a beacon has to be kept alive while it charges. The
 * fixture begins the battle and returns only once the beacon is charging, so every test starts
 * from that moment. Hits then go straight to the beacon, and the results are read from the beacon,
 * its manager, the battle and the health bar. Damage meets a shield of 1000 first and takes single
 * points after that.
 */
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/gauges/BeaconHpBar.h"
#include "battle/scene/beacons/BeaconController.h"
#include "battle/scene/objects/BeaconManager.h"
#include "engine/ui/Bar.h"
#include "flow/battle/TowerInfoView.h"
#include "tests/happenings/SceneBattle.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Protector.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

class Beacons : public SceneBattle {
protected:
    Beacons() {
        TowerInfoView::SetCurTower(4);
        Begin(4, MissionType::Extreme);
        beacon = BeaconManager::instance()->Beacons.first();
        // Nothing below may run earlier: the beacon's status and the first zombie both depend on
        // this wait.
        Until([this] { return beacon->Status == BEACON_STATUS::Charging; });
    }
    void Hit(double damage, int times = 1) {
        for (int i = 0; i < times; ++i) beacon->BeHit(damage, RovivuModel::Homeless, nullptr, false);
    }
    Handle<BeaconController> beacon;
};

TEST_F(Beacons, chargeFromTheFirstZombieOnAndPauseAfterAHit) {
    ASSERT_EQ(Battle().countZb, 1);
    Battle().StopAllSpawnRovivuCoroutine();
    Battle().PauseAllRovivu();  // or they would strike it, too
    Wait(1);
    Hit(400);
    EXPECT_EQ(beacon->CurTotalHP(), 600);  // the number shows the shield
    EXPECT_TRUE(BeaconManager::HasNoHarmToBecon());
    // The count starts after the second waited above, so the win comes about 62 seconds after
    // charging began. The limit of 70 leaves room to tell a late win from none.
    EXPECT_NEAR(Until([] { return Battle().HasOutcome(); }, 70), 59 + 2, 0.1);
    EXPECT_TRUE(Battle().showwingame && State().isWin);
    Wait(2);  // the blast
}

TEST_F(Beacons, loseOnePointForEachHitAndFallAsleepBeforeTheyDie) {
    Hit(1000);
    // The shield is gone by now, yet damage below 1 costs no point, so all 10 remain.
    Hit(0.9);
    EXPECT_EQ(beacon->CurrentHp, 10);
    Hit(500);
    // The size of a hit does not matter here: 500 took one point, and nine hits of 1.5 take the
    // other nine.
    Hit(1.5, 9);
    EXPECT_FALSE(BeaconManager::HasNoHarmToBecon());
    Wait(3);
    EXPECT_EQ(beacon->Status, BEACON_STATUS::None);
    EXPECT_FALSE(beacon->fXController->shieldObj->isActive());
    EXPECT_FALSE(Battle().HasOutcome());
    // At zero points the beacon only sleeps; it takes one more hit to lose the battle.
    Hit(1);
    EXPECT_TRUE(Battle().Showlosegame);
}

TEST_F(Beacons, fallOnlyOnceMoreAfterARevive) {
    Hit(1000, 11);
    BeaconManager::Revive();
    EXPECT_EQ(beacon->Status, BEACON_STATUS::Charging);
    EXPECT_EQ(beacon->shield->GetCurHP(), 1000);
    // One hit for the new shield and nine for points leave 1 of 10. The next one loses at once,
    // without the sleep that came the first time.
    Hit(1000, 10);
    EXPECT_FALSE(Battle().HasOutcome());
    Hit(1000);
    EXPECT_TRUE(Battle().Showlosegame);
}

TEST_F(Beacons, showTheirWholeHealthAfterARevive) {
    const ProgressBar& bar = *MainUIEvent::instance()->beaconHpBar->hp;
    Hit(1000);
    Hit(1);
    // 9 of 10 points are left, and the bar no longer counts the shield.
    EXPECT_FLOAT_EQ(bar.value(), 0.9f);
    BeaconManager::Revive();
    EXPECT_FLOAT_EQ(bar.value(), 1);
}

TEST_F(Beacons, areWhatZombiesGoFor) {
    const Handle<RovivuBase> zombie = QSystem::instance()->RovivuPool()->zombiesSpawned.first();
    zombie->FindTargetPlayer();
    EXPECT_EQ(zombie->targetPlayer->gameObject(), beacon->gameObject());
}

}  // namespace QProject

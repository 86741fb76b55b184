// The challenge mode, off as it ships and switched on.

#include "config/missions/ConfigBattle.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "data/Player.h"
#include "data/Segments.h"
#include "data/UserData.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "flow/battle/MissionInfoView.h"
#include "flow/challenge/BattlePrepareChallangeCtrl.h"
#include "flow/challenge/ChallengeHints.h"
#include "flow/challenge/ChallengeModeManager.h"
#include "flow/challenge/ChallengeSwitches.h"
#include "flow/map/ControlMapView.h"
#include "tests/modes/EveryMode.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

// Starts the game and gives mission 1 a suggested gun of 10 for the challenge. OpenMission opens
// that same mission, so the two numbers have to stay alike.
class Challenge : public ModeGame {
protected:
    Challenge() {
        Start();
        Game().missions.GetMainMissionBattleConfigById(1)->SuggestGunChallenge = 10;
    }
    // The view is looked up after the wait, when the screen has had time to appear.
    BattlePrepareChallangeCtrl& OpenMission() {
        ControlMapView::instance()->Battle(1);
        Wait(2);
        return *MissionInfoView::instance()->challenInfo;
    }
};

// With the switches left alone, the stored unlock brings the panel back, but touching its switch
// leads to the hint about a stronger gun and leaves the mode off.
TEST_F(Challenge, isOffAndShownOnlyToWhoOnceHadIt) {
    BattlePrepareChallangeCtrl& control = OpenMission();
    EXPECT_FALSE(control.object().isActive());
    PlayerPrefs::SetInt("new_chlg_unlock", 1);
    // The panel was drawn before the preference was written, so it has to be rendered again to
    // take it up.
    MissionInfoView::instance()->PreRender();
    Touch(control.object().find("Switch"));
    EXPECT_TRUE(control.HintGetGunBtn->isActive() && !control.HintOkBtn->isActive());
    EXPECT_EQ(control.HintTitleLbl->text(), "Challenge mode needs a stronger gun");
    EXPECT_FALSE(Game().segments.ChallengeModeActivated());
}

TEST_F(Challenge, isExplainedAndChosenOnceItIsSwitchedOn) {
    ChallengeSwitches& switches = ChallengeSwitches::Get();
    // The switches are set before the mission is opened, so that its panel finds them on from the
    // start.
    switches.IfChallengeModeAvailableAllGun = switches.IfChallengeModeAvailableByEquipGun = true;
    Game().features.IsNewChallengeModeAvailable = true;
    BattlePrepareChallangeCtrl& control = OpenMission();
    Touch(control.HintOkBtn);
    Touch(control.HintP2Obj->find("Copy"));
    EXPECT_TRUE(Game().segments.ChallengeModeActivated() && control.checkMark->isActive());
    EXPECT_FALSE(control.HintP2Obj->isActive());
    for (const char* key : {"new_chlg", "new_chlg_unlock", "use_new_chlg"})
        EXPECT_EQ(PlayerPrefs::GetInt(key, 0), 1) << key;
    // A second choice turns the mode off again and is remembered under a key of its own.
    Touch(control.object().find("Switch"));
    EXPECT_FALSE(Game().segments.ChallengeModeActivated());
    EXPECT_EQ(PlayerPrefs::GetInt("new_chlg_deactive", 0), 1);
}

TEST_F(Challenge, givesGraceAfterThreeLossesUntilThreeWins) {
    ChallengeModeManager& books = ChallengeModeManager::instance();
    books.UseForceUpgradeReduceDmg = true;
    EXPECT_EQ(books.GetGunScaleDmg(100), 100);
    ChallengeSwitches::Get().IsABTestChallengeModeV3 = true;
    // The reduction needs both flags: with the first alone 100 stays 100, with both it becomes 30.
    EXPECT_NEAR(books.GetGunScaleDmg(100), 30, 1e-4);
    for (const int losses : {2, 3}) {
        books._countLoseMission.set(7, losses);
        books.CheckIfTriggerLoseGrace(7);
        EXPECT_EQ(books.IfUseLoseGrace(), losses == 3);
    }
    EXPECT_EQ(books.GetMulDmgLoseGrace(7), 1);
    books.UseLoseGracePeriodMulDmg = true;
    // During grace the multiplier takes the place of the reduction, so 100 becomes 200 instead of
    // 30.
    EXPECT_EQ(books.GetGunScaleDmg(100), 200);
    for (int wins = 1; wins <= 5; ++wins) {
        books.CountWin();
        EXPECT_EQ(books.IfUseLoseGrace(), wins < 3);
        // Integer division: the recommendation stays 0 for four wins and becomes 1 at the fifth,
        // independently of the grace that ended at the third.
        EXPECT_EQ(books.CurrentStartRecommend, wins / 5);
    }
}

}  // namespace QProject

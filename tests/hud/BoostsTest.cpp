/*
 * Checks the help a player gets from boosts: the retry help after lost missions, the conditions
 * that unlock a boost, and the widgets that show them. The tests write straight into the user's
 * data or the battle's state, then call the method that takes the change over, or let frames pass,
 * and compare what the getters and widgets say. Lesson switches and unlock notes are shared static
 * or user state, so tests that depend on them set them first.
 */
#include <gtest/gtest.h>

#include "battle/items/BattleItemManager.h"
#include "battle/items/BoostItemUI.h"
#include "battle/player/ArmorController.h"
#include "config/ConfigManager.h"
#include "config/missions/ConfigSpecialMission.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "core/definitions/BoostType.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/SystemState.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "flow/battle/BoostFlows.h"
#include "flow/battle/RetryBoostController.h"
#include "meta/passes/BoostX2UIController.h"
#include "tests/hud/HudBattle.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/TutorialConsumable.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/BubbleMessage.h"

namespace QProject {

using HudBoosts = HudBattle;

TEST_F(HudBoosts, lossesInARowBringHelp) {
    const int mission = system->state.curBattleIDSelect;
    // Notes the losses for this mission and then has the help worked out anew, as the getters are
    // compared with the row that belongs to the new count.
    const auto bring = [&](int losses) {
        User().dicMissionFailed.set(mission, losses);
        RetryBoostController::UpdateBoost();
    };
    bring(0);
    // The two neutral values differ: power is the part beyond 1, so no help is 0, while health is
    // a whole factor, so no help is 1.
    EXPECT_EQ(RetryBoostController::GetPowerBoost(), 0);
    EXPECT_EQ(RetryBoostController::GetHPBoost(), 1);

    // Losses beyond the last row keep using it, so 12 losses get row 8.
    constexpr struct { int losses, row; } cases[] = {{1, 1}, {7, 7}, {12, 8}};  // eight rows are listed
    for (const auto& one : cases) {
        bring(one.losses);
        const auto help = ConfigManager::instance().configRetryBoost()->GetRecord(mission, one.row);
        EXPECT_GT(help->boostdamage, 1);
        // A row with a damage factor of 1.2 would give a power boost of 0.2.
        EXPECT_NEAR(RetryBoostController::GetPowerBoost(), help->boostdamage - 1, 1e-6f) << one.losses;
        EXPECT_EQ(RetryBoostController::GetHPBoost(), help->boosthp) << one.losses;
    }
    // The 12 losses of the last case are still noted, so the neutral factor below comes from the
    // mode and not from a clean record.
    system->SetMissiontype(MissionType::RaidBoss_QV2);
    RetryBoostController::UpdateBoost();
    EXPECT_EQ(RetryBoostController::GetHPBoost(), 1) << "a lost mission brings none in the raid";
}

TEST_F(HudBoosts, whereTooMuchHealthKillsHelpWeakensTheHits) {
    system->state.curBattleIDSelect = 49;
    player->currentPlayerState = PlayerController::ePlayerState::Nomal;
    // A record made by hand takes the place of the current help, so the figures below don't depend
    // on the tables.
    const auto help = Shared<RetryBoostRecord>::make();
    help->boosthp = 2;
    RetryBoostController::currentBoost() = help;
    constexpr struct {
        SpecialMissionType rule;
        // Without a rule the maximum is 100 times 2, and a hit of 40 takes the health from 50 to
        // 10. With OVER_NURTURED the maximum stays 100 and the factor divides the hit instead: 40
        // / 2 = 20, which leaves 30.
        double most, left;
    } cases[] = {{SpecialMissionType::NONE, 200, 10}, {SpecialMissionType::OVER_NURTURED, 100, 30}};
    for (const auto& one : cases) {
        Gameplay::instance()->specialMissionType = one.rule;
        // The refresh comes before the health is set, so both cases start at exactly 50. The
        // shield is emptied so that it can't take a part of the hit.
        player->RefreshHpAndMp();
        player->SetCurShield(0);
        player->SetCurHP(50);
        player->BeHit(40, RovivuModel::None, nullptr, true);
        EXPECT_EQ(player->maxHP(), one.most);
        EXPECT_EQ(player->curHP(), one.left);
    }
}

TEST_F(HudBoosts, eachFurtherLossBringsMoreHelp) {
    const auto help = ConfigManager::instance().configRetryBoost();
    for (const int mission : {1, 10, 11, 60}) {
        for (int losses = 2; losses < 6; ++losses) {
            const auto before = help->GetRecord(mission, losses - 1), now = help->GetRecord(mission, losses);
            EXPECT_GE(now->boostdamage, before->boostdamage) << mission << " lost " << losses;
            EXPECT_GE(now->boosthp, before->boosthp) << mission << " lost " << losses;
        }
        // The loop above would also pass with a table that stays flat, so one real rise is asked
        // for here.
        EXPECT_GT(help->GetRecord(mission, 3)->boostdamage, help->GetRecord(mission, 1)->boostdamage);
    }
}

TEST_F(HudBoosts, aBoostIsLockedUntilItsMissionIsWonOrOneIsOwned) {
    const auto item = Make<BoostItemUI>("UI/Screen_MissionInfo/Boost");
    const Handle<BoostToxicFlow> flow = item->object().add<BoostToxicFlow>();
    flow->boostItem = item;
    // The missions 7 and 9 used below make sense only with this number, so the test stops here if
    // it changes.
    ASSERT_EQ(BoostToxicFlow::MissionUnlock(), 9);
    User().battleCompleted.Add(7);
    // Gives the flow that was just added a frame to run before the lock is looked at.
    session.frame();
    EXPECT_TRUE(item->objLock->isActive());
    EXPECT_FALSE(item->btnGet->isActive());
    User().battleCompleted.Add(9);
    // No frame passes after the win, so the change has to come from this call.
    flow->UpdateActive();
    EXPECT_TRUE(item->btnGet->isActive());
    EXPECT_EQ(User().unlockedBoostIDs, List<int>({0}));

    EXPECT_FALSE(BoostExplosiveFlow::IsAvailable());
    // Owning one is enough: no further mission is won between the two checks.
    BattleItemManager::UpdateBoostQuantity(BoostType::Explosive, 1, TradeFeature::Tutorial);
    EXPECT_TRUE(BoostExplosiveFlow::IsAvailable());
}

TEST_F(HudBoosts, aLockTellsWhenItOpens) {
    const auto item = Make<BoostItemUI>("UI/Screen_MissionInfo/Boost");
    for (const auto& [won, text] :
         {std::pair{7, "After mission 8"}, {8, "You get them before your next mission"}}) {
        // The wins add up, so the second case has both 7 and 8 won and stands directly before the
        // mission that brings the boosts.
        User().battleCompleted.Add(won);
        item->OnClick_Locked();
        EXPECT_EQ(world().first<BubbleMessage>()->_txtMessage->text(), text);
        Wait(3);  // it has faded
    }
}

/// Nobody wins the missions in the order of their numbers, so a lesson could be passed over.
TEST_F(HudBoosts, wonMissionsAloneUnlockOnlyWhereNoLessonComes) {
    constexpr struct {
        const char* lessons;
        bool areOn, areSkipped, isUnlocked;
    } kCases[] = {
        {"off", false, false, true}, {"skipped", true, true, true}, {"to come", true, false, false}};
    User().battleCompleted.Add(30);
    for (const auto& one : kCases) {
        Tutorials::areOn() = one.areOn;
        QuickTutorial::SkipTutorial = one.areSkipped;
        // An unlock that has been noted counts by itself, so a note left by one case would answer
        // for the next.
        User().unlockedBoostIDs.clear();
        User().unlockedConsumableIDs.clear();
        EXPECT_EQ(BoostExplosiveFlow::IsAvailable(), one.isUnlocked) << one.lessons;
        EXPECT_EQ(TutorialConsumable::IsAvailable(ConsumableType::Painkiller), one.isUnlocked) << one.lessons;
    }
    // The last case left the lessons on and still to come, where the won missions unlock nothing;
    // the note alone makes the difference.
    User().unlockedConsumableIDs.add(int(ConsumableType::Painkiller));
    EXPECT_TRUE(TutorialConsumable::IsAvailable(ConsumableType::Painkiller)) << "noted by an earlier run";
}

TEST_F(HudBoosts, whoLeavesTheScreenAtOnceHasTheFirstBoostsAllTheSame) {
    Tutorials::areOn() = true;
    const auto item = Make<BoostItemUI>("UI/Screen_MissionInfo/Boost");
    const Handle<BoostToxicFlow> flow = item->object().add<BoostToxicFlow>();
    flow->boostItem = item;
    // One mission short of the unlock, which is where the lesson begins that hands out the boosts.
    User().battleCompleted.Add(BoostToxicFlow::MissionUnlock() - 1);
    session.frame();
    Wait(0.1f);
    // The item goes away a tenth of a second into the lesson. The gift must arrive without it, and
    // no stream may stay open that would hold up later lessons.
    destroy(&item->object());
    Wait(2);
    EXPECT_EQ(BattleItemManager::GetBoostQuantity(BoostType::Toxic), 3);
    EXPECT_EQ(QuickTutorial::currentStream(), "");
}

TEST_F(HudBoosts, theLockStaysWhileItOpens) {
    const auto item = Make<BoostItemUI>("UI/Screen_MissionInfo/Boost");
    item->Unlock(true);
    // The opening ends between 0.7 and 0.9 seconds, and the boost's own object must not show
    // before that.
    Wait(0.7f);
    EXPECT_FALSE(item->UnlockDone());
    EXPECT_FALSE(item->objBoost->isActive());
    Wait(0.2f);
    EXPECT_TRUE(item->UnlockDone());
    EXPECT_TRUE(item->objBoost->isActive());
}

TEST_F(HudBoosts, doubleBoostsAreShownWhileTheyRun) {
    const auto widget = Make<BoostX2UIController>("UI/Screen_MissionInfo/DoubleBoosts");
    EXPECT_FALSE(widget->object().isActive());
    // The times are seconds: after 3.5 the cash boost has run out and the one for points hasn't,
    // after 6.5 both have. The background shrinks from 496 to 280 when one of the two is left.
    BattleItemManager::UpdateBoostTime(BoostType::X2Cash, 2);
    BattleItemManager::UpdateBoostTime(BoostType::X2Point, 5);
    widget->CheckBoosters();
    EXPECT_EQ(widget->_bgRect->width(), 496);
    Wait(3.5f);
    EXPECT_EQ(widget->_bgRect->width(), 280);
    EXPECT_FALSE(widget->_goX2Cash->isActive());
    Wait(3);
    EXPECT_FALSE(widget->object().isActive());
}

TEST_F(HudBoosts, aTeamMatesArmourWearsNothingOfThePlayers) {
    const int id = Tables().configPlayerArmor()->records.last()->ID;
    // The player owns the same armour as the mate, so wear booked to the wrong owner would show in
    // this number.
    User().armor.set(id, {}).durability = 50;
    User().armor.at(id).level = 1;
    const Handle<ArmorController> armour = create("Mate")->add<ArmorController>();
    armour->Init(id, 500);
    // The armour must really take something off the hit, or the unchanged durability below would
    // prove nothing.
    EXPECT_GT(armour->ReduceDame(100), 0);
    EXPECT_EQ(User().armor.at(id).durability, 50);
}

}  // namespace QProject

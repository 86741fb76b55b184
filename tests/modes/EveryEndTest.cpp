// Each way to fight with each of its ends: what that changes for the player, and what he is told.

#include "battle/Gameplay.h"
#include "battle/hud/panels/AbilityButton.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/BeaconManager.h"
#include "core/system/SystemState.h"
#include "engine/ui/Label.h"
#include "flow/battle/ControlResult.h"
#include "flow/battle/FarmModeManager.h"
#include "flow/battle/PauseGameUI.h"
#include "flow/battle/Popup_ReviveView.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "tests/modes/WayGame.h"
#include "ui/navigation/GUIManager.h"
#include "zombies/kinds/special/RovivuHumvee.h"

namespace QProject {

namespace {

// OnHisFeet is a defeat with the player still alive: the beacon falls or too many escape.
enum class End { Won, Fallen, OnHisFeet, TimeOver, GivenUp };

// One battle and what is expected of it. For instance, giving up a raid still lists the play among
// the changes, though no result screen comes.
struct EndRow {
    Way way;
    End end;
    std::string changes;  ///< in the order of `Standing::After`
    std::string title;    ///< of the result; empty: none comes
    std::string told;     ///< a part of the result's advice, or of the question whether to give up
};
// GoogleTest finds this by its name and parameter, and prints the two numbers in place of the
// row's raw bytes.
void PrintTo(const EndRow& row, std::ostream* out) {
    *out << int(row.way) << " " << int(row.end);
}

}  // namespace

// Plays one row per test. Finish forces the end straight through the game's own objects, without a
// fight, and the test body then compares the standing and the texts with the row.
class EveryEnd : public WayGame, public testing::WithParamInterface<EndRow> {
protected:
    // Needs a battle that has begun. A failed ASSERT in one of the helpers leaves just that
    // helper, so the test goes on to its own checks afterwards.
    void Finish(Way way, End end) {
        Gameplay& battle = *Gameplay::instance();
        PlayerController& player = *Game().state.player;
        switch (end) {
            case End::Won:
                if (way == Way::Highway) DamageTruck();
                return battle.WinMarked();
            case End::Fallen:
                player.PlayerDead();
                return RefuseToGetUp(way);
            case End::OnHisFeet:
                // Elsewhere the escapes are reported one by one. The loop relies on RovivuEscape
                // bringing failedParam down to zero.
                if (way == Way::BeaconFloor) return BeaconManager::Lose();
                while (battle.challengeChecker.failedParam > 0) battle.RovivuEscape();
                return Wait(0.1f);
            case End::TimeOver:
                // Raid and highway keep separate clocks. Both are set, so that this end needs no
                // question about the way; the flags let the clocks run, and the wait gives the
                // battle time to notice that they are at zero.
                FarmModeManager::farmMode_CountDownTime() = 0;
                RaidBossManager_QV2::raidBoss_TimeCountDown() = 0;
                FarmModeManager::startCountDown() = RaidBossManager_QV2::startCountDown() = true;
                return Wait(1.5f);
            case End::GivenUp:
                GUIManager::ShowView("Popup_PauseGameView");
                // The view needs a moment to appear before it can be found in the world.
                Wait(0.1f);
                world().first<PauseGameUI>()->OnButtonExitClick();
                // Read while the box is still up. Exit then leaves directly, without a touch on
                // the answer.
                question = QMessageBox::instance()->txtCaption->text();
                return PauseGameUI::Exit();
        }
    }

    /// He is told first what that costs: the event's points only where a victory pays them.
    void RefuseToGetUp(Way way) {
        // Looked up anew at each use, so no handle has to outlive the popup.
        const auto offer = [] { return world().first<Popup_ReviveView>(); };
        ASSERT_TRUE(WaitUntil([&] { return bool(offer()); }, 5));
        // The first call turns to the second page, which names the losses; the call at the end
        // confirms.
        offer()->OnClick_GiveUp();
        ASSERT_TRUE(offer()->goPhase2->isActive());
        EXPECT_TRUE(offer()->goPhase2_UltimateStreak->isActive());
        EXPECT_EQ(offer()->goPhase2_EventPoint->isActive(), way == Way::Mission || way == Way::Mission61);
        offer()->OnClick_GiveUp();
    }

    void DamageTruck() {
        // The truck may not be there when the battle begins, so it gets ten seconds to appear.
        ASSERT_TRUE(WaitUntil([] { return bool(RovivuHumvee::HumveeOnMap()); }, 10));
        RovivuHumvee& truck = *RovivuHumvee::HumveeOnMap();
        truck.SetCurTotalHP(truck.totalHP / 2);
    }

    // Stays empty unless the battle is given up, which is the end that brings no result screen to
    // read from.
    std::string question;
};

TEST_P(EveryEnd, changesAndTellsWhatItShall) {
    const EndRow& row = GetParam();
    Prepare(row.way);
    // Taken after the preparations but before the battle is entered, so that what entering costs
    // shows up among the changes.
    const Standing before;
    Begin(row.way);
    WaitForBattle();

    int abilities = 0;
    // Buttons are counted by their own active flag, whatever their parents are set to.
    for (const auto& button : world().all<AbilityButton>()) abilities += button->object().isActiveSelf();
    EXPECT_EQ(abilities, row.way == Way::Raid ? 0 : 3);

    Finish(row.way, row.end);
    EXPECT_EQ(Standing().After(before), row.changes);
    const Handle<ControlResult> result = ControlResult::Instance();
    // A missing result must stop the test when a title is expected, and a result that comes after
    // giving up is just as wrong.
    ASSERT_EQ(bool(result), !row.title.empty());
    std::string told = question;
    if (result) {
        ControlResult::OnClickSpeedUp();
        // The main part appears after an animation, which the call before shortens; the labels are
        // read once it is there.
        ASSERT_TRUE(WaitUntil([&] { return result->goMain->isActive(); }, 10));
        EXPECT_EQ(result->lbtitle->text(), row.title);
        told = result->lbAdvice->text();
    }
    // A part is enough, so the text around it may vary, as with the amount of damage dealt.
    EXPECT_NE(told.find(row.told), std::string::npos) << told;
}

// clang-format off
INSTANTIATE_TEST_SUITE_P(, EveryEnd, testing::ValuesIn(std::vector<EndRow>{
    {Way::Mission, End::Won, "cash, charge, points, order, row 4, streak", "AREA CLEARED", ""},
    {Way::Mission, End::Fallen, "cash, charge, failure, row 0, streak ends", "MISSION FAILED", "when you fell"},
    {Way::Mission, End::GivenUp, "row 3, streak ends", "", "pays nothing. Your streak ends."},
    {Way::Mission61, End::Won, "cash, charge, points, order, row 4, streak", "AREA CLEARED", ""},
    {Way::Mission61, End::Fallen, "cash, charge, failure, row 0, streak ends", "MISSION FAILED", "when you fell"},
    {Way::Mission61, End::GivenUp, "row 3, streak ends", "", "pays nothing. Your streak ends."},
    {Way::Escapes, End::OnHisFeet, "cash, charge, failure, row 0, streak ends", "MISSION FAILED", "Too many got away."},

    {Way::PlainFloor, End::Won, "cash, charge, order, row 4, streak", "MISSION COMPLETE", ""},
    {Way::PlainFloor, End::Fallen, "row 0, streak ends", "MISSION FAILED", "when you fell"},
    {Way::PlainFloor, End::GivenUp, "row 3, streak ends", "", "pays nothing. Your streak ends."},
    {Way::BeaconFloor, End::Won, "cash, charge, order, row 4, streak", "MISSION COMPLETE", ""},
    {Way::BeaconFloor, End::OnHisFeet, "row 0, streak ends", "MISSION FAILED", "The beacon fell."},

    {Way::Raid, End::TimeOver, "cash, charge, order, play, row 4, streak", "RAID COMPLETE", "You dealt"},
    {Way::Raid, End::Fallen, "cash, charge, play, row 0, streak ends", "RAID CUT SHORT", "You dealt"},
    {Way::Raid, End::GivenUp, "play, row 3, streak ends", "", "pays nothing, and the fight is used up. Your streak ends."},
    {Way::Highway, End::Won, "cash, charge, order, play, row 4, streak", "CASH SECURED", ""},
    {Way::Highway, End::TimeOver, "row 0, streak ends", "CASH LOST", "The truck got away"},
    {Way::Highway, End::GivenUp, "row 3, streak ends", "", "pays nothing. Your streak ends."},

    {Way::Festival, End::Won, "city cash, charge, order, play, row 4, streak", "AREA CLEARED", ""},
    {Way::Festival, End::Fallen, "city cash, charge, play, row 0, streak ends", "MISSION FAILED", "when you fell"},
    {Way::Festival, End::GivenUp, "play, row 3, streak ends", "", "pays nothing. The energy is used up. Your streak ends."},
}));
// clang-format on

}  // namespace QProject

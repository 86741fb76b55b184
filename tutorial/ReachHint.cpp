/*
 * Shows a few words once in an early battle and lets the battle run on. A routine waits for the
 * battle, checks which mission it is, then looks again each frame until the player is attacked and
 * the scene is calm.
 */
#include "tutorial/ReachHint.h"

#include "battle/Gameplay.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "tutorial/Tutorials.h"

namespace QProject {

void ReachHint::started() {
    if (Tutorials::areOn()) start(Run());
}

Routine ReachHint::Run() {
    constexpr int kFirstMission = 2, kLastMission = 3;
    constexpr float kShown = 6;  // seconds
    co_await WaitForBattle();
    // With one mission won this gives 2, so the words come in missions 2 and 3.
    const int mission = User().HighestMissionWonId() + 1;
    if (EventShortTimeController::IsInSpecialSpace() || mission < kFirstMission || mission > kLastMission)
        co_return;
    while (!Gameplay::instance() || !Gameplay::instance()->isAttacked || !IsCalm()) co_await nextFrame();
    words->setActive(true);
    co_await seconds(kShown);
    words->setActive(false);
}

DESCRIBE(ReachHint, BattleHint) {
    FIELDS(words);
}

}  // namespace QProject

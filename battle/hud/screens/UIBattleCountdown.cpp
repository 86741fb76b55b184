/*
 * Counts down before a raid boss fight and then starts its clock. Show wakes the object, sets up
 * the players and starts the CountDown routine anew; CountDown passes each word to Say, which
 * replays the two tweens with it. The count is skipped when the controller reports a
 * disconnection, but the steps after it are still taken.
 */
#include "battle/hud/screens/UIBattleCountdown.h"

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/TimeScaleManager.h"
#include "core/loading/LoadingManager.h"
#include "core/loading/TransitionManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void UIBattleCountdown::Show() {
    constexpr int kFrom = 3;
    object().setActive(true);
    RaidBossController::SetupPlayers();
    // A countdown that is still running would otherwise go on beside the new one.
    stopRoutines();
    start(CountDown(kFrom));
}

Routine UIBattleCountdown::CountDown(int from) {
    TimeScaleManager::SetTimeScale(QSystem::instance()->state.battleTimeScale);
    if (RaidBossController::isDisconnectedDueToLock()) {
        label->setText("");
    } else {
        const Handle<TransitionManager> transition = TransitionManager::Instance();
        // Makes the fade texture fully transparent, so that it cannot cover the words.
        if (transition && transition->fadingTexture) transition->fadingTexture->setAlpha(0);
        // Runs from 3 to 0, where 0 stands for the last word, so there are four waits of one
        // second.
        for (int number = from; number >= 0; --number) {
            Say(number > 0 ? std::to_string(number) : "FIGHT!");
            co_await seconds(1);
        }
    }
    if (const Handle<LoadingManager> loading = LoadingManager::instance()) loading->IsReadyPlay2();
    RaidBossController::StartCountTime();
}

void UIBattleCountdown::Say(const std::string& word) {
    constexpr float kSeconds = 0.2f;
    for (const Handle<TweenComponent>& tween : {tweenScale, tweenAlpha}) {
        // The tween has to go back to its beginning, or the next word would not be brought in
        // again.
        tween->reset();
        tween->duration = kSeconds;
        tween->playForward();
    }
    label->setText(word);
}

DESCRIBE(UIBattleCountdown, Component) {
    FIELDS(label, tweenAlpha, tweenScale);
}

}  // namespace QProject

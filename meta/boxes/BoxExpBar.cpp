/*
 * Runs the box level and its experience bar from the values kept before the last opening up to the
 * present ones. SetupInfoGachaEXP() starts Grow(), which fills the bar once for each level gained
 * and then moves it to the experience that the player has now.
 */
#include "meta/boxes/BoxExpBar.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/gifts/BoxGachaManager.h"

namespace QProject {

void BoxExpBar::SetupInfoGachaEXP() {
    // Tweens of an earlier run would go on writing to the same bar.
    tweensOf(Handle<BoxExpBar>(this)).stop();
    txtLevel->object().setLocalScale(Vector3::one());
    start(Grow());
}

Routine BoxExpBar::Grow() {
    constexpr float kSecondsForAllLevels = 1.5f;
    const int reached = BoxGachaManager::PlayerGachaLevel();
    int level = BoxGachaManager::opening().prev_GachaLevel, exp = BoxGachaManager::opening().prev_CurrentEXP;
    // From level 3 to 5 each full bar takes 0.75 seconds, and so does the last partial one. The
    // max avoids a division by zero when no level was gained.
    const float timeToFinalLevel = kSecondsForAllLevels / float(std::max(reached - level, 1));
    ShowLevel(level, false);
    while (level < reached) {
        const int full = BoxGachaManager::GetNextLevelEXP(level);
        // Only the first bar starts at the old experience, the later ones start at 0.
        const Tween step = Run(std::exchange(exp, 0), full, full, timeToFinalLevel);
        co_await step;
        ShowLevel(++level, true);
        co_await nextFrame();
    }
    Run(exp, BoxGachaManager::PlayerGacha_CurrentEXP(), BoxGachaManager::GetNextLevelEXP(level),
        timeToFinalLevel);
}

Tween BoxExpBar::Run(int from, int to, int nextLevelEXP, float seconds) {
    const auto show = [this, nextLevelEXP](float exp) {
        imgFill->setFillAmount(exp / float(nextLevelEXP));
        txtEXP->setText(format("{0}/{1}", int(exp), nextLevelEXP));
    };
    show(float(from));
    return tweenBetween(this, float(from), float(to), seconds, show).ease(Easing::Linear);
}

void BoxExpBar::ShowLevel(int level, bool isNew) {
    constexpr float kPunch = 1.25f, kSeconds = 0.15f;
    txtLevel->setText(toText(level));
    if (isNew) kickScale(txtLevel->object(), Vector3::one() * kPunch, kSeconds);
}

DESCRIBE(BoxExpBar, Component) {
    FIELDS(txtLevel, txtEXP, imgFill);
}

}  // namespace QProject

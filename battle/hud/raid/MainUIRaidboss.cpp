/*
 * Shows the player's rank and points in the raid, and makes both values swell and change color
 * when the rank changes. Init comes first: it makes the four tweens and keeps the component on
 * which the routine runs. UpdateRaidbossRank chooses the color and starts Flash, which plays the
 * tweens out and back. A new score by itself changes only the text.
 */
#include "battle/hud/raid/MainUIRaidboss.h"

#include "core/definitions/CountryUseLanguages.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"

namespace QProject {

void MainUIRaidboss::Init(const Handle<Component>& hud) {
    constexpr int kTextRank = 8042, kTextScore = 8032;
    constexpr int kPortugueseSize = 180, kRussianSize = 140;
    constexpr float kLarger = 1.4f;
    mainUIEvent = hud;
    rankScale = tweenComponent(raidbossRankValue->object(), TweenedProperty::Scale);
    rankColor = tweenComponent(raidbossRankValue->object(), TweenedProperty::Color);
    scoreScale = tweenComponent(raidbossScoreValue->object(), TweenedProperty::Scale);
    scoreColor = tweenComponent(raidbossScoreValue->object(), TweenedProperty::Color);
    for (const Handle<TweenComponent>& tween : {rankScale, rankColor, scoreScale, scoreColor}) {
        tween->setEnabled(false);
        tween->duration = tweenDuration;
        // All ones is natural size for a scale and opaque white for a color, so playing backward
        // ends in the look at rest. The scales get their larger end below, the colors theirs at
        // each change of rank.
        tween->from = tween->to = {1, 1, 1, 1};
    }
    rankScale->to = scoreScale->to = {kLarger, kLarger, kLarger, 0};

    raidbossRankLb->setText(QUtil::GetString(kTextRank));
    raidbossScoreLb->setText(QUtil::GetString(kTextScore));
    const CountryUseLanguages language = QSystem::instance()->langUseByCountry();
    // Other languages keep the font size from the template.
    if (language != CountryUseLanguages::BRA_POR && language != CountryUseLanguages::RU) return;
    for (const Handle<Label>& caption : {raidbossRankLb, raidbossScoreLb})
        caption->setFontSize(language == CountryUseLanguages::RU ? kRussianSize : kPortugueseSize);
}

void MainUIRaidboss::SetActive(bool active) {
    panel->setActive(active);
}

void MainUIRaidboss::UpdateRaidbossRank(int oldRank, int newRank) {
    constexpr Vector4 kGreen = {0, 1, 0, 1}, kRed = {1, 0, 0, 1};
    raidbossRankValue->setText(toText(newRank + 1));
    if (newRank == oldRank) return;
    // A smaller number is a better rank: going from 2 to 0 shows 1 in green, and going back shows
    // 3 in red.
    rankColor->to = scoreColor->to = newRank < oldRank ? kGreen : kRed;
    // An earlier flash may still be waiting to play backward. Left alone, it would turn the new
    // one round before its 0.2 seconds are over.
    runningAnim.stop();
    runningAnim = mainUIEvent->start(Flash());
}

Routine MainUIRaidboss::Flash() {
    const List<Handle<TweenComponent>> tweens = {rankScale, rankColor, scoreScale, scoreColor};
    for (const Handle<TweenComponent>& tween : tweens) tween->playForward();
    co_await seconds(tweenDuration);
    for (const Handle<TweenComponent>& tween : tweens) {
        // Checked again because a tween may have gone, along with its label, during the wait.
        if (tween) tween->playBackward();
    }
}

void MainUIRaidboss::UpdateRaidbossScore(float value) {
    raidbossScoreValue->setText(QUtil::GetRaidbossPointFormat(value));
}

DESCRIBE(MainUIRaidboss, Component) {
    FIELDS(panel, raidbossRankValue, raidbossScoreValue, raidbossRankLb, raidbossScoreLb);
}

}  // namespace QProject

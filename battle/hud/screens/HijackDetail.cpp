/*
 * Fills four labels with the results of a battle, counting up from 0 to each number. ShowDetail
 * prepares the counters and starts one Count routine for each, with growing delays. The routines
 * share a single tween, so a new counter ends the one before it.
 */
#include "battle/hud/screens/HijackDetail.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/NumberExtensions.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"

namespace QProject {

void HijackDetail::ShowDetail(double damage, double highestdamage, int time, int shotbullet, int hitbullet) {
    const auto [dealt, dealtUnit] = DoubleExtensions::GetNumberAndUnit(damage);
    const auto [best, bestUnit] = DoubleExtensions::GetNumberAndUnit(highestdamage);
    const Counter counters[] = {{_lbDamage, dealt, dealtUnit},
                                {_lbHighestDamage, best, bestUnit},
                                {_lbTime, time, "", true},
                                {_lbAcc, hitbullet, format("/{0}", shotbullet)}};
    // Counters of an earlier call that still wait or run would otherwise write into the same
    // labels.
    stopRoutines();
    tweenNum.stop();
    float delay = 0;
    for (const Counter& counter : counters) {
        counter.text->setText("");
        // The delay adds up: with a threshold of 0.25 the counters start after 0.25, 0.5, 0.75 and
        // 1 second.
        start(Count(counter, delay += thresHold));
    }
}

Routine HijackDetail::Count(Counter counter, float delay) {
    constexpr float kSeconds = 0.25f;
    constexpr int kMinute = 60;
    co_await seconds(delay);
    SoundManager::PlayAudio2D(EffectID::TitTitTit);
    // The tween is about to be replaced, so the previous counter is finished first.
    tweenNum.finish();
    tweenNum = tweenBetween(this, 0.0, counter.target, kSeconds, [counter](double tempNum) {
        const int shown = int(tempNum);
        // Time is given in seconds: 125 is shown as 2:05.
        counter.text->setText(counter.isTime ? format("{0}:{1:00}", shown / kMinute, shown % kMinute)
                                             : QUtil::GetStringFormatNum(shown) + counter.suffix);
    });
}

DESCRIBE(HijackDetail, Component) {
    FIELDS(_lbDamage, _lbHighestDamage, _lbTime, _lbAcc, thresHold);
}

}  // namespace QProject

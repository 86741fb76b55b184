/*
 * Lets a score catch up with new points over several frames. Points enter through the static
 * SetAppendScore, are multiplied and wait in score_append, from which frame moves them step by
 * step into score_current and the label. The tween starts with new points and turns back once
 * nothing is waiting.
 */
#include "battle/hud/gauges/ARScoreUI.h"

#include <algorithm>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Label.h"

namespace QProject {

void ARScoreUI::enabled() {
    if (QSystem::instance()->missiontype() != MissionType::AR) object().setActive(false);
}

void ARScoreUI::started() {
    SetMulti(1);
    Score->setText("0");
}

void ARScoreUI::SetMulti(int multi) {
    multi_current = std::max(multi, 1);
    Multi->setText("x" + std::to_string(multi_current));
}

void ARScoreUI::SetAppendScore(float score) {
    constexpr float kSteps = 10;
    const Handle<ARScoreUI> screen = world().first<ARScoreUI>();
    if (!screen) return;
    screen->score_append += float(screen->multi_current) * score;
    // Worked out anew from all that is waiting: 300 points pay 30 a step, while 5 points pay 1,
    // the smallest step.
    screen->append_score_per_frame = std::max(screen->score_append / kSteps, 1.0f);
    screen->StartAppendScore();
}

void ARScoreUI::StartAppendScore() {
    TS_Score->playForward();
    TS_Score->reset();
}

void ARScoreUI::StopAppendScore() {
    TS_Score->playBackward();
}

void ARScoreUI::frame() {
    constexpr int kFramesPerStep = 2;
    if (score_append <= 0 || clock().frameNumber() - append_frameCount < kFramesPerStep) return;
    append_frameCount = clock().frameNumber();
    score_current += std::min(append_score_per_frame, score_append);
    // Comes after the payment above, which needs the old rest. Stopping at 0 lets the exact
    // comparison below succeed.
    score_append = std::max(score_append - append_score_per_frame, 0.0f);
    Score->setText(toText(score_current));
    if (score_append == 0) StopAppendScore();
}

DESCRIBE(ARScoreUI, Component) {
    FIELDS(Multi, Score, TS_Score);
}

}  // namespace QProject

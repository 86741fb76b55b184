/*
 * Lays out the steps of the current event as a row of cards with arrows between them and scrolls
 * to the step that is next. Refresh takes config and saved data from EventLiveOpsController, and
 * the number of steps already taken decides both the arrows and the place to scroll to. The event
 * record is kept between refreshes, because the clock, which runs on its own in frame, counts down
 * to its end.
 */
#include "meta/liveops/steps/ELO_StepUpPurchaseView.h"

#include <algorithm>

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "meta/liveops/ELO_StepUpPurchaseObject.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/liveops/LiveOpsConfig.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseContent.h"
#include "meta/liveops/steps/ELO_StepUpPurchaseContentArrow.h"
#include "net/RealTimeController.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/widgets/ShowCopies.h"

namespace QProject {

void ELO_StepUpPurchaseView::created() {
    View::created();
    sessionState<Run>().instance = this;
}

void ELO_StepUpPurchaseView::PreRender() {
    Refresh();
}

void ELO_StepUpPurchaseView::frame() {
    // The label is written once a second instead of once a frame; ShowTime stores the second it
    // has shown.
    if (CacheTimeSec != RealTimeController::Instance()->RealTimestampSec()) ShowTime();
}

void ELO_StepUpPurchaseView::ShowTime() {
    CacheTimeSec = RealTimeController::Instance()->RealTimestampSec();
    if (configEventLiveOpsRecord)
        TxtTime->setText(
            QUtil::GetFormatClockFromSeconds(configEventLiveOpsRecord->EventEndTimeStamp - CacheTimeSec));
}

// --- The row ----------------------------------------------------------------------------------------------

void ELO_StepUpPurchaseView::Refresh() {
    constexpr float kSecondsThere = 2, kSecondsToStep = 0.25f;
    // With no current event the record of the last refresh stays, so the clock still has an end to
    // count to.
    if (const auto event = EventLiveOpsController::GetCurConfigEventLiveOpsRecord())
        configEventLiveOpsRecord = event;
    const auto config = EventLiveOpsController::CurConfig<ELOConfigStepUpPurchase>();
    const auto data = EventLiveOpsController::CurData<EventLiveOpsStepUpPurchaseData>();
    if (!configEventLiveOpsRecord || !config || !config->ELO_StepUpPurchaseObject || !data) return;
    TxtEventName->setText(QUtil::GetString(configEventLiveOpsRecord->EventNameDes));
    const int steps = config->ConfigELOStepUpPurchaseItems->count(), taken = data->ListIDCollected.size();
    ShowSteps(steps, taken);
    ShowTime();

    // A scroll still under way would pull the row towards its old target while the new one moves
    // it elsewhere.
    scrolling.stop();
    // Reads the flag and clears it in one go, so the tour of the row runs once and a later refresh
    // goes straight to the next step.
    if (!std::exchange(IsFirstTime(), false)) {
        // Steps count from 0, so the number taken is also the index of the next one. When all 5 of
        // 5 are taken, the minimum keeps to the last card, 4.
        scrolling = ScrollTo(std::min(taken, steps - 1), kSecondsToStep);
        return;
    }
    // The way back is stored in the same member, so that a later Refresh can stop it too.
    scrolling =
        ScrollTo(steps - 1, kSecondsThere).onComplete([this] { scrolling = ScrollTo(0, kSecondsToStep); });
}

/// Cards and arrows take turns in the row.
void ELO_StepUpPurchaseView::ShowSteps(int steps, int taken) {
    ShowCopies(ListELO_StepUpPurchaseContent, steps);
    ShowCopies(Arrows, steps - 1);
    for (int i = 0; i < steps; ++i) {
        ListELO_StepUpPurchaseContent[i]->Init(i, configEventLiveOpsRecord);
        // Cards get the even places and arrows the odd ones: three steps give card 0, arrow 1,
        // card 2, arrow 3, card 4.
        ListELO_StepUpPurchaseContent[i]->object().setSiblingIndex(2 * i);
        // The last card has no arrow after it; going on would read past the end of Arrows.
        if (i == steps - 1) return;
        // Arrow i leads from step i to the one after it. With 2 steps taken, arrows 0 to 2 are
        // shown and only arrow 2, which leaves the next step, is lit.
        Arrows[i]->SetStatus(i <= taken, i == taken);
        Arrows[i]->object().setSiblingIndex(2 * i + 1);
    }
}

/// Puts the card into the middle, as far as the row reaches. Until it is there the player can't scroll.
Tween ELO_StepUpPurchaseView::ScrollTo(int card, float seconds) {
    Box& row = *ScrollRectRef->content;
    // The cards may have been added or moved just now, and the widths and positions read below
    // must already include that.
    row.layOutNow();
    const float window = ScrollRectRef->viewport->width(), beyond = row.width() - window;
    // Measured from the left edge of the row, wherever its pivot lies.
    const float middle = ListELO_StepUpPurchaseContent[card]->object().localPosition().x - row.rect().min().x;
    // The position runs from 0 to 1 over the part that doesn't fit. A row of 2000 in a window of
    // 800 has 1200 beyond it: a card at 1000 gives 0.5, one at 300 gives less than 0 and is held
    // at 0. A row that fits stays at 0, which also avoids dividing by zero.
    const float target = beyond > 0 ? std::clamp((middle - window / 2) / beyond, 0.0f, 1.0f) : 0;
    ScrollRectRef->stopMovement();
    ScrollRectRef->setEnabled(false);
    return tweenBetween(this, ScrollRectRef->horizontalPosition(), target, seconds,
                        [this](float position) { ScrollRectRef->setHorizontalPosition(position); })
        .onEnd([this] { ScrollRectRef->setEnabled(true); });
}

// --- The rules --------------------------------------------------------------------------------------------

void ELO_StepUpPurchaseView::OnRuleClick() {
    constexpr int kTextTitle = 102522, kTextRules = 102518, kTextRulesByDay = 102519, kMiddleLeft = 3;
    const auto config = EventLiveOpsController::CurConfig<ELOConfigStepUpPurchase>();
    // Without a config the general rules are shown.
    const bool isByDay = config && config->ELO_StepUpPurchaseObject &&
                         config->ELO_StepUpPurchaseObject->Form == ELO_SUPForm::Form2;
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle),
                      QUtil::GetString(isByDay ? kTextRulesByDay : kTextRules), QMessageBox::Hide, {}, {},
                      kMiddleLeft, false, false);
}

DESCRIBE(ELO_StepUpPurchaseView, View) {
    FIELDS(TxtTime, TxtEventName, ListELO_StepUpPurchaseContent, Arrows, ScrollRectRef);
    OPERATIONS(OnRuleClick);
}

}  // namespace QProject

/*
 * Turns the loading data of the UI state into a bar, texts and a tip. Show clears what the last
 * loading left, and each Render then feeds the bar and the tip. When the tween to a full bar ends,
 * HandleComplete marks the view as completed and offers the touch, which raises HideLoading on the
 * director's events.
 */
#include "ui/screens/LoadingView.h"

#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/loading/LoadingManager.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/LoadingData.h"
#include "ui/widgets/effects/DOTUltil.h"

namespace QProject {

namespace {

bool LoadingAsksForTouch() {
    const Handle<LoadingManager> loading = LoadingManager::instance();
    return loading && loading->touchToPlay && loading->touchToPlay->isActive();
}

}  // namespace

void LoadingView::started() {
    _touchToContinue->clicked.add(
        [] { GameDirector::Events().HandleEvent(GUIActionEvent(Query::Create("HideLoading"))); });
    DOTUltil::Flashing(_touchToContinueText, 1, Easing::InOutSine);
}

void LoadingView::Show() {
    Reset();
    View::Show();
}

void LoadingView::Reset() {
    // A tween still running from the last loading would go on filling the bar that is emptied
    // below.
    _fillTween.stop();
    shownProgress = 0;
    isCompleted = false;
    _progressBarValuePercent->setText("");
    _progressBarMessage->setText("");
    _progressBarValue->setFillAmount(0);
    HideGroup(*_tipContainer);
    _touchToContinue->object().setActive(false);
}

void LoadingView::Render(const Shared<UIState>& state) {
    const Shared<LoadingData> data = state ? state->LoadingData : nullptr;
    // Until progress is above 0, texts, bar and tip stay as Reset left them.
    if (!data || data->ProgressValue <= 0) return;
    ShowProgressLoading(*data, 0.25f);
    ShowTip(data->TipId, data->ShowRaidBoss);
}

void LoadingView::ShowProgressLoading(const LoadingData& data, float duration) {
    _progressBarMessage->setText(data.ProgressMessage);
    _progressBarValuePercent->setText(QUtil::GetColorTextFromUGUI(data.ProgressCaption));
    // The texts above follow each step, but the bar only moves forward: after 60, a step of 40
    // changes the words alone.
    if (data.ProgressValue <= shownProgress) return;
    shownProgress = data.ProgressValue;
    const float fill = shownProgress / 100;
    _fillTween.finish();  // when steps follow quickly, the bar shall not fall behind
    _fillTween = tweenFill(_progressBarValue, fill, duration).realTime();  // the battle begins paused
    // A step of 50 gives 0.5 and no callback; 100 gives exactly 1, and completion waits for the
    // tween to end.
    if (fill == 1) _fillTween.onComplete([this] { HandleComplete(); });
}

void LoadingView::HandleComplete() {
    if (isCompleted || _progressBarValue->fillAmount() < 1) return;
    isCompleted = true;
    _progressBarMessage->setText("");
    _touchToContinue->object().setActive(!LoadingAsksForTouch());
}

/// The loading's own prompt may come a few frames after the bar is full, at the same place.
void LoadingView::frame() {
    if (isCompleted && LoadingAsksForTouch()) _touchToContinue->object().setActive(false);
}

void LoadingView::ShowTip(int tipId, bool isRaidBoss) {
    _background->object().setActive(tipId < 0 && !isRaidBoss);
    _raidBoss->setActive(isRaidBoss);
    if (tipId < 0) return;
    ShowGroup(_tipContainer, 0);
    // Tips count from 1: id 3 switches on _tips[2] alone, and 0 leaves them all off.
    for (int i = 0; i < _tips.size(); ++i) _tips[i]->setActive(i == tipId - 1);
}

DESCRIBE(LoadingView, View) {
    FIELDS(_background, _raidBoss, _progressBarValue, _progressBarValuePercent, _progressBarMessage,
           _touchToContinue, _touchToContinueText, _tipContainer, _tips);
}

}  // namespace QProject

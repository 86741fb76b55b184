/*
 * Leads the player from the stars to the thanks panel. A tap on a star stores the count in Val;
 * OnBtnRateClick then takes five stars to Review and fewer to the feedback panel, and both ways
 * end with thanks. The outcome is kept through RatingController, which reads it at its creation to
 * decide whether to ask again: a rating stores kRated, and each completed Close adds one.
 */
#include "ui/rating/PopupRating.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/ServiceHooks.h"
#include "core/texts/ResourceStringController.h"
#include "engine/object/Describe.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/rating/RatingController.h"

namespace QProject {

void PopupRating::created() {
    constexpr int kTextTapTheStars = 101894;
    View::created();
    Hint->setText(ResourceStringController::GetLocalizedString(kTextTapTheStars));
    ShowOnly(GORate);
}

void PopupRating::ShowOnly(const Handle<SceneObject>& panel) {
    // Exactly the panel passed in stays visible; one that is not among these three would leave all
    // of them hidden.
    for (const auto& each : {GORate, GOFeedback, GOThanks}) each->setActive(each == panel);
}

void PopupRating::OnStarClick(int val) {
    SoundManager::PlayAudio2D(EffectID::TechClick);
    AnimRate->setEnabled(false);
    Hand->setActive(false);
    Hint->color = Color::white();
    // Stars count from 1 and lists from 0: val 3 reads HintOfStar[2] and lights Stars[0] to
    // Stars[2].
    Hint->setText(ResourceStringController::GetLocalizedString(HintOfStar[val - 1], ""));
    BtnRate->interactable = true;
    for (int i = 0; i < Stars.size(); ++i) Stars[i]->setActive(i < val);
    Val = val;
}

void PopupRating::OnBtnRateClick() {
    constexpr int kMostStars = 5;
    QSystem& system = *QSystem::instance();
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (Val == kMostStars) {
        start(Review());
    } else {
        ShowOnly(GOFeedback);
    }
    // Rating() has to be read before SetRating below replaces it: a player who has put it off once
    // is reported with 2, not with kRated + 1.
    AppsflyerEventTracking::TrackEventRatingGame(
        system.services.GetUserId(), system.features.lastBattleFinish, Val, RatingController::Rating() + 1);
    RatingController::SetRating(RatingController::kRated);
}

/// The player is thanked in any case. Without a form of the store its page opens.
Routine PopupRating::Review() {
    // Keeps a second tap from starting another review while this one waits.
    BtnRate->interactable = false;
    co_await reviewManager.RequestReviewFlow();
    if (!reviewManager.hasFailed) {
        co_await seconds(0.1f);
        co_await reviewManager.LaunchReviewFlow();
    }
    // Tested again because either step can fail; after a failed request the launch has been
    // skipped, and this check still opens the store.
    if (reviewManager.hasFailed) QSystem::instance()->services.OpenStoreToRate();
    ShowOnly(GOThanks);
}

void PopupRating::OnBtnFeedbackOKClick() {
    SoundManager::PlayAudio2D(EffectID::ClickOk);
    ShowOnly(GOThanks);
}

void PopupRating::Close() {
    constexpr float kSeconds = 0.25f;
    if (closing.isActive()) return;  // a second tap would count twice, and close what lies below
    mainUI->setLocalScale(Vector3::one());
    closing = tweenScale(mainUI, 0, kSeconds).onComplete([this] {
        // Back to full size, since the tween has left the scale at 0 and a reused view would be
        // invisible.
        mainUI->setLocalScale(Vector3::one());
        SoundManager::PlayAudio2D(EffectID::N_Back);
        PopupController::Instance()->Pop(0);
        // Putting it off turns 0 into 1; after a rating 3 becomes 4, which still counts as rated.
        RatingController::SetRating(RatingController::Rating() + 1);
        GUIManager::BackHandle(ViewLayerType::Topmost);
    });
}

DESCRIBE(PopupRating, View) {
    FIELDS(mainUI, GORate, GOFeedback, GOThanks, Stars, HintOfStar, Hint, Input, BtnRate, AnimRate, Hand);
    OPERATIONS(OnStarClick, OnBtnRateClick, OnBtnFeedbackOKClick, OnBtnLaterClick, OnBtnCloseClick);
}

}  // namespace QProject

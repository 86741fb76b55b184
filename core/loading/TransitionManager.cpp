/*
 * Draws a cover over the screen and takes it away again, with a scene loaded or an action run in
 * between. DoAction and LoadScene store what is wanted, and frame carries it on, taking one branch
 * at a time: pages, fade-out, the running action, fade-in. An action gets Begin once the fade-out
 * is complete, or at once without one, then IsFinished in each frame until it agrees, then End.
 * The pause uses the same cover, dimmed. At the start the Play button is wired up and consent to
 * adverts is asked for.
 */
#include "core/loading/TransitionManager.h"

#include <algorithm>

#include "core/TimeScaleManager.h"
#include "core/loading/LoadingManager.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/PlayerPrefs.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Consent.h"
#include "engine/services/Services.h"
#include "engine/session/Session.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "tutorial/QV2TutorialController.h"

namespace QProject {

namespace {
// Kept in the session's state, where created() enters the first manager.
struct Shown {
    Handle<TransitionManager> instance;
};
}  // namespace

Handle<TransitionManager> TransitionManager::Instance() {
    return sessionState<Shown>().instance;
}

// Any alpha above 0 counts, so the dimmed cover of a pause, at 0.25, is covering too. Without a
// manager or a cover the answer is false.
bool TransitionManager::IsCovering() {
    return Instance() && Instance()->fadingTexture && Instance()->fadingTexture->alpha() > 0;
}

void TransitionManager::created() {
    // A reference, so that the assignment below reaches the session's state and not a copy.
    Handle<TransitionManager>& instance = sessionState<Shown>().instance;
    if (instance) {
        destroy(Handle<Component>(this));
    } else {
        instance = this;
    }
}

void TransitionManager::started() {
    if (const Handle<Camera> camera = mainCamera()) camera->background = Color::black();
    if (SplashScreenOnLoad) {
        DoSplashScreens();
    } else if (!NextScene.empty()) {
        LoadScene(NextScene, false);
    } else {
        log::error("Next Scene is empty");
    }
    if (BtnPlay) BtnPlay->clicked.add(this, &TransitionManager::OnBtnPlayClick);
    if (PlayerPrefs::GetInt("highestMissionWonId") < 1) start(ClickButtonPlayFirstSession());
    const Handle<QSystem> system = QSystem::instance();
    if (system && !system->features.isUserConsentRequested) AskForConsent();
}

// --- Play -------------------------------------------------------------------------------------------------

bool TransitionManager::WaitsForPlay() const {
    return BtnPlay && BtnPlay->object().isActive();
}

void TransitionManager::OnBtnPlayClick() {
    // Hiding the button makes WaitsForPlay() false, so the routine for the first session doesn't
    // press it again after the player has.
    BtnPlay->object().setActive(false);
    QSystem::instance()->SuperMenuPlay();
}

Routine TransitionManager::ClickButtonPlayFirstSession() {
    co_await frames(2);
    // The cover is switched on when the logos have been shown.
    co_await until([this] { return WaitsForPlay() && fadingTexture && fadingTexture->isEnabled(); });
    OnBtnPlayClick();
}

// --- Fading -----------------------------------------------------------------------------------------------

void TransitionManager::DoAction(Handle<TransitionActionDelegate> action, bool fadeOutFirst) {
    actionDelegate = action;
    // The empty name means that no scene is loaded and only the action runs.
    LoadScene({}, fadeOutFirst);
}

void TransitionManager::LoadScene(const std::string& scene, bool fadeOutFirst) {
    NextScene = scene;
    // Only a mark is set here. The name waits in NextScene until FadeOut has closed the cover and
    // calls this method again without a fade.
    if (fadeOutFirst) {
        fadeOutScene = true;
        return;
    }
    if (!scene.empty()) scenes().load(scene);
    BeginAction();
}

void TransitionManager::BeginAction() {
    // Takes effect only when no action is left, because frame asks the action before it looks at
    // this sign.
    fadeInScene = true;
    if (actionDelegate) actionDelegate->Begin();
}

void TransitionManager::frame() {
    // Real time, so a fade goes on while the time scale is 0. With 1.5 the divisor is 3, and alpha
    // needs three seconds from 0 to 1.
    const float change = TimeScaleManager::UnScaleDeltaTime() / (2 * SplashScreenFadingTime);
    if (isPresenting()) {
        Present(change);
    } else if (fadeOutScene) {
        // Must come before the action is asked: its Begin runs only at the end of the fade-out,
        // and IsFinished would otherwise be called on work not yet begun.
        FadeOut(change);
    } else if (actionDelegate) {
        if (actionDelegate->IsFinished()) {
            fadeInScene = true;
            // The action is taken out before End runs, so that End can hand over a new one with
            // DoAction without having it cleared afterwards.
            const Handle<TransitionActionDelegate> done = std::exchange(actionDelegate, nullptr);
            done->End();
        }
    } else if (fadeInScene) {
        FadeIn(change);
    }
    if (DetectPauseRequest) WatchPause();
    fadingTexture->takesTouches = fadingTexture->alpha() > 0;  // so that nothing under it can be pressed
    if (gameLogo) gameLogo->color = fadingTexture->color;
}

void TransitionManager::FadeOut(float change) {
    fadingTexture->setAlpha(std::min(fadingTexture->alpha() + change, 1.0f));
    if (fadingTexture->alpha() < 1) return;
    fadeOutScene = false;
    // A waiting action goes before a scene: the empty name makes LoadScene only begin it.
    LoadScene(actionDelegate ? "" : NextScene, false);
}

void TransitionManager::FadeIn(float change) {
    Color color = fadingTexture->color;
    const Handle<LoadingManager> loading = LoadingManager::instance();
    // Over the battle's loading picture the colour turns black at once and only alpha fades from
    // there.
    if (loading && fadingTexture->sprite() && fadingTexture->sprite() == loading->bgLoadingBattle) {
        color = Color{0, 0, 0, color.a};
    }
    // While a tutorial runs the cover vanishes in a single frame instead of fading.
    color.a = QV2TutorialController::IsRunning() ? 0 : std::max(color.a - change, 0.0f);
    fadingTexture->color = color;
    fadeInScene = color.a > 0;
}

void TransitionManager::SetupDefaultFadingTexture(Handle<Sprite> sprite, bool showLogo) {
    // White leaves a picture's colours as they are, and black makes the cover plain when there is
    // none. Alpha is kept, so a change of picture doesn't disturb a fade.
    const float light = sprite ? 1 : 0;
    fadingTexture->showSprite(sprite);
    SetFadingColor(light, light, light, fadingTexture->alpha());
    if (gameLogo) gameLogo->object().setActive(showLogo);
}

void TransitionManager::SetFadingColor(float red, float green, float blue, float alpha) {
    fadingTexture->color = Color{red, green, blue, alpha};
}

bool TransitionManager::IsScreen34() {
    constexpr float kWidest = 1.5802469f;
    // 1024 by 768 gives 1.33 and counts, 1920 by 1080 gives 1.78 and doesn't. Both sides become
    // float first, as whole numbers would divide to 1 in either case.
    return float(device().screenWidth()) / float(device().screenHeight()) < kWidest;
}

// --- Pause ------------------------------------------------------------------------------------------------

void TransitionManager::WatchPause() {
    const auto wentUp = [](Key key) { return input().wentUp(key); };
    if (!gamePaused) {
        if (wentUp(Key::Escape) || wentUp(Key::Pause) || wentUp(Key::Menu)) SetGamePaused();
        // Leaves here so that the release of Escape that began the pause can't also end it in the
        // same frame.
        return;
    }
    if (PauseMenu) PauseMenu();
    if (wentUp(Key::Escape) || !input().touches().empty()) EndPause();
}

void TransitionManager::applicationPaused(bool paused) {
    // Only leaving the application begins a pause; coming back doesn't end it, which takes Escape
    // or a touch.
    if (paused && DetectPauseRequest && !gamePaused) SetGamePaused();
}

void TransitionManager::SetGamePaused() {
    constexpr float kDimmed = 0.25f;
    // A PauseMenu draws for itself, so the picture is made only without one.
    if (!pausePicture && !PauseMenu) pausePicture = AddPicture("Pause texture", PauseTexture);
    fadingTexture->setAlpha(kDimmed);
    TimeScaleManager::SetTimeScale(0);
    gamePaused = true;
}

void TransitionManager::EndPause() {
    fadingTexture->setAlpha(0);
    if (pausePicture) destroy(Handle<SceneObject>(pausePicture->object()));
    TimeScaleManager::SetTimeScale(1);
    gamePaused = false;
}

// --- Consent to adverts -----------------------------------------------------------------------------------

void TransitionManager::AskForConsent() {
    services().consent->update(this, [this](const std::string& error) {
        FeatureState& features = QSystem::instance()->features;
        // Set after an error as well, so a manager started later doesn't ask again.
        features.isUserConsentRequested = true;
        // An error is no consent: what counts is what the service knows, perhaps from an earlier run.
        features.isUserConsentGathered = services().consent->mayRequestAdverts();
        if (error.empty()) {
            ShowConsentForm();
        } else {
            log::info("PellUMP> consentError >" + error);
        }
    });
}

void TransitionManager::ShowConsentForm() {
    // The answer may have changed in the form, so both signs are read afresh from the service,
    // even when the form reports an error.
    services().consent->showFormIfRequired(this, [](const std::string& error) {
        const Consent& consent = *services().consent;
        FeatureState& features = QSystem::instance()->features;
        features.isUserConsentRequired = consent.privacyOptions() == Consent::PrivacyOptions::Required;
        features.isUserConsentGathered = consent.mayRequestAdverts();
        if (error.empty()) {
            log::info(format("PellUMP> OnConsentInfoUpdated InitAds > IsConsentAccept : {0}",
                             features.isUserConsentGathered));
        } else {
            log::info("PellUMP> formError> " + error);
        }
    });
}

DESCRIBE(TransitionManager, Component) {
    FIELDS(SplashScreenFadingTime, BtnPlay, fadingTexture, gameLogo);
    FIELDS(SplashScreenOnLoad, StoryAfterSplash, ClearSlpashOnEnd, CanSkipSplashWaiting, TimedStory,
           SplashScreenWaitingTime, NextScene, BackgroundColour, WhiteTexture, SplashScreenContents,
           CustomSplashScreenBackgrounds, ClickThroughStory);
    FIELDS(DetectPauseRequest, PauseTexture);
}

}  // namespace QProject

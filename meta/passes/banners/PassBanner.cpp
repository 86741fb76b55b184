/*
 * Opens and closes the pass banners with a zoom and leads the player from a banner to the pass
 * itself. GoTo clears the banner and its popups away, opens the target screen and leaves the final
 * press to a routine that runs a few frames later. The raid banner supplies both steps: opening
 * the raid screen, and pressing its pass button.
 */
#include "meta/passes/banners/PassBanner.h"

#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Control.h"
#include "flow/raid/RaidBoss_QV2_View.h"
#include "tutorial/QuickTutorial.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

constexpr float kBannerSeconds = 0.25f;  // to open and to close

// The pause gives the opened screen a few frames to come up before press looks for it. press is
// taken by value because the routine outlives the call that starts it.
Routine PressSoon(std::function<void()> press) {
    constexpr int kFrames = 3;
    for (int i = 0; i < kFrames; ++i) co_await nextFrame();
    press();
}

}  // namespace

void PassBanner::enabled() {
    // GoTo and a new showing do not pass through the closing tween, so the mark is cleared here
    // for the close button to work.
    zoom = false;
    panel->setLocalScale({});
    tweenScale(panel, 1, kBannerSeconds).ease(Easing::OutBack);
}

void PassBanner::OnButtonCloseClick() {
    // Further clicks during the closing animation end here, otherwise BackHandle would run once
    // per click and take other views along.
    if (std::exchange(zoom, true)) return;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    PopupController::Instance()->RemoveAllPopups();
    // Holds a handle because the banner may be gone by the time the tween has ended and the view
    // is closed.
    tweenScale(panel, 0, kBannerSeconds).onComplete([banner = Handle<PassBanner>(this)] {
        GUIManager::BackHandle(ViewLayerType::Topmost);
        if (banner) banner->zoom = false;
    });
}

void PassBanner::GoTo(const std::function<void()>& open, std::function<void()> press) {
    if (!QuickTutorial::currentStream().empty()) return OnButtonCloseClick();
    // Has to come before open, or it would act on the screen just opened instead of the banner.
    GUIManager::BackHandle(ViewLayerType::Topmost);
    PopupController::Instance()->RemoveAllPopups();
    open();
    QSystem::instance()->start(PressSoon(std::move(press)));
}

// --- The raid pass ----------------------------------------------------------------------------------------

Handle<PopupRaidPassBanner> PopupRaidPassBanner::Instance() {
    return sessionState<Handle<PopupRaidPassBanner>>();
}

void PopupRaidPassBanner::created() {
    PassBanner::created();
    sessionState<Handle<PopupRaidPassBanner>>() = this;
}

void PopupRaidPassBanner::OnButtonGoToPassClick() {
    const auto openRaid = [] {
        QSystem::instance()->SetMissiontype(MissionType::RaidBoss_QV2);
        GUIManager::ShowView(GUIManager::GetViewTypeByMissionMode(MissionType::RaidBoss_QV2));
    };
    GoTo(openRaid, [] {
        const auto raid = RaidBoss_QV2_View::Instance();
        // If the raid screen is not up or its pass group is hidden, the player just stays on that
        // screen.
        if (raid && raid->go_GroupPass->isActive()) raid->OnClick_OpenRaidPass();
    });
}

DESCRIBE(PassBanner, View) {
    OPERATIONS(OnButtonCloseClick);
}
DESCRIBE(PopupRaidPassBanner, PassBanner) {
    FIELDS(btnClose);
    OPERATIONS(OnButtonGoToPassClick);
}

}  // namespace QProject

/*
 * Runs the map button for the collection of past events on top of the base's download states. A
 * click in NeedDownload starts this bundle and asks for those of the other events; once the bundle
 * is here, EventReady shows the name and empties the notice. The notice pulses from enabled until
 * disabled.
 */
#include "meta/older/events/map/LegacyCollectionEventButtonCtrl.h"

#include "core/system/ChangeEvents.h"
#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/bundles/DownloadManager.h"

namespace QProject {

namespace {
constexpr const char* kLegacyBundle = "LegacyCollection.qvobj";
}

EventBundleButton::Event LegacyCollectionEventButtonCtrl::GetEvent() const {
    return {kLegacyBundle, "LEGACY COLLECTION", ServerConfigManager::Offers().legacyCollectionEvent.end};
}

void LegacyCollectionEventButtonCtrl::started() {
    EventBundleButton::started();
    QSystem::instance()->changes.LegacyCollectionProgressChange.add(
        this, &LegacyCollectionEventButtonCtrl::UpdateNotice);
    // The handler hears of later changes, so the notice is set once by hand.
    UpdateNotice();
}

void LegacyCollectionEventButtonCtrl::enabled() {
    constexpr float kSmall = 0.8f, kLarge = 1.2f, kSeconds = 0.5f;
    // Swings between 0.8 and 1.2 of full size, half a second each way, without end; the tween is
    // kept so that disabled can stop it.
    pulse = tweenScale(notiNew->object(), kLarge, kSeconds)
                .from(Vector3::one() * kSmall)
                .ease(Easing::Linear)
                .loops(-1, Loop::BackAndForth);
}

void LegacyCollectionEventButtonCtrl::disabled() {
    pulse.stop();
}

/// Nothing is new in it any more.
void LegacyCollectionEventButtonCtrl::UpdateNotice() {
    notiNew->setText("");
}

void LegacyCollectionEventButtonCtrl::OnClick() {
    if (state == EventState::NeedDownload) DownloadEvents();
}

void LegacyCollectionEventButtonCtrl::DownloadEvents() {
    // Sets the state to Downloading first, so a further click no longer finds NeedDownload and
    // does nothing.
    DownloadEvent();
    ControlMapHelper::DownloadAllEvent();
}

void LegacyCollectionEventButtonCtrl::DownloadEvent() {
    lbEventName->object().setActive(false);
    EventBundleButton::DownloadEvent();
}

void LegacyCollectionEventButtonCtrl::StartDownload() {
    DownloadManager::StartDownload(kLegacyBundle);
}

void LegacyCollectionEventButtonCtrl::NeedDownloadEvent() {
    EventBundleButton::NeedDownloadEvent();
    object().setLocalScale(Vector3::one());
}

void LegacyCollectionEventButtonCtrl::EventReady() {
    EventBundleButton::EventReady();
    UpdateNotice();
}

bool LegacyCollectionEventButtonCtrl::IsReady() {
    // Being cached isn't enough; GetWWW has to yield something for the bundle too.
    return DownloadManager::IsBundleCached(kLegacyBundle) && DownloadManager::GetWWW(kLegacyBundle);
}

DESCRIBE(LegacyCollectionEventButtonCtrl, EventBundleButton) {
    FIELDS(notiNew);
}

}  // namespace QProject

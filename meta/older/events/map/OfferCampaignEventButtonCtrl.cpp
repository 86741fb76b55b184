/*
 * Two buttons for the offer campaign on top of the base's download states. The first ignores
 * clicks and shows the name, the time left and a notice; the second adds the click, shifts a long
 * download text and pulses once the bundle is here. Both use the same UpdateDownloadDone, which
 * loads the atlas and the configuration, turns the button to Ready and refreshes the notice.
 */
#include "meta/older/events/map/OfferCampaignEventButtonCtrl.h"

#include <algorithm>

#include "core/system/ChangeEvents.h"
#include "core/system/EventBundles.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/events/EventStatics.h"
#include "meta/offers/OlderServerOffers.h"
#include "meta/offers/ServerConfigManager.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

EventBundleButton::Event OfferCampaignEventButtonCtrl::GetEvent() const {
    return {"OfferCampaignEvent.qvobj", std::string(EventStatics::offercampaignEventName),
            ServerConfigManager::Offers().offerCampaign.end};
}

void OfferCampaignEventButtonCtrl::StartDownload() {
    QSystem::instance()->eventBundles.LoadOfferCampaignEventBundle();
}

void OfferCampaignEventButtonCtrl::InitFirstUpdate() {
    EventBundleButton::InitFirstUpdate();
    QSystem::instance()->changes.SpecialOfferStatusChange.add(
        this, &OfferCampaignEventButtonCtrl::OfferCampaignStatusChange);
    OfferCampaignStatusChange();
}

void OfferCampaignEventButtonCtrl::OfferCampaignStatusChange() {
    // Depends on the state as well as on the purchase, so it has to be called again after either
    // changes.
    goNoti->setActive(state == EventState::Ready && User().iOfferCampainBuyStatus == 0);
}

void OfferCampaignEventButtonCtrl::UpdateDownloadDone() {
    DownloadEventDone();
    EventReady();
    // Has to follow EventReady, which sets Ready; before that the notice would stay hidden.
    OfferCampaignStatusChange();
    ControlMapHelper::CheckShowBtnOfferCampaignEvent();
}

void OfferCampaignEventButtonCtrl::DownloadEventDone() {
    BundleUtil::LoadUIEventAtlas();
    BundleUtil::LoadDefaultConfig();
}

// --- The button that can be pressed -----------------------------------------------------------------------

void OfferCampaignEventButton::OnClick() {
    if (state == EventState::NeedDownload) DownloadEvent();
}

void OfferCampaignEventButton::DownloadEvent() {
    lbEventName->object().setActive(false);
    EventBundleButton::DownloadEvent();
    // The width depends on the text, so this follows the base call that sets it.
    PlaceDownloadText();
}

void OfferCampaignEventButton::NeedDownloadEvent() {
    EventBundleButton::NeedDownloadEvent();
    // Stopped before the scale is set, or the tween would go on changing it; the pulse may have
    // left the button larger than 1.
    pulse.stop();
    object().setLocalScale(Vector3::one());
    PlaceDownloadText();
}

/// A long text makes room for itself to the left, behind its icon.
void OfferCampaignEventButton::PlaceDownloadText() {
    constexpr int kRoom = 94, kFirst = 9;
    // A width of 120 is 26 over the room: the text goes to 9 - 26 = -17 and the icon to -(60 + 26)
    // = -86. With 80 nothing shifts, and the icon sits at -40.
    const int width = int(lbDownload->preferredWidth()), shift = std::max(width - kRoom, 0);
    const auto placeAt = [](SceneObject& widget, int x) {
        widget.setLocalPosition({float(x), widget.localPosition().y, widget.localPosition().z});
    };
    placeAt(lbDownload->object(), kFirst - shift);
    placeAt(downloadIcon->object(), -(width / 2 + shift));
}

void OfferCampaignEventButton::EventReady() {
    constexpr float kLarge = 1.08f, kSeconds = 0.6f, kIcon = 75;
    OfferCampaignEventButtonCtrl::EventReady();
    eventIcon->box().setSize({kIcon, kIcon});
    pulse = tweenScale(object(), kLarge, kSeconds).loops(-1, Loop::BackAndForth);
}

DESCRIBE(OfferCampaignEventButtonCtrl, EventBundleButton) {
    FIELDS(goNoti);
}
DESCRIBE(OfferCampaignEventButton, OfferCampaignEventButtonCtrl) {}

}  // namespace QProject

#pragma once

#include "engine/tween/Tween.h"
#include "meta/older/events/map/EventBundleButton.h"

namespace QProject {

/// The older campaign of offers. This button only shows the state of its bundle.
class OfferCampaignEventButtonCtrl : public EventBundleButton {
public:
    Handle<SceneObject> goNoti;  ///< set in the template: nothing of the campaign was taken yet

    void OnClick() override {}
    void OfferCampaignStatusChange();
    static void DownloadEventDone();

protected:
    Event GetEvent() const override;
    void StartDownload() override;
    void InitFirstUpdate() override;
    void UpdateDownloadDone() override;
};

/// The same with a click that starts the download, and a pulse once the campaign is there.
class OfferCampaignEventButton : public OfferCampaignEventButtonCtrl {
public:
    void OnClick() override;
    void DownloadEvent() override;
    void NeedDownloadEvent() override;
    void EventReady() override;

private:
    void PlaceDownloadText();
    Tween pulse;
};

}  // namespace QProject

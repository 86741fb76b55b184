#pragma once

#include "engine/tween/Tween.h"
#include "meta/older/events/map/EventBundleButton.h"

namespace QProject {

/// The collection of events gone by.
class LegacyCollectionEventButtonCtrl : public EventBundleButton {
public:
    Handle<Label> notiNew;  ///< set in the template

    void OnClick() override;
    void DownloadEvent() override;
    void NeedDownloadEvent() override;
    void EventReady() override;
    void DownloadEvents();  ///< with those of all other events
    void UpdateNotice();
    static bool IsReady();

    void started() override;
    void enabled() override;
    void disabled() override;

protected:
    Event GetEvent() const override;
    void StartDownload() override;
    void UpdateDownloadDone() override { EventReady(); }

private:
    Tween pulse;
};

}  // namespace QProject

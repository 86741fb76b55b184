#pragma once

#include "meta/liveops/EventLiveOpsController.h"

namespace QProject {

class Download;

/// The live events' icon on the world map. It is there while some event runs; with bundles missing it offers
/// their download, else it opens the list of events.
class EventLiveOpsIconController : public Component {
public:
    // Set in the template.
    Handle<SceneObject> icon;  ///< all that is seen; this object itself stays active
    Handle<Download> download;
    Handle<SceneObject> IconDownload;  ///< the sign that bundles are missing
    Handle<SceneObject> news;          ///< the sign that an event was never opened

    void SetData(EventLiveOpsController::MyState state);
    void DownloadBundle(List<std::string> names);
    void OnClickMe();

    void created() override;
    void enabled() override;

private:
    Routine WatchForNews();
    void ShowNews();
};

}  // namespace QProject

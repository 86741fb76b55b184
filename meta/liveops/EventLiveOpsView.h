#pragma once

#include "ui/navigation/View.h"

namespace QProject {

class EventLiveOpsContent;
class NativeAdsDisplayObject;

/// The list of the live events that run. Each card leads to its event's own screen.
class EventLiveOpsView : public View {
public:
    // Set in the template.
    List<Handle<EventLiveOpsContent>> ListELOContent;  ///< grows with the events; the first is copied
    Handle<NativeAdsDisplayObject> NativeAdsDisplay;
    Handle<SceneObject> NativeAdsContainer;  ///< stands behind the second card

    void created() override;
    void PreRender() override;

private:
    void PlaceAdvert();
    void SlideIn();
};

}  // namespace QProject

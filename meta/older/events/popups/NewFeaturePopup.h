#pragma once

#include "meta/older/OlderController.h"
#include "meta/older/events/GrowingContent.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;

enum class NewFeature : std::int32_t { GunTrial = 0, Endless = 1, EventTrialMission = 2 };

/// Tells of a feature that has opened.
class NewFeaturePopup : public Component {
public:
    // Set in the template.
    Handle<SceneObject> goContent;
    Handle<Label> Tittle, Des, lbGo;
    Handle<QImage> Banner;

    void ShowMe(const Parameters& parameters);
    void HideMe() {}
    void Show(NewFeature feature);
    void Hide();
    void Go() { Hide(); }

private:
    GrowingContent growing;
};

/// Shown with the feature.
class NewFeaturePopupController : public OlderDialogController<NewFeaturePopup> {
public:
    NewFeaturePopupController() : OlderDialogController("Older/Events/NewFeature") {}
};

}  // namespace QProject

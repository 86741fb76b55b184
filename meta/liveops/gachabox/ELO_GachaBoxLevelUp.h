#pragma once

#include "meta/liveops/gachabox/GachaBoxPopup.h"

namespace engine {
class Label;
}

namespace QProject {

/// Tells of a new box level and its odds. Shown with the level before and the new one.
class ELO_GachaBoxLevelUp : public GachaBoxPopup {
public:
    // Set in the template. The odds go from common to mythical.
    Handle<engine::Label> txtLevelBeforeValue, txtLevelAfterValue;
    List<Handle<engine::Label>> txtProbabilityBefore, txtProbabilityAfter;

    void Show() override;
};

}  // namespace QProject

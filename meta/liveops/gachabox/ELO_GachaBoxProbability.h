#pragma once

#include "meta/liveops/gachabox/GachaBoxPopup.h"

namespace engine {
class Label;
}

namespace QProject {

/// The odds at the player's box level.
class ELO_GachaBoxProbability : public GachaBoxPopup {
public:
    // Set in the template.
    Handle<engine::Label> txtCommonValue, txtUncommonValue, txtRareValue, txtLegendaryValue, txtMythicalValue;
    Handle<engine::Label> txtLevel;

    void Show() override;
};

}  // namespace QProject

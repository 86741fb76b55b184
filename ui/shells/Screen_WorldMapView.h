#pragma once

#include "ui/navigation/BaseView.h"

namespace QProject {

class Screen_WorldMapView : public BaseView {
public:
    /// Draws the player's name and picture anew when they have changed.
    bool OnEvent(const Wrenkit::UI::UIEvent& event) override;
    void enabled() override;  ///< they may have changed while it was hidden
};

}  // namespace QProject

#pragma once

#include "ui/dialogs/GuiController.h"

namespace QProject {

/// Stands for the result among the older screens. It ends on arrival at the map.
class UIResultControl : public GuiController {
public:
    UIResultControl();
    void Show(const Parameters& parameters) override;
};

}  // namespace QProject

#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "ui/dialogs/GuiController.h"

namespace QProject {

/// Lets a developer see how a time is written.
class CaptureUIController : public GuiController {
public:
    float val = 66.45f;  ///< seconds
    std::string test() const;
};

}  // namespace QProject

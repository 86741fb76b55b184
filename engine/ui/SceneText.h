#pragma once

#include <string>

#include "engine/ui/Label.h"

namespace engine {

/// A text that stands in the scene, on an object without a screen around it. It has all that a label has; its
/// box is measured in scene units, and ten units of font size are one of them. It is drawn over the scene and
/// never covered by it.
class SceneText : public Label {
public:
    std::string sortingLayer = "Default";
    int sortingOrder = 0;

    void enabled() override;
    void late() override;  ///< layer and order may be changed at any time

protected:
    float fontUnit() const override { return 0.1f; }
};

}  // namespace engine

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/Pointer.h"

namespace QProject {

/// A box that each click checks or clears.
class UICheckBox : public Component, public ClickHandler {
public:
    bool isChecked = false;
    Handle<Image> CheckSprite;  ///< the mark; may be missing

    bool IsCheck() const { return isChecked; }
    void Check(bool checked);
    void OnClick() { Check(!isChecked); }

    void started() override { Check(isChecked); }
    void pointerClick(const PointerEvent&) override { OnClick(); }
};

}  // namespace QProject

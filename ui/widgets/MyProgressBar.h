#pragma once

#include "core/Game.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/object/Component.h"

namespace QProject {

/// A bar of sprites in the scene. With a `target`, that one's material cuts it by the red of its colour;
/// without, `fore` is scaled.
class MyProgressBar : public Component {
public:
    // Set in the template.
    bool UseCustomOrder = true;  ///< it orders its sprites itself
    Handle<SpriteRenderer> back, fore, behit, thumb;
    Color fillTarget = Color::white();  ///< only its alpha is kept
    Handle<SpriteRenderer> target;
    Handle<SpriteRenderer> bonus;  ///< shows what lies beyond `fix_value`
    float fix_value = 1;

    float value() const { return Value; }  ///< from 0 to 1
    void SetValue(float value);
    void Begin() { SetValue(1); }
    void SetOrder(int behitOrder, int foreOrder, int backOrder);

    void created() override;

private:
    float Value = 0;
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "core/definitions/EffectID.h"
#include "engine/object/Component.h"

namespace QProject {

/// Lets a slider click while it is dragged.
class SoundProcssBar : public Component {
public:
    float soundLenghtTime = 0.3f;  ///< seconds from a move to its click
    EffectID soundName = EffectID::ClickNormal;

    void OnSliderChange() { checkSliding = true; }
    void frame() override;

private:
    bool checkSliding = false;  ///< a click is due
    float countTime = 0;        ///< seconds since then
};

}  // namespace QProject

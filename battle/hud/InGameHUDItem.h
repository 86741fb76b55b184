#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// A panel of the battle's HUD; see InGameHUD.
class InGameHUDItem : public Component {
public:
    virtual void Hide() { object().setActive(false); }
    virtual void Show() { object().setActive(true); }
};

}  // namespace QProject

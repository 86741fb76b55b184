#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/math/Vector2.h"
#include "engine/object/Component.h"

namespace QProject {

/// A control of the HUD in its two looks: large as its template has it for fingers, or small at the edge with
/// its key beside it while mouse and keys are in use. InputManager has the keys.
class KeyedButton : public Component {
public:
    // Authored.
    std::string key;     ///< as it is shown; empty: none
    Vector2 place;       ///< of the small look, from its anchor and for the right hand
    float width = 72;    ///< of the small look
    std::string button;  ///< a child that may be hidden, and the key with it

    void started() override;
    void late() override;

private:
    void MakeCap();
    void SetSmall(bool small);

    Handle<SceneObject> cap;  ///< shows the key
    Vector2 largePlace;
    bool isSmall = false;
};

}  // namespace QProject

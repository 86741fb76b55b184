#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class TextField;
}  // namespace engine

namespace QProject {

/// Asks for the name under which the player joins the older raid.
class PlayerNameUI : public Component {
public:
    // Set in the template.
    int minLength = 0, maxLength = 0;  ///< in characters
    Handle<TextField> input;

    void Init() {}
    bool CheckName();  ///< and makes it the player's, if it will do
    bool TakeName();   ///< the same, without a word when it won't
    void ShowError();
};

}  // namespace QProject

#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// Tells of an error in a battle. When the connection is lost, the battle stands still until the player
/// leaves.
class DialogError : public Component {
public:
    Handle<Label> titleLb, connentLb;  ///< set in the template

    void ShowMe(const std::string& title, const std::string& content);
    void HideMe() { object().setActive(false); }
    void BtnCancel();

private:
    bool isDisconnect = false;
};

}  // namespace QProject

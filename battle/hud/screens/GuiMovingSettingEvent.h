#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Toggle;
}  // namespace engine

namespace QProject {

/// Lets the player choose how the aim is smoothed.
class GuiMovingSettingEvent : public Component {
public:
    Handle<Toggle> cbType1, cbType2, cbType3;  ///< authored

    void started() override;
    void OnClick(const std::string& widget);  ///< by its name

private:
    void Confirm();
};

}  // namespace QProject

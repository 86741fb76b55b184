#pragma once

#include <functional>
#include <string>

#include "core/Game.h"
#include "core/definitions/DamageType.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

/// A badge that names the set of skins with the same skill, and says how many of them the player owns. It
/// hides for what belongs to no set.
class SkillSetButton : public Component {
public:
    void Check(const std::string& gunName, int skinId);
    void Check(int gloveId);
    void Show(DamageType skill);
    void Hide() { object().setActive(false); }
    void Setup(std::function<void()> action) { onClick = std::move(action); }
    void ShowPopup();
    void ShowHelp() { ShowPopup(); }

    // Set in the template.
    Handle<engine::Label> skillsetTxt, amountTxt;
    Handle<engine::Label> skillsetLb, amountLb;  ///< in their place on older screens, with other colour marks
    Handle<SceneObject> openObject;              ///< the set has begun to work

private:
    void Examine(DamageType skill);

    std::function<void()> onClick;
};

}  // namespace QProject

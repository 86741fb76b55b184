#pragma once

#include <functional>

#include <optional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace QProject {

/// The hand that points at what the player shall touch. It becomes a part of that.
class TutorialHand : public Component {
public:
    /// A hidden hand below that object; with a size, as that share of its picture's.
    static Handle<TutorialHand> Create(SceneObject& parent, std::optional<float> size = {});

    void PlayAnimY(const Handle<SceneObject>& target);  ///< moves up and down above or below it
    /// Moves to and fro beside it, on the side of the panel's middle unless it shall be the left one.
    void PlayAnimX(const Handle<SceneObject>& target, const Handle<SceneObject>& panel, bool forceLeft);

    std::function<bool()> JumpEvent;  ///< for its screen, which asks whether it shall move on

    void frame() override;  ///< it gives way to the narrator

private:
    void Point(const Handle<SceneObject>& target, const Vector3& side, float turned, const Vector3& scale);

    Tween moving;
};

}  // namespace QProject

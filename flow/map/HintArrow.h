#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Box;
}

namespace QProject {

/// Points at what the player might want to press, until the next touch. There is one for all screens:
/// `GUIManager::hintArrow`. Who shows a hint remembers it in the player's `listHintTriggered`.
class HintArrow : public Component {
public:
    enum class Side : std::int32_t { Left = 0, Up = 1, Right = 2, Down = 3, None = 4 };

    Handle<Box> _arrow;  ///< authored; its picture points upwards

    // False, and nothing happens, while it points at something.
    /// So far away from that side of it; on the target itself without a side.
    bool ShowHint(const Box& target, Side side, int offset);
    bool ShowHint2(const Box& target, float angle);  ///< in that direction, in degrees
    void Hide();
    void TweenEffect(const Vector3& from, const Vector3& to);  ///< it swings between these places

    void frame() override;

private:
    bool Start(const Box& target, float angle, const Vector3& way);
    Routine Place(float angle, Vector3 way);

    Handle<SceneObject> _rectTarget;
    bool _isShow = false;
    Tween _arrowTweener;
};

}  // namespace QProject

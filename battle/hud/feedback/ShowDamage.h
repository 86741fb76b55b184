#pragma once

#include <optional>

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/math/Rect.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace QProject {

class IShowDmgTarget;
enum class DamageType : std::int32_t;

/// One number that rises from a hit. It keeps to the point that was hit, wherever the player turns.
class ShowDamage : public Component {
public:
    // Authored. Lengths are those of the screen; the curves run over the number's life, from 0 to 1.
    float MoveYMul = 110, MoveXMul = 45;  ///< how far it rises, and drifts at most
    float offsetY = 30;                   ///< where it begins, above the point
    float timeHide = 0.9f;                ///< seconds
    Curve scaleCurve, alphaCurve, moveYVecCurve;
    Curve _movingCurve;        ///< of its way to a target, over that time
    float _movingTime = 0.6f;  ///< seconds
    Handle<Label> text, shadow;
    List<Handle<Label>> rim;              ///< dark copies around it, for bright walls
    Handle<SceneObject> _go_BlockDamage;  ///< in place of a number: the hit was blocked

    struct Look {
        float scale = 1;
        float rise = 1;
    };
    /// With a moving target it doesn't rise, but flies to where that widget is now.
    void Init(const std::string& shownText, DamageType type, const Look& look,
              const Handle<IShowDmgTarget>& target, const Vector3& point, float offsetX,
              const Handle<SceneObject>& movingTarget = nullptr);
    void UpdateTextPosition();  ///< one frame of that flight

    Rect Bounds() const;       ///< of its digits, on the screen
    float Lift(float height);  ///< out of another one's way; answers by how much in all

    void frame() override;

private:
    void ShowShare(float share);

    std::optional<Vector3> _movingTargetPosition;  ///< none: it rises
    Vector3 _startPosition;
    bool isOnScreen = false;  ///< it rises from a place on the screen, not from one in the scene
    Vector3 origin;
    Vector3 offset;
    Look look;
    float counter = 0, lifetime = 0;
    float drift = 0;
    float lifted = 0;
    Vector2 digits;  ///< size of its text, unscaled
};

}  // namespace QProject

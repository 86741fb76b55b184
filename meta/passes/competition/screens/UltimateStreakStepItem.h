#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// A step of the ultimate streak's ladder. Players stand anywhere in its area.
class UltimateStreakStepItem : public Component {
public:
    static constexpr float SHINE_LENGTH = 150, SHINE_TIME = 3;

    /// Set in the template: its scale is the size of the area; that in height also the size of who stands in
    /// it.
    Handle<SceneObject> _range;

    /// So many places, which are then given out from the back to the front.
    void InitRandomPos(int amount);
    Vector3 RandomPosInRange();
    float GetLocalScale() const;

    // A passed step lies lower.
    void SetStepPass();
    void DoShineAnim();
    void ResetState();

    void created() override;

private:
    Vector3 AnyPlace() const;
    Vector3 PassedPos() const;

    List<Vector3> sortedRandomPos;
    Vector3 startPos;
};

}  // namespace QProject

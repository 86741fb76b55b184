#pragma once

#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/object/Component.h"

namespace engine {
class LineRenderer;
class Path;
}  // namespace engine

namespace QProject {

/// Where a zombie's weapon aims on its target: a little to the right, the next time a little to the left.
struct AimInTurn {
    int count = 0;
    Vector3 Next(const SceneObject& target) {
        return target.toWorld({count++ % 2 == 0 ? 0.1f : -0.1f, 0, -0.1f});
    }
};

/// The arc of a taser: it grows for a quarter of its time, holds, and fades in the last quarter.
class Taser_Light : public Component {
public:
    // Authored.
    Handle<LineRenderer> lineRenderer;
    Handle<SceneObject> Glow;  ///< at its tip
    Handle<Path> spline;       ///< of four nodes
    float interval = 0.1f;     ///< share of its length between two points of the line
    float TimePlay = 1;        ///< seconds
    /// Over its time, as shares of its length: its height, and where the two middle nodes are.
    Curve verticalMutiply, pos1Bias, pos2Bias;

    Vector3 des, curDes;  ///< where it aims, and its tip

    void Play(const Handle<SceneObject>& aim);
    void late() override;

private:
    enum class MyState { Idle, Start, Growing, Holding, Fading };

    void Grow();
    void Fade();
    void Calcular(float time);  ///< draws it
    void SetFaded(float share);

    MyState myState = MyState::Idle;
    Handle<SceneObject> target;
    float counter = 0;
};

}  // namespace QProject

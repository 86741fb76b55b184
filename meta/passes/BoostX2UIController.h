#pragma once

#include "core/Game.h"
#include "core/definitions/BoostType.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
class Label;
}  // namespace engine

namespace QProject {

/// The boosts for more cash and more points. On the screen before a battle it shows those that run.
class BoostX2UIController : public Component {
public:
    // Points that a boost adds to a score; at least 1.
    static int GetBoostBonus(int score, float rate);
    static int GetBoostBonus(int score, BoostType boost);

    // Set in the template.
    Handle<Box> _bgRect;
    Handle<SceneObject> _goX2Cash, _goX2Point;
    Handle<Label> _txtTimeX2Cash, _txtTimeX2Point, _txtX2CashValue, _txtX2PointValue;

    void CheckBoosters();
    void ShowToolTipX2Cash();
    void ShowToolTipX2Point();

    void frame() override { ShowRunning(); }

private:
    void ShowRunning();
    void UpdateBGSize(int count);
};

}  // namespace QProject

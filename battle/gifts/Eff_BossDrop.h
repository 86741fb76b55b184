#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
class SpriteRenderer;
}  // namespace engine

namespace QProject {

/// Coins and their number in the scene. They fall from above or just lie there, then rise and fade.
class Eff_BossDrop : public Component {
public:
    // Authored.
    Handle<Label> valueText;
    Handle<SpriteRenderer> image;
    std::string spriteName;            ///< of the coins
    float TimeMove = 0.5f;             ///< seconds of the fall
    float disappearTime = 1;           ///< seconds of the rise
    Curve AlphaCurve, DisappearCurve;  ///< over that time
    float disappearSpeedY = 1;         ///< metres in a second, times the curve

    void SetInitPosition(const Vector3& origin, const std::string& value);  ///< it falls from above there
    void Setvalue(const std::string& value);                                ///< "1" is not written

    void enabled() override;
    void frame() override;

private:
    void SetAlpha(float alpha);
    void FacePlayer();

    Vector3 Origin, Destination;  ///< of the fall
    bool isMoving = false;        ///< it falls
    float timeMove = 0;           ///< seconds of the fall, then of the rise
};

}  // namespace QProject

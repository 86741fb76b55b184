/*
 * Draws a lightning bolt between two points, as a thin jagged line or a thick core. The static
 * StartAction finds the bolt inside an effect; the other one places it, sets its ends and calls
 * Play. Play picks the look by length, finds the corners and draws, and can be called again for a
 * new shape between the same ends.
 */
#include "battle/effects/LighttingEffect.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"

namespace QProject {

void LighttingEffect::StartAction(const SceneObject& effect, const Vector3& begin, const Vector3& end,
                                  bool haveCore) {
    if (const auto bolt = effect.componentBelow<LighttingEffect>()) bolt->StartAction(begin, end, haveCore);
}

void LighttingEffect::StartAction(const Vector3& begin, const Vector3& end, bool haveCore) {
    constexpr float kTilt = -15;  // degrees
    const Handle<QSystem> system = QSystem::instance();
    const Handle<PlayerController> player = system ? system->state.player : nullptr;
    // Each link may be missing, without a system, a player or a gun; the bolt then keeps the
    // rotation it had.
    const Handle<SceneObject> muzzle = player && player->gun ? player->gun->OBFire() : nullptr;
    object().setPosition(begin);
    if (muzzle) object().setRotation(muzzle->rotation() * Quaternion::angleAxis(kTilt, -Vector3::right()));
    object().setLocalScale(Vector3::one());
    Begin(begin, end);
    // Has to be set before Play, which chooses material, width and corners by it.
    HaveCore = haveCore;
    Play();
}

void LighttingEffect::Play() {
    constexpr float kFinest = 2;
    // A bolt through a chain of points skips ChooseLook, so it keeps the material, width and
    // displacement set earlier.
    if (!PosChain.empty()) {
        FindCorners(kFinest, 1);
        return Draw(1);
    }
    const float length = distance(BeginPos, EndPos);
    const float glowScale = ChooseLook(length);
    // 10 metres give 0.17, 30 give 0.3, and from 40 on it stays at 0.4.
    FindCorners(kFinest, std::clamp(length / 100, 0.17f, 0.4f));  // long bolts swing wider
    if (HaveCore) StraightenStart();
    Draw(glowScale);
}

/// Answers how large its glow is.
float LighttingEffect::ChooseLook(float length) {
    constexpr float kShort = 10;  // metres
    const bool isShort = length <= kShort;
    if (const Handle<Material> material = HaveCore ? _coreMat : _smallMat)
        LightingMesh->setMaterial(material);
    LightingMesh->width = HaveCore ? 1 : 0.1f;
    GlowColor.a = HaveCore ? 0.75f : 0.5f;
    // At 40 metres a core gets 8 and a thin bolt 26, cut down from 26.7.
    TotalDisplace =
        int(HaveCore ? std::clamp(length / 5, 5.0f, 10.0f) : std::clamp(length / 1.5f, 25.0f, 45.0f));
    if (HaveCore) return isShort ? 0.5f : 1;
    return isShort ? 0.4f : 0.6f;
}

/// The core leaves the gun in a straight line.
void LighttingEffect::StraightenStart() {
    if (TempVectorDic.size() < 2) return;
    const Vector3 first = TempVectorDic[0], second = TempVectorDic[1];
    // Each point goes in at index 1 and pushes the earlier ones back, so the falling shares end up
    // in rising order: first, 0.1, 0.2, 0.3, second.
    for (const float share : {0.3f, 0.2f, 0.1f}) TempVectorDic.insert(1, mix(first, second, share));
}

void LighttingEffect::RenewColors() {
    constexpr float kFadesIn = 0.2f;  // metres from the gun
    // Ends 2 metres apart give 0.1. The lower bound on the distance keeps the share at 1 or less
    // and avoids dividing by zero when the ends meet.
    const float share = kFadesIn / std::max(distance(BeginPos, EndPos), kFadesIn);
    // Alpha rises from 0 at the gun to 1 at the share, then holds to the end.
    LightingMesh->gradient = Gradient({{BeginColor, 0}, {Endcolor, 1}}, {{0, 0}, {1, share}, {1, 1}});
}

DESCRIBE(LighttingEffect, Bolt) {
    FIELDS(_smallMat, _coreMat);
}

}  // namespace QProject

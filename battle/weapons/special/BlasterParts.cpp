/*
 * Small visual parts of the blaster, each driven by a call from outside and none with a frame step
 * of its own. They switch charge lights and a glow, fit a trail's life to the distance ahead, and
 * draw a line between two points.
 */
#include "battle/weapons/special/BlasterParts.h"

#include <algorithm>

#include "battle/effects/DestroyThisTimed.h"
#include "battle/hud/MainUIEvent.h"
#include "battle/hud/aim/TargetPanel.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"

namespace QProject {

void BlasterSignalLight::SetSignal(int count) {
    constexpr EffectID kSounds[] = {EffectID::Blaster_Light1, EffectID::Blaster_Light2,
                                    EffectID::Blaster_Light3};
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    const Handle<SceneObject> border = hud && hud->targetPanel ? hud->targetPanel->SpecialBorder : nullptr;
    for (int i = 0; i < Lights.size(); ++i) {
        // A count of 2 lights the first two and puts out the rest, on the gun and around the
        // crosshair alike.
        const bool isOn = i < count;
        // Sounds only for a light that was off, so repeating the same count stays silent.
        if (isOn && Lights[i] && !Lights[i]->isActiveSelf()) {
            SoundManager::PlayAudio2D(kSounds[i < 3 ? i : 0]);
            SoundManager::PlayAudio2D(EffectID::Blaster_ZB_BehitNormal);
        }
        if (Lights[i]) Lights[i]->setActive(isOn);
        if (border && i < border->childCount()) border->child(i)->setActive(isOn);
    }
}

void BlasterXDamageConvergence::SetActiveObj(bool on) {
    if (Target) Target->setActive(on);
}

void BlasterNormalTrail::SetDestination(const Vector3& destination) {
    constexpr float kReach = 250, kMetres = 5;
    const Vector3 start = object().position();
    const std::optional<RayHit> hit = physics().ray(start, destination - start, kReach, ~LayerMask{0});
    if (!hit) return;
    // With the default values a hit at 20 metres gives (4 - 0.5) * 5 = 17.5 seconds, and one
    // nearer than 2.5 metres gives zero. When nothing is hit, the lifetimes stay as they were.
    const float lifetime = std::max((hit->distance / kMetres - Offset) * MultiTime, 0.0f);
    if (Particle) Particle->lifetime = lifetime;
    if (Autodestroy) Autodestroy->ChangeDestroyTime(lifetime);
}

void BlasterDebug::DrawDebug(const Vector3& start, const Vector3& end) {
    if (Line) Line->setPoints({start, end});
}

DESCRIBE(BlasterSignalLight, Component) {
    FIELDS(Lights);
}
DESCRIBE(BlasterXDamageConvergence, Component) {
    FIELDS(Target);
}
DESCRIBE(BlasterNormalTrail, Component) {
    FIELDS(MultiTime, Offset, Particle, Autodestroy);
}
DESCRIBE(BlasterDebug, Component) {
    FIELDS(Line);
}

}  // namespace QProject

/*
 * Moves a coin effect through two phases, a fall and then a rise in which it fades.
 * SetInitPosition starts with the fall, while Setvalue alone goes straight to the rise. Both
 * phases share timeMove, which returns to zero between them.
 */
#include "battle/gifts/Eff_BossDrop.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/ammunition/HandleKey.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void Eff_BossDrop::enabled() {
    // Undoes what an earlier showing left behind, above all the faded alpha.
    isMoving = false;
    if (image) image->sprite = GUIManager::GetSpriteBase(spriteName);
    SetAlpha(1);
}

void Eff_BossDrop::SetInitPosition(const Vector3& origin, const std::string& value) {
    constexpr float kHeight = 3, kScatter = 2;  // metres
    Origin = origin + Vector3::up() * kHeight;
    // The landing point comes from the object's present place, so it has to be positioned before
    // this call. The scatter is up to 2 metres each way along x and z.
    Destination = object().position();
    Destination.x += sharedRandom().range(-kScatter, kScatter);
    Destination.z += sharedRandom().range(-kScatter, kScatter);
    isMoving = true;
    Setvalue(value);
}

void Eff_BossDrop::Setvalue(const std::string& value) {
    timeMove = 0;
    if (valueText) valueText->setText(value == "1" ? "" : value);
    FacePlayer();
}

void Eff_BossDrop::frame() {
    const float delta = TimeScaleManager::ScaleDeltaTime();
    timeMove += delta;
    if (isMoving) {
        object().setPosition(lerp(Origin, Destination, std::min(timeMove / TimeMove, 1.0f)));
        isMoving = timeMove <= TimeMove;
        // The rise measures its share from zero; without this it would begin partly faded.
        if (!isMoving) timeMove = 0;
    } else {
        const float share = timeMove / disappearTime;
        // The curve scales the speed, not the height, so the path is the sum over the frames.
        object().setPosition(object().position() +
                             Vector3::up() * (DisappearCurve.evaluate(share) * disappearSpeedY * delta));
        SetAlpha(AlphaCurve.evaluate(share));
    }
    FacePlayer();
}

void Eff_BossDrop::SetAlpha(float alpha) {
    if (image) image->color.a = alpha;
    if (valueText) valueText->setAlpha(alpha);
}

/// A text is read along its object's forward axis.
void Eff_BossDrop::FacePlayer() {
    // Points away from the player, so the text isn't mirrored for them.
    if (const Handle<PlayerController> player = QSystem::instance()->state.player)
        object().setRotation(Quaternion::lookRotation(object().position() - player->object().position()));
}

DESCRIBE(Eff_BossDrop, Component) {
    FIELDS(valueText, image, spriteName, TimeMove, disappearTime, AlphaCurve, DisappearCurve,
           disappearSpeedY);
}

}  // namespace QProject

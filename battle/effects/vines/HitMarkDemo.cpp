/*
 * While the space key is held, shots go out along the camera's view at intervals, and each one
 * that strikes something moves one of a ring of anchors to the point struck. Once a frame the
 * anchors' places and remaining life are written into a one-row texture that the body's material
 * reads. Hits are ignored until DichBit has started, since its lists and texture are made there.
 * The two other components stand apart: one turns the view with the mouse, the other raises
 * animated pieces.
 */
#include "battle/effects/vines/HitMarkDemo.h"

#include "core/TimeScaleManager.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Texture.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Physics.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/Image.h"

namespace QProject {

void DichBit::started() {
    for (const Handle<SceneObject>& anchor : listPos) {
        anchor->setLocalPosition(anchor->position());
        // Marks begin with their full life, so the anchors count as fresh marks before anything
        // has been hit.
        localAlpha.add(duration);
        if (parSource)
            listPars.add(world().copy(parSource->object(), &object())->component<ParticleSystem>());
    }
    auto row =
        std::make_unique<Texture>(listPos.size(), 1, std::vector<Color32>(std::size_t(listPos.size())));
    // Each pixel is a record of its own; smaller mip levels would average neighbouring marks.
    row->repeats = row->hasMipMaps = false;
    posTexture = static_cast<Texture*>(&assets().keep(std::move(row), "Marks"));
    skinnedMesh->values.set("_posTexture", posTexture);
    if (debugImage) debugImage->texture = posTexture;
}

void DichBit::frame() {
    // One bit for each part: all five give 31, and without handL it is 23.
    const int result = head * 16 + handL * 8 + handR * 4 + legL * 2 + legR;
    if (const Handle<Material> material = skinnedMesh->sharedMaterial()) material->set("_SetPart", result);
    skinnedMesh->values.set("_posCount", listPos.size());
    Color32* pixels = posTexture->edit();
    for (int i = 0; i < listPos.size(); ++i) {
        if (localAlpha[i] > 0) localAlpha[i] -= TimeScaleManager::ScaleDeltaTime();
        const Vector3 around = listPos[i]->position() - skinnedMesh->object().position();
        // Maps -kReach..kReach to 0..1: an offset of 1 becomes (0.5 + 1) / 2 = 0.75. The offset is
        // along world axes, as the body's rotation is not taken out.
        const Vector3 share = (around / kReach + Vector3::one()) / 2;
        pixels[i] = Color32(Color{share.x, share.y, share.z, localAlpha[i] / duration});
    }
    posTexture->edited();
}

void DichBit::Hit(const Handle<SceneObject>& part, const Vector3& point) {
    if (localAlpha.empty()) return;
    // Parented first, then placed in the world, so the mark sits on the point and afterwards moves
    // with the part.
    listPos[next]->setParent(part);
    listPos[next]->setPosition(point);
    if (!listPars.empty()) {
        listPars[next]->object().setPosition(point);
        listPars[next]->play();
    }
    localAlpha[next] = duration;
    // With three anchors the fourth hit takes over the first one's.
    next = (next + 1) % listPos.size();
}

void DichBit::destroyed() {
    assets().unload(posTexture);
}

void CameraRaycaster::frame() {
    // A press starts a full interval, so the first shot comes after it, not at once.
    if (input().wentDown(Key::Space)) countdown = fps;
    if (!input().isDown(Key::Space)) return;
    countdown -= TimeScaleManager::ScaleDeltaTime();
    if (countdown > 0) return;
    countdown = fps;
    Shoot();
}

void CameraRaycaster::Shoot() {
    if (gunSound) gunSound->play();
    const SceneObject& eye = mainCamera()->object();
    const std::optional<RayHit> hit = physics().ray(eye.position(), eye.forward(), rayLength, layerMask);
    if (!hit) return log::info("No hit");
    log::info(format("Raycast hit: {0}", hit->object->name()));
    log::info(format("Hit point: ({0:F2}, {1:F2}, {2:F2})", hit->point.x, hit->point.y, hit->point.z));
    dichBit->Hit(hit->object, hit->point);
}

void CameraControllerDemo::started() {
    input().lockCursor(true);
    // Brings the angle into a signed range: 350 becomes -10. Unsigned, the clamp in frame() would
    // throw it to 90.
    pitch = deltaAngle(0, object().localEulerAngles().x);
    yaw = object().localEulerAngles().y;
}

void CameraControllerDemo::frame() {
    constexpr float kOfPixel = 0.1f;
    if (!input().isMouseButtonDown(0)) return;
    const Vector2 turn =
        input().mouseMovement() * (kOfPixel * sensitivity * TimeScaleManager::ScaleDeltaTime());
    pitch = clamp(pitch - turn.y, -90.0f, 90.0f);
    yaw += turn.x;
    object().setLocalEulerAngles({pitch, yaw, 0});
    if (playerBody) playerBody->turn({0, turn.x, 0});
}

void RemapExplosionPosition::Reset() {
    if (const Handle<Animator> animator = object().component<Animator>()) animator->rebind();
}

void RemapExplosionPosition::late() {
    // The move is relative, so it relies on the clip setting the pieces anew each frame; otherwise
    // the lift would add up.
    for (const Handle<SceneObject>& piece : animObjs) piece->move({0, heightOffset * time, 0}, Axes::World);
}

DESCRIBE(DichBit, Component) {
    FIELDS(skinnedMesh, listPos, parSource, debugImage, duration, head, handL, handR, legL, legR);
}
DESCRIBE(CameraRaycaster, Component) {
    FIELDS(dichBit, gunSound, fps, rayLength, layerMask);
}
DESCRIBE(CameraControllerDemo, Component) {
    FIELDS(sensitivity, playerBody);
}
DESCRIBE(RemapExplosionPosition, Component) {
    FIELDS(animObjs, heightOffset, time);
    OPERATIONS(Reset);
}

}  // namespace QProject

/*
 * Keeps one stage per session for the boxes of live events. Play shows one box of the list and
 * hands it the reward that ELOGachaBoxController holds at that moment, so the reward must be set
 * there beforehand. Opening is left to the box itself. The cards' stage shrinks this one and puts
 * out its light when enabled, and Play reverses that.
 */
#include "meta/cards/opening/BoxGacha3DGunSkin.h"

#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "meta/cards/opening/BoxGacha3DController.h"
#include "meta/liveops/ELOGachaBoxController.h"
#include "meta/liveops/gachabox/ELO_Box3D.h"

namespace QProject {

Handle<BoxGacha3DGunSkin> BoxGacha3DGunSkin::Instance() {
    // A reference, so that the new stage is stored in the session's state.
    Handle<BoxGacha3DGunSkin>& stage = sessionState<Staged>()._instance;
    if (!stage) {
        stage = world()
                    .copy(load<SceneObject>("Prefab/System/BoxGacha3DGunSkin"), QSystem::instance()->object())
                    ->component<BoxGacha3DGunSkin>();
    }
    return stage;
}

void BoxGacha3DGunSkin::Play(int boxIndex) {
    FitToScreen();
    object().setActive(true);
    // There may be no cards' stage yet.
    if (const auto cards = BoxGacha3DController::Instance()) cards->Hide();
    object().setLocalScale(Vector3::one());
    DirLight->setEnabled(true);
    animator->rebind();
    for (int i = 0; i < boxes3D.size(); ++i) {
        boxes3D[i]->object().setActive(i == boxIndex);
        // An index outside the list turns all boxes off and leaves `box3D` as it was.
        if (i == boxIndex) box3D = boxes3D[i];
    }
    const ELOGachaBoxController::Shown& rewards = ELOGachaBoxController::shown();
    box3D->SetItem(rewards.CurReward, rewards.PicName);
}

void BoxGacha3DGunSkin::OpenBox() {
    box3D->OpenBox();
}

void BoxGacha3DGunSkin::SetBoxState(BoxState state) {
    boxState = state;
    // Reset alone acts on the box; the other states are just recorded.
    if (state == BoxState::Reset) box3D->ResetAll();
}

void BoxGacha3DGunSkin::OnHitGround() {
    hitGroundParticle->play();
    SoundManager::PlayAudio2D(EffectID::BoxHitGround);
}

DESCRIBE(BoxGacha3DGunSkin, GachaStage) {
    FIELDS(box3D, boxes3D, DirLight, hitGroundParticle);
    OPERATIONS(SetBoxState, OnHitGround);
}

}  // namespace QProject

/*
 * Ties a root in the scene to a zombie and runs three states for it: idle, charging its armour,
 * and broken. created() builds the state machine and hides the root, so it has to run before
 * AttachRovivu, which shows the root and starts the idle state. From then on frame() drives the
 * states, while bullet hits arrive separately through OnBulletHit and count only during charging.
 * The two paths share dam, which a hit sets and the charging state fades.
 */
#include "zombies/kinds/special/QueenRootBase.h"

#include "battle/effects/ParticleEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/Rope.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/GunEvents.h"
#include "config/missions/ConfigBattle.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/MissionList.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/Protector.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

Handle<QueenRootBase> QueenRootBase::OfBattle() {
    const auto named = [](std::string_view name) {
        const Handle<SceneObject> root = world().find(name);
        return root ? root->component<QueenRootBase>() : nullptr;
    };
    // A boss text of "2" looks for "queen_root (2)". No battle, or text that is not a number,
    // gives -1 and goes straight to the plain name, as does a numbered root that is not in the
    // scene. The result is null when that one is missing too.
    const Shared<BattleConfig> battle = QSystem::instance()->missions.GetCurBattleSelect();
    const int number = battle ? parseOr(battle->bossStr, -1) : -1;
    const Handle<QueenRootBase> own = number >= 0 ? named(format("queen_root ({0})", number)) : nullptr;
    return own ? own : named("queen_root");
}

void QueenRootBase::created() {
    sm = Shared<StateMachine>::make(this);
    sm->RegisterState(STATE_IDLE, [this](StateMachine&, Phase phase) { Idle(phase); });
    sm->RegisterState(STATE_CHARGING, [this](StateMachine&, Phase phase) { Charging(phase); });
    sm->RegisterState(STATE_BROKEN, [this](StateMachine&, Phase phase) { Broken(phase); });
    Show(false);
}

void QueenRootBase::frame() {
    // Scaled time makes the flash slow down together with the game. Without a zombie the states
    // must not run, since they use it unchecked.
    if (rovivu) sm->Update(TimeScaleManager::ScaleDeltaTime());
}

void QueenRootBase::AttachRovivu(const Handle<RovivuBase>& zombie) {
    rovivu = zombie;
    Show(true);
    sm->SwitchState(STATE_IDLE);
}

void QueenRootBase::Show(bool isShown) {
    if (rope && rope->object().parent()) rope->object().parent()->setActive(isShown);
    if (part) part->object().setActive(isShown);
}

void QueenRootBase::Glow(bool isOn) {
    if (part) part->values.set("_Emisstion_Color", Color{isOn ? 1.0f : 0, 0, 0, 1});
}

void QueenRootBase::FollowRovivu() {
    if (rope && rope->Head && rovivu->bodyPart)
        rope->Head->object().setPosition(rovivu->bodyPart->object().position());
}

bool QueenRootBase::IsArmored() const {
    return rovivu->protector && rovivu->protector->IsProtected();
}

void QueenRootBase::Idle(Phase phase) {
    if (phase == Phase::Enter) Glow(false);
    if (phase != Phase::Update) return;
    FollowRovivu();
    // With 3000 hit points in all, the root breaks at 1000 or less. This is tested in the idle
    // state alone: a zombie that sinks below a third while charging stays tied until its armour is
    // used up.
    if (rovivu->totalHP >= 3 * rovivu->curTotalHP()) {
        sm->SwitchState(STATE_BROKEN);
    } else if (IsArmored() && !rovivu->isImmune()) {
        sm->SwitchState(STATE_CHARGING);
    }
}

void QueenRootBase::Charging(Phase phase) {
    constexpr float kFade = 5;  // of the flash, in a second
    Glow(phase != Phase::Exit);
    if (phase == Phase::Enter) {
        // In this raid the protector keeps the armour it already has; elsewhere its maximum is
        // raised, tenfold by default.
        const bool isRaid = QSystem::instance()->missiontype() == MissionType::RaidBoss_QV2;
        if (!isRaid) rovivu->protector->SetMaxArmor(rovivu->armor * rootArmorMul);
        dam = 0;
    } else if (phase == Phase::Update) {
        FollowRovivu();
        // A frame of 0.02 seconds leaves 0.9 of the flash. The clamp makes a frame of 0.2 seconds
        // or longer end it at 0 instead of turning it negative.
        dam *= 1 - clamp01(kFade * sm->deltaTime);
        if (part) part->values.set("_Dmged", dam);
        if (!IsArmored()) sm->SwitchState(STATE_IDLE);
    }
}

// No state follows this one; only another AttachRovivu leads out of it. The raised armour goes
// back to the zombie's own value, and the rope's head, no longer placed on the body in each frame,
// is left to physics.
void QueenRootBase::Broken(Phase phase) {
    if (phase != Phase::Enter) return;
    if (rovivu->protector) rovivu->protector->SetMaxArmor(rovivu->armor);
    if (rope && rope->Head) rope->Head->setKinematic(false);
}

void QueenRootBase::OnBulletHit(const BulletHitEvent& event) {
    if (!rovivu || !IsArmored() || !sm->IsCurrentState(STATE_CHARGING)) return;
    // An immune zombie takes no damage through the root either: the shot gives just the effect and
    // the sound, and no flash.
    if (rovivu->isImmune()) {
        if (const auto effects = ParticleEffects::instance())
            effects->HitProtectedRovivu(object(), event.posHit);
        SoundManager::PlayAudio2D(EffectID::TrollProtected);
        return;
    }
    BulletDamage hit;
    hit.player = QSystem::instance()->state.player;
    DamageType rolled = DamageType::Normal;
    // A shot worth 40 costs the zombie 400 with the default factor. The hit is reported at the
    // zombie's upper body, not at the place on the root where the bullet struck.
    hit.damage = hit.player->gun->GetDamage(rolled) * rootArmorMul;
    hit.beHitPart = RovivuPart::BodyUpper;
    hit.pointHit = rovivu->bodyPart->object().position();
    hit.dir = Vector3::forward();
    rovivu->BeHit(hit);
    dam = 1;
}

using PointType = RovivuQueenMovePoint::PointType;
DESCRIBE_ENUM(PointType, Appear, AppearEnd, Move, Attack, ReplicaAppear);

DESCRIBE(RovivuQueenMovePoint, Component) {
    FIELDS(pointType);
}

DESCRIBE(QueenRootBase, Component) {
    FIELDS(movePoints, part, rope, rootArmorMul);
}

}  // namespace QProject

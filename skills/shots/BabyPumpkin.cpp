/*
 * Lets a shot lay a pumpkin between a zombie and the player, which then counts down and explodes
 * in three stages. ActiveBabyPumpkin decides whether a shot may do so, and SpawnBabyPumpkin picks
 * the target and the ground and calls Init. From there Update drives everything: it waits for a
 * zombie or for the time limit, steps through the figures, calls Explode and enters the next stage
 * or despawns.
 */
#include "skills/shots/BabyPumpkin.h"

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Renderer.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/tween/TweenComponent.h"
#include "skills/frame/SkillObject.h"
#include "skills/frame/SkinSkill.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

// Returns a reference into the session's state, so callers can set the handle as well as read it.
// The zombie may have died since, which SpawnBabyPumpkin checks.
Handle<RovivuBase>& BabyPumpkin::lastzombiebehit() {
    struct LastHit {
        Handle<RovivuBase> zombie;
    };
    return sessionState<LastHit>().zombie;
}

// Counts the pumpkins of the whole world, so PumpkinLimit is held against the total and not
// against those of one gun.
int BabyPumpkin::ActivePumpkin() {
    return world().all<BabyPumpkin>().size();
}

Vector3 BabyPumpkin::CorrectPosition(Vector3 oldpos) {
    constexpr float kTooNear = 0.75f;
    // Pushes a draw away from zero: 0.4 becomes 0.7 and -0.4 becomes -0.7. Each axis thus moves by
    // at least half a unit, so the new place is never on top of the old pumpkin.
    const auto apart = [](float drawn) { return (drawn + (drawn > 0 ? 1 : -1)) / 2; };
    for (const Handle<BabyPumpkin>& other : world().all<BabyPumpkin>()) {
        const Vector3 taken = other->object().position();
        if (distance(oldpos, taken) >= kTooNear) continue;
        const Vector2 way = sharedRandom().insideUnitCircle();
        oldpos = taken + Vector3{apart(way.x), 0, apart(way.y)};
    }
    return oldpos;
}

void BabyPumpkin::Init(const Handle<PlayerController>& playerController, double dmg) {
    constexpr float kWaits = 3;
    // Begin comes first because EnterStage leads to ShowFigure, which needs the player.
    Begin(playerController, dmg);
    SoundManager::PlayAudio2D(EffectID::Pumpkin_Laught);
    EnterStage(1);
    // Set once for all three stages. When these 3 seconds are over, a later stage starts its
    // countdown without waiting for a zombie.
    time_explose = SkinShots::Now() + kWaits;
    explose_step = 0;
}

// Takes 1 to 3, since the stage less one is the index into stageColors. The figures stay hidden
// until the countdown reaches them.
void BabyPumpkin::EnterStage(int stage) {
    pumpkinstate = stage;
    will_explose = false;
    ShowFigure(-1);
    tweenScale->reset();
    tweenScale->playForward();
    eff_red->setActive(stage == 1);
    eff_yellow->setActive(stage == 2);
    eff_green->setActive(stage == 3);
    for (const Handle<Renderer>& figure : countdown) figure->setMaterial(stageColors[stage - 1]);
}

void BabyPumpkin::ShowFigure(int figure) {
    for (int i = 0; i < countdown.size(); ++i) {
        countdown[i]->object().setActive(i == figure);
        // Turned away from the player on the level, and again at each step, as the player may have
        // moved.
        countdown[i]->object().setForward((object().position() - player->object().position()).withY(0));
    }
}

void BabyPumpkin::Update(float) {
    constexpr float kNear = 2, kStep = 0.25f;
    constexpr int kFirstFigure = 2, kLastStep = 5, kStages = 3;
    const float now = SkinShots::Now();
    // Once set it stays set for the stage, so a zombie that walks away does not stop the
    // countdown.
    will_explose = will_explose || now > time_explose ||
                   SkinShots::Pool().IsRovivuNearThisPos(object().position(), kNear);
    if (!will_explose || now <= explose_update_time) return;
    explose_update_time = now + kStep;
    // Steps 2, 3 and 4 show places 0, 1 and 2; steps 1 and 5 give -1 and 3, which hide all. Steps
    // are a quarter of a second apart, so the blast comes about a second after the first.
    ShowFigure(++explose_step - kFirstFigure);
    if (explose_step < kLastStep) {
        SoundManager::PlayAudio2D(EffectID::Tit);
        return;
    }
    Explode();
    explose_step = 0;
    pumpkinstate < kStages ? EnterStage(pumpkinstate + 1) : Despawn();
}

void BabyPumpkin::Explode() {
    constexpr float kReach = 4, kVolume = 0.25f;
    constexpr int kMostThrown = 3;
    constexpr const char* kBlasts[] = {"Effects/FX_Pumkin_Red_Explose", "Effects/FX_Pumkin_Yellow_Explose",
                                       "Effects/FX_Pumkin_Green_Explose"};
    const Vector3 place = object().position();
    SkinShots::ShowAt(kBlasts[pumpkinstate - 1], place);
    SoundManager::PlayAudio2D(EffectID::Grenades_Explose, 0, kVolume);
    if (const Handle<PlayerController> main = QSystem::instance()->state.player)
        main->CameraGrenadesExplose();
    int hits = 0;
    // Goes through a copy, so the pool's list may change while the hits are dealt.
    for (const Handle<RovivuBase>& zombie : RovivuList(SkinShots::Pool().zombiesSpawned)) {
        if (!IsAlive(zombie) || !zombie->IsInitialized() || !zombie->CanAffect() || zombie->isDeadAlready)
            continue;
        if (zombie->IsBoss() || distance(zombie->object().position(), place) >= kReach) continue;
        SkillDamage hit = SkinShots::BlastFrom(place, *zombie, player, damage);
        // Only the first three zombies hit are marked as ragdolls; the rest just take the damage.
        hit.isRagdoll = ++hits <= kMostThrown;
        hit.damageType = DamageType::BabyPumpkin;
        zombie->BeHitSkill(hit);
    }
}

namespace {

bool ActiveBabyPumpkin(GunController& gun, DamageType) {
    // The limit is tested first, so no chance is drawn while it is reached.
    return BabyPumpkin::ActivePumpkin() < gun.skin.PumpkinLimit &&
           SkinShots::Chance(float(gun.skin.PumpkinRate));
}

void SpawnBabyPumpkin(const SkinTrigger& shot) {
    constexpr float kTooNear = 3, kLeastWay = 0.15f, kMostWay = 0.3f, kGroundWithin = 50;
    Handle<RovivuBase> target = BabyPumpkin::lastzombiebehit();
    if (!SkinShots::IsLiving(target)) target = SkinShots::AnyZombieSeenBy(shot.player->object());
    if (!target) return;
    const Vector3 from = target->object().position(), to = shot.player->object().position();
    if (distance(from, to) < kTooNear) return;
    // A share of the way from the zombie to the player: at 10 units the pumpkin lies 1.5 to 3
    // units before the zombie. For a sailor the ground is sought at the zombie itself.
    const float way = sharedRandom().range(kLeastWay, kMostWay);
    const auto ground =
        navigation().nearestPoint(SkinShots::IsSailor(*target) ? from : mix(from, to, way), kGroundWithin);
    if (!ground) return;
    const Handle<SceneObject> pumpkin =
        shot.Spawn("Skill_Pumpkin", "BabyPumpkin", BabyPumpkin::CorrectPosition(*ground));
    if (!pumpkin) return;
    SkinShots::ShowName(DamageType::BabyPumpkin);
    // A sailor's pumpkin lies about where the zombie is, which gives no useful direction to look
    // in.
    if (target->GetRovivuType() != RovivuModel::Sailor) pumpkin->lookAt(from);
    pumpkin->component<BabyPumpkin>()->Init(shot.player, shot.damage);
}

const SkinSkill kBabyPumpkin(DamageType::BabyPumpkin, ActiveBabyPumpkin, SpawnBabyPumpkin);

}  // namespace

DESCRIBE(BabyPumpkin, SkillObject) {
    FIELDS(eff_red, eff_yellow, eff_green, countdown, stageColors, tweenScale);
}

}  // namespace QProject

/*
 * Runs a worn piece from being put on to being gone. Init() loads its values from the table,
 * BeHit() wears curHP down, and at zero the piece raises OnDestroyed and a routine destroys it.
 * DropAndDeactive() is the other way off, without regard to hit points. Shields add their own hit
 * test and clips, the parasite a delayed awakening. Two kinds are kept, equipmentType from the
 * caller and equipType from the table row, and different decisions read different ones.
 */
#include "zombies/equipment/Equipment.h"

#include <cmath>

#include "battle/effects/ParticleEffects.h"
#include "battle/player/PlayerController.h"
#include "battle/shots/BulletHit.h"
#include "battle/shots/FastCollider.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/TechEffectData.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigEquipment.h"
#include "core/CDebug.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "zombies/RovivuBase.h"

namespace QProject {

// Clears the listeners of OnDestroyed, so they must be added after this call. An id without a row
// leaves hit points, damage and isImmortal as they were, and is logged unless it is one of the two
// event kinds.
void Equipment::Init(std::uint16_t id, EquipmentType kind, double biasHealth) {
    equipId = id;
    equipmentType = kind;
    OnDestroyed.clear();
    parasiteActivated = isBroken_ = false;
    parasiteAlive = true;
    SetSolid(false);

    const auto table = ConfigManager::instance().configEquipment();
    if (const Shared<EquipmentItem> row = table ? table->GetEquipmentItem(id) : nullptr) {
        equipType = EquipmentType(row->EquipmentType);
        // The fraction is cut off: 55 hit points at a bias of 1.5 make 82.5, kept as 82.
        totalHp = curHP = row->ApplyBiasHealth ? std::trunc(row->Hp * biasHealth) : row->Hp;
        isImmortal = row->IsImmortal;
        damage = row->Damage;
    } else if (id != int(EquipmentType::EventHalloweenPumpkin) && id != int(EquipmentType::EventNoelHat)) {
        CDebug::Log("Equipment::Init Error with ID: " + std::to_string(id));
    }
}

// Decides which boost WithTech() looks up, by the kind given to Init() and not by that of the
// table row. A kind that falls to Other gets no boost.
EquipmentGeneralType Equipment::_generalType() const {
    using enum EquipmentType;
    switch (equipmentType) {
        case NormalHat:
        case MetalHat:
        case ImmortalHat:
        case Parasite:
            return EquipmentGeneralType::Hat;
        case MetalShield:
        case WoodenShield:
        case ImmortalShied:
        case EnergyShield:
            return EquipmentGeneralType::Shield;
        default:
            return EquipmentGeneralType::Other;
    }
}

// Must follow Init(), which would overwrite these values with those of the row. A host with 200
// hit points gives 300.
void Equipment::SetupHPParasite(const RovivuBase& zombie) {
    constexpr double kOfItsHost = 1.5;
    totalHp = curHP = zombie.totalHP * kOfItsHost;
}

// --- Breaking ---------------------------------------------------------------------------------------------

double Equipment::WithTech(double hitDamage, const Handle<PlayerController>& player) const {
    const EquipmentGeneralType type = _generalType();
    // Only the main player's gun boosts. BeHitForce() and Destroy() pass no player, so they take
    // off exactly curHP.
    if (type == EquipmentGeneralType::Other || !player || !player->IsMain() || !player->gun) return hitDamage;
    const auto* tech = player->gun->techEffects.find(type == EquipmentGeneralType::Hat
                                                         ? TechEffectType::BOOST_DAMAGE_ON_HAT
                                                         : TechEffectType::BOOST_DAMAGE_ON_SHIELD);
    // firstParam is a percentage that comes on top: 40 damage with 25 gives 50.
    return tech ? hitDamage + hitDamage * (*tech)->firstParam / 100 : hitDamage;
}

void Equipment::BeHit(double hitDamage, const Vector3& pointHit, const Handle<PlayerController>& player) {
    constexpr float kLyingTime = 2;  // seconds
    if (isBroken_) return;
    if (isImmortal) {
        if (const auto effects = ParticleEffects::instance())
            effects->HitProtectedEquipment(object(), pointHit);
        SoundManager::PlayAudio2D(EffectID::TrollProtected);
    }
    curHP -= WithTech(hitDamage, player);
    CDebug::Log(format("equip {0}", curHP));
    if (curHP > 0) return;

    // Set before the event, so that a listener who hits the piece again is turned away at the top
    // and cannot break it twice.
    isBroken_ = true;
    OnDestroyed.raise(object());
    if (IsParasite()) {
        // Ends a waiting Awaken(). It has to come before the start() below, which it would
        // otherwise stop as well.
        stopRoutines();
    } else {
        // Let go before it flies, or the zombie would go on carrying it along.
        object().setParent(nullptr);
        OnBeHit();
    }
    start(WaitForDestroyed(IsParasite() || equipType == EquipmentType::EnergyShield ? 0 : kLyingTime));
}

void Equipment::OnBeHit() {
    SetSolid(true);
    // The distance is not normalized, so a piece farther away flies off faster: with the player at
    // (0, 0, 0) and the piece at (0, 1, 8) the velocity is (0, 3, 8).
    Fly(AwayFromPlayer() + Vector3{0, 2, 0});
}

// A hand weapon tells its listeners and is destroyed after lying for a while. Other pieces raise
// no event here and, the parasite apart, are hidden after the same time but kept.
void Equipment::DropAndDeactive(bool force) {
    constexpr float kLyingTime = 4;  // seconds
    const bool isWeapon = equipType == EquipmentType::HandWeapon;
    if (isWeapon) OnDestroyed.raise(object());
    object().setParent(nullptr);
    SetSolid(true);
    // Needed even without force, since a piece without a body would hang in the air where it was
    // let go.
    object().getOrAdd<Body>();
    if (force) Fly(AwayFromPlayer() + Vector3{0, 2, -4});
    start(isWeapon ? WaitForDestroyed(kLyingTime) : WaitForDeactive(kLyingTime));
}

Routine Equipment::WaitForDestroyed(float delay) {
    co_await seconds(delay);
    if (IsParasite()) BurstAsParasite();
    destroy(Handle<SceneObject>(object()));
}

Routine Equipment::WaitForDeactive(float delay) {
    if (IsParasite()) co_return BurstAsParasite();
    co_await seconds(delay);
    object().setActive(false);
}

void Equipment::BurstAsParasite() {
    if (const auto effects = ParticleEffects::instance()) {
        ParticleEffects::EmitAt(effects->EffParasiteBurst(), object().position());
    }
    SoundManager::PlayAudio2D(EffectID::ParasiteDeadSound);
}

void Equipment::SetSolid(bool isSolid) {
    if (rigidCollider) rigidCollider->setEnabled(isSolid);
}

void Equipment::Fly(const Vector3& velocity) {
    object().getOrAdd<Body>()->velocity = velocity;
}

Vector3 Equipment::AwayFromPlayer() const {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // Without a player only the fixed part that the callers add is left.
    return player ? object().position() - player->object().position() : Vector3();
}

DESCRIBE(Equipment, Component) {
    FIELDS(equipId, damage, attackSpeed, moveSpeed, curHP, totalHp, isImmortal, rigidCollider,
           parasiteActivated);
}

// --- Shields ----------------------------------------------------------------------------------------------

bool ShieldEquipment::IsBulletHit(const Vector3& fromPoint, const Vector3& toPoint, float radius,
                                  List<BulletHit>& bulletHits) {
    // The first capsule in list order that is met ends the search, even if a later one is nearer,
    // so a shot adds at most one hit to a shield.
    for (const Handle<FastCollider>& capsule : fastColliders) {
        Vector3 point, onAxis;
        if (!capsule ||
            !(radius > 0 ? capsule->IsCylindricalIntersect(fromPoint, toPoint, radius, point, onAxis)
                         : capsule->IsLineSegmentIntersect(fromPoint, toPoint, point))) {
            continue;
        }
        BulletHit& hit = bulletHits.add({});
        hit.distance = (point - fromPoint).length();
        hit.hitObject = capsule->object();
        hit.hitPosition = point;
        return true;
    }
    return false;
}

void ShieldEquipment::BeHit(double hitDamage, const Vector3& pointHit,
                            const Handle<PlayerController>& player) {
    Equipment::BeHit(hitDamage, pointHit, player);
    // Checked after the base has taken the damage off, so the hit that breaks the shield also
    // halts its clip.
    if (curHP <= 0 && animation) animation->stop();
}

void ShieldEquipment::OnBeHit() {
    // The same velocity wherever the player stands, unlike that of other pieces.
    Fly({0, 3, 3});
}

void ShieldEquipment::PlayShieldAnimation(ShieldAnimation anim, float speed) {
    static constexpr const char* kClips[] = {"Rovivu_0001_Idle_Shield_0001", "Rovivu_0001_WalkShield_0001",
                                             "Rovivu_0001_Attack_Shield_0001",
                                             "Rovivu_0001_Shield_Body_0001"};
    if (!animation) return;
    // Taken out before the value becomes an index, as kClips has no clip for it. The other values
    // index the table directly, so its order must stay that of the enum.
    if (anim == ShieldAnimation::AnimDead) return animation->stop();
    if (const Handle<ClipState> clip = animation->state(kClips[int(anim)])) {
        clip->speed = speed;
        animation->crossFade(clip->name());
    }
}

DESCRIBE(ShieldEquipment, Equipment) {
    FIELDS(animation, fastColliders);
}

// --- The parasite -----------------------------------------------------------------------------------------

void ParasiteEquipment::started() {
    if (parasiteActivated) SetSolid(true);
}

void ParasiteEquipment::ParasiteActivate() {
    parasiteActivated = true;
    SetSolid(false);
}

void ParasiteEquipment::PlayParasiteActivateAnimation(int /*activationType*/) {
    // A second call starts the wait over instead of letting two run side by side.
    IEParasiteActivate.stop();
    IEParasiteActivate = start(Awaken());
}

Routine ParasiteEquipment::Awaken() {
    constexpr float kSleep = 4;  // seconds
    // Breaking or dropping the parasite during this wait stops the routine, and then neither the
    // animator nor the effect is touched.
    co_await seconds(kSleep);
    if (animatorController) animatorController->setBool(animParam_isActivated, true);
    if (const auto effects = ParticleEffects::instance(); effects && effPos) {
        ParticleEffects::EmitAt(effects->effParasite_Activated, effPos->position());
    }
}

void ParasiteEquipment::DropAndDeactive(bool /*force*/) {
    // Before the base call, which starts a routine of its own that must survive. The base gets
    // false whatever was asked for, so the parasite is never thrown.
    stopRoutines();
    Equipment::DropAndDeactive(false);
}

DESCRIBE(ParasiteEquipment, Equipment) {
    FIELDS(animatorController, effPos);
}

}  // namespace QProject

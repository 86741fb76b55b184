/*
 * Takes a piece through its states: Live from Init(), Dead when its hit points are gone or it is
 * forced off, Despawn while it dissolves, then None until the next Init(). SetMyState() loads one
 * counter for the timed states, and frame() runs it down. A bullet enters through Behit() and
 * passes BeHit() and ForcedBeHit(); Dead() then frees the piece from its zombie and tells it. The
 * bonuses come from the table row and count only while the piece is Live.
 */
#include "zombies/equipment/EquipmentNew.h"

#include "battle/hud/MainUIEvent.h"
#include "battle/player/PlayerController.h"
#include "battle/scene/objects/EffectType.h"
#include "battle/shots/FastCollider.h"
#include "battle/shots/Shot.h"
#include "battle/weapons/GunController.h"
#include "battle/weapons/projectiles/Arrow.h"
#include "config/ConfigManager.h"
#include "config/zombies/ConfigEquipment.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "skills/EffectPoolManager.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/body/RovivuPartDetectOnHit.h"
#include "zombies/body/SkinnedMeshPart.h"
#include "zombies/normal/RovivuNormalNew.h"

namespace QProject {

namespace {

/// What a bullet on a piece looks and sounds like.
struct PieceImpact {
    EffectID effect;
    EffectType surface;
};

// The first two groups both sound of iron and differ in the effect they leave. A type that is not
// listed counts as ground, so a new metal piece has to be added here.
PieceImpact ImpactOn(EquipmentTypeNew type) {
    switch (type) {
        using enum EquipmentTypeNew;
        case Hat_01:
        case Hat_02:
        case R_TrafficSign:
        case Helmet:
        case BulletproofVest:
        case L_Shield:
            return {EffectID::GunHitIron, EffectType::Iron};
        case L_Knife:
        case R_Knife:
        case R_Taser:
        case R_MP5:
        case R_Drill:
        case R_LaboratoryContainer:
            return {EffectID::GunHitIronNoMark, EffectType::Iron};
        default:
            return {EffectID::GunHitGround, EffectType::Ground};
    }
}

/// Seconds between its fall and its dissolving.
float LyingTimeOf(EquipmentTypeNew type) {
    // Zero still passes through Dead: the next running frame() finds the counter used up and
    // starts the dissolving.
    if (type == EquipmentTypeNew::BulletproofVest) return 0;
    return type == EquipmentTypeNew::SkatingShoes ? 3.5f : 3;
}

}  // namespace

// --- Putting it on ----------------------------------------------------------------------------------------

void EquipmentNew::Init(std::uint16_t equipmentId, const Handle<RovivuEquipmentNew>& holder) {
    // Has to be first, because Wearer() goes through this handle, and both ResetParent() and the
    // health bias need it.
    rovivuEquipmentNew = holder;
    ResetParent();
    equipmentItemNew = ConfigManager::instance().configEquipmentNew()->GetEquipmentItemNew(equipmentId);
    // Not rounded: 55 hit points at a bias of 1.5 stay 82.5.
    CurHP = MaxHP = equipmentItemNew->Hp * (equipmentItemNew->ApplyBiasHealth ? Wearer()->biashealth : 1);
    IsImmortal = equipmentItemNew->IsImmortal;
    SetShader();
    SetMyState(MyState::Live);
    if (skinnedMeshRenderer) holder->ShowBodyWithout(equipmentTypeNew);
}

Handle<RovivuNormalNew> EquipmentNew::Wearer() const {
    return rovivuEquipmentNew ? rovivuEquipmentNew->rovivuNormalNew : nullptr;
}

// Runs when the piece is put on and again when it is put away, so that it waits in its place
// between two lives. Without a bone for its type it hangs on the body itself.
void EquipmentNew::ResetParent() {
    const Handle<RovivuNormalNew> zombie = Wearer();
    if (!zombie) return;
    const Handle<SceneObject> body = zombie->object();
    const Handle<SceneObject> bone = zombie->GetBoneTransform(RovivuEquipmentNew::BoneOf(equipmentTypeNew));
    // Skinned shoes bend with two legs, so no single bone can carry them.
    const bool isOnBothLegs = skinnedMeshRenderer && equipmentTypeNew == EquipmentTypeNew::SkatingShoes;
    // Made kinematic before it is hung up, or physics would go on moving it away from the bone.
    if (myRigidbody) myRigidbody->setKinematic(true);
    object().setParent(bone && !isOnBothLegs ? bone : body);
    object().setLocalPlace({}, {}, Vector3::one());
    if (!skinnedMeshRenderer) return;
    if (const auto mapped = skinnedMeshRenderer->object().component<SkinnedMeshPart>()) {
        mapped->MapMeshToParentBones(body);
    } else {
        skinnedMeshRenderer->bindTo(body);
    }
}

void EquipmentNew::SetShader() {
    // Collected before the reset, since SetMatProperty() reaches only what is in this list. The
    // reset undoes the dissolving of an earlier life.
    _meshes = object().componentsBelow<Renderer>(Include::Inactive);
    SetDissolve(1);
}

void EquipmentNew::SetMyState(MyState state) {
    // Entering the present state again must not load the counter afresh.
    if (state == CurState) return;
    CurState = state;
    if (state == MyState::Live) object().setActive(true);
    if (state == MyState::Dead) counter = LyingTimeOf(equipmentTypeNew);
    if (state == MyState::Despawn) counter = timedissolve;
}

void EquipmentNew::PutAway() {
    SetMyState(MyState::None);
    object().setActive(false);
    ResetParent();
}

// --- What it does for its zombie --------------------------------------------------------------------------

EquipmentState EquipmentNew::GetOverrideEquipmentState() const {
    // The getters here fall back to a neutral value when the piece is not on, so the zombie can
    // ask without looking at the state. The check also keeps the row from being read before Init()
    // has set it.
    return IsLive() ? EquipmentState(equipmentItemNew->OverrideEquipmentState) : EquipmentState::None;
}

float EquipmentNew::GetAttackRangeBonus() const {
    return IsLive() ? equipmentItemNew->AttackRange : 0;
}

float EquipmentNew::GetMoveSpeedBonus() const {
    return IsLive() ? equipmentItemNew->MoveSpeed : 0;
}

float EquipmentNew::GetAttackSpeedBonus() const {
    return IsLive() ? equipmentItemNew->AttackSpeed : 0;
}

double EquipmentNew::GetAttackDamageBonus() const {
    return IsLive() ? equipmentItemNew->Damage : 0;
}

float EquipmentNew::GetDamageRatio() const {
    return IsLive() ? equipmentItemNew->DamageRatio : 0;
}

bool EquipmentNew::GetRunningInactiveHit() const {
    return IsLive() && equipmentItemNew->RunningInactiveHit;
}

bool EquipmentNew::IsNeedAiming() const {
    return IsLive(EquipmentTypeNew::R_MP5);
}

bool EquipmentNew::IsNeedDrink() const {
    return IsLive(EquipmentTypeNew::R_LaboratoryContainer);
}

bool EquipmentNew::IsAttackLoop() const {
    return IsLive(EquipmentTypeNew::R_Drill);
}

// --- Hits -------------------------------------------------------------------------------------------------

void EquipmentNew::BeHit() {
    log::info("BeHit");
}

void EquipmentNew::Behit(const Shot& shot, const BulletHit& hit, float trailSize) {
    DamageType kind = DamageType::Normal;
    // Damage comes first, so if this shot breaks the piece, the sparks are attached to one that is
    // already falling. An immortal piece loses nothing here but still gives sparks and sound.
    BeHit(shot.player->gun->GetDamage(kind), shot.powerFirstBullet);
    const PieceImpact impact = ImpactOn(equipmentTypeNew);
    const Handle<MainUIEvent> hud = MainUIEvent::instance();
    if (const auto sparks = EffectPoolManager::SpawnEff(QUtil::GetPathEffByID(impact.effect))) {
        sparks->setParent(object());
        sparks->setPosition(hit.hitPosition);
        sparks->setUp(hit.normal);
        sparks->setLocalScale(Vector3::one());
        // Numbers the trails within a frame: five pellets that hit together get 0 to 4, and
        // frame() starts again at 0.
        if (hud && trailSize != 0) hud->DrawBullet(shot.player, hit.hitPosition, trailSize, hitBulletCount++);
    }
    if (hud) hud->DrawCrosshairHitShield();
    SoundManager::BulletFreeHit(impact.surface);
}

void EquipmentNew::BeHit(double damage, bool powerFirstBullet) {
    if (IsImmortal || !IsLive()) return;
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    if (powerFirstBullet && player && player->gun) {
        // What the gun returns replaces the damage passed in; both the number shown and the loss
        // below use it.
        damage = player->gun->TriggerPowerFirstBullet(damage, this);
        GuiManager::ShowDamage(damage, DamageType::DeathRose, object().position(), false, false, this);
    }
    ForcedBeHit(damage);
    ShowHP();
}

void EquipmentNew::ForcedBeHit(double damage) {
    if (!IsLive()) return;
    // Held at zero: 30 left and a hit of 50 give 0, not -20.
    CurHP = std::max(CurHP - damage, 0.0);
    if (CurHP <= 0) Dead();
}

void EquipmentNew::ShowHP() {
    // A piece that is no longer Live shows as empty whatever CurHP says, and the check of MaxHP
    // prevents a division by zero. 20 of 80 gives 0.25.
    const float left = IsLive() && MaxHP > 0 ? float(CurHP / MaxHP) : 0;
    if (const auto zombie = Wearer()) zombie->listHpShow.add({left, ShowHPType::Hat});
}

void EquipmentNew::CreateArrow(const Handle<GunController>& gun, const Handle<SceneObject>& arrow,
                               const BulletHit& hit) {
    // Without an arrow object, or without the component on it, no material is passed on.
    const Handle<Arrow> flying = arrow ? arrow->component<Arrow>() : nullptr;
    Arrow::CreateArrowInEnv(gun, hit.hitPosition, object(), true, Vector3::one(), nullptr,
                            flying ? flying->mythMaterial : nullptr);
}

// --- Falling off ------------------------------------------------------------------------------------------

void EquipmentNew::ForcedDropItem() {
    if (!IsLive()) return;
    // Works on an immortal piece too. Dead() leaves Live before the holder is told, so a call back
    // into this piece would end at the check above.
    CurHP = 0;
    Dead();
    if (rovivuEquipmentNew) rovivuEquipmentNew->ForcedDropItem();
}

void EquipmentNew::Dead() {
    constexpr float kPush = 5;
    if (!IsLive()) return;
    // Changed before the zombie is told, so that whatever it asks in EquipmentNewDead() no longer
    // counts this piece, and a nested Dead() returns at once.
    SetMyState(MyState::Dead);
    const Handle<RovivuNormalNew> zombie = Wearer();
    object().setParent(nullptr);
    if (zombie) object().setLocalScale(zombie->object().worldScale());  // a lost arm has no size any more
    if (myRigidbody) {
        // A kinematic body ignores impulses, so it has to be released before the push.
        myRigidbody->setKinematic(false);
        myRigidbody->push(FallDirection().normalized() * kPush, Push::Impulse);
    }
    if (zombie) zombie->EquipmentNewDead(equipmentTypeNew);
    ShowHP();
}

// Only the direction matters, as Dead() normalizes it and sets the strength itself.
Vector3 EquipmentNew::FallDirection() const {
    switch (equipmentTypeNew) {
        using enum EquipmentTypeNew;
        case SkatingShoes:
        case BulletproofVest:
            return {};
        case R_Suitcase:
        case L_Shield:
        case R_Taser: {  // away from the chest
            const Handle<RovivuNormalNew> zombie = Wearer();
            if (!zombie) return {};
            const auto chest = zombie->GetPart(RovivuPart::BodyUpper);
            return object().position() - (chest && chest->fastCollider ? chest->fastCollider->GetWorldCenter()
                                                                       : zombie->object().position());
        }
        default: {  // with the shot, and upwards
            const Handle<PlayerController> player = QSystem::instance()->state.player;
            // Looking along (0, 0, 1) gives (0, 0.5, 1), which Dead() turns into a push of about
            // (0, 2.2, 4.5). Without a player the piece goes straight up.
            return (player ? player->object().forward() : Vector3()).withY(0.5f);
        }
    }
}

void EquipmentNew::frame() {
    // Nothing counts down once the game has ended, so fallen pieces stay as they are.
    if (QSystem::instance()->IsGameEnd()) return;
    hitBulletCount = 0;
    if (CurState != MyState::Dead && CurState != MyState::Despawn) return;
    counter -= TimeScaleManager::ScaleDeltaTime();
    // With a timedissolve of 2 and 0.5 seconds left the value is 0.25. A time of 0 skips the
    // division and counts as fully dissolved.
    if (CurState == MyState::Despawn) SetDissolve(timedissolve > 0 ? clamp01(counter / timedissolve) : 0);
    if (counter > 0) return;
    // Without a holder there is no next life to wait for. This is also reached at the end of
    // lying, so such a piece goes without dissolving.
    if (!rovivuEquipmentNew) return destroy(&object());
    // A helmet lies for 3 seconds, dissolves for timedissolve and then returns hidden to its
    // zombie; Init() shows it again.
    CurState == MyState::Dead ? SetMyState(MyState::Despawn) : PutAway();
}

void EquipmentNew::SetDissolve(float value) {
    // The threshold runs the other way: 1 gives 0, the whole piece, and 0.25 gives 0.75.
    SetMatProperty("_DissolveThreshold", 1 - value);
}

void EquipmentNew::SetMatProperty(std::string_view name, float value) {
    for (const Handle<Renderer>& mesh : _meshes) {
        if (mesh) mesh->values.set(name, value);
    }
}

DESCRIBE(EquipmentNew, HittableObject) {
    FIELDS(equipmentTypeNew, myRigidbody, skinnedMeshRenderer, timedissolve);
}

}  // namespace QProject

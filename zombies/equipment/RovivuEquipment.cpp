/*
 * Dresses a zombie in copies of template objects, with a slot each for hat, shield, energy shield,
 * hand weapon and event item, and takes them off again. An ordinary piece goes through Wear, which
 * hangs the copy on its anchor, subscribes a Destroy handler and adds the piece's bonuses to
 * rovivuRoot; an event item stops at Hang and brings no bonuses. When a piece breaks, its handler
 * takes off what was added, and Release cuts the piece's parts out of the zombie's lists.
 * InitEquipment has to come first in a life, since it finds rovivuRoot and clears the former
 * pieces.
 */
#include "zombies/equipment/RovivuEquipment.h"

#include "battle/player/PlayerController.h"
#include "battle/shots/FastCollider.h"
#include "data/quests/QuestTypes.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Body.h"
#include "engine/session/Session.h"
#include "meta/quests/AchievementV2Manager.h"
#include "meta/quests/QuestManager.h"
#include "zombies/RovivuBase.h"
#include "zombies/animation/managers/WalkerStateManagers.h"
#include "zombies/animation/tables/AnimationManager.h"
#include "zombies/body/RovivuHelper.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

// Local Euler angles under RightHand, shared by EquipShield and ShowAuthored so that a shield is
// held alike in battle and in a picture.
constexpr Vector3 kShieldInHand = {84.463f, 131.53f, 129.681f};

// False covers more than the two hand items: None and the ordinary types give it too, so
// InitEquipment tests for the hand items separately.
bool IsEventHat(EquipmentType type) {
    using enum EquipmentType;
    return type == EventHalloweenPumpkin || type == EventHat1 || type == EventHat2 || type == EventNoelHat;
}

}  // namespace

Handle<SceneObject> RovivuEquipment::ObjectOf(const Handle<Equipment>& piece) {
    return piece ? Handle<SceneObject>(piece->object()) : nullptr;
}

// Hand weapons have no case here, so BeHit, BehitForce and Remove can't reach them; they take null
// as nothing worn.
Handle<Equipment> RovivuEquipment::PieceIn(EquipType slot) const {
    switch (slot) {
        case EquipType::Hat:
            return HatEquip;
        case EquipType::Shield:
            return ShieldEquip;
        case EquipType::Pumpkin:
            return EventEquip;
        case EquipType::EnergyShield:
            return EnergyShieldEquip;
    }
    return nullptr;
}

// --- Putting on -------------------------------------------------------------------------------------------

void RovivuEquipment::PutOnAuthored(double biasHealth) {
    // Goes first because it destroys what hangs in all five slots: a hat put on before it would be
    // lost. Hat and energy shield are left to the two lines below.
    InitEquipment(HatId, ShieldId, EnergyShieldId, HandWeaponId, EventEquiptID, EventEquiptType, biasHealth,
                  [this](EquipType slot) { rovivuRoot->OnEquipDestroy(slot); });
    if (HatId != 0) EquipHat(HatId, biasHealth);
    if (EnergyShieldId != 0) EquipEnergyShield(EnergyShieldId, biasHealth);
}

// Goes through Hang and not Wear, so there is no Init and no bonus. Apart from the event item, the
// pieces aren't kept in their slots, and nothing here takes them off again.
void RovivuEquipment::ShowAuthored() {
    const auto show = [](std::uint16_t id, const Handle<SceneObject>& anchor, const Vector3& turn = {}) {
        EquipmentType kind = EquipmentType::None;
        if (const Handle<Equipment> piece = id != 0 ? Hang(id, anchor, kind) : nullptr)
            piece->object().setLocalEulerAngles(turn);
    };
    show(HatId, Head);
    show(ShieldId, RightHand, kShieldInHand);
    show(EnergyShieldId, EnergyShieldAnchor);
    show(HandWeaponId, RightHand);
    if (EventEquiptID != 0)
        EquipEventItem(EventEquiptID, IsEventHat(EquipmentType(EventEquiptType)) ? Head : RightHand);
}

void RovivuEquipment::InitEquipment(std::uint16_t hatId, std::uint16_t shieldId, std::uint16_t energyShieldId,
                                    std::uint16_t handWeaponId, std::uint16_t eventId,
                                    std::uint16_t eventType, double biasHealth,
                                    std::function<void(EquipType)> onDestroy) {
    if (!rovivuRoot) rovivuRoot = object().component<RovivuBase>();
    for (const Handle<Equipment>& left :
         {HatEquip, ShieldEquip, EnergyShieldEquip, HandWeaponEquip, EventEquip}) {
        destroy(ObjectOf(left));
    }
    // Destroyed parts leave empty handles in these lists, so the sweep has to follow the loop that
    // destroys the old pieces.
    rovivuRoot->listParts.removeWhere([](const auto& part) { return !part; });
    rovivuRoot->fastColliders.removeWhere([](const auto& capsules) { return !capsules; });
    // A slot whose id is 0 isn't touched below and would otherwise keep the flag of the last life.
    hasHat = hasShield = hasEnergyShield = hasHandWeapon = hasEventHat = false;
    HatId = hatId;
    ShieldId = shieldId;
    EnergyShieldId = energyShieldId;

    // The shield's bias is one higher than the weapon's: with biasHealth 0.5 the shield is
    // initialised with 1.5 and the hand weapon with 0.5.
    if (shieldId != 0) EquipShield(shieldId, biasHealth + 1);
    if (handWeaponId != 0) EquipHandWeapon(handWeaponId, biasHealth);
    const auto type = EquipmentType(eventType);
    // A type that is neither held nor worn on the head puts nothing on and leaves EventEquiptType
    // and EventEquiptID as they were.
    const bool isHeld = type == EquipmentType::EventHandEquip1 || type == EquipmentType::EventHandEquip2;
    if (isHeld || IsEventHat(type)) {
        isHeld ? EquipEventHandEquip(eventId, eventType) : EquipEventHat(eventId, eventType);
        EventEquiptType = eventType;
        EventEquiptID = eventId;
    }
    OnEquipDestroy = std::move(onDestroy);
}

Handle<SceneObject> RovivuEquipment::LoadEquipObject(std::uint16_t id, EquipmentType& kind) {
    const auto [path, type] = RovivuHelper::GetEquipmentSourcePath(id);
    kind = type;
    return path.empty() ? nullptr : loadFrom<SceneObject>("", path);
}

// With an empty anchor the template isn't looked up and kind keeps the caller's value, hence the
// callers start with None. A template without an Equipment component gets one added.
Handle<Equipment> RovivuEquipment::Hang(std::uint16_t id, const Handle<SceneObject>& anchor,
                                        EquipmentType& kind) {
    const Handle<SceneObject> copy = anchor ? world().copy(LoadEquipObject(id, kind), anchor) : nullptr;
    if (!copy) return nullptr;
    copy->setLocalPosition({});
    return copy->getOrAdd<Equipment>();
}

// Init comes before AddBonuses, which reads the piece's damage, speeds and type. The handler given
// as onBreak must take the same bonuses off again. Null means that nothing was worn and nothing
// added.
Handle<Equipment> RovivuEquipment::Wear(std::uint16_t id, const Handle<SceneObject>& anchor,
                                        double biasHealth, BreakHandler onBreak, const Vector3& turn) {
    EquipmentType kind = EquipmentType::None;
    const Handle<Equipment> piece = Hang(id, anchor, kind);
    if (!piece) return nullptr;
    piece->Init(id, kind, biasHealth);
    piece->OnDestroyed.add(this, onBreak);
    piece->object().setLocalEulerAngles(turn);
    AddBonuses(*piece, 1);
    return piece;
}

// Sign is 1 when a piece goes on and -1 when it breaks: a hat with damage 5 raises the zombie's
// damage by 5 and later lowers it by 5. This balances as long as the piece's values don't change
// while it is worn. A hand weapon counts for damage alone, both ways.
void RovivuEquipment::AddBonuses(const Equipment& piece, int sign) {
    rovivuRoot->damage += sign * piece.damage;
    if (piece.equipmentType == EquipmentType::HandWeapon) return;
    rovivuRoot->attackSpeed += sign * piece.attackSpeed;
    rovivuRoot->moveSpeed += float(sign * piece.moveSpeed);
}

void RovivuEquipment::EquipHat(std::uint16_t id, double biasHealth) {
    HatEquip = Wear(id, Head, biasHealth, &RovivuEquipment::DestroyHat);
    hasHat = bool(HatEquip);
}

void RovivuEquipment::EquipShield(std::uint16_t id, double biasHealth) {
    ShieldEquip = Wear(id, RightHand, biasHealth, &RovivuEquipment::DestroyShield, kShieldInHand);
    hasShield = bool(ShieldEquip);
    // ShowAuthored doesn't come through here, so a shield in a picture unlocks nothing.
    if (hasShield)
        AchievementV2Manager::CheckUnlock(Achievement2UnlockCond::SeeShield, int(ShieldEquip->equipmentType),
                                          0);
}

void RovivuEquipment::EquipHandWeapon(std::uint16_t id, double biasHealth) {
    HandWeaponEquip = Wear(id, RightHand, biasHealth, &RovivuEquipment::DestroyHandWeapon);
    hasHandWeapon = bool(HandWeaponEquip);
}

void RovivuEquipment::EquipEnergyShield(std::uint16_t id, double biasHealth) {
    EnergyShieldEquip = Wear(id, EnergyShieldAnchor, biasHealth, &RovivuEquipment::DestroyEnergyShield);
    hasEnergyShield = bool(EnergyShieldEquip);
    if (hasEnergyShield) EnergyShieldEquip->object().setLocalScale(Vector3::one());
}

void RovivuEquipment::EquipEventItem(std::uint16_t id, const Handle<SceneObject>& anchor) {
    EquipmentType kind = EquipmentType::None;
    EventEquip = Hang(id, anchor, kind);
    hasEventHat = bool(EventEquip);
    if (!hasEventHat) return;
    EventEquip->OnDestroyed.add(this, &RovivuEquipment::DestroyEventHat);

    SceneObject& item = EventEquip->object();
    // The look sits on the first child. Mesh and material are replaced independently, and
    // whichever the event lacks for this id stays as the template has it.
    const Handle<MeshRenderer> look =
        item.childCount() > 0 ? item.child(0)->component<MeshRenderer>() : nullptr;
    if (!look) return;
    const EventLooks& event = sessionState<EventLooks>();
    if (const auto* mesh = event.rovivuEventEquipMesh.find(id)) look->mesh = *mesh;
    if (const auto* material = event.rovivuEventEquipMaterial.find(id)) look->setMaterial(*material);
}

// --- While it is worn -------------------------------------------------------------------------------------

void RovivuEquipment::BeHit(double hitDamage, EquipType slot, const Vector3& pointHit,
                            const Handle<PlayerController>& player) {
    const Handle<Equipment> piece = PieceIn(slot);
    if (piece && slot != EquipType::EnergyShield) piece->BeHit(hitDamage, pointHit, player);
}

void RovivuEquipment::BehitForce(EquipType slot, const Vector3& pointHit) {
    if (const Handle<Equipment> piece = PieceIn(slot)) piece->BeHitForce(pointHit);
}

void RovivuEquipment::PlayShieldAnimation(ShieldAnimation anim, float speed) {
    if (ShieldEquip) ShieldEquip->PlayShieldAnimation(anim, speed);
}

void RovivuEquipment::ActiveEventEquip(bool show) {
    IsEventHat(EquipmentType(EventEquiptType)) ? ActiveEventHat(show) : ActiveEventHandEquip(show);
}

void RovivuEquipment::ShowEventItem(const Handle<SceneObject>& anchor, bool show) {
    if (!EventEquip) return;
    SceneObject& item = EventEquip->object();
    item.setParent(anchor);
    item.setLocalPosition({});
    item.setLocalRotation(Quaternion::identity());
    // With a Body left on it, physics could move the item away from the anchor it was just put on.
    destroy(Handle<Component>(item.component<Body>()));
    item.setActive(show);
}

// --- Losing it --------------------------------------------------------------------------------------------

void RovivuEquipment::Remove(const Handle<PlayerController>& player, EquipType slot) {
    if (rovivuRoot) rovivuRoot->OnEquipmentDestroy();
    if (const Handle<Equipment> piece = PieceIn(slot)) {
        const bool isHat = slot == EquipType::Hat;
        const bool isBlownOff = player && player->IsMain() && player->lastAct == LastAction::FireMGL;
        // Only hats and shields count, and only if the main player's last act was FireMGL. The
        // type is read before Destroy, while the piece is still there to give it.
        if (isBlownOff && (isHat || slot == EquipType::Shield)) {
            const int kind = int(piece->equipmentType);
            QuestManager::Counter(isHat ? QuestType::ShotOffHat : QuestType::ShotOffShield, kind);
            AchievementV2Manager::Counter(
                isHat ? Achievement2Type::RemoveHat : Achievement2Type::RemoveShield, kind);
        }
        piece->Destroy();  // which empties its slot
    }
    Report(slot);
}

/// From now on the piece is no part of the zombie.
void RovivuEquipment::Release(Handle<Equipment>& piece, bool& isWorn) {
    // The parts are found through the piece, so this must precede the clearing of its handle,
    // which is the slot itself, passed by reference.
    for (const auto& part : piece->object().componentsBelow<RovivuPartDetectOnHit>()) {
        rovivuRoot->listParts.remove(part);
        rovivuRoot->fastColliders.remove(part->fastCollider);
    }
    piece = nullptr;
    isWorn = false;
}

void RovivuEquipment::Report(EquipType slot) {
    if (OnEquipDestroy) OnEquipDestroy(slot);
}

// A second call finds the slot empty and stops, so the bonuses don't come off twice. They come off
// before Release, which leaves no piece to read them from.
void RovivuEquipment::DestroyHat(Handle<SceneObject> /*piece*/) {
    if (!HatEquip) return;
    AddBonuses(*HatEquip, -1);
    Release(HatEquip, hasHat);
    Report(EquipType::Hat);
}

void RovivuEquipment::DestroyShield(Handle<SceneObject> /*piece*/) {
    if (!ShieldEquip) return;
    AddBonuses(*ShieldEquip, -1);
    WalkOn();
    Release(ShieldEquip, hasShield);
    Report(EquipType::Shield);
}

/// Neither the dead nor those who crawl, or are about to, get up because their shield is gone.
void RovivuEquipment::WalkOn() {
    const auto bearer = rovivuRoot->stateManager().as<RovivuShieldStateManager>();
    if (!bearer || bearer->IsLock(AnimLock::BeingDead | AnimLock::ChangingState)) return;
    // Put back after the change of manager, so a pace of 0 stays 0 whatever speed the new manager
    // sets.
    const float pace = rovivuRoot->animManager->curAnimSpeed;  // it may be frozen
    rovivuRoot->SetStateManager<RovivuWalkStateManager>();
    rovivuRoot->animManager->SetAnimationSpeed(pace);
}

void RovivuEquipment::DestroyEnergyShield(Handle<SceneObject> /*piece*/) {
    if (!EnergyShieldEquip) return;
    AddBonuses(*EnergyShieldEquip, -1);
    Release(EnergyShieldEquip, hasEnergyShield);
    Report(EquipType::EnergyShield);
}

// Unlike the other four handlers this one doesn't call Report, so OnEquipDestroy hears nothing of
// a lost weapon.
void RovivuEquipment::DestroyHandWeapon(Handle<SceneObject> /*piece*/) {
    if (!HandWeaponEquip) return;
    AddBonuses(*HandWeaponEquip, -1);
    Release(HandWeaponEquip, hasHandWeapon);
}

// No bonuses come off, because EquipEventItem added none.
void RovivuEquipment::DestroyEventHat(Handle<SceneObject> /*piece*/) {
    if (!EventEquip) return;
    Release(EventEquip, hasEventHat);
    Report(EquipType::Pumpkin);
}

DESCRIBE(RovivuEquipment, Component) {
    // What the template sets. The worn pieces and their flags stay out, as they are filled anew in
    // each life.
    FIELDS(Head, RightHand, EnergyShieldAnchor, rovivuRoot, HatId, ShieldId, EnergyShieldId, HandWeaponId,
           EventEquiptType, EventEquiptID);
}

}  // namespace QProject

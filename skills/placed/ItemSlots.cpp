/*
 * Gives a gun whose skin has crystals or fruit up to three of each in the battle. The Init methods
 * put a component on the gun's object and load its template, and the Update methods then count
 * down three slots by the scaled time of a frame, so they are made to run once per frame. A slot
 * whose wait is over draws a kind by weight, picks a place and spawns a pooled copy. Each item
 * gets a callback with its slot number, through which the slot starts to wait again. A crystal is
 * also ended by its slot's timer, a piece of fruit is not.
 */
#include <algorithm>
#include <array>
#include <optional>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/object/Describe.h"
#include "engine/physics/Physics.h"
#include "skills/frame/SkillObject.h"
#include "skills/placed/CrystalItem.h"
#include "skills/placed/FruitItem.h"
#include "skills/shots/SkinShots.h"
#include "zombies/RovivuBase.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

/// One of the three things that a skin keeps in the battle: it waits, is there, and waits again.
template <class Item>
struct ItemSlot {
    bool isWaiting = true;
    float timer = 0;  ///< seconds left of that
    Handle<Item> item;
};

template <class Item>
struct ThreeSlots : std::array<ItemSlot<Item>, 3> {
    /// The first comes after so many seconds, the others as long after each other.
    explicit ThreeSlots(float between) {
        // With 4 seconds between them the slots start at 4, 8 and 12. After that each runs on its
        // own timer.
        for (std::size_t i = 0; i < this->size(); ++i) (*this)[i].timer = between * float(i + 1);
    }
};

/// By the weights, without their fractions. The first kind also wins a draw of 0.
int DrawKind(const List<float>& weights) {
    // Running sums, each cut to a whole number: weights 50.5, 30 and 20 give 50, 80 and 100. The
    // first sum that is not below the draw wins, so 50 still gives kind 0 and 51 gives kind 1. The
    // list must hold at least one weight, because the last sum is the bound of the draw.
    List<int> randomSeedRange;
    for (const float weight : weights)
        randomSeedRange.add(int(weight + float(randomSeedRange.empty() ? 0 : randomSeedRange.last())));
    const int drawn = gameRandom().below(randomSeedRange.last());
    return std::max(randomSeedRange.findIndex([drawn](int upTo) { return upTo >= drawn; }), 0);
}

/// Not while the battle is still being loaded.
bool MayPlaceItems() {
    // The cut scene flag stands for the end of loading; a raid boss mission does not wait for it.
    QSystem& system = *QSystem::instance();
    return system.state.checkShowCutScene || system.missiontype() == MissionType::RaidBoss;
}

// Falls back to the player's own object when there is no camera, so callers need no check.
const SceneObject& EyeOf(const PlayerController& player) {
    return player.mainCamera ? player.mainCamera->object() : player.object();
}

// How far walkable ground may lie from the wanted place and still be taken.
constexpr float kWalkableWithin = 10;

}  // namespace

// --- Crystals ---------------------------------------------------------------------------------------------

/// The crystals of the gun on whose object it stands.
class CrystalSlots : public Component {
public:
    Handle<SceneObject> baseCrystalItem;

    // Ends or fills each slot whose time has run out. If the spawn fails, the slot still counts as
    // filled, with no item, for CrystalExistDur; then CrytalDisable makes it wait for
    // CrystalDelayAppear.
    void Update(GunController& gun) {
        for (int i = 0; i < int(slots.size()); ++i) {
            ItemSlot<CrystalItem>& slot = slots[i];
            if ((slot.timer -= TimeScaleManager::ScaleDeltaTime()) > 0) continue;
            if (slot.isWaiting) {
                slot = {false, gun.skin.CrystalExistDur, SpawnCrystal(gun, i)};
            } else {
                // Despawn leaves the slot itself as it is here. CrytalDisable resets it, and a
                // live crystal reaches that through the callback from SpawnCrystal.
                slot.item ? slot.item->Despawn() : CrytalDisable(i);
            }
        }
    }

    // Empty slots are left out, so a position in this list is not a slot number.
    List<Handle<CrystalItem>> Items() const {
        List<Handle<CrystalItem>> items;
        for (const ItemSlot<CrystalItem>& slot : slots) {
            if (slot.item) items.add(slot.item);
        }
        return items;
    }

private:
    static constexpr float DELAY_APPEAR_CRYSTAL = 0.5f;

    Handle<CrystalItem> SpawnCrystal(GunController& gun, int i) {
        const auto copy =
            gun.PoolSpawn(baseCrystalItem, GetCrystalPositionOnMap(EyeOf(*gun.playerController), i));
        if (!copy) return nullptr;
        const SkinSkills& skin = gun.skin;
        const Handle<CrystalItem> crystal = copy->component<CrystalItem>();
        // Set on every spawn, so the size does not depend on what the pooled copy had before.
        copy->setLocalScale(Vector3::one());
        crystal->Init(gun.damage, skin.CrystalAffectedTime, skin.CrystalXDamageRate, skin.CrystalExistDur,
                      gun.playerController, i, CrystalItem::Kind(DrawKind(skin.CrystalTypeRatio)),
                      [self = Handle(this)](int index) {
                          // The crystal may outlive this component, hence a handle that is tested
                          // and not a bare pointer.
                          if (self) self->CrytalDisable(index);
                      });
        return crystal;
    }

    // Reads the delay from the gun on the same object, so this component has to sit beside a
    // GunController.
    void CrytalDisable(int index) {
        slots[index] = {true, object().component<GunController>()->skin.CrystalDelayAppear, nullptr};
    }

    /// To the left, ahead or to the right, above walkable ground if any is found.
    static Vector3 GetCrystalPositionOnMap(const SceneObject& eye, int index) {
        // Slot 0 lies 15 to 45 degrees to one side, slot 1 within 15 degrees of straight ahead,
        // slot 2 mirrors slot 0. The distance is 7 plus or minus 4, so 3 to 11.
        constexpr float DISTANCE_APPEAR_CRYSTAL = 7, DISTANCE_APPEAR_CRYSTAL_RANDOM = 4,
                        ANGEL_BETWEEN_CRYSTAL = 30;
        constexpr float kLowest = 0.5f, HEIGHT_CRYSTAL = 2;
        constexpr int NUM_RETRY_INIT_CRYSTAL = 10;
        const Vector3 ahead = eye.forward().withY(0).normalized();
        Vector3 place;
        for (int countRetry = 1; countRetry <= NUM_RETRY_INIT_CRYSTAL; ++countRetry) {
            const float aside =
                ANGEL_BETWEEN_CRYSTAL * (float(index - 1) + sharedRandom().range(-0.5f, 0.5f));
            const float away =
                DISTANCE_APPEAR_CRYSTAL + DISTANCE_APPEAR_CRYSTAL_RANDOM * sharedRandom().range(-1.0f, 1.0f);
            place = eye.position() + Quaternion::euler(0, aside, 0) * ahead * away;
            // The last try skips the ray, so even in a narrow spot one place gets its search for
            // walkable ground. If that finds none either, the place of that try is used as it is.
            if (countRetry < NUM_RETRY_INIT_CRYSTAL &&
                physics().ray(eye.position(), ahead, away, maskOf({kLayerFence, kLayerGround})))
                continue;
            if (const auto walkable = navigation().nearestPoint(place, kWalkableWithin)) {
                place = *walkable;
                break;
            }
        }
        return place + Vector3::up() * sharedRandom().range(kLowest, HEIGHT_CRYSTAL);
    }

    ThreeSlots<CrystalItem> slots{DELAY_APPEAR_CRYSTAL};
};

void GunController::InitCrystal() {
    // haveCrystal makes repeated calls harmless. A call that comes too early leaves it false, so a
    // later one can still succeed.
    if (!MayPlaceItems() || skin.CrystalTypeRatio.empty() || haveCrystal) return;
    object().getOrAdd<CrystalSlots>()->baseCrystalItem = LoadSkillObject("Skill_Crystal", "CrystalItem");
    haveCrystal = true;
}

void GunController::UpdateCrystalObject() {
    // After the end of the game the timers stand still.
    if (haveCrystal && !QSystem::instance()->IsGameEnd()) object().component<CrystalSlots>()->Update(*this);
}

List<Handle<CrystalItem>> GunController::crystalItems() const {
    const auto slots = haveCrystal ? object().component<CrystalSlots>() : nullptr;
    return slots ? slots->Items() : List<Handle<CrystalItem>>();
}

// --- Fruit ------------------------------------------------------------------------------------------------

/// The fruit of the gun on whose object it stands.
class FruitSlots : public Component {
public:
    Handle<SceneObject> baseFruitItem;

    // Begins the waits anew and lets every zombie be chosen again.
    void Restart() {
        slots = ThreeSlots<FruitItem>(DELAY_APPEAR_FRUIT);
        fruitZbId.clear();
    }

    // Only waiting slots act. A piece of fruit that is out gets its lifetime in Init, and its slot
    // stays taken until FruitDisable is called.
    void Update(GunController& gun) {
        for (int i = 0; i < int(slots.size()); ++i) {
            if ((slots[i].timer -= TimeScaleManager::ScaleDeltaTime()) <= 0 && slots[i].isWaiting)
                SpawnFruit(gun, i);
        }
    }

private:
    static constexpr float DELAY_APPEAR_FRUIT = 4;

    void SpawnFruit(GunController& gun, int i) {
        constexpr float RETRY_FRUIT_GET_POS = 1, RADIUS_RANDOM_FRUIT = 3;
        // Set before anything can fail: without a place or a copy the slot is still waiting and
        // tries again in a second.
        slots[i].timer = RETRY_FRUIT_GET_POS;
        const std::optional<Vector3> place = GetFruitPositionOnMap2(gun);
        if (!place) return;
        const auto copy = gun.PoolSpawn(
            baseFruitItem, *place + sharedRandom().insideUnitSphere().withY(0) * RADIUS_RANDOM_FRUIT);
        if (!copy) return;
        // The slot is filled before Init, so that a callback from within Init would not be
        // overwritten.
        slots[i] = {false, gun.skin.FruitExistDur, copy->component<FruitItem>()};
        slots[i].item->Init(gun.damage, gun.skin.FruitExistDur, gun.playerController, i,
                            FruitItem::Kind(DrawKind(gun.skin.FruitTypeRatio)),
                            [self = Handle(this)](int index) {
                                if (self) self->FruitDisable(index);
                            });
    }

    void FruitDisable(int index) {
        slots[index] = {true, object().component<GunController>()->skin.FruitDelayAppear, nullptr};
        // The end of any one piece frees all zombies to be chosen again, not just the one it was
        // placed at.
        fruitZbId.clear();
    }

    /// Before the boss, else before the nearest zombie that has none yet; as the main player sees it.
    std::optional<Vector3> GetFruitPositionOnMap2(const GunController& gun) {
        constexpr float kBeforeBoss = 1, FRUIT_DISTANCE_SHOW = 0.5f, kBelowHanging = 0.5f;
        const PlayerController& player = *QSystem::instance()->state.player;
        const auto before = [&](const Vector3& place, float way) {
            return place + (player.object().position() - place).normalized() * way;
        };
        // A boss other than a Troll takes every piece, one unit from it towards the player, with
        // no search for ground.
        const Handle<RovivuBase> boss = QSystem::instance()->boss();
        if (boss && boss->GetRovivuType() != RovivuModel::Troll)
            return before(boss->object().position(), kBeforeBoss);

        const RovivuList seen = SkinShots::Pool().GetZbByDistance(gun.object().position());
        if (seen.empty()) return AheadOf(player);
        Vector3 offset;
        for (const Handle<RovivuBase>& zombie : seen) {
            if (SkinShots::Hangs(*zombie)) offset.y = -kBelowHanging;
            if (fruitZbId.contains(zombie->uuid)) continue;
            // Marked before the ground is sought, so a zombie with no ground near it is passed
            // over until the list is cleared.
            fruitZbId.add(zombie->uuid);
            const auto ground = navigation().nearestPoint(
                before(zombie->object().position() + offset, FRUIT_DISTANCE_SHOW), kWalkableWithin);
            return ground ? ground : AheadOf(player);
        }
        // Every zombie seen has had one. SpawnFruit takes this as a failure and asks again after
        // its retry time.
        return {};
    }

    // A whole number of units along the level view; empty if no walkable ground is near that
    // point.
    static std::optional<Vector3> AheadOf(const PlayerController& player) {
        constexpr int kNearest = 4, kBeyond = 10;
        const SceneObject& eye = EyeOf(player);
        const Vector3 way =
            eye.forward().withY(0).normalized() * float(sharedRandom().range(kNearest, kBeyond));
        return navigation().nearestPoint(eye.position() + way, kWalkableWithin);
    }

    ThreeSlots<FruitItem> slots{DELAY_APPEAR_FRUIT};
    List<int> fruitZbId;  ///< lives of the zombies that have got one since the last one ended
};

void GunController::InitFruit() {
    if (MayPlaceItems() && skin.FruitXDamageRate > 0)
        object().getOrAdd<FruitSlots>()->baseFruitItem = LoadSkillObject("Fruit", "FruitItem");
}

void GunController::ActiveFruit() {
    // The component is added here even while MayPlaceItems says no, so UpdateFruitObject can count
    // on it once haveFruit is set. Calling this again restarts all three waits.
    if (skin.FruitXDamageRate <= 0) return;
    object().getOrAdd<FruitSlots>()->Restart();
    InitFruit();
    haveFruit = true;
}

void GunController::UpdateFruitObject() {
    if (haveFruit && MayPlaceItems() && !QSystem::instance()->IsGameEnd())
        object().component<FruitSlots>()->Update(*this);
}

// Neither has authored fields: the templates are loaded by the Init methods.
DESCRIBE(CrystalSlots, Component) {}
DESCRIBE(FruitSlots, Component) {}

}  // namespace QProject

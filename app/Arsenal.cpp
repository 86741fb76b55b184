/*
 * Equips the player for one battle, chosen by a turn number that walks through the config tables
 * and wraps round at their ends. equip() stores the turn first, because the methods it calls
 * afterwards pick by it and write straight into the player's data and the battle systems. With
 * From::Tables the picks are unlocked and supplied before they are used. With From::Save only
 * owned guns and skins are chosen, and drone, armour and cards stay as they are.
 */
#include "app/Arsenal.h"

#include <algorithm>

#include "battle/drones/DroneManager.h"
#include "battle/items/BattleItemManager.h"
#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/drones/ConfigDrone.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/ConsumableType.h"
#include "core/definitions/DataPlayerDefault.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/weapons/Armour.h"
#include "data/weapons/OwnedDrones.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/object/ClassInfo.h"
#include "meta/cards/CardSystemController.h"

using namespace QProject;

namespace {

constexpr BoostType kDamageBoosts[] = {BoostType::Toxic, BoostType::Explosive, BoostType::Penetrating};

// The turn must not be negative, and the range must not be empty, since its size is the divisor.
// Turn 7 in a range of three gives index 1.
template <class Range>
const auto& takeTurn(const Range& range, int turn) {
    return *std::next(std::begin(range), turn % int(std::size(range)));
}

}  // namespace

void Arsenal::equip(int turn) {
    const engine::List<Outfit> all = outfits();
    if (all.empty()) return;
    turn_ = turn;
    carry(DataPlayerDefault::Default_SlotEqui1, takeTurn(all, turn_));
    // The second gun comes from half the list further on: with 10 outfits, turn 7 takes index 7
    // for the first slot and (7 + 5) % 10 = 2 for the second. With a single outfit both slots get
    // the same one.
    carry(DataPlayerDefault::Default_SlotEqui2, takeTurn(all, turn_ + all.size() / 2));
    takeDrone();
    takeArmour();
    takeCards();
    takeItems();
}

/// All guns in their plain looks first, then in their second, and so on: neighbours differ.
engine::List<Arsenal::Outfit> Arsenal::outfits() const {
    const QSystem& system = *QSystem::instance();
    engine::List<Outfit> found;
    for (const auto& gun : Tables().configItem()->GetAllConfig()) {
        if (from_ == From::Save && !system.guns.CheckHaveGun(gun->idItem)) continue;
        found.add({gun->idItem, gun->picName, 0});
        for (const auto& skin : Tables().configItemSkin()->records) {
            const bool isThere = from_ == From::Tables || system.skins.HaveSkin(gun->picName, skin->index);
            // Index 0 is left out because the plain look was already added together with its gun.
            if (skin->picName == gun->picName && skin->index > 0 && isThere)
                found.add({gun->idItem, gun->picName, skin->index});
        }
    }
    // The sort has to be stable to keep the guns in table order within each look: A with skins 1
    // and 2 and B with skin 1 become A0, B0, A1, B1, A2.
    std::ranges::stable_sort(found, {}, &Outfit::skin);
    return found;
}

void Arsenal::carry(int slot, const Outfit& outfit) const {
    constexpr int kClips = 10;
    QSystem& system = *QSystem::instance();
    if (from_ == From::Tables) {
        system.skins.UnlockGunByEvent(outfit.gun, 0, false);  // a skin alone doesn't bring its gun
        if (outfit.skin > 0) system.skins.UnlockGunByEvent(outfit.gun, outfit.skin, false);
        system.armour.AddBulletGun(outfit.gun,
                                   kClips * Tables().configItem()->GetConfigByID(outfit.gun)->clipSize());
    }
    // Written for the plain look as well, or a gun would keep the skin it wore in an earlier
    // battle.
    if (SkinData* skins = User().GunSkinData().find(outfit.name)) skins->CurrentIndex = outfit.skin;
    system.guns.EquipedItems(slot, outfit.gun);
}

/// Every drone, and then a battle without one.
void Arsenal::takeDrone() const {
    if (from_ == From::Save) return;
    const auto& drones = Tables().configDrone()->GetAllConfig();
    // One more than there are drones, so that the last remainder stands for none: with three
    // drones, turns 0 to 2 carry one, turn 3 carries none and turn 4 starts again.
    const int number = turn_ % (drones.size() + 1);
    User().equippedDrone = number < drones.size() ? drones[number]->idItem : DroneManager::kNoDrone;
    if (number < drones.size()) OwnedDrones::Add(*drones[number]);  // its looks bring its skill
}

/// A new piece for each battle.
void Arsenal::takeArmour() const {
    if (from_ == From::Save) return;
    const auto& pieces = Tables().configPlayerArmor()->records;
    const auto& piece = pieces[turn_ % pieces.size()];
    User().armor.set(piece->ID, {1, piece->GetTotalArmor(1)});
    User().curArmor = piece->ID;
}

/// Some, which are awakened. The others stay at home.
void Arsenal::takeCards() const {
    constexpr int kAtOnce = 4, kLevel = 10;
    if (from_ == From::Save) return;
    const auto& cards = Tables().ConfigCard()->records;
    CardSystemController::Unlock();
    // The active cards are emptied first, or those of earlier battles would add up.
    CardSystemController::SetDicActiveCard({});
    for (int i = 0; i < kAtOnce; ++i) {
        // Each turn moves on by a whole handful: with 10 cards, turn 0 takes indices 0 to 3, turn
        // 1 takes 4 to 7, and turn 2 takes 8, 9, 0 and 1.
        const int id = takeTurn(cards, turn_ * kAtOnce + i)->ID;
        CardSystemController::GetNewCard(id, 1);
        for (int level = 1; level < kLevel; ++level) CardSystemController::UpgradeCard(id);
    }
}

void Arsenal::takeItems() const {
    constexpr int kOfEach = 2;
    const BoostType boost = takeTurn(kDamageBoosts, turn_);
    if (from_ == From::Tables) {
        BattleItemManager::UpdateBoostQuantity(boost, 1, TradeFeature::Cheat);
        for (const ConsumableType item : enumValues<ConsumableType>()) {
            // Only the difference is passed on: a player with none gets 2, one with 2 gets 0, and
            // with 5 the difference is -3.
            const int missing = kOfEach - BattleItemManager::GetConsumableQuantity(item);
            BattleItemManager::UpdateConsumableQuantity(item, missing, TradeFeature::Cheat);
        }
    }
    BattleItemManager::ActivateBoostUI(boost);  // if there is one
}

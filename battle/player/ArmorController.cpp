/*
 * Keeps the armour of a player in a battle and works out how much of a hit it takes. Init fills
 * the totals from the config and the saved piece, ReduceDame wears them down, and KeepDurability
 * writes the wear back to the user's data while isOwn holds.
 */
#include "battle/player/ArmorController.h"

#include "battle/Gameplay.h"
#include "battle/gameplay/Happening.h"
#include "config/ConfigManager.h"
#include "config/progression/ConfigPlayerArmor.h"
#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"

namespace QProject {

void ArmorController::Init(int armorId) {
    IDArmor = armorId;
    baseArmor = totalArmor = currentArmor = 0;
    upgradeArmorInfo = nullptr;
    const auto row = ConfigManager::instance().configPlayerArmor()->GetConfigPlayerRecordByID(armorId);
    if (armorId != 0 && row) {
        const InfoArmor* const own = QSystem::instance()->userData.armor.find(armorId);
        upgradeArmorInfo = ConfigPlayerArmorRecord::GetInfoUpgradeArmor(own ? own->level : 1);
        baseArmor = row->armor;
        totalArmor = baseArmor + upgradeArmorInfo->valueArmor;
        currentArmor = own ? own->durability : totalArmor;
    }
    OldArmor = currentArmor;
    const Handle<Gameplay> battle = Gameplay::instance();
    // Without a running battle the piece counts as the player's own.
    isOwn = !battle || battle->specialMissionType != SpecialMissionType::OVER_NURTURED;
    if (!isOwn) currentArmor = 0;
}

void ArmorController::Init(int armorId, double total) {
    // Runs first for the upgrade record, whose percentage ReduceDame needs; the totals are then
    // replaced.
    Init(armorId);
    isOwn = false;
    OldArmor = currentArmor;
    currentArmor = totalArmor = total;
}

void ArmorController::SetCurrentArmor(double value) {
    OldArmor = currentArmor;
    currentArmor = value;
}

double ArmorController::ReduceDame(double dame) {
    if (totalArmor <= 0 || !upgradeArmorInfo) return 0;
    // A hit of 200 at 30 percent gives a share of 60. Armour of 100 drops to 40 and takes 60;
    // armour of 60 or less drops to 0 and takes nothing.
    const double share = dame * upgradeArmorInfo->percentReduce / 100;
    const bool holds = currentArmor > share;
    SetCurrentArmor(holds ? currentArmor - share : 0);
    KeepDurability();
    if (isOwn && share > 0) Happening::Tell(HappeningKind::Armour);
    return holds ? share : 0;
}

void ArmorController::KeepDurability() const {
    if (!isOwn) return;
    if (InfoArmor* const own = QSystem::instance()->userData.armor.find(IDArmor))
        own->durability = currentArmor;
}

DESCRIBE(ArmorController, Component) {}

}  // namespace QProject

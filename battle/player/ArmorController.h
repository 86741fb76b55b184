#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

struct ConfigUpgradeArmorRecord;

/// The armour that a player wears in a battle. What it takes stays with the player's own piece: worn down in
/// one battle, it is worn down in the next.
class ArmorController : public Component {
public:
    int IDArmor = 0;       ///< 0: none
    double baseArmor = 0;  ///< without its upgrades
    double totalArmor = 0;
    double currentArmor = 0;
    double OldArmor = 0;  ///< before the last change

    void Init(int armorId);
    void Init(int armorId, double total);  ///< of another player in a raid
    void SetCurrentArmor(double value);
    double ReduceDame(double dame);  ///< the part of a hit that it takes; nothing of the one that breaks it

private:
    void KeepDurability() const;
    Shared<ConfigUpgradeArmorRecord> upgradeArmorInfo;
    bool isOwn = true;  ///< false: a team-mate's, or one that the battle's rule fills; its wear is not saved
};

}  // namespace QProject

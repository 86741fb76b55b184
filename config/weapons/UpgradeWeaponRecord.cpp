/*
 * Turns a gun's bare columns into the numbers used in battle by adding what its skin, owned guns,
 * cards and boosts give. Most skin bonuses take one path: SkinInUse settles the index, FromSkin
 * reads one column of the skin's row, and OrCheat may put a developer's number in its place.
 * riticalRate, fire_Rate and GetDamage also write their results into the row, so those fields hold
 * whatever the last call worked out, for whichever skin it asked about.
 */
#include "config/weapons/UpgradeWeaponRecord.h"

#include "battle/items/BattleItemManager.h"
#include "battle/weapons/GunSkinManager.h"
#include "config/ConfigManager.h"
#include "config/battleitems/ConfigBoostPenetrating.h"
#include "config/cards/ConfigCard.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/skins/ConfigWeaponSkinExtend.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GameState.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "data/weapons/GunSystem.h"
#include "engine/base/Numbers.h"
#include "flow/battle/SkinTrialManager.h"
#include "meta/cards/CardSystemController.h"

namespace QProject {

namespace {

/// The developer's number in place of a skin's.
template <class Number>
Number OrCheat(Number bonus, int place) {
    // A list that isn't empty replaces the bonus even where its entry is 0, and it must reach the
    // highest place asked for, 5. For whole-number bonuses the cast drops the fraction: 2.7
    // becomes 2.
    const List<float>& cheat = QSystem::instance()->features.cheatGunBonus;
    return cheat.empty() ? bonus : static_cast<Number>(cheat[place]);
}

// Skins are filed under the item's picName, not the gun's number. The item's row is used
// unchecked, so the gun must be in the item table.
std::string PicNameOf(int gun) {
    return ConfigManager::instance().configItem()->GetConfigByID(gun)->picName;
}

}  // namespace

int UpgradeWeaponRecord::SkinInUse(int skinindex) const {
    return skinindex == -1 ? GunSkinManager::GetCurSkinIndex(idItem) : skinindex;
}

// The pointer to member lets one lookup serve columns of different types. An unknown skin counts
// like no skin and gives zero.
template <class Number, class Skin>
Number UpgradeWeaponRecord::FromSkin(int skinindex, Number Skin::*field) const {
    const int index = SkinInUse(skinindex);
    if (index < 1) return Number();
    const Shared<WeaponSkinRecord> skin =
        ConfigManager::instance().configItemSkin()->GetSkinRecord(PicNameOf(idItem), index);
    return skin ? (*skin).*field : Number();
}

std::uint16_t UpgradeWeaponRecord::clipSize(int skinindex) const {
    const std::uint16_t ext = OrCheat(FromSkin(skinindex, &WeaponSkinRecord::clipSizeExt), 2);
    // The skin's extra rounds are a plain number, but the buff is a share of maxClip. With maxClip
    // 10, ext 5 and a buff of 0.25, the share of 2.5 rounds to the even 2 and the clip holds 17.
    const float buff = GunSystem::Instance()->GetBuffFromOwnGun().get(GunSystem::Buff::ClipSize);
    return toUShort(maxClip + ext + toInt(roundEven(double(buff * float(maxClip)))));
}

// The bonus is a share of fatalPercent, not points on top: 20 with a bonus of 0.5 gives 30.
// Nothing here caps the result at 100.
float UpgradeWeaponRecord::riticalRate(int skinindex) {
    const float bonus = OrCheat(FromSkin(skinindex, &WeaponSkinRecord::criticalRateBonus), 3);
    return CritFromGun = bonus * float(fatalPercent) + float(fatalPercent);
}

std::uint16_t UpgradeWeaponRecord::fire_Rate(int skinindex, bool checkCardAwaken) {
    TotalBonusFireRate = OrCheat(FromSkin(skinindex, &WeaponSkinRecord::fireRateBonus), 1);
    const float buff = GunSystem::Instance()->GetBuffFromOwnGun().get(GunSystem::Buff::FireRate);
    double card = CardSystemController::ActiveCard(CardStat::FireRate, 1);
    if (checkCardAwaken) {
        const double awaken = CardSystemController::ActiveCardAwaken(CardStat::FireRate);
        // An awakening of 0 must be skipped, as multiplying by it would wipe out the card's own
        // bonus.
        if (awaken != 0) card *= awaken;
    }
    const double speed = card + double(TotalBonusFireRate + 1 + buff);
    return toUShort(std::max(roundEven(fireRate / speed), 0.0));
}

// The bonus takes away a share of the spread: 20 with 0.25 gives 15. Above 1 it would turn the
// radius negative, hence the floor of 0.
float UpgradeWeaponRecord::GetRaidus(int skinindex) const {
    const float bonus = OrCheat(FromSkin(skinindex, &WeaponSkinRecord::accuracyRateBonus), 5);
    return float(toInt(std::max(radius - radius * bonus, 0.0f)));
}

float UpgradeWeaponRecord::GetIceBulletRate(int skinindex) const {
    return FromSkin(skinindex, &WeaponSkinRecord::iceBulletRate) + iceBulletRate;
}

int UpgradeWeaponRecord::GetPenetrateLimit(int skinindex) const {
    int bonus = FromSkin(skinindex, &WeaponSkinRecord::penetrateBonus);
    // The boost joins the skin's bonus before OrCheat, so a cheat replaces both, while
    // penetrateLimit stays. Limit 2, skin 1 and boost 3 give 6; with a cheat of 10 they give 12.
    if (BattleItemManager::IsBoostActive(BoostType::Penetrating)) {
        const auto boost = ConfigManager::instance().ConfigBoostPenetrating()->GetConfig();
        if (boost) bonus += boost->additionalPierce;
    }
    return OrCheat(bonus, 4) + penetrateLimit;
}

// The caller's index is rewritten outside trials too: -1 comes back as the skin in use.
Shared<WeaponSkinExtendRecord> UpgradeWeaponRecord::CurrentGunRecord(int& skinindex) const {
    skinindex = SkinInUse(skinindex);
    if (QSystem::instance()->missiontype() == MissionType::TrialSkin)
        skinindex = SkinTrialManager::GetSkinTrialByGunId(idItem);
    if (skinindex < 1) return nullptr;
    return ConfigManager::instance().configItemSkinExtend()->GetSkinRecord(PicNameOf(idItem), skinindex);
}

// Each bonus builds on the sum before it. A gun of 100 with a skin bonus of 0.2 has 120, an anger
// boost of 0.5 makes it 180, and a damagebonus of 0.1 adds 18. `damage` then holds 180,
// TotalBonusDamage 18, and 198 is returned.
double UpgradeWeaponRecord::GetDamage(int skinindex, bool /*ismain*/, double damagebonus) {
    // Starting afresh from GunSystem keeps the bonuses of earlier calls from piling up in the row.
    damage = GunSystem::Instance()->GetGunDamage(idItem);
    // Here the plain gun counts as a skin too.
    const Shared<WeaponSkinRecord> skin =
        ConfigManager::instance().configItemSkin()->GetSkinRecord(PicNameOf(idItem), SkinInUse(skinindex));
    if (skin) damage += damage * double(skin->damageBonus);
    damage += damage * double(BattleItemManager::GetAngerBoostPowerBuff());
    TotalBonusDamage = damage * damagebonus;
    return damage + TotalBonusDamage;
}

// Asks GunSystem rather than reading `damage`, which GetDamage overwrites with skin and boost
// included.
double UpgradeWeaponRecord::GetGunPower() const {
    return GunSystem::Instance()->GetGunDamage(idItem);
}

// Looks at the bare penetrateLimit, without a skin's bonus; a limit of 1 isn't enough even with
// armorPiercing.
bool UpgradeWeaponRecord::CanPiercing() const {
    return (armorPiercing && penetrateLimit > 1) || BattleItemManager::IsBoostActive(BoostType::Penetrating);
}

}  // namespace QProject

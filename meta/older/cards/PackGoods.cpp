/*
 * Decides whether an item of a pack can be given to the player, and gives it: gold and cash as
 * money, the rest as guns and skins. Both functions look up the gun and skin in the same way, so
 * what is checked is what is given. GivePackItem checks neither type nor ownership, so
 * CanGivePackItem has to be asked first.
 */
#include "meta/older/cards/PackGoods.h"

#include "config/offers/ConfigRecommend.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/economy/Money.h"
#include "data/economy/Purchases.h"
#include "data/economy/TradeOptions.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"

namespace QProject {

namespace {

constexpr int kPlainGun = 0;

int SkinOf(const RecommendPackItemRecord& row) {
    return row.type == "GUN" ? kPlainGun : QSystem::instance()->purchases.GetSkinIndex(row.item, row.icon);
}

}  // namespace

/// Nor does the player pay for a gun or skin that he has.
bool CanGivePackItem(const RecommendPackItemRecord& row) {
    const QSystem& system = *QSystem::instance();
    if (row.type == "GOLD" || row.type == "CASH") return true;
    const int gun = system.purchases.GetGunID(row.item), skin = SkinOf(row);
    // A name that belongs to no gun has a negative number and can't be given.
    if ((row.type != "GUN" && row.type != "SKIN" && row.type != "SKIN_ONLY") || gun < 0) return false;
    return skin > kPlainGun ? !system.skins.HaveSkin(row.item, skin) : !system.guns.CheckHaveGun(gun);
}

void GivePackItem(const RecommendPackItemRecord& row) {
    QSystem& system = *QSystem::instance();
    if (row.type == "GOLD") return system.money.AddPayMoney(row.amount, TradeFeature::Shop);
    if (row.type == "CASH") return system.money.AddGameMoney(row.amount, TradeFeature::Shop);
    const int gun = system.purchases.GetGunID(row.item), skin = SkinOf(row);
    if (row.type == "SKIN_ONLY") return system.skins.UnlockGunSkinOnly(row.item, skin, false);
    // A "SKIN" brings its gun along, so the plain gun is unlocked before the skin.
    system.skins.UnlockGunByEvent(gun, kPlainGun, false);
    if (skin > kPlainGun) system.skins.UnlockGunByEvent(gun, skin, false);
}

}  // namespace QProject

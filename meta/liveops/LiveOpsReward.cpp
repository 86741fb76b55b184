/*
 * Turns a reward's type, key and amount into changes to the player's guns, skins, money, tickets
 * and owed boxes. CanGrant is the check to make beforehand, as Give reports no result. Give
 * changes what the player has, while Show only tells RewardReceivedManager what to present.
 * CashFor does its scaling before a reward is made, because Give adds the amount as it stands.
 */
#include "meta/liveops/LiveOpsReward.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "config/shop/ConfigShopBank.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/RewardReceivedManager.h"
#include "meta/offers/PackGun.h"

namespace QProject {

namespace {

// A name that is no BoxType is looked up as NONE instead of raising an error.
Shared<ConfigBoxDetailRecord> BoxNamed(const std::string& type) {
    return Tables().ConfigBoxDetail()->GetRecordByBoxType(readEnum(type, BoxType::NONE));
}

}  // namespace

// Has to agree with the cases in Give: a type accepted here but absent there would be taken as
// granted and give nothing.
bool LiveOpsReward::CanGrant(ItemType type) {
    using enum ItemType;
    switch (type) {
        case WEAPON:
        case WEAPON_SKIN:
        case GOLD:
        case CASH:
        case CARD:
        case GACHABOX:
        case HIJACK_TICKET:
        case RAIDBOSS_TICKET:
        case LUCKY_SPINNER_TICKET:
            return true;
        default:
            return false;
    }
}

int LiveOpsReward::CashFor(int amount, int battles) {
    const auto progress = Tables().ConfigShopBankCashProgression()->GetConfigById(battles, true);
    return toInt(FloatExtensions::RoundToK(float(amount) * (progress ? progress->Multiplier : 1)));
}

bool LiveOpsReward::CanGrant() const {
    using enum ItemType;
    if (Type == WEAPON) return bool(PackGun(Val).GunRow());
    if (Type == WEAPON_SKIN) return bool(PackGun(Val).SkinRow());
    // Count is the fallback for a name that can't be read, and only rarities below Undefined pass.
    if (Type == CARD) return readEnum(Val, CardRarity::Count) < CardRarity::Undefined;
    if (Type == GACHABOX) return bool(BoxNamed(Val));
    return CanGrant(Type);
}

void LiveOpsReward::Give(const Source& source) const {
    using enum ItemType;
    QSystem& system = *QSystem::instance();
    const PackGun gun(Val);
    switch (Type) {
        case WEAPON:
            // The gun comes at the player's present gun level. Amount plays no part for guns and
            // skins.
            if (const auto row = gun.GunRow()) system.InventoryUpdate(row->idItem, User().GunLevel(), true);
            return;
        case WEAPON_SKIN:  // its bonuses count once
            if (gun.skin && !system.HaveSkin(gun.picName, *gun.skin))
                system.UnlockGunSkinOnly(gun.picName, *gun.skin, source.equipsSkin);
            return;
        case GOLD:
            return system.AddPayMoney(Amount, source.gold);
        case CASH:
            return system.AddGameMoney(Amount, source.cash);
        case CARD: {
            const int rarity = int(Query::ToEnum<CardRarity>(Val));
            // The cards are drawn now and owed as drawn, whereas a box is owed by its id and
            // number.
            const auto cards = BoxGachaManager::GenerateCardReward(rarity, Amount, source.boxes);
            return OwedBoxes::Add(*cards);
        }
        case GACHABOX:
            // The box is used without a test, so CanGrant() must have held.
            return OwedBoxes::Add(BoxNamed(Val)->id, source.boxes, Amount);
        case HIJACK_TICKET:
            return system.AddHijackTicket(Amount, false);
        case RAIDBOSS_TICKET:
            return system.AddRaidBossTicket(Amount, false);
        case LUCKY_SPINNER_TICKET:
            return system.AddLuckySpinnerTicket(Amount, false);
        default:
            return;
    }
}

// Cards, boxes and tickets have no presentation here.
void LiveOpsReward::Show(const Vector3& from) const {
    if (Type == ItemType::WEAPON) RewardReceivedManager::AddWeapon(Val);
    if (Type == ItemType::WEAPON_SKIN) RewardReceivedManager::AddWeaponSkin(Val);
    if (Type == ItemType::GOLD) RewardReceivedManager::AddGold(Amount, from, true);
    if (Type == ItemType::CASH) RewardReceivedManager::AddCash(Amount, from, true);
}

DESCRIBE(LiveOpsReward) {
    FIELDS(Type, Val, Amount);
}

}  // namespace QProject

#include "meta/liveops/LiveOpsReward.h"

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/shop/ConfigShopBank.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Query.h"
#include "core/system/QSystem.h"
#include "core/util/NumberExtensions.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Numbers.h"
#include "engine/base/Text.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/gifts/BoxGachaManager.h"
#include "meta/gifts/RewardReceivedManager.h"

namespace QProject {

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

void LiveOpsReward::Grant(const Source& source, const Vector3& from) const {
    using enum ItemType;
    QSystem& system = *QSystem::instance();
    switch (Type) {
        case WEAPON:
            if (const auto gun = Tables().configItem()->GetConfigByName(Val)) {
                system.InventoryUpdate(gun->idItem, User().GunLevel(), true);
                RewardReceivedManager::AddWeapon(Val);
            }
            return;
        case WEAPON_SKIN: {
            const std::size_t end = Val.rfind('_');
            int skin = 0;
            if (end == std::string::npos || !tryParse(std::string_view(Val).substr(end + 1), skin)) return;
            system.UnlockGunSkinOnly(Val.substr(0, end), skin, source.equipsSkin);
            return RewardReceivedManager::AddWeaponSkin(Val);
        }
        case GOLD:
            system.AddPayMoney(Amount, source.gold);
            return RewardReceivedManager::AddGold(Amount, from, true);
        case CASH:
            system.AddGameMoney(Amount, source.cash);
            return RewardReceivedManager::AddCash(Amount, from, true);
        case CARD: {
            const int rarity = int(Query::ToEnum<CardRarity>(Val));
            const auto cards = BoxGachaManager::GenerateCardReward(rarity, Amount, source.boxes);
            return OwedBoxes::Add(*cards);
        }
        case GACHABOX: {
            const auto box = Tables().ConfigBoxDetail()->GetRecordByBoxType(Query::ToEnum<BoxType>(Val));
            return OwedBoxes::Add(box->id, source.boxes, Amount);
        }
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

}  // namespace QProject

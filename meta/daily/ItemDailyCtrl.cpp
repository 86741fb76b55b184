/*
 * Shows one day of the login bonus in a pooled cell and hands out its gift, be it money, supplies,
 * skin parts or boosts. Init must come before Refresh and GiveGift, which read the row it stores.
 * GiveGift doesn't check the day, and it reports what it gives through DailyGift, except for skin
 * parts.
 */
#include "meta/daily/ItemDailyCtrl.h"

#include <array>

#include "config/quests/ConfigQuest.h"
#include "core/assets/ObjectToPool.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/economy/Items.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/daily/DailyGift.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void ItemDailyCtrl::Init(Shared<DailyBonusConfig> config, int currentDay, bool isQuestTab) {
    _config = config;
    // Of a page's cells only the current day's notes the offer, and among the quests none does.
    if (!isQuestTab && currentDay == config->day) DailyGift::NoteOffered(currentDay);
    GUIManager::GetCDNImage(_itemIcon, "AllUI1", config->icon, true);
    _num->setText(std::to_string(config->num));
    _day->setText(format("DAY {0}", config->day));
}

void ItemDailyCtrl::Refresh(int indexDay, bool isQuestTab) {
    _itemBg->setSprite(GUIManager::GetSpriteRGBA("Item_BG"));
    _recievedIcon->setActive(isQuestTab && indexDay >= _config->day);
    _goGot->setActive(!isQuestTab && indexDay == _config->day);
}

void ItemDailyCtrl::GiveGift() {
    const int type = _config->type, amount = _config->num;
    // Replaced types are handled before the switch, whose default would otherwise book 10000 and
    // up as boosts. The template's values count only for cash or gold above zero, so the default
    // of -1 gives nothing.
    if (type >= DailyGift::kReplaced) {
        const int kind = _customConsumableItemType, value = _customConsumableItemValue;
        if (value > 0 && (kind == DailyGift::kCash || kind == DailyGift::kGold))
            DailyGift::Report(DailyGift::GiveMoney(kind, value, _config->day), value);
        return;
    }
    switch (type) {
        case DailyGift::kCash:
        case DailyGift::kGold:
        case DailyGift::kDiamond:
            return DailyGift::Report(DailyGift::GiveMoney(type, amount, _config->day), amount);
        case DailyGift::kGrenade:
            QSystem::UpdateGrenades(amount, TradeFeature::DailyBonus);
            return DailyGift::Report("GRENADE", amount);
        case DailyGift::kAidKit:
            QSystem::UpdateAidKit(amount, TradeFeature::DailyBonus);
            return DailyGift::Report("AIDKIT", amount);
        case DailyGift::kSkinPart:
            return QSystem::instance()->items.AddSkinPart(DailyGift::GUNID_CROSSBOW_HARDCODE, 0, amount,
                                                          false);
        default:
            // A type without a case above is booked as a boost, even if the name lookup answers
            // "unknown" for it.
            QSystem::AddBoostItems(type, amount, TradeFeature::DailyBonus);
            return DailyGift::Report(GetBoostItemsName(type), amount);
    }
}

std::string_view ItemDailyCtrl::GetBoostItemsName(int itemID) {
    constexpr int kFirst = 10;
    constexpr std::array kNames = {"NoLimitBullet", "NeverReload", "IncreaseDamage50", "IncreaseFireSpeed30",
                                   "DoubleGold",    "DoubleXP",    "DoubleFatalRate",  "NeverRepair"};
    // The unsigned cast makes one comparison enough: 14 gives place 4, "DoubleGold", while 9 gives
    // -1, which wraps to a huge number and is out of range just as 18 is.
    const auto place = std::size_t(itemID - kFirst);
    return place < kNames.size() ? kNames[place] : "unknown";
}

DESCRIBE(ItemDailyCtrl, ObjectToPool) {
    FIELDS(_itemBg, _itemIcon, _day, _num, _goGot, _recievedIcon, _customConsumableItemType,
           _customConsumableItemValue);
}

}  // namespace QProject

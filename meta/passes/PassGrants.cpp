/*
 * Turns a listed pass reward into gold, cash, a box or a skin for the player. Give first swaps a
 * skin for gold where AsGiven says so, and then tries the kinds in turn. GiveUnasked puts boxes
 * and cards aside in OwedBoxes and leaves the rest to Give. Callers ask CanGive beforehand,
 * because Give passes over a skin that the table doesn't have.
 */
#include "meta/passes/PassGrants.h"

#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "data/economy/Money.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "meta/boxes/OwedBoxes.h"
#include "meta/gifts/BoxGachaManager.h"

namespace QProject {

namespace {

/// Which skin the reward is; empty for all others.
std::string SkinIn(const RaidPassReward& reward) {
    // The key is in itemid when the kind is "skin", else the kind itself may be the key. The
    // underscore decides: "gold" gives an empty text, "rifle_red" is kept.
    const std::string& key = equalsIgnoringCase(reward.reward, "skin") ? reward.itemid : reward.reward;
    return contains(key, "_") ? key : "";
}

/// None for what needn't be opened.
Shared<BoxItemData> BoxOf(const RaidPassReward& reward) {
    // An itemid that isn't a number counts as 0.
    const int item = parseOr(reward.itemid, 0);
    if (equalsIgnoringCase(reward.reward, "box"))
        return BoxGachaManager::GenerateNewBoxData(item, BoxEarnLocation::PASS);
    if (equalsIgnoringCase(reward.reward, "card"))
        return BoxGachaManager::GenerateCardReward(item, reward.value, BoxEarnLocation::PASS);
    return nullptr;
}

}  // namespace

Shared<WeaponSkinRecord> PassGrants::SkinOf(const std::string& key) {
    const Shared<WeaponSkinRecord> skin = Tables().configItemSkin()->dicRecords.get(key);
    if (!skin) log::error(format("A pass rewards the skin \"{0}\", which isn't there", key));
    return skin;
}

bool PassGrants::CanGive(const RaidPassReward& reward) {
    const std::string skin = SkinIn(reward);
    // Only skins are looked up; other kinds pass unchecked.
    return skin.empty() || SkinOf(skin);
}

RaidPassReward PassGrants::AsGiven(const RaidPassReward& reward) {
    const int gold = QSystem::instance()->skins.GoldInsteadOf(SkinIn(reward));
    return gold > 0 ? RaidPassReward{"Gold", gold, {}, reward.reward} : reward;
}

void PassGrants::Give(const RaidPassReward& listed) {
    const RaidPassReward reward = AsGiven(listed);
    QSystem& system = *QSystem::instance();
    // In lower case, so that the "Gold" from AsGiven matches too.
    const std::string kind = toLower(reward.reward);
    if (kind == "gold") {
        system.money.AddPayMoney(reward.value, TradeFeature::Unknown);
    } else if (kind == "cash") {
        system.money.AddGameMoney(reward.value, TradeFeature::Unknown);
    } else if (const auto box = BoxOf(reward)) {
        BoxGachaManager::OnShowBoxGachaPopUp(box);
    } else if (const std::string key = SkinIn(reward); !key.empty()) {
        // A missing skin has been logged by SkinOf, and nothing is given for it.
        if (const auto skin = SkinOf(key))
            system.skins.UnlockGunSkinOnly(skin->picName, skin->index, /*autoEquip=*/false);
    }
}

void PassGrants::GiveUnasked(const RaidPassReward& reward) {
    const auto box = BoxOf(reward);
    box ? OwedBoxes::Add(*box) : Give(reward);
}

}  // namespace QProject

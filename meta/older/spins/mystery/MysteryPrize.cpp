/*
 * Turns a row of the mystery table into something the player gets. AsLiveReward covers the kinds
 * that can be handed over as a LiveReward; CanBeGiven and Give try it first and then deal with the
 * crossbow piece and the battle pass themselves. The two must agree on the kinds: one that
 * CanBeGiven lets through but Give doesn't know would cost gold and give nothing. Show only tells
 * the player and hands out nothing.
 */
#include "meta/older/spins/mystery/MysteryPrize.h"

#include <algorithm>
#include <optional>

#include "config/ConfigManager.h"
#include "config/rewards/ConfigMysteryReward.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Properties.h"
#include "engine/base/Format.h"
#include "engine/drawing/Sprite.h"
#include "meta/liveops/panels/LiveReward.h"
#include "meta/offers/PackGun.h"
#include "meta/wheels/SpinRewardItem.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/QMessageBox.h"

namespace QProject {

namespace {

constexpr const char* kCrossbow = "Crossbow001";

// A row with picName "Rifle" and subId 3 gives "Rifle_3", the form in which LiveReward and PackGun
// get the skin.
std::string SkinOf(const ConfigMysteryRewardRecord& row) {
    return format("{0}_{1}", row.picName, row.subId);
}

std::optional<LiveReward> AsLiveReward(const ConfigMysteryRewardRecord& row) {
    struct Kind {
        MysteryRewardType mystery;
        ItemType item;
    };
    static constexpr Kind kKinds[] = {{MysteryRewardType::GameMoney, ItemType::CASH},
                                      {MysteryRewardType::PayMoney, ItemType::GOLD},
                                      {MysteryRewardType::Grenade, ItemType::CONSUM_GRENADE},
                                      {MysteryRewardType::Aidkit, ItemType::CONSUM_PAINKILLER},
                                      {MysteryRewardType::GunSkin, ItemType::WEAPON_SKIN}};
    const Kind* kind = std::ranges::find(kKinds, MysteryRewardType(row.type), &Kind::mystery);
    // No result means that the callers must handle the kind themselves or turn it down.
    if (kind == std::end(kKinds)) return {};
    return LiveReward{.Type = kind->item,
                      .Val = kind->item == ItemType::WEAPON_SKIN ? SkinOf(row) : "",
                      .Amount = row.num,
                      .Source = TradeFeature::EventMystery};
}

}  // namespace

bool MysteryPrize::CanBeGiven(const ConfigMysteryRewardRecord& row) {
    if (const auto reward = AsLiveReward(row))
        return reward->CanBeGiven() &&
               (reward->Type != ItemType::WEAPON_SKIN || !PackGun(reward->Val).HasSkin());
    // A piece needs the crossbow's entry in the player's skin data, because Give reaches for it
    // with at().
    return row.type == int(MysteryRewardType::BattlePass) ||
           (row.type == int(MysteryRewardType::CrossbowPiece) && User().GunSkinData().contains(kCrossbow));
}

void MysteryPrize::Give(const ConfigMysteryRewardRecord& row) {
    if (const auto reward = AsLiveReward(row)) return reward->Owe();
    if (row.type == int(MysteryRewardType::CrossbowPiece))
        return User().GunSkinData().at(kCrossbow).AddPart(0, row.num);
    if (row.type != int(MysteryRewardType::BattlePass)) return;
    User().isLazyEventPaidUser = true;
    // A lower tier doesn't replace a higher one: a player with tier 2 who wins a row of 1 stays at
    // 2.
    User().battlePassTier = std::max(User().battlePassTier, row.num);
    QSystem::instance()->state.isGameResourceChanged = true;
    QSystem::instance()->properties.CallLazyEventTokensChange();
}

void MysteryPrize::Show(const ConfigMysteryRewardRecord& row) {
    constexpr int kTextYours = 5610;
    const auto gun = row.type == int(MysteryRewardType::GunSkin)
                         ? Tables().configItem()->GetConfigByName(row.picName)
                         : nullptr;
    // The id is copied into the lambda, which runs after this call has returned. 0 stands for no
    // gun, and then the button just closes the box.
    const auto yes = [id = gun ? gun->idItem : 0] {
        QMessageBox::Hide();
        if (id != 0) GuiManager::ShowWeaponShop(id);
    };
    // A single piece goes by its name alone; from two on, the number stands in front.
    const std::string amount = row.num > 1 ? QUtil::GetStringFormatNum(row.num) + " " : "";
    QMessageBox::Show(QMessageType::GetReward, "CONGRATULATION!",
                      format(QUtil::GetString(kTextYours), amount + row.name), yes);
}

}  // namespace QProject

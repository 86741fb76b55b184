/*
 * Fills the growth fund's card and keeps it in step with GrowthFundSystem, which knows whether the
 * fund is bought and how long the offer runs. Init writes the texts and lets Setup build the
 * reward list and switch the buttons. After that frame counts the time down and closes the offer
 * when it runs out, and a click buys unless the fund is already owned.
 */
#include "meta/shop/cells/ShopBankItemFund.h"

#include "config/ConfigManager.h"
#include "config/shop/ConfigShopBank.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/offers/GrowthFundSystem.h"
#include "meta/shop/cells/ShopBankItem.h"
#include "meta/shop/cells/ShopBankItemData.h"
#include "meta/shop/cells/ShopBankItemFundContent.h"

namespace QProject {

void ShopBankItemFund::Init(const std::optional<ShopBankItemData>& data) {
    ShopBankItem::Init(data);
    WriteTexts();
    Setup();
}

void ShopBankItemFund::enabled() {
    // An empty sku means there is no record yet, so a card enabled before Init writes nothing.
    if (!itemData.sku.empty()) WriteTexts();
}

void ShopBankItemFund::WriteTexts() {
    constexpr int kTextWorth = 8331;
    txt_Price->setText(StorePrice());
    txt_Title->setText(QUtil::GetString(parseOr(itemData.title, 0)));
    txt_Desc->setText(
        format(QUtil::GetString(kTextWorth), format("<color=#F9B229>{0}</color>", itemData.desc)));
}

void ShopBankItemFund::Setup() {
    // The copies are made only while the list is empty, so a second Setup reuses them instead of
    // listing every reward twice.
    if (lst_ShopBankItemFundContent.empty()) {
        for (const auto& row : Tables().configGrowthFunds()->records) {
            const auto reward =
                world().copy(itemContent, transformContent)->component<ShopBankItemFundContent>();
            // The values go by position into ShopBankItemFundContentData, so their order has to
            // follow its fields.
            reward->Setup(
                {row->id, row->mission, row->rewardAmount, row->imageReward, row->imgPosY, row->desc});
            lst_ShopBankItemFundContent.add(reward);
        }
    }
    const bool isBought = GrowthFundSystem::purchased_growthfund;
    go_BtnBuy->setActive(!isBought);
    go_BtnPurchased->setActive(isBought);
    // This object also switches the countdown: frame returns at once while it is inactive.
    go_ExpireTime->setActive(GrowthFundSystem::growthFund_ExpireTime > 0);
    btnBuy_Primary->interactable = !GrowthFundSystem::IsExpired();
    for (const auto& reward : lst_ShopBankItemFundContent) reward->CheckItemStatus();
}

void ShopBankItemFund::frame() {
    if (!go_ExpireTime->isActiveSelf()) return;
    const std::int64_t left = GrowthFundSystem::TicksLeft();
    if (left >= 1) return txt_Time->setText(QUtil::TimeToString(left));
    btnBuy_Primary->interactable = false;
    go_ExpireTime->setActive(false);
}

void ShopBankItemFund::OnClickBuy() {
    ShopBankItem::OnClickBuy();
    if (!GrowthFundSystem::purchased_growthfund) BuyAndRefreshShop();
}

DESCRIBE(ShopBankItemFund, ShopBankItem) {
    FIELDS(itemContent, transformContent, go_BtnBuy, go_BtnPurchased, go_ExpireTime, txt_Time);
}

}  // namespace QProject

/*
 * Checks older offers by setting the player's state and config rows by hand, calling the offer's
 * own methods and reading back what changed. The balance in User().payMoney is the main witness: a
 * refused step leaves it as it was, an accepted one moves it by an exact sum. The dealer's goods
 * and the loot box table are reached through static calls, so a test fills them before it asks
 * anything of the managers.
 */
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/rewards/ConfigLootBox.h"
#include "config/skins/ConfigHandSkin.h"
#include "engine/ui/Image.h"
#include "meta/events/BuyArrowUI.h"
#include "meta/older/OlderController.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "meta/older/shop/LootBoxManager.h"
#include "meta/older/shop/small/ControlGloveSkin.h"
#include "tests/oldershop/OlderShopGame.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

namespace {

class OlderPacks : public OlderShopGame {};

// --- The diamond dealer -----------------------------------------------------------------------------------

TEST_F(OlderPacks, theDealersGiftsFollowEachOtherAndAreGivenOnce) {
    DiamondDealerEventMng::Goods& goods = DiamondDealerEventMng::Current();
    // Place 0 holds the pack that must be bought. The other three share the id -2 and are taken
    // through GetFreePack. The items are stored under the same place as the pack's index, which
    // ties a gift to its pack.
    for (int place = 0; place < 4; ++place) {
        const auto row = Shared<RecommendPackRecord>::make();
        row->purchaseId = place == 0 ? 1 : -2;
        row->promoType = 1;
        row->index = place;
        goods.packs.add(row);
        const auto gift = Shared<RecommendPackItemRecord>::make();
        gift->type = "GOLD";
        gift->amount = 100;
        goods.items.set(place, {gift});
    }
    User().payMoney = 0;
    // Returns the whole balance and not the size of the gift, so an unchanged number means that
    // the call gave nothing.
    const auto take = [](int index) {
        DiamondDealerEventMng::GetFreePack(index);
        return User().payMoney;
    };
    EXPECT_EQ(take(1), 0) << "the main pack comes first";
    DiamondDealerEventMng::BeginPurchase(1, kSmallGold);
    // Beginning a purchase isn't enough. While boughtSKUIDs has no entry for kSmallGold, settling
    // leaves the first gift shut; once the count is 1, the same call opens it.
    DiamondDealerEventMng::SettlePurchase();
    EXPECT_EQ(take(1), 0) << "it isn't paid yet";
    User().boughtSKUIDs.set(kSmallGold, 1);
    DiamondDealerEventMng::SettlePurchase();
    // Place 2 is refused until place 1 is taken. Taking 1 twice still leaves 100, and only then
    // does 2 bring the balance to 200.
    EXPECT_EQ(take(2), 0);
    EXPECT_EQ(take(1), 100);
    EXPECT_EQ(take(1), 100);
    EXPECT_EQ(take(2), 200);
    // The list of taken places has to be saved together with the gold, or a restart would offer
    // the same gifts again.
    KillAndRestart();
    EXPECT_EQ(DiamondDealerEventMng::GetSaveData()->lstFreePack, (List<int>{1, 2}));
    EXPECT_EQ(User().payMoney, 200);
}

// --- Small ones -------------------------------------------------------------------------------------------

TEST_F(OlderPacks, arrowsArePaidOrTheOfferStays) {
    GuiManager::Show(OlderController<BuyArrowUIController>());
    const Handle<BuyArrowUI> offer = OlderController<BuyArrowUIController>()->buyArrowUI;
    // One short of the price of 300: the offer complains and stays open. With exactly 300 it takes
    // everything and closes.
    User().payMoney = 299;
    offer->BtnClick_OK();
    EXPECT_EQ(TakeMessage(), "You don't have enough gold.");
    EXPECT_TRUE(offer->object().isActive());
    User().payMoney = 300;
    offer->BtnClick_OK();
    EXPECT_EQ(User().payMoney, 0);
    EXPECT_FALSE(offer->object().isActive());
    session->frame();
    EXPECT_EQ(clock().timeScale(), 1);
}

TEST_F(OlderPacks, glovesGoRoundInTheShopsOrder) {
    const auto gloves = Put<ControlGloveSkin>("Older/Shop/Gloves");
    // With no gloves in the list the button must do no harm, and there is no current record.
    gloves->BtnNext_OnClick();
    EXPECT_FALSE(gloves->CurHandSkinRecord());
    for (const int place : {5, 3, 3}) {
        const auto glove = Shared<HandSkinRecord>::make();
        glove->indexInShop = std::uint16_t(place);
        glove->index = gloves->lsGloveSkinRecord.size();
        gloves->lsGloveSkinRecord.add(glove);
    }
    const auto& all = gloves->lsGloveSkinRecord;
    // The list is a ring: going back from the first glove leads to the last, and forward from
    // there to the first.
    gloves->BtnPrev_OnClick();
    EXPECT_EQ(gloves->CurHandSkinRecord(), all[2]);
    gloves->BtnNext_OnClick();
    EXPECT_EQ(gloves->CurHandSkinRecord(), all[0]);
    // Place 5 comes after place 3. The two gloves at place 3 are told apart by their index, 1
    // before 2, so the order has no ties.
    EXPECT_GT(ControlGloveSkin::CompareIndexInShop(*all[0], *all[1]), 0);
    EXPECT_LT(ControlGloveSkin::CompareIndexInShop(*all[1], *all[2]), 0);
}

TEST_F(OlderPacks, lootBoxesWaitOrCostGold) {
    const auto row = Shared<ConfigLootBoxRecord>::make();
    row->Type = 3;
    row->DropRate = 100;
    row->TimeOpen = 90;
    row->SkipMinsPerGold = 30;
    // Equal lower and upper limits take the chance out of the amounts.
    row->MinCash = row->MaxCash = 1250;
    row->MinGold = row->MaxGold = 4;
    row->NumofTypeSkinPart = 3;
    row->MinNumofSkinPart = row->MaxNumofSkinPart = 9;
    LootBoxManager::configLootBox().records.add(row);
    EXPECT_EQ(LootBoxManager::DropLootBox(), 3);
    EXPECT_EQ(LootBoxManager::GetLootBoxStringTimeWaitingByType(3), "1H30M");
    EXPECT_EQ(LootBoxManager::GetLootBoxStringTimeWaitingByType(1), "");
    // Makes a box that opens the given number of minutes from now; a negative number lies in the
    // past.
    const auto costAfter = [](int minutes, LootBoxStatus status) {
        return LootBoxManager::GetGoldForceOpenBox(
            {LootBoxType::Gold, clock().now().ticks() + minutes * Span::kPerMinute, status});
    };
    // Each begun 30 minutes cost 1 gold: 29 minutes make 1, 61 make 3, and a time already past
    // makes 0.
    EXPECT_EQ(costAfter(29, LootBoxStatus::Waiting), 1);
    EXPECT_EQ(costAfter(61, LootBoxStatus::Waiting), 3);
    EXPECT_EQ(costAfter(-61, LootBoxStatus::Waiting), 0);
    // The wait of a locked box hasn't begun, so its stored time doesn't count and it costs the
    // full 90 / 30 = 3. An open box costs nothing, whatever its time says.
    EXPECT_EQ(costAfter(0, LootBoxStatus::Locked), 3);
    EXPECT_EQ(costAfter(9, LootBoxStatus::Open), 0);

    const List<LootBoxGift> gifts = LootBoxManager::GetRewards(3);
    EXPECT_EQ(gifts[0].Number, 1250);
    EXPECT_EQ(gifts[1].Number, 4);
    // The parts may be spread over several gifts, so only their sum is fixed.
    int parts = 0;
    for (const LootBoxGift& gift : gifts) {
        if (gift.Type == LootBoxGiftType::SkinPart) parts += gift.Number;
    }
    EXPECT_EQ(parts, 9);
}

}  // namespace

}  // namespace QProject

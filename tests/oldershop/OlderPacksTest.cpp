#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/drones/ConfigUpgradeDrone.h"
#include "config/offers/ConfigRecommend.h"
#include "config/rewards/ConfigLootBox.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/weapons/ConfigUpgradeWeapon.h"
#include "config/weapons/ConfigWeapon.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/definitions/CountryUseLanguages.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "meta/events/BuyArrowUI.h"
#include "meta/older/OlderController.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "meta/older/shop/LootBoxManager.h"
#include "meta/older/shop/cards/PromoPackItemCtrl.h"
#include "meta/older/shop/cards/PromoPackObjectCtrl.h"
#include "meta/older/shop/drones/DroneShopView.h"
#include "meta/older/shop/small/ControlGloveSkin.h"
#include "meta/weapons/WeaponStatsCtrl.h"
#include "tests/oldershop/OlderShopGame.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/DroneShopData.h"
#include "ui/older/GuiManager.h"

namespace QProject {

namespace {

class OlderPacks : public OlderShopGame {
protected:
    using Items = PromoPackObjectCtrl::Items;
    static constexpr auto kAnyKind = RecommendPackMng::TYPE::PERMANENT;

    static Shared<RecommendPackItemRecord> Item(const char* type, const char* item, const char* icon,
                                                int amount) {
        const auto row = Shared<RecommendPackItemRecord>::make();
        row->type = type;
        row->item = item;
        row->icon = icon;
        row->amount = amount;
        row->isShow = true;
        row->size1 = 45;
        return row;
    }
    static Shared<RecommendPackRecord> Pack(int product, float price, const char* usual = "") {
        const auto row = Shared<RecommendPackRecord>::make();
        row->name = "Pack";
        row->purchaseId = std::int16_t(product);
        row->price = price;
        row->fakePrice = usual;
        row->label2 = "saved";
        return row;
    }
    Handle<PromoPackObjectCtrl> Card(const Shared<RecommendPackRecord>& pack, const Items& items = {}) {
        const auto card = Put<PromoPackObjectCtrl>("Older/Shop/PackCard");
        card->InitInfo(pack, items, kAnyKind);
        return card;
    }
};

// --- Cards ------------------------------------------------------------------------------------------------

TEST_F(OlderPacks, aCardTellsWhatIsSaved) {
    const struct {
        float price;
        const char* usual;
        const char* line;  ///< empty: there is none
    } cases[] = {{4.99f, "$9.99", "50% OFF"}, {3, "8", "62% OFF"}, {5, "5", ""}, {5, "cheap", ""}};
    for (const auto& each : cases) {
        const auto card = Card(Pack(1, each.price, each.usual));
        const bool hasLine = *each.line != 0;
        EXPECT_EQ(card->extraText2->object().isActive(), hasLine) << each.usual;
        EXPECT_EQ(card->promoPackFakePrice->object().isActive(), hasLine) << each.usual;
        if (hasLine) {
            EXPECT_EQ(card->extraText2->text(), each.line);
        }
    }
}

TEST_F(OlderPacks, aPackForGoldIsAskedForPaidAndGivenWhole) {
    GUIManager::ShowView("Screen_PaymentView", With());  // it asks the questions
    Wait(1);
    Game().RemoveGun(kRifle);
    const auto card =
        Card(Pack(-12, 450), {Item("GUN", "AK47", "AK47", 1), Item("CASH", "", "Icon_Money1", 700)});
    const std::int64_t cash = User().GameMoney();
    User().payMoney = 449;
    card->BtnBuyPack();
    SayYes();
    EXPECT_FALSE(Game().CheckHaveGun(kRifle));
    EXPECT_EQ(User().GameMoney(), cash);
    User().payMoney = 500;
    card->BtnBuyPack();
    SayYes();
    EXPECT_TRUE(Game().CheckHaveGun(kRifle));
    EXPECT_EQ(User().GameMoney(), cash + 700);
    EXPECT_EQ(User().payMoney, 50);

    Card(Pack(-12, 50), {Item("BOOST", "NEVERRELOAD", "", 1)})->BtnBuyPack();
    EXPECT_NE(TakeMessage().find("no longer sold"), std::string::npos);
    EXPECT_EQ(User().payMoney, 50);
}

TEST_F(OlderPacks, aCardEndsWithItsTime) {
    const auto card = Put<PromoPackObjectCtrl>("Older/Shop/PackCard");
    card->InitInfo(Pack(1, 2), {}, kAnyKind, {.lifeTime = 2 * Span::kPerSecond});
    Wait(1.5f);
    EXPECT_TRUE(card->object().isActive());
    Wait(1);
    EXPECT_FALSE(card->object().isActive());
}

TEST_F(OlderPacks, anItemSaysHowWideItsTextIs) {
    const std::pair<const char*, Vector2> cases[] = {{"resize_320_50", {320, 50}},
                                                     {"resize_320", {320, 70}},
                                                     {"resize_320_x", {320, 70}},
                                                     {"none_large_size", {780, 70}}};
    for (const auto& [icon, size] : cases) {
        const auto cell = Put<PromoPackItemCtrl>("Older/Shop/PackItem");
        const auto row = Item("OTHER", "", icon, 3);
        cell->InitInfo(*row, "");
        EXPECT_EQ(cell->promoItemLablel1->box().size(), size) << icon;
    }
    User().langUse = int(CountryUseLanguages::DE);
    const auto cell = Put<PromoPackItemCtrl>("Older/Shop/PackItem");
    const auto row = Item("BOOST", "NOLIMITBULLET", "", 1);
    row->label2 = "a\\nb";
    cell->InitInfo(*row, "");
    EXPECT_EQ(cell->promoItemLablel1->fontSize(), 36);
    EXPECT_EQ(cell->promoItemLablel1->text(), "INFINITE BULLETS");
    EXPECT_EQ(cell->promoItemLablel2->text(), " a\nb");
}

TEST_F(OlderPacks, theBestOfferIsChosenForThePlayerAndKept) {
    const auto cell = Put<PromoPackItemCtrl>("Older/Shop/PackItem");
    const auto cash = Item("CASH", "BestOffer", "Icon_Money1", 1);
    const auto strongest = Game().GetStrongestGunInventory();
    const int price =
        Tables().configUpgradeItem()->GetConfigByIdLevel(strongest->idItem, strongest->level + 1)->price;
    cash->totalGold = 99;  // less than a whole share
    cell->InitInfo(*cash, "");
    EXPECT_EQ(cash->amount, 1);
    cash->item = "BestOffer";
    cash->totalGold = 250;
    cell->InitInfo(*cash, "");
    EXPECT_EQ(cash->amount, 2 * price);

    const auto skin = Item("SKIN", "BestOffer_SegmentLTV", "", 1);
    cell->InitInfo(*skin, "");
    EXPECT_TRUE(Tables().configItem()->IsValidPicName(skin->item));
    EXPECT_TRUE(skin->icon.starts_with(skin->item));
    const auto again = Item("SKIN", "BestOffer_SegmentLTV", "", 1);
    cell->InitInfo(*again, "");
    EXPECT_EQ(again->icon, skin->icon);
}

// --- The diamond dealer -----------------------------------------------------------------------------------

TEST_F(OlderPacks, theDealersGiftsFollowEachOtherAndAreGivenOnce) {
    DiamondDealerEventMng::Goods& goods = DiamondDealerEventMng::Current();
    for (int place = 0; place < 4; ++place) {
        const auto row = Pack(place == 0 ? 1 : -2, 0);
        row->promoType = 1;
        row->index = place;
        goods.packs.add(row);
        goods.items.set(place, {Item("GOLD", "", "", 100)});
    }
    User().payMoney = 0;
    const auto take = [](int index) {
        DiamondDealerEventMng::GetFreePack(index);
        return User().payMoney;
    };
    EXPECT_EQ(take(1), 0) << "the main pack comes first";
    DiamondDealerEventMng::BeginPurchase(1, kSmallGold);
    DiamondDealerEventMng::SettlePurchase();
    EXPECT_EQ(take(1), 0) << "it isn't paid yet";
    User().boughtSKUIDs.set(kSmallGold, 1);
    DiamondDealerEventMng::SettlePurchase();
    EXPECT_EQ(take(2), 0);
    EXPECT_EQ(take(1), 100);
    EXPECT_EQ(take(1), 100);
    EXPECT_EQ(take(2), 200);
    KillAndRestart();
    EXPECT_EQ(DiamondDealerEventMng::GetSaveData()->lstFreePack, (List<int>{1, 2}));
    EXPECT_EQ(User().payMoney, 200);
}

// --- Small ones -------------------------------------------------------------------------------------------

TEST_F(OlderPacks, arrowsArePaidOrTheOfferStays) {
    GuiManager::Show(OlderController<BuyArrowUIController>());
    const Handle<BuyArrowUI> offer = OlderController<BuyArrowUIController>()->buyArrowUI;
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

TEST_F(OlderPacks, theDroneShopReadsTheBarsOfTheLevel) {
    const auto drone = Tables().configDrone()->GetConfigByID(1);
    User().GunLevel() = 2;
    Tables().configUpgradeDrone()->GetConfigByIdLevel(1, 2)->progressShow = "3:1:2;5:0:0";
    GUIManager::UIState()->DroneShopData->DroneRecords = {drone, Tables().configDrone()->GetConfigByID(2)};
    GUIManager::ShowView("Screen_DroneShopView", With());
    Wait(3);
    const auto shop = GUIManager::GetCurrentView().as<DroneShopView>();
    EXPECT_NEAR(shop->_progressDmg->_base->fillAmount(), 3.0f / 6, 0.01f);
    EXPECT_NEAR(shop->_progressDmg->_upgradeFx->fillAmount(), 4.0f / 6, 0.01f);
    for (const auto& full : {shop->_progressDelayTime, shop->_progressDeployTime})
        EXPECT_TRUE(full->_max->object().isActive());
    Touch(shop->_droneItemHolder->child(1));
    EXPECT_EQ(shop->_droneName->text(), "Mastiff");

    EXPECT_EQ(DroneShopView::GetCur(*drone, DroneShopView::ResourceType::Money), 10'000);
    EXPECT_EQ(DroneShopView::GetNext(*drone, DroneShopView::ResourceType::Normal), 3);
}

TEST_F(OlderPacks, glovesGoRoundInTheShopsOrder) {
    const auto gloves = Put<ControlGloveSkin>("Older/Shop/Gloves");
    gloves->BtnNext_OnClick();
    EXPECT_FALSE(gloves->CurHandSkinRecord());
    for (const int place : {5, 3, 3}) {
        const auto glove = Shared<HandSkinRecord>::make();
        glove->indexInShop = std::uint16_t(place);
        glove->index = gloves->lsGloveSkinRecord.size();
        gloves->lsGloveSkinRecord.add(glove);
    }
    const auto& all = gloves->lsGloveSkinRecord;
    gloves->BtnPrev_OnClick();
    EXPECT_EQ(gloves->CurHandSkinRecord(), all[2]);
    gloves->BtnNext_OnClick();
    EXPECT_EQ(gloves->CurHandSkinRecord(), all[0]);
    EXPECT_GT(ControlGloveSkin::CompareIndexInShop(*all[0], *all[1]), 0);
    EXPECT_LT(ControlGloveSkin::CompareIndexInShop(*all[1], *all[2]), 0);
}

TEST_F(OlderPacks, lootBoxesWaitOrCostGold) {
    const auto row = Shared<ConfigLootBoxRecord>::make();
    row->Type = 3;
    row->DropRate = 100;
    row->TimeOpen = 90;
    row->SkipMinsPerGold = 30;
    row->MinCash = row->MaxCash = 1250;
    row->MinGold = row->MaxGold = 4;
    row->NumofTypeSkinPart = 3;
    row->MinNumofSkinPart = row->MaxNumofSkinPart = 9;
    LootBoxManager::configLootBox().records.add(row);
    EXPECT_EQ(LootBoxManager::DropLootBox(), 3);
    EXPECT_EQ(LootBoxManager::GetLootBoxStringTimeWaitingByType(3), "1H30M");
    EXPECT_EQ(LootBoxManager::GetLootBoxStringTimeWaitingByType(1), "");
    const auto costAfter = [](int minutes, LootBoxStatus status) {
        return LootBoxManager::GetGoldForceOpenBox(
            {LootBoxType::Gold, clock().now().ticks() + minutes * Span::kPerMinute, status});
    };
    EXPECT_EQ(costAfter(29, LootBoxStatus::Waiting), 1);
    EXPECT_EQ(costAfter(61, LootBoxStatus::Waiting), 3);
    EXPECT_EQ(costAfter(-61, LootBoxStatus::Waiting), 0);
    EXPECT_EQ(costAfter(0, LootBoxStatus::Locked), 3);
    EXPECT_EQ(costAfter(9, LootBoxStatus::Open), 0);

    const List<LootBoxGift> gifts = LootBoxManager::GetRewards(3);
    EXPECT_EQ(gifts[0].Number, 1250);
    EXPECT_EQ(gifts[1].Number, 4);
    int parts = 0;
    for (const LootBoxGift& gift : gifts) {
        if (gift.Type == LootBoxGiftType::SkinPart) parts += gift.Number;
    }
    EXPECT_EQ(parts, 9);
}

}  // namespace

}  // namespace QProject

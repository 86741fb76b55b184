/*
 * Builds the shop screens, the shop widgets and the sample packs they show. Most entries copy a
 * template and pass it data through a panel method, while the newer bank and the dealer open as
 * shells with parameters. The records for cards are made by packItem and pack, which fill in the
 * common fields and leave the special ones to the caller. The dealer screen reads its goods from
 * shared state, so they are written before it opens, whereas the card sheet hands its records
 * straight to the cards.
 */
#include "app/older/OlderScreens.h"
#include "config/ConfigManager.h"
#include "config/offers/ConfigRecommend.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/GUNID.h"
#include "data/Player.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "meta/events/BuyArrowUI.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/cards/PackCard.h"
#include "meta/older/cards/PromoPackPumpkinItem.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "meta/older/shop/bank/GuiPayment.h"
#include "meta/older/shop/bank/OlderBank.h"
#include "meta/older/shop/bank/RecommendedPacks.h"
#include "meta/older/shop/items/DetailPanels.h"
#include "meta/older/shop/skins/BankSkinUI.h"
#include "meta/older/shop/small/ControlGloveSkin.h"
#include "meta/older/shop/small/EnterBattleWarning.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

namespace {

// Used for the weak gun warning and the skin details alike.
constexpr int kShownGun = GUNID::AK47;

HandSkinRecord someGlove() {
    constexpr int kTextGold = 5081, kTextHint = 5104;
    HandSkinRecord glove;
    // Borrows the picture name of a gun. Fields not set here keep their defaults.
    glove.picName = "AK47";
    glove.nameID = kTextGold;
    glove.hintID = kTextHint;
    return glove;
}

void listPacks(SceneObject& bank) {
    // Runs as the fill of NewerBank, so the pack list exists by then. The other two entries on the
    // same shell open on different tabs and don't need it.
    bank.componentBelow<RecommendedPacks>()->InitPack(RecommendPackMng::TYPE::PERMANENT, 1);
}

void showSkin(ItemSkinDetailCtrl& panel) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(kShownGun);
    // The skin is looked up by the gun's picture name and not by its id, so the gun's row must
    // exist.
    panel.SetData(gun, Tables().configItemSkin()->GetSkinRecord(gun->picName, 2));
}

// --- Cards of packs ---------------------------------------------------------------------------------------

Shared<RecommendPackItemRecord> packItem(const char* type, const char* item, const char* icon, int amount) {
    const auto row = Shared<RecommendPackItemRecord>::make();
    row->type = type;
    row->item = item;
    row->icon = icon;
    row->amount = amount;
    // Compared as a string_view because == on two char pointers would compare addresses. Gold
    // icons are drawn at 0.9 and all other types at 0.4.
    row->scale = std::string_view(type) == "GOLD" ? 0.9f : 0.4f;
    row->isShow = true;
    return row;
}

Shared<RecommendPackRecord> pack(const char* name, int product, float price, const char* usual) {
    const auto row = Shared<RecommendPackRecord>::make();
    row->name = name;
    // Narrowed to 16 bits, so product numbers must stay between -32768 and 32767. The samples
    // below also use negative ones.
    row->purchaseId = std::int16_t(product);
    row->price = price;
    row->fakePrice = usual;
    // The label and the offer text are the same on every sample, and the offer is always switched
    // on.
    row->label2 = "saved";
    row->offerStr = "TODAY ONLY";
    row->hasOffer = true;
    return row;
}

Parameters someDealerPacks() {
    DiamondDealerEventMng::Goods& goods = DiamondDealerEventMng::Current();
    // Emptied first, since the packs are added to a shared list: opening the screen twice would
    // otherwise leave 24 of them instead of 12.
    goods = {};
    goods.lstExtraValue = {"300%", "500%", "800%"};
    DiamondDealerEventMng::ResetDiamondDealerData();
    DiamondDealerEventMng::BuyMainPack(1);
    // Set after the reset and the purchase, so that neither can replace it. The event then has two
    // days left from the moment of opening.
    DiamondDealerEventMng::GetSaveData()->eventRemainTime =
        ServerConfigManager::lServerTime() + 2 * Span::kPerDay;
    for (int tab = 1; tab <= 3; ++tab) {
        for (int place = 0; place < 4; ++place) {
            // Each tab starts with one paid deal, products 6, 7 and 8 for tabs 1 to 3, followed by
            // three gifts at price 0.
            const auto row = place == 0 ? pack("Deal", 5 + tab, 4.99f, "$9.99") : pack("Gift", -2, 0, "");
            row->promoType = tab;
            // Tab 1 gets 10 to 13, tab 2 gets 20 to 23 and tab 3 gets 30 to 33. The numbers stay
            // unique as long as a tab has no more than ten places.
            row->index = 10 * tab + place;
            goods.packs.add(row);
            // Items are found through the pack's index, so it must be set before this line. The
            // gold grows with the place, from 100 to 400.
            goods.items.set(row->index, {packItem("GOLD", "", "Icon_Gold3", 100 * (place + 1))});
        }
    }
    return With();
}

/// The cards of all looks.
void showPackCards(const Handle<SceneObject>& sheet) {
    const Handle<SceneObject> back = create("Back", sheet);
    back->add<Image>()->shape = "screen";
    back->box()->stretch();
    // Positions count from the middle of the sheet. The sheet is captured by reference, which is
    // fine as put doesn't leave this function.
    const auto put = [&sheet](const char* card, float x, float y) {
        const Handle<SceneObject> made = putOlder(card, sheet);
        made->box()->setAnchor(Anchor::Middle, {x, y});
        return made;
    };

    const auto passes = Tables().configRecommendPack_Event_BattlePass();
    float x = -700;
    // Pack 200 lands at x -700 and pack 0 at -210. Both rows must exist in the battle pass table.
    for (const int index : {200, 0}) {
        put("Cards/DialogCard", x, 250)
            ->component<PackCard>()
            ->InitInfo(passes->GetConfigByIndex(index), RecommendPackMng::TYPE::EVENT_BATTLE_PASS,
                       {.lifeTime = 9000 * Span::kPerSecond});
        x += 490;
    }
    // Gets no InitInfo, so this card shows what its template contains.
    put("Cards/PackCard", 200, 250);
    float y = 400;
    // One line for each row of the event table, at 400, 310, 220 and so on. Nothing limits the
    // number, so a long table runs off the lower edge.
    for (const auto& entry : Tables().configRecommendPack_Event()->GetAllConfig()) {
        put("Cards/PackEntry", 640, y)->component<PromoPackPumpkinItem>()->UpdateInfo(*entry);
        y -= 90;
    }

    using Items = PackCard::Items;
    // The same gold record is shared by three of the cards below, so a change to it shows on all
    // of them.
    const auto gold = packItem("GOLD", "", "Icon_Gold3", 1200);
    const auto gun = packItem("GUN", "AK47", "AK47", 1);
    const auto plus = pack("Best skin plus", 6, 4.99f, "$9.99");
    // This card alone has its own background and size, set on the record after pack has filled in
    // the rest.
    plus->bgExt = "event_bg_plus";
    plus->sizeX = 300;
    plus->sizeY = 440;
    // Starts the lower row. The bank lambda captures x by reference and moves it by 320 after each
    // card, so the five calls land at -640, -320, 0, 320 and 640, and their order is the order on
    // the sheet.
    x = -640;
    const auto bank = [&](const char* card, const auto& row, const Items& items,
                          const PackCard::Offer& offer) {
        put(card, x, -260)
            ->component<PackCard>()
            ->InitInfo(row, items, RecommendPackMng::TYPE::PERMANENT, offer);
        x += 320;
    };
    // The five calls cover different states: a deal with two hours left, a gun priced at 450, a
    // skin on the list card, a locked gift and a claimed gift.
    bank("Cards/BankCard", pack("Gold rush", 7, 9.99f, "$19.99"), {gold}, {.lifeTime = 2 * Span::kPerHour});
    bank("Cards/BankCard", pack("The gunsmith", -12, 450, "900"), {gun}, {});
    bank("Cards/ListCard", plus, {packItem("SKIN", "BestOffer", "", 1)}, {});
    bank("Cards/BankCard", pack("Next gift", -2, 0, ""), {gold}, {.packState = PackState::Lock});
    bank("Cards/BankCard", pack("First gift", -2, 0, ""), {gold}, {.packState = PackState::Claimed});
}

}  // namespace

OlderScreenList olderShopScreens() {
    // Of the panels, just Bank has a hide function, which closes it through its own button
    // handler. The others pass none, so closing them simply destroys the copy. The parameters of
    // the shell entries are built anew at each opening.
    return {
        olderPanel<GuiPayment>(
            "Bank", "Shop/Bank", [](GuiPayment& bank) { bank.ShowPayment(BankShopTab::PayMoney); },
            [](GuiPayment& bank) { bank.OnCloseClick(); }),
        olderShell(
            "NewerBank", "Screen_PaymentView", [] { return With(BankShopTab::Pack); }, listPacks),
        olderShell("NewerBankGold", "Screen_PaymentView", [] { return With(BankShopTab::PayMoney); }),
        olderShell("NewerBankBoosts", "Screen_PaymentView", [] { return With(BankShopTab::Extra, 11); }),
        olderShell("DiamondDealer", "Popup_DiamondDealerView", someDealerPacks),
        olderPanel<EnterBattleWarning>("WeakGun", "Shop/EnterBattleWarning",
                                       [](EnterBattleWarning& warning) { warning.Show(kShownGun); }),
        olderPanel<EnterBattleWarning>("MissingFiles", "Shop/EnterBattleWarning",
                                       [](EnterBattleWarning& warning) { warning.ShowWarningDownload(); }),
        olderPanel<BoxInfoDetailCtrl>("BoxDetails", "Shop/BoxInfo",
                                      [](BoxInfoDetailCtrl& panel) {
                                          // Takes its texts directly, and its icon by name from
                                          // the base atlas.
                                          panel.ShowBoxInfo("Supply box", "Cash, gold and parts of a skin.",
                                                            GUIManager::Instance()->AtlasBase, "Icon_Gold3");
                                      }),
        olderPanel<ItemGloveDetailCtrl>("GloveDetails", "Shop/GloveInfo",
                                        [](ItemGloveDetailCtrl& panel) { panel.SetData(someGlove()); }),
        olderPanel<ItemSkinDetailCtrl>("SkinDetails", "Shop/SkinInfo", showSkin),
        olderScreen<BuyArrowUIController>("BuyArrow"),
    };
}

OlderScreenList olderShopWidgets() {
    // The first two are made with olderPanel, so they don't get the raised canvas of a widget
    // sheet and still count as having a way out. GloveCarousel passes an empty function because
    // its template needs no data from here.
    return {
        olderPanel<BankSkinUI>("BankSkins", "Shop/BankSkins", [](BankSkinUI& shop) { shop.Init(); }),
        olderPanel<ControlGloveSkin>("GloveCarousel", "Shop/Gloves", [](ControlGloveSkin&) {}),
        olderWidget("OlderPackCards", showPackCards),
    };
}

}  // namespace QProject

#include "app/older/OlderScreens.h"
#include "config/ConfigManager.h"
#include "config/drones/ConfigDrone.h"
#include "config/offers/ConfigRecommend.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "data/Player.h"
#include "engine/assets/Assets.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "meta/events/BuyArrowUI.h"
#include "meta/offers/ServerConfigManager.h"
#include "meta/older/events/DiamondDealerEventMng.h"
#include "meta/older/shop/bank/GuiPayment.h"
#include "meta/older/shop/bank/PaymentView.h"
#include "meta/older/shop/cards/PromoPackObjectCtrl.h"
#include "meta/older/shop/items/DetailPanels.h"
#include "meta/older/shop/skins/BankSkinUI.h"
#include "meta/older/shop/small/ControlGloveSkin.h"
#include "meta/older/shop/small/EnterBattleWarning.h"
#include "ui/framework/View.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/DroneShopData.h"

namespace QProject {

namespace {

constexpr int kShownGun = 10;

/// What was opened last without a shell.
struct ShopSheet {
    Handle<SceneObject> object;
};

Handle<SceneObject> shopTemplate(const std::string& name) {
    return load<SceneObject>("Prefab/UI/Older/Shop/" + name);
}

template <class Panel>
OlderScreen shopPanel(const std::string& name, const std::string& prefab, std::function<void(Panel&)> show,
                      std::function<void(Panel&)> hide = {}) {
    const auto open = [=] {
        const Handle<SceneObject> made = world().copy(shopTemplate(prefab));
        sessionState<ShopSheet>().object = made;
        show(*made->componentBelow<Panel>(Include::Inactive));
        return made;
    };
    const auto close = [=] {
        const Handle<SceneObject> made = sessionState<ShopSheet>().object;
        if (made && made->isActive() && hide) hide(*made->componentBelow<Panel>(Include::Inactive));
        destroy(made);
    };
    return {name, open, close};
}

OlderScreen shopShell(const std::string& name, std::string_view shell, std::function<Parameters()> prepare,
                      std::function<void()> fill = {}) {
    const auto open = [=]() -> Handle<SceneObject> {
        GUIManager::ShowView(shell, prepare());
        if (fill) fill();
        return Wrenkit::UI::ViewManager::GetInstance()->GetView(shell, Shells::Find(shell)->layer)->object();
    };
    return {name, open, [=] { GUIManager::BackHandle(Shells::Find(shell)->layer); }};
}

Parameters someDrones() {
    DroneShopData& shown = *GUIManager::UIState()->DroneShopData;
    shown.DroneRecords = Tables().configDrone()->GetAllConfig();
    shown.NormalTickets = 12;
    shown.VipTickets = 3;
    return With();
}

HandSkinRecord someGlove() {
    constexpr int kTextGold = 5081, kTextHint = 5104;
    HandSkinRecord glove;
    glove.picName = "AK47";
    glove.nameID = kTextGold;
    glove.hintID = kTextHint;
    return glove;
}

void listPacks() {
    const Handle<PaymentView> bank = world().first<PaymentView>(Include::Inactive);
    after(bank, frames(10), [bank] { bank->InitPack(RecommendPackMng::TYPE::PERMANENT, 1); });
}

void showSkin(ItemSkinDetailCtrl& panel) {
    const Shared<ItemConfig> gun = Tables().configItem()->GetConfigByID(kShownGun);
    panel.SetData(gun, Tables().configItemSkin()->GetSkinRecord(gun->picName, 2));
}

// --- Cards of packs ---------------------------------------------------------------------------------------

Shared<RecommendPackItemRecord> packItem(const char* type, const char* item, const char* icon, int amount) {
    const auto row = Shared<RecommendPackItemRecord>::make();
    row->type = type;
    row->item = item;
    row->icon = icon;
    row->amount = amount;
    row->scale = 0.9f;
    row->isShow = true;
    return row;
}

Shared<RecommendPackRecord> pack(const char* name, int product, float price, const char* usual) {
    const auto row = Shared<RecommendPackRecord>::make();
    row->name = name;
    row->purchaseId = std::int16_t(product);
    row->price = price;
    row->fakePrice = usual;
    row->label2 = "saved";
    row->offerStr = "TODAY ONLY";
    row->hasOffer = true;
    return row;
}

Parameters someDealerPacks() {
    DiamondDealerEventMng::Goods& goods = DiamondDealerEventMng::Current();
    goods = {};
    goods.lstExtraValue = {"300%", "500%", "800%"};
    DiamondDealerEventMng::ResetDiamondDealerData();
    DiamondDealerEventMng::BuyMainPack(1);
    DiamondDealerEventMng::GetSaveData()->eventRemainTime =
        ServerConfigManager::lServerTime() + 2 * Span::kPerDay;
    for (int tab = 1; tab <= 3; ++tab) {
        for (int place = 0; place < 4; ++place) {
            const auto row = place == 0 ? pack("Deal", 5 + tab, 4.99f, "$9.99") : pack("Gift", -2, 0, "");
            row->promoType = tab;
            row->index = 10 * tab + place;
            goods.packs.add(row);
            goods.items.set(row->index, {packItem("GOLD", "", "Icon_Gold3", 100 * (place + 1))});
        }
    }
    return With();
}

Handle<SceneObject> openPackCards() {
    const Handle<SceneObject> sheet = create("Pack cards");
    sessionState<ShopSheet>().object = sheet;
    sheet->add<Canvas>()->order = 900;  // above the map
    const Handle<SceneObject> back = create("Back", sheet);
    back->add<Image>()->shape = "screen";
    back->box()->stretch();
    const auto gold = packItem("GOLD", "", "Icon_Gold3", 1200);
    const auto gun = packItem("GUN", "AK47", "AK47", 1);
    const auto skin = packItem("SKIN", "BestOffer", "", 1);
    float x = -640;
    const auto put = [&](const char* card, const auto& row, const auto& items,
                         PromoPackObjectCtrl::Offer offer) {
        const Handle<SceneObject> made = world().copy(shopTemplate(card), sheet);
        made->box()->setAnchor(Anchor::Middle, {x, 0});
        made->component<PromoPackObjectCtrl>()->InitInfo(row, items, RecommendPackMng::TYPE::PERMANENT,
                                                         offer);
        x += 320;
    };
    using Items = PromoPackObjectCtrl::Items;
    put("PackCard", pack("Gold rush", 7, 9.99f, "$19.99"), Items{gold}, {.lifeTime = 2 * Span::kPerHour});
    put("PackCard", pack("The gunsmith", -12, 450, "900"), Items{gun}, {});
    const auto plus = pack("Best skin plus", 6, 4.99f, "$9.99");
    plus->bgExt = "event_bg_plus";
    put("PackCardNew", plus, Items{skin}, {});
    put("PackCardOld", pack("Next gift", -2, 0, ""), Items{gold}, {.packState = PackState::Lock});
    put("PackCard", pack("First gift", -2, 0, ""), Items{gold}, {.packState = PackState::Claimed});
    return sheet;
}

}  // namespace

OlderScreenList olderShopScreens() {
    return {
        shopPanel<GuiPayment>(
            "Bank", "Bank", [](GuiPayment& bank) { bank.ShowPayment(BankShopTab::PayMoney); },
            [](GuiPayment& bank) { bank.OnCloseClick(); }),
        shopShell(
            "NewerBank", "Screen_PaymentView", [] { return With(BankShopTab::Pack); }, listPacks),
        shopShell("NewerBankGold", "Screen_PaymentView", [] { return With(BankShopTab::PayMoney); }),
        shopShell("NewerBankBoosts", "Screen_PaymentView", [] { return With(BankShopTab::Extra, 11); }),
        shopShell("DiamondDealer", "Popup_DiamondDealerView", someDealerPacks),
        shopShell("DroneShop", "Screen_DroneShopView", someDrones),
        shopPanel<EnterBattleWarning>("WeakGun", "EnterBattleWarning",
                                      [](EnterBattleWarning& warning) { warning.Show(kShownGun); }),
        shopPanel<EnterBattleWarning>("MissingFiles", "EnterBattleWarning",
                                      [](EnterBattleWarning& warning) { warning.ShowWarningDownload(); }),
        shopPanel<BoxInfoDetailCtrl>("BoxDetails", "BoxInfo",
                                     [](BoxInfoDetailCtrl& panel) {
                                         panel.ShowBoxInfo("Supply box", "Cash, gold and parts of a skin.",
                                                           GUIManager::Instance()->AtlasBase, "Icon_Gold3");
                                     }),
        shopPanel<ItemGloveDetailCtrl>("GloveDetails", "GloveInfo",
                                       [](ItemGloveDetailCtrl& panel) { panel.SetData(someGlove()); }),
        shopPanel<ItemSkinDetailCtrl>("SkinDetails", "SkinInfo", showSkin),
        olderScreen<BuyArrowUIController>("BuyArrow"),
    };
}

OlderScreenList olderShopWidgets() {
    return {
        shopPanel<BankSkinUI>("BankSkins", "BankSkins", [](BankSkinUI& shop) { shop.Init(); }),
        shopPanel<ControlGloveSkin>("GloveCarousel", "Gloves", [](ControlGloveSkin&) {}),
        {"PackCards", openPackCards, [] { destroy(sessionState<ShopSheet>().object); }},
    };
}

}  // namespace QProject

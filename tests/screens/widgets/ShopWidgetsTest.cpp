/*
 * Puts single widgets of the weapon shop on a canvas, some from prefabs and others assembled part
 * by part, and checks what they display and what they change in the player's data. The widgets
 * report what the player wants as WeaponShopUIActionEvent; the fixture collects these in actions
 * and keeps the last query string, so tests can count requests and read their arguments. The last
 * two tests need no widget: they set up money, guns and levels and ask PopupIncreasePower for
 * advice.
 */
#include "config/ConfigManager.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/Query.h"
#include "core/util/QUtil.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/weapons/EquippedItem.h"
#include "meta/weapons/PopupIncreasePower.h"
#include "meta/weapons/ShopButtonCtrl.h"
#include "meta/weapons/ShopSaleCtrl.h"
#include "meta/weapons/WeaponItemCtrl.h"
#include "meta/weapons/WeaponShopUIActionEvent.h"
#include "meta/weapons/WeaponStatsCtrl.h"
#include "meta/weapons/WeaponUpgradeEffect.h"
#include "meta/weapons/skins/GunSkinItemCtrl.h"
#include "tests/screens/GameScreens.h"
#include "tests/ui/Widgets.h"

namespace QProject {
namespace {

class ShopWidgets : public GameScreens {
protected:
    // The handler is bound to this, so the destructor has to take it off again or later events
    // would reach a dead fixture.
    ShopWidgets() { GameDirector::Events().AddEventHandler<&ShopWidgets::OnAction>(this); }
    ~ShopWidgets() override { GameDirector::Events().RemoveEventHandler<&ShopWidgets::OnAction>(this); }

    void OnAction(const WeaponShopUIActionEvent& action) {
        actions.add(action.ActionType);
        lastQuery = action.QueryStr;
    }

    template <class Widget>
    Handle<Widget> Make(const char* name) {
        return makeWidget<Widget>(name, *canvas->box(), {200, 40});
    }

    List<WeaponShopUIAction> actions;
    std::string lastQuery;
    UserData& player = game->userData;
};

TEST_F(ShopWidgets, aButtonShowsWhatItIsToldAndNothingElse) {
    const auto button = Make<Image>("Buy")->object().add<ShopButtonCtrl>();
    button->_mainLbl = Make<Label>("Main");
    button->_subLbl = Make<Label>("Sub");
    button->_subHolder = Make<Image>("SubHolder")->object();
    button->_icon = Make<Image>("Icon");
    button->_fragmentGroup = Make<Image>("Fragments")->object();
    button->_fragmentLbl = Make<Label>("Fragment");
    button->_button = button->object().add<Button>();

    int clicks = 0;
    ShopButtonCtrl::Data data;
    data.MainText = "BUY", data.SubText = "6,000", data.IconName = "Icon_Money0";
    data.IsPromote = data.Interactable = true;
    data.OnClick = [&] { ++clicks; };
    button->Init(data);
    button->Init(data);  // a refresh adds no second click
    EXPECT_EQ(button->_subLbl->text(), "6,000");
    EXPECT_EQ(button->_fragmentLbl->text(), "FREE");
    EXPECT_TRUE(button->_icon->sprite());
    button->_button->click();
    EXPECT_EQ(clicks, 1);

    // Empty data has to switch off what the earlier call switched on, not leave it standing.
    button->Init({});
    EXPECT_FALSE(button->_button->isInteractable() || button->_subHolder->isActiveSelf() ||
                 button->_icon->object().isActiveSelf() || button->_fragmentGroup->isActiveSelf());
}

TEST_F(ShopWidgets, aBarShowsSharesAndSaysWhenItIsFull) {
    const Handle<SceneObject> object = &Make<Image>("Bar")->object();
    object->setActive(false);  // until it has its parts
    const auto bar = object->add<WeaponStatsCtrl>();
    bar->_base = Make<Image>("Base");
    bar->_max = Make<Image>("Max");
    bar->_upgradeFx = Make<Image>("Upgrade");
    bar->_upgradeText = Make<Label>("Value");
    bar->_statName = Make<Label>("Name");
    object->setActive(true);

    // The three values are shares of their sum, 20: the base fills 10 / 20 = 0.5, and with the
    // upgrade it is (10 + 5) / 20 = 0.75. The remaining 5 keep the max mark hidden. The number is
    // 400 * (1 + 0.5) = 600, with the gain of 0.4 behind it.
    bar->Init("RATE", {10, 5, 5}, 0, 400, 0.5f, 0.4);
    session.frames(70);
    EXPECT_FLOAT_EQ(bar->_base->fillAmount(), 0.5f);
    EXPECT_FLOAT_EQ(bar->_upgradeFx->fillAmount(), 0.75f);
    EXPECT_EQ(bar->_upgradeText->text(), "600<color=#A0EF06> +0.4</color>");
    EXPECT_FALSE(bar->_max->object().isActiveSelf());

    // Two shares in place of three are refused as a whole, so even the name stays as it was.
    bar->Init("OTHER", {1, 2}, 0, 1, 0, 0);  // can't be read
    EXPECT_EQ(bar->_statName->text(), "RATE");
    // Nothing is left to gain, so the max mark appears; kNoValue drops the number and leaves the
    // gain of 12 alone.
    bar->Init("CLIP", {4, 0, 0}, 0, WeaponStatsCtrl::kNoValue, 0, 12);
    EXPECT_TRUE(bar->_max->object().isActiveSelf());
    EXPECT_EQ(bar->_upgradeText->text(), "<color=#A0EF06> +12</color>");
    session.frames(1200);  // the glow goes on without end
    EXPECT_FLOAT_EQ(bar->_max->fillAmount(), 1);
}

TEST_F(ShopWidgets, aSaleEndsWithItsTimeOrItsGun) {
    const auto badge = Make<Image>("Sale")->object().add<ShopSaleCtrl>();
    badge->_regularPrice = Make<Label>("Price");
    badge->_salePercent = Make<Label>("Percent");
    badge->_countDown = Make<Label>("Time");
    badge->_group = badge->object().add<CanvasGroup>();
    const int now = int(QUtil::GetNumberOfSecondsFromMilestone());
    player.idGunSale = 12;
    // 33.9 is cut to 33, not rounded; the sale has 100 seconds left, so nothing is requested
    // during the 60 frames that follow.
    badge->ShowSale("Icon_Gold0", 33.9f, 1500, now + 100);
    session.frames(60);
    EXPECT_NE(badge->_salePercent->text().find("33%"), std::string::npos);
    EXPECT_FLOAT_EQ(badge->_group->alpha, 1);
    EXPECT_TRUE(actions.empty());

    // The badge notices the change by itself while frames run, fades out and asks once for a
    // refresh.
    player.idGunSale = 0;  // bought
    session.frames(90);
    EXPECT_FLOAT_EQ(badge->_group->alpha, 0);
    EXPECT_EQ(actions, List<WeaponShopUIAction>{WeaponShopUIAction::RefreshWeaponInfo});

    player.idGunSale = 12;
    // The end lies five seconds back, so the request is made inside the call, before another frame
    // has run.
    badge->ShowSale("", 10, 1500, now - 5);
    EXPECT_EQ(actions.size(), 2);
}

TEST_F(ShopWidgets, anUpgradeIsCarriedOutAtOnceAndCelebratedAfterwards) {
    const auto effect = Make<Image>("Effect");
    effect->object().setActive(false);
    const auto upgrade = effect->object().add<WeaponUpgradeEffect>();
    upgrade->_black = Make<Image>("Black")->object();
    upgrade->txt_Damage = Make<Label>("Damage");
    effect->object().setActive(true);
    upgrade->txt_Damage->setFontSize(26);
    const Color usual = upgrade->txt_Damage->color;

    upgrade->StartPlayEffectUpgrade(WeaponShopUIAction::WeaponUpgrade);
    EXPECT_EQ(actions.size(), 1);
    EXPECT_TRUE(upgrade->_black->isActiveSelf());
    session.frames(5);
    // This one starts while the first is still running. Both send their action without waiting,
    // but colour and size must end at their proper values, not at what the first animation had
    // reached.
    upgrade->StartPlayEffectUpgrade(WeaponShopUIAction::UpgradeRank);
    EXPECT_EQ(actions.size(), 2);
    session.frames(30);
    EXPECT_FALSE(upgrade->_black->isActiveSelf());
    EXPECT_EQ(upgrade->txt_Damage->fontSize(), upgrade->damageFont);
    EXPECT_EQ(upgrade->txt_Damage->color, usual);
}

TEST_F(ShopWidgets, aGunOfTheListTellsItsPlace) {
    const auto gun = ConfigManager::instance().configItem()->GetConfigByName("AK47");
    const auto cell = Put<WeaponItemCtrl>("UI/Screen_WeaponShop/WeaponShopItem");
    player.GunAcquiredVisitStatus() = {{"AK47", 0}};
    cell->Init(gun, 5);
    // Refresh is told which place is selected; it is the cell's own 5, so the mark appears.
    cell->Refresh(5);
    EXPECT_TRUE(cell->_selected->isActiveSelf());
    EXPECT_EQ(cell->_lock->isActiveSelf(), !player.Inventory().contains(gun->idItem));
    cell->_itemBtn->click();
    EXPECT_EQ(actions, List<WeaponShopUIAction>{WeaponShopUIAction::WeaponClick});
    EXPECT_EQ(Query::GetInt("index", lastQuery), 5);
    EXPECT_EQ(player.GunAcquiredVisitStatus().get("AK47"), 1);
}

TEST_F(ShopWidgets, aSkinIsHeldWithItsFirstPart) {
    const auto cell = Put<GunSkinItemCtrl>("UI/Screen_WeaponShop/GunSkinItem");
    ConfigManager& tables = ConfigManager::instance();
    const Shared<ItemConfig> gun = tables.configItem()->GetConfigByName("AK47");
    const Shared<WeaponSkinRecord> skin = tables.configItemSkin()->GetSkinRecord("AK47", 1);
    ASSERT_TRUE(gun && skin);
    player.Inventory().clear();
    // A fresh SkinData has no parts; AddPart below gives skin 1 its first, and that is enough to
    // count as held.
    player.GunSkinData().at("AK47") = SkinData(gun->idItem);
    cell->Init(gun, 0, nullptr, nullptr);
    EXPECT_FALSE(cell->IsActive());
    player.GunSkinData().at("AK47").AddPart(1, 1);
    EXPECT_TRUE(cell->Init(skin, 1, nullptr, nullptr));
    cell->Refresh(1);
    EXPECT_TRUE(cell->IsActive() && cell->_selected->isActiveSelf());
    EXPECT_FALSE(cell->_equipped->isActiveSelf());
}

TEST_F(ShopWidgets, aGunTakesThePlaceOfAnother) {
    player.EquipedItems() = {{0, 2}, {1, 4}};
    const auto slot = Put<EquippedItem>("UI/Popup_Equipment/Slot");
    // The slot shows gun 4 at place 1 and offers gun 10 for it; the click must leave place 0
    // alone.
    slot->Init(ConfigManager::instance().configItem()->GetConfigByID(4), 1, 10);
    slot->_changeBtn->click();
    EXPECT_EQ(player.EquipedItems().get(0), 2);
    EXPECT_EQ(player.EquipedItems().get(1), 10);
}

TEST_F(ShopWidgets, whoIsTooWeakIsAskedOnlyIfSomethingHelps) {
    const auto& guns = ConfigManager::instance().configItem()->GetAllConfig();
    player.Inventory().clear();
    player.Inventory().set(2, 1);
    player.Inventory().set(4, 1);
    // With guns 2 and 4 owned, the search runs over the others, which the loop checks against the
    // price found.
    const Shared<ItemConfig> cheapest = PopupIncreasePower::GetCheapestGun();
    ASSERT_TRUE(cheapest);
    for (const auto& gun : guns) {
        EXPECT_TRUE(player.Inventory().contains(gun->idItem) || gun->price >= cheapest->price);
    }

    player.GameMoney() = 0;
    // Power 100 is short of 200 in this call and the next; what differs is whether there is money
    // to spend.
    EXPECT_FALSE(PopupIncreasePower::ShallAsk(100, 200));
    player.GameMoney() = 100'000'000;
    EXPECT_TRUE(PopupIncreasePower::ShallAsk(100, 200));
    EXPECT_FALSE(PopupIncreasePower::ShallAsk(200, 200));
    // Having won mission 50 ends the advice, even for a weak player with money.
    player.HighestMissionWonId() = 50;
    EXPECT_FALSE(PopupIncreasePower::ShallAsk(100, 200));

    for (const auto& gun : guns) player.Inventory().set(gun->idItem, 1);
    EXPECT_FALSE(PopupIncreasePower::GetCheapestGun());
}

TEST_F(ShopWidgets, cashGoesWhereItGivesMostPower) {
    using Way = PopupIncreasePower::Way;
    // Takes the first guns in the order of the table until there are count of them; a count of all
    // takes the whole table.
    const auto own = [&](int count) {
        player.Inventory().clear();
        for (const auto& gun : Tables().configItem()->GetAllConfig()) {
            if (player.Inventory().size() < count) player.Inventory().set(gun->idItem, 1);
        }
    };
    // all * levels means that each gun is upgraded to its end, so the rows with it leave nothing
    // but the rank to spend on.
    const int all = Tables().configItem()->count(),
              levels = GunSystem::Instance()->numberGunUpgradeAvailablePerGun;
    // Two pairs differ in cash alone: 10,000 buys nothing where 10,000,000 buys a gun, and a rank
    // needs more than 10,000,000.
    const struct {
        int guns, level, cash;
        Way best;
    } cases[] = {
        {3, 2, 10'000'000, Way::Level},  // levels are cheap at first
        {3, 29, 10'000'000, Way::Gun},   // and get dearer than guns
        {3, 29, 10'000, Way::None},
        {3, 30, 10'000'000, Way::Gun},  // the next level needs it
        {all, 70, 10'000'000, Way::Level},
        {all, all * levels, 10'000'000, Way::None},
        {all, all * levels, 100'000'000, Way::Rank},
    };
    for (const auto& [guns, level, cash, best] : cases) {
        own(guns);
        player.GunLevel() = level;
        player.GameMoney() = cash;
        EXPECT_EQ(PopupIncreasePower::BestWay(), best)
            << guns << " guns, level " << level << ", cash " << cash;
    }
}

}  // namespace
}  // namespace QProject

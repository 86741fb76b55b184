/*
 * Runs the older equipment screens from their prefabs against the game that BankGame sets up. Most
 * tests push a view through the ViewManager and work on the component found below it; others copy
 * a prefab straight into the world, so no view is pushed. What a pushed popup or shop should show
 * is written to the UIState before it is opened. The tests then call the handlers or click the
 * buttons and compare the user's data with what is on show.
 */
#include "config/ConfigManager.h"
#include "config/progression/ConfigMedal.h"
#include "core/system/SystemState.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/assets/Assets.h"
#include "engine/ui/Control.h"
#include "meta/older/equipment/PromoteSystemShopView.h"
#include "meta/older/equipment/collection/LegacyCollection.h"
#include "meta/older/equipment/medals/MedalCells.h"
#include "meta/older/equipment/medals/MedalSystemView.h"
#include "meta/older/equipment/medals/PopupFeatQuest.h"
#include "meta/older/equipment/modules/ModuleScreens.h"
#include "meta/older/equipment/shop/ControlItemShopUpgradeEffect.h"
#include "meta/older/equipment/shop/ShopWidgets.h"
#include "meta/older/equipment/skins/PopupItemInfo.h"
#include "meta/skins/MedalSystemHelper.h"
#include "tests/bank/BankGame.h"
#include "ui/framework/View.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

class OlderEquipment : public BankGame {
protected:
    void SetUp() override {
        BankGame::SetUp();
        ClearTheMap();
    }
    // Name is the prefab below the equipment folder, and Screen must be a component that prefab
    // holds. The wait lets the pushed view come up before its component is handed out.
    template <class Screen>
    Handle<Screen> Open(const std::string& name, ViewLayerType layer) {
        const auto view =
            Wrenkit::UI::ViewManager::GetInstance()->PushView("Prefab/UI/Older/Equipment/" + name, layer);
        Wait(1);
        return view->object().componentBelow<Screen>();
    }
};

TEST_F(OlderEquipment, aFeatPaysOnce) {
    constexpr int kFeat = 2;
    // Reward and starting gold are read rather than written as numbers, so the test still holds
    // when the feat table changes.
    const int reward = Tables().configFeats()->GetFeat(kFeat)->goldReward, before = int(User().payMoney);
    MedalSystemHelper& medals = MedalSystemHelper::Instance();
    GUIManager::UIState()->UpdatePopupFeatQuest({}, kFeat);
    Handle<FeatQuestItem> feat = Open<PopupFeatQuest>("FeatQuest", ViewLayerType::Topmost)->_questItemRight;
    EXPECT_TRUE(feat->object().isActive()) << "beside a feat in the middle";
    feat->Claim();
    EXPECT_EQ(int(User().payMoney), before) << "it isn't done";

    // The status is set behind the item's back, so ShowQuest has to draw the feat again before its
    // claim button appears.
    medals.SetFeatStatus(kFeat, FeatSaveData::Done);
    feat->ShowQuest(kFeat);
    EXPECT_TRUE(feat->_btnClaim->object().isActive());
    feat->Claim();
    // The first claim may take the item away, so the second is tried only while the handle still
    // holds. Either way the gold may rise by one reward only.
    if (feat) feat->Claim();
    EXPECT_EQ(int(User().payMoney), before + reward);
    EXPECT_EQ(medals.GetFeatStatus(kFeat), FeatSaveData::Claimed);
}

TEST_F(OlderEquipment, tokensLeadFromTheShopToTheBoxesAndBack) {
    using Tab = PromoteSystemShopData::Tab;
    // The tab to start on travels as a number and has to be set before the view opens.
    GUIManager::UIState()->UpdatePromoteSystemShopData(int(Tab::TECH_BOX));
    const auto shop = Open<PromoteSystemShopView>("PromoteShop", ViewLayerType::Main);
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_PROMOTE_SYSTEM_SHOP);
    EXPECT_TRUE(shop->_tabsContens[3]->isActive());
    EXPECT_FALSE(shop->_groupModuleToken->isActive() || shop->_groupTechToken->isActive());

    shop->_tabs[0]->click();
    // The view changes this shared record in place, so one pointer is enough to follow each change
    // of tab below.
    const Shared<PromoteSystemShopData> shown = GUIManager::UIState()->promoteSystemShopData;
    EXPECT_EQ(shown->curTab, Tab::MODULE_SHOP);
    // One button leads both ways: from the module shop to the module boxes, and from there back to
    // the shop.
    shop->_btnModuleTokenButton->click();
    EXPECT_EQ(shown->curTab, Tab::MODULE_BOX);
    shop->_btnModuleTokenButton->click();
    EXPECT_EQ(shown->curTab, Tab::MODULE_SHOP);
    GUIManager::BackHandle(ViewLayerType::Main);
    Wait(1);
    EXPECT_EQ(Game().subMapState(), SubMapState::MAP_STATE_NONE);
}

TEST_F(OlderEquipment, anExchangeThatFailsTakesNothing) {
    // The second number is the amount the popup starts with.
    GUIManager::UIState()->UpdatePopupExchangeModuleData(10, 12);
    const auto popup = Open<PopupExchangeModule>("ExchangeModule", ViewLayerType::Topmost);
    EXPECT_EQ(popup->_amount, 12);
    // A limit of 30 set by hand puts both ends within reach of a few steps, whatever the player
    // owns.
    popup->_max = 30;
    // The steps build on each other from 12. Ten more gives 22, the next ten would give 32 and
    // stops at 30, and one more step from the limit goes round to 1. Backwards it is the same:
    // from 1 any step goes to 30, and ten less is then 20.
    const std::pair<void (ExchangePopup::*)(), int> steps[] = {
        {&ExchangePopup::Next10, 22}, {&ExchangePopup::Next10, 30}, {&ExchangePopup::Next10, 1},
        {&ExchangePopup::Pre1, 30},   {&ExchangePopup::Next1, 1},   {&ExchangePopup::Pre10, 30},
        {&ExchangePopup::Pre10, 20}};
    for (const auto& [step, amount] : steps) {
        ((*popup).*step)();
        EXPECT_EQ(popup->_amount, amount);
    }
    popup->Exchange();
    EXPECT_TRUE(QMessageBox::isMessageBoxShowing());
}

TEST_F(OlderEquipment, theGunThatWaitsTakesThePlaceThatIsTouched) {
    constexpr int kPistol = 2, kSmg = 4, kRifle = 10;
    // The guns have to be owned before they can be put in a place.
    for (const int gun : {kPistol, kSmg, kRifle}) Game().guns.InventoryUpdate(gun, 1, true);
    const Handle<SceneObject> shop = world().copy(load<SceneObject>("Prefab/UI/Older/Equipment/GunShop"));
    // The copied shop may still be hidden, so inactive places are searched too.
    const auto places = shop->componentsBelow<ControlItemEquiped>(Include::Inactive);
    ASSERT_EQ(places.size(), 2);
    Game().guns.EquipedItems(0, kPistol);
    Game().guns.EquipedItems(1, kSmg);
    for (const auto& place : places) place->Refresh();
    places[0]->OnClick();
    EXPECT_FALSE(places[0]->havechanged) << "no gun waits";

    // Every place is told which gun waits, since the player may touch either one. The touched
    // place takes the rifle and hands its pistol on to the other as the gun that waits.
    for (const auto& place : places) place->curIDNeedEquip = kRifle;
    places[0]->OnClick();
    EXPECT_EQ(places[0]->curItemID, kRifle);
    EXPECT_EQ(places[1]->curIDNeedEquip, kPistol) << "the old one waits now";
    // Nothing has reached the user's data until the places confirm. The second place was offered
    // the pistol but never touched, so it confirms the gun it had.
    for (const auto& place : places) place->OnOkEquip();
    EXPECT_EQ(User().EquipedItems().at(0), kRifle);
    EXPECT_EQ(User().EquipedItems().at(1), kSmg);
}

TEST_F(OlderEquipment, theUpgradeEndsWithItsEffect) {
    // Stands in for the item's panel and counts how often the effect reports the upgrade.
    struct Owner : IControlInfoItemShop {
        int upgrades = 0;
        void UpgradeThisItemOK() override { ++upgrades; }
    } owner;
    const Handle<SceneObject> shop = world().copy(load<SceneObject>("Prefab/UI/Older/Equipment/GunShop"));
    shop->setActive(true);
    const auto effect = shop->componentBelow<ControlItemShopUpgradeEffect>();
    effect->controlInfoItemShop = &owner;
    effect->StartEffectUpgradeGun(10);
    Wait(1);
    EXPECT_EQ(owner.upgrades, 0);
    // The report is due between 1 and 2.5 seconds after the start, and the black cover must be
    // gone by then.
    Wait(1.5f);
    EXPECT_EQ(owner.upgrades, 1);
    EXPECT_FALSE(effect->Black->isActive());
    // The effect holds the plain address of a local, so the shop goes while that owner still
    // lives.
    destroy(shop);
}

TEST_F(OlderEquipment, aGunOnLoanIsTakenOnce) {
    constexpr int kRifle = 10;
    const auto info =
        world().copy(load<SceneObject>("Prefab/UI/Older/Equipment/ItemInfo"))->component<PopupItemInfo>();
    int uses = 0;
    info->ShowSkinDetail(kRifle, 2, true, [&] { ++uses; });
    EXPECT_TRUE(PopupItemInfo::isShowing());
    EXPECT_TRUE(info->btnUseToken->isActive());
    EXPECT_FALSE(info->TrialBtn->isActive());
    info->UseGunToken();
    // A second press in the same frame must not run the callback again; the first one has already
    // hidden the popup.
    info->UseGunToken();
    EXPECT_EQ(uses, 1);
    EXPECT_FALSE(PopupItemInfo::isShowing());
}

TEST_F(OlderEquipment, aQuestOfTheCollectionIsOpenDoneOrClaimed) {
    const auto collection = Open<LegacyCollectionView>("LegacyCollection", ViewLayerType::Main);
    const Handle<LegacyCollectionQuestCtrl> quest = collection->quests.first();
    User().claimLegacyCollectionQuestRewards = {2};
    // Quest 1 is open at 3 of 5. At 9 it can be claimed, and the text stops at the goal: (5/5).
    // Quest 2 is in the claimed list, so a full count no longer offers the button.
    const struct {
        int id, current;
        bool canClaim, isClaimed;
        const char* progress;
    } cases[] = {{1, 3, false, false, "(3/5)"}, {1, 9, true, false, "(5/5)"}, {2, 5, false, true, "(5/5)"}};
    for (const auto& each : cases) {
        quest->SetData(each.id, 5, each.current, 0, 0);
        EXPECT_EQ(quest->_btnClaim->isActive(), each.canClaim);
        EXPECT_EQ(quest->_goClaimed->isActive(), each.isClaimed);
        EXPECT_NE(quest->_lbDes->text().find(each.progress), std::string::npos) << quest->_lbDes->text();
    }
}

TEST_F(OlderEquipment, aTouchedMedalShowsItsTiers) {
    const auto medals = Open<MedalSystemView>("Medals", ViewLayerType::Main);
    const Shared<MedalRecord> second = Tables().configMedals()->records[1];
    medals->_medalItems[1]->OnClick();
    EXPECT_EQ(medals->_curIndex, 1);
    EXPECT_EQ(medals->_medalDetails->_lbName->text(), second->name);
    medals->_medalItems[0]->OnClick();
    EXPECT_EQ(medals->_curIndex, 1) << "the tiers are still being looked through";
    // Right after a touch the next one is ignored; 0.2 seconds later the first medal can be
    // chosen.
    Wait(0.2f);
    medals->_medalItems[0]->OnClick();
    EXPECT_EQ(medals->_curIndex, 0);
}

}  // namespace QProject

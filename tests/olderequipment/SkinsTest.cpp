/*
 * Walks through the older skin screen as a player does: unlock the gun, buy a skin, find it in
 * use, or be turned away for lack of gold. The fixture fills both purses and gives the screen its
 * gun before it is shown; Open then makes it visible. Buying passes through a message box, which
 * Answer presses on the player's behalf.
 */
#include "config/ConfigManager.h"
#include "config/skins/ConfigSkinForSale.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "data/weapons/OwnedGuns.h"
#include "data/weapons/OwnedSkins.h"
#include "engine/assets/Assets.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "meta/older/equipment/skins/ControlItemSkin.h"
#include "tests/bank/BankGame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

/// The older screen with the skins of a gun.
class OlderSkins : public BankGame {
protected:
    static constexpr int kRifle = 10, kRich = 1'000'000;

    void SetUp() override {
        BankGame::SetUp();
        ClearTheMap();
        // Both purses start equal, so each price can be checked as kRich minus what was paid, and
        // a payment from the wrong purse shows.
        User().payMoney = User().GameMoney() = kRich;
        gun = Tables().configItem()->GetConfigByID(kRifle);
        screen = world()
                     .copy(load<SceneObject>("Prefab/UI/Older/Equipment/GunSkins"))
                     ->component<ControlItemSkin>();
        screen->SetItemConfig(gun);
    }
    void Open() {
        screen->object().setActive(true);
        Wait(0.5f);
    }
    /// Goes to the first skin that costs gold, and answers its sale.
    Shared<SkinForSaleRecord> GoToSkinOnSale() {
        // Position 0 is passed over, as it is the gun's own look. The sale is looked up by the
        // skin's own Index(), not by its position in the list.
        for (int i = 1; i < screen->SkinList.size(); ++i) {
            const auto sale =
                Tables().configSkinForSale()->GetRecordByPicName(gun->picName, screen->SkinList[i]->Index());
            if (!sale || sale->SellStatus() != GunSkinSaleStatus::Available || sale->SaleOffPrice() <= 0)
                continue;
            screen->SetSkinInfo(i);
            return sale;
        }
        // Without a skin on sale the answer is null, so callers assert on it before they go on.
        return nullptr;
    }
    // An ASSERT leaves only the function it stands in and needs one that returns void.
    void Answer(void (QMessageBox::*answer)()) {
        ASSERT_TRUE(QMessageBox::isMessageBoxShowing());
        ((*QMessageBox::instance()).*answer)();
        Wait(1);
    }
    bool IsShown(const Handle<Button>& button) const { return button->object().isActive(); }

    Shared<ItemConfig> gun;
    Handle<ControlItemSkin> screen;
};

TEST_F(OlderSkins, aSkinNeedsItsGunAndIsPaidOnce) {
    // Without the gun the skin offers Unlock first; Buy comes once the gun is owned.
    Game().guns.RemoveGun(kRifle);
    Open();
    EXPECT_TRUE(IsShown(screen->Btn_Use)) << "the gun's own look";
    const Shared<SkinForSaleRecord> sale = GoToSkinOnSale();
    ASSERT_TRUE(sale);
    ASSERT_TRUE(IsShown(screen->Btn_Unlock));

    screen->BtnUnlock_OnClick();
    Answer(&QMessageBox::OnBtnYes);
    EXPECT_TRUE(Game().guns.CheckHaveGun(kRifle));
    EXPECT_EQ(int(User().GameMoney()), kRich - gun->price);
    ASSERT_TRUE(IsShown(screen->Btn_Buy));

    screen->BtnBuy_OnClick();
    Answer(&QMessageBox::OnBtnYes);
    // A bought skin is put on at once, which is why Use is shown but can't be pressed.
    EXPECT_TRUE(Game().skins.HaveSkin(gun->picName, sale->skinIndex));
    EXPECT_EQ(User().GunSkinData().at(gun->picName).CurrentIndex, sale->skinIndex);
    EXPECT_EQ(int(User().payMoney), kRich - sale->SaleOffPrice());
    EXPECT_TRUE(IsShown(screen->Btn_Use));
    EXPECT_FALSE(screen->Btn_Use->interactable);
}

TEST_F(OlderSkins, whoCannotPayGetsNothing) {
    Game().guns.InventoryUpdate(kRifle, 1, true);
    User().payMoney = 0;
    Open();
    const Shared<SkinForSaleRecord> sale = GoToSkinOnSale();
    ASSERT_TRUE(sale);
    screen->BtnBuy_OnClick();
    Answer(&QMessageBox::OnBtnYes);
    EXPECT_FALSE(Game().skins.HaveSkin(gun->picName, sale->skinIndex));
    EXPECT_EQ(int(User().payMoney), 0);
    EXPECT_TRUE(GUIManager::IsCurrentView("Popup_QuickBuyResourceView"));
    const Handle<SceneObject> middle = canvases().widgetAt(input().screenSize() * 0.5f);
    EXPECT_FALSE(middle && middle->isChildOf(screen->object())) << "what offers gold lies below the skins";
    GUIManager::CloseAllHistory();
}

TEST_F(OlderSkins, theLooksGoRound) {
    Open();
    const int last = screen->SkinList.size() - 1;
    // Three looks are the least that tell the step to 1 from the jump to the last.
    ASSERT_GT(last, 1);
    screen->SetSkinInfo(0);
    screen->BtnPrev_OnClick();
    EXPECT_EQ(screen->CurrentShopIndex, last);
    screen->BtnNext_OnClick();
    EXPECT_EQ(screen->CurrentShopIndex, 0);
    screen->OnDrag(-0.5f, 0);
    EXPECT_EQ(screen->CurrentShopIndex, 0);
    // A drag of half a unit was too short; a whole one to the left goes to the next look.
    screen->OnDrag(-1, 0);
    EXPECT_EQ(screen->CurrentShopIndex, 1);
    screen->SetSkinInfo(last + 1);
    EXPECT_EQ(screen->CurrentShopIndex, 1);
}

}  // namespace QProject

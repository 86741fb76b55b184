#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/older/shop/bank/OlderBank.h"
#include "ui/framework/Parameters.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class RecommendedPacks;

/// The older bank of the world map: basic packs, and a page each for gold and cash.
class GuiPayment : public Component {
public:
    static Handle<GuiPayment> Instance();  ///< none while there is no such bank

    // Set in the template.
    Handle<SceneObject> packs, gold, cash;  ///< contents of its lists
    Handle<RecommendedPacks> recommended;   ///< above the others
    Handle<Button> goldTab, cashTab;
    Handle<Label> lbNewSkinShop, lbNotiDrone;  ///< badges

    void ShowPayment(BankShopTab type, const Wrenkit::UI::Parameters& parameters = {});
    void ReadyShowPayment(BankShopTab type, const Wrenkit::UI::Parameters& parameters = {});
    TabIndex GetCurrentTabIndex() const { return curTagIndex; }
    bool IsShow() const { return isShown; }

    // Its buttons.
    void TagGoldClick() { ShowTab(TabIndex::Gold); }
    void TagCashClick() { ShowTab(TabIndex::Cash); }
    void TagGoldClick_PlaySound();
    void TagCashClick_PlaySound();
    // Skins and drones have moved to shops of their own: these lead to the gold.
    void TagSkinClick();
    void TagDroneClick();
    void OnCloseClick();

    void created() override;
    void destroyed() override;

private:
    void ShowTab(TabIndex tab);
    void LoadingSceneStart();

    BankVisit visit;
    List<Handle<GuiPaymentItem>> rows;
    TabIndex curTagIndex = TabIndex::Pack;
    bool isInitialised = false, isShown = false;
};

}  // namespace QProject

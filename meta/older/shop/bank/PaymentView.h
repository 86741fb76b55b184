#pragma once

#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/shop/bank/OlderBank.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class BankSkinUI;
class RecommendedPacks;

/// The bank that came between the oldest one and today's shop. It also asks the player about purchases that
/// other screens want, whether it is shown or not.
class PaymentView : public View {
public:
    // Set in the template, by the numbers of TabIndex.
    List<Handle<SceneObject>> goInven;      ///< the pages
    List<Handle<SceneObject>> posShowItem;  ///< what each of them lists
    List<Handle<Button>> Tabs;

    Handle<Label> lbNewSkinShop, lbNotiDrone;  ///< badges of the tabs for skins and drones
    Handle<SceneObject> goOverYellow;          ///< frames the item that the player came for
    Handle<RecommendedPacks> recommended;
    Handle<BankSkinUI> bankskin;

    void ShowPayment(BankShopTab type, const Wrenkit::UI::Parameters& parameters = {});
    /// For another kind of page the present one stays.
    void ReadyShowPayment(BankShopTab type, const Wrenkit::UI::Parameters& parameters = {});
    void ShowExtra(int id);
    TabIndex GetCurrentTabIndex() const { return curTagIndex; }
    void OnCloseClick();

    void Dispatch2(const PaymentViewActionEvent& event);

    void PreRender() override;  ///< opened with a BankShopTab and the number of an item, or with nothing
    void Hide() override;
    void created() override;
    void destroyed() override;

private:
    void ClickTab(TabIndex tab);
    void ShowTab(TabIndex tab);
    void RefreshShowTag();
    void Fill(TabIndex tab);
    void ShowHighlight();
    void LoadingSceneStart();
    void UpdateLabelSkinShopStatus();
    void InitRecommendPack();
    void StartInitRecommendPackWithDelay();

    BankVisit visit;
    List<Handle<GuiPaymentItem>> rows;
    TabIndex curTagIndex = TabIndex::Pack;
    bool isInitialised = false, isOpen = false;
    bool reinitRecommendPack = false;  ///< the cards are about to be made anew
};

}  // namespace QProject

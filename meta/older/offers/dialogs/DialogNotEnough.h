#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"
#include "meta/older/OlderController.h"

namespace engine {
class Button;
class TweenComponent;
}  // namespace engine

namespace QProject {

class PromoPackObject;
enum class TradeFeature : std::int32_t;

/// Ways to free gold that have since closed.
class FreeGoldController : public Component {
public:
    Handle<engine::Button> facebook, tapjoy, googlePlay;  ///< set in the template

    void SetDisplay();  ///< only the one that never opened is left
    void BtnFacebook() { OpenPage(); }
    void BtnGooglePlay() { OpenPage(); }
    void BtnTapjoy();
    void BtnExit() {}

private:
    void OpenPage();
};

/// The player can't pay: what there is to buy of that currency. Newer screens have
/// `Popup_QuickBuyResourceView`.
class DialogNotEnough : public Component {
public:
    enum class eTypeMoney : std::int32_t {
        None,
        PayMoney,
        GameMoney,
        FreeGold,
        Pumpkin,
        Equipment,
        Ticket,
        BullseyeTicket,
        Ticket_CrossBow_F1,
        Ticket_CrossBow_F2,
        Diamond,
        TicketRaidboss
    };

    // Set in the template.
    Handle<SceneObject> baseDialog, baseDialog_Big;                          ///< the frames
    Handle<SceneObject> payMoney, diamondMoney, gameMoney, pumpkin, ticket;  ///< a panel for each currency
    Handle<FreeGoldController> freeGold;
    Handle<TweenComponent> tweenScale;
    Handle<PromoPackObject> PromoPackTemplate;  ///< a card

    // Of each panel: where the offers lie.
    Handle<SceneObject> payMoneyItems, diamondMoneyItems, gameMoneyItems, pumpkinItems, ticketitem;
    TradeFeature openPopupFrom{};
    bool IsSpecialCashOpenning = false;

    void MyScale(const Vector3& from, const Vector3& to);
    void HideMe();
    void FinishMove();                       ///< the template binds it to the tween's end
    void showTicketBuyPromo(int promoType);  ///< packs of tickets
    void BtnGameMoneyBuyMore();
    void BtnPayMoneyBuyMore();
    void BtnPayMoneyFreeGold();
    void BtnCancel() {}

    void created() override;
};

/// Stands for that dialog, but opens nothing.
class DialogNotEnoughController : public GuiController {
public:
    Handle<SceneObject> Init() override { return nullptr; }
    void Show(const Parameters&) override {}
    void Hide(const Parameters&) override {}
};

}  // namespace QProject

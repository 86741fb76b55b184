#pragma once

#include <functional>

#include "ui/navigation/View.h"
#include "ui/navigation/state/MessagePopupData.h"

namespace engine {
class Button;
class Image;
class Label;
enum class TextAlignment : std::int32_t;
}  // namespace engine

namespace QProject {

class TongleButton;

/// Shows the message that lies in `UIState::MessagePopupData`. The usual way to open it is to raise a
/// MessageBoxPopupOpenEvent.
///
/// Each kind of message has its own group of buttons. An answer runs its action; whether it also closes the
/// popup stands in the message.
class MessageBoxPopup : public View {
public:
    bool isMessageBoxShowing = false;

    /// For this message only.
    void SetOneTimeContentAligment(engine::TextAlignment alignment);

    // The stars of the rating. Until the player touches one, they light up in turn.
    void RateStarBoxHandle(int starID);  ///< from 0
    void OnCloseRatingPopup();
    int CountHilightStar() const;

    void PreRender() override;
    void Hide() override;
    void created() override;
    void started() override;

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<SceneObject> mainUI;  ///< the whole box
    Handle<engine::Label> txtTitle, txtCaption, lbSubCaption, lbWarningText;
    Handle<engine::Label> txtGDPRPolicy;  ///< takes the caption of questions for consent
    Handle<SceneObject> goLoading;

    Handle<engine::Button> btnBack;  ///< at the frame
    Handle<SceneObject> GroupYesNo, GroupOK, GroupExitGame, GroupCustomRateApp, GroupGetReward,
        GroupGDPRQuestion, GroupGDPROKOnly, GroupBuyGun;
    List<Handle<engine::Button>> yesBtns, noBtns, okBtns, triBtns;
    List<Handle<engine::Button>> backBtns;  ///< these only close
    List<Handle<engine::Label>> yesLabels, noLabels, okLabels;

    // A price, with the name of the gun and without.
    Handle<SceneObject> GroupPrice, GroupPrice_Simple;
    Handle<engine::Label> lbNameWithThe;
    Handle<engine::Label> lbOHCaption, lbOHCaption_Simple;
    Handle<engine::Label> priceLBQuestion, priceLBQuestion_Simple;
    Handle<engine::Image> iconPayMoney, iconPayMoney_Simple;    ///< gold
    Handle<engine::Image> iconGameMoney, iconGameMoney_Simple;  ///< cash

    // A line about an item.
    Handle<SceneObject> goItemShow;
    Handle<engine::Image> Icon, iconMoney;
    Handle<engine::Label> lbInfo, lbInfo2, lbInfo3, lbNameItem, lbAmount, lbAmountX, lbX, lbPrice;

    // A rating.
    Handle<engine::Label> txtChildCaption, customRateThankyou;
    List<Handle<TongleButton>> starList;
    Handle<SceneObject> handGObj;
    Handle<engine::Button> btnRatingYes;
    float timeTransition = 0.2f;       ///< seconds from star to star
    float timeResetTransition = 0.5f;  ///< before they begin again

    // A reward.
    Handle<engine::Image> skinItem;
    Handle<engine::Label> skinCaption;

    // A gun for sale.
    Handle<engine::Label> buyGunCaption, cashPrice, goldPrice, lockInfo;
    Handle<engine::Image> gunPic;
    Handle<SceneObject> cashButton, goldButton, lockObj;

private:
    using Action = std::function<void()>;

    void Show(const MessagePopupData& message, bool hasItemLine);
    void ShowGroupOf(QMessageType type);
    void ShowPrice(const MessagePopupData& message);
    void ShowPriceSimple(const MessagePopupData& message);
    void ShowReward(const MessagePopupData& message);
    void ShowGun(const MessagePopupData& message);
    void ShowItemLine(const ItemInfoShow& item, const std::string& caption);
    void ShowRating(const std::string& caption);

    Routine LightStarsInTurn();
    void DarkenStars();
    void OnUpdateBtnRatingYes();

    void Answer(const Action& action, bool closes);
    void OnBtnYes();
    void OnBtnNo();
    void OnBtnTri();
    void OnBtnBack();
    void Close();

    MessagePopupData data;
    engine::TextAlignment defaultAlign{};
};

}  // namespace QProject

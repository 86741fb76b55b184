/*
 * Opens the message popup through its event, as the game does, and checks the buttons, texts,
 * prices and stars it then shows. The fixture keeps one message record that the tests adjust
 * before each opening. Open sends it and waits for the popup, Shown finds the popup in the topmost
 * layer, and Tap presses a button through the canvases. Most answers are judged by the counter
 * that the yes action raises and by whether the popup is still there.
 */
#include "ui/screens/MessageBoxPopup.h"

#include "core/definitions/PriceType.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tests/screens/GameScreens.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/TongleButton.h"
#include "ui/navigation/BaseView.h"
#include "ui/screens/MessageBoxPopupOpenEvent.h"

namespace {

using namespace QProject;

class Messages : public GameScreens {
protected:
    // It stays as it was left between two openings, so a test that opens twice has to change back
    // what it no longer wants.
    MessagePopupData message;
    int yes = 0;

    Messages() {
        message.Title = "Supply drop";
        message.Caption = "Take it?";
        message.YesAction = [this] { ++yes; };
    }

    // The popup must be open after three frames, as the result of Shown is dereferenced unchecked.
    // Opening again without closing refills the popup that is already there, so tests go on using
    // the first reference.
    MessageBoxPopup& Open(QMessageType type) {
        message.MsgType = type;
        GameDirector::Events().HandleEvent(MessageBoxPopupOpenEvent(message));
        session.frames(3);
        return *Shown();
    }
    /// None when nothing is open.
    Handle<MessageBoxPopup> Shown() {
        const auto view =
            Wrenkit::UI::ViewManager::GetInstance()->GetView("Popup_MessageView", ViewLayerType::Topmost);
        return view ? view->object().componentBelow<MessageBoxPopup>() : nullptr;
    }
    void Tap(const Handle<engine::Button>& button) {
        // The tap goes through the canvases instead of calling click, so it also proves that the
        // button can be touched. A failed assertion leaves just this helper and not the calling
        // test.
        ASSERT_TRUE(canvases().tap(button->object()));
        session.frames(4);
    }
};

TEST_F(Messages, everyKindHasItsButtonsAndItsText) {
    using Group = Handle<SceneObject> MessageBoxPopup::*;
    // GDPRQuestion and FinishQuest share one group, which is why groups are compared below and not
    // types. Question comes again at the end to show that it recovers from the layouts opened in
    // between.
    const std::pair<QMessageType, Group> groups[] = {
        {QMessageType::Question, &MessageBoxPopup::GroupYesNo},
        {QMessageType::GDPRQuestion, &MessageBoxPopup::GroupGDPRQuestion},
        {QMessageType::OKBtnOnly, &MessageBoxPopup::GroupOK},
        {QMessageType::BuyGun, &MessageBoxPopup::GroupBuyGun},
        {QMessageType::ExitGame, &MessageBoxPopup::GroupExitGame},
        {QMessageType::FinishQuest, &MessageBoxPopup::GroupGDPRQuestion},
        {QMessageType::GDPROKOnly, &MessageBoxPopup::GroupGDPROKOnly},
        {QMessageType::GetReward, &MessageBoxPopup::GroupGetReward},
        {QMessageType::CustomRateApp, &MessageBoxPopup::GroupCustomRateApp},
        {QMessageType::Question, &MessageBoxPopup::GroupYesNo}};
    for (const auto& [type, own] : groups) {
        const MessageBoxPopup& popup = Open(type);
        for (const auto& [otherType, group] : groups) {
            EXPECT_EQ((popup.*group)->isActive(), group == own) << int(type) << " " << int(otherType);
        }
        int captions = 0;
        for (const auto& label : popup.object().componentsBelow<engine::Label>()) {
            // The comparison adds 0 or 1. Exactly one label may carry the caption, so a kind that
            // fills none or two of them fails.
            captions += label->text() == "Take it?";
        }
        EXPECT_EQ(captions, 1) << int(type);
    }
}

TEST_F(Messages, anAnswerRunsOnceAndCloses) {
    message.HideOnYesAction = true;
    MessageBoxPopup& popup = Open(QMessageType::Question);
    // The title is shown in capitals, although the message holds "Supply drop".
    EXPECT_EQ(popup.txtTitle->text(), "SUPPLY DROP");
    // A handle is kept instead of a reference because the button may be gone after the tap, and
    // the next line has to be able to ask.
    const Handle<engine::Button> button = popup.yesBtns[0];
    Tap(button);
    if (button) button->click();  // a second tap while it goes away
    EXPECT_EQ(yes, 1);
    EXPECT_FALSE(Shown());
}

TEST_F(Messages, anAnswerCanAskTheNextQuestion) {
    message.HideOnYesAction = true;
    // The next question is opened from within the answer to the first. It must survive the closing
    // that HideOnYesAction asks for, so closing may not simply remove whatever is shown
    // afterwards.
    message.YesAction = [this] {
        MessagePopupData next = message;
        next.Caption = "Really?";
        GameDirector::Events().HandleEvent(MessageBoxPopupOpenEvent(next));
    };
    Tap(Open(QMessageType::Question).yesBtns[0]);
    ASSERT_TRUE(Shown() && Shown()->isMessageBoxShowing);
    EXPECT_EQ(Shown()->txtCaption->text(), "Really?");
}

TEST_F(Messages, theButtonAtTheFrameAnswersToo) {
    message.HideOnYesAction = true;
    Tap(Open(QMessageType::Information).btnBack);
    EXPECT_EQ(yes, 1);
    EXPECT_FALSE(Shown());
    // With neither an action nor the close flag, the frame button must still close an Information
    // message.
    message.YesAction = {};
    message.HideOnYesAction = false;
    session.frames(20);  // or it would be a double click
    Tap(Open(QMessageType::Information).btnBack);
    EXPECT_FALSE(Shown());
}

// The message sets no close flag, so an answer by itself must not hide the popup.
TEST_F(Messages, withoutCloseFlagItStaysOpen) {
    MessageBoxPopup& popup = Open(QMessageType::Question);
    Tap(popup.noBtns[0]);
    EXPECT_TRUE(popup.isMessageBoxShowing);
}

TEST_F(Messages, aPriceIsInGoldOrCash) {
    message.OpenType = MessageBoxOpen::ShowPrice;
    message.price = 1250;
    // The price type picks the icon: the pay icon is on and the game money icon off. The amount
    // gets a thousands separator.
    message.priceType = PriceType::PriceTypePay;
    MessageBoxPopup& popup = Open(QMessageType::Information);
    EXPECT_TRUE(popup.GroupPrice_Simple->isActive());
    EXPECT_EQ(popup.priceLBQuestion_Simple->text(), "1,250");
    EXPECT_TRUE(popup.iconPayMoney_Simple->object().isActive());
    EXPECT_FALSE(popup.iconGameMoney_Simple->object().isActive());
}

TEST_F(Messages, anItemLineShowsWhatItHas) {
    message.OpenType = MessageBoxOpen::Type2;
    // The colon splits the caption: what stands before it goes to lbInfo2 and the rest to lbInfo3.
    message.Caption = "Five crates:ten minutes";
    ItemInfoShow& item = message.ItemInfoShow;
    item.isShow = true;
    item.itemType = 1;
    item.amount = 5;
    item.price = 90;
    item.priceType = int(PriceType::PriceTypeGame);
    MessageBoxPopup& popup = Open(QMessageType::Question);
    EXPECT_EQ(popup.lbInfo2->text(), "Five crates");
    EXPECT_EQ(popup.lbInfo3->text(), "ten minutes");
    EXPECT_EQ(popup.lbAmount->text(), "5");
    EXPECT_EQ(popup.lbPrice->text(), "90");
    // Without a price type the whole line loses its numbers: the amount is hidden too, although it
    // is still 5.
    item.priceType = 0;
    Open(QMessageType::Question);
    EXPECT_FALSE(popup.lbPrice->object().isActive());
    EXPECT_FALSE(popup.lbAmount->object().isActive());
}

TEST_F(Messages, aRatingTakesTheTouchedStar) {
    MessageBoxPopup& popup = Open(QMessageType::CustomRateApp);
    // Long enough for the stars to have begun lighting up by themselves. The yes button has to
    // stay locked until the player picks one.
    session.frames(60);
    EXPECT_EQ(popup.CountHilightStar(), 0);  // those that light up by themselves don't count
    EXPECT_FALSE(popup.btnRatingYes->interactable);
    // Index 2 is the third star, so it and the two before it count, while star 3 stays dark.
    ASSERT_TRUE(canvases().tap(popup.starList[2]->object()));
    session.frames(120);
    EXPECT_EQ(popup.CountHilightStar(), 3);
    EXPECT_TRUE(popup.starList[2]->hilightMode->isActive());
    EXPECT_FALSE(popup.starList[3]->hilightMode->isActive());
    EXPECT_TRUE(popup.btnRatingYes->interactable);
    EXPECT_FALSE(popup.customRateThankyou->object().isActive());

    Open(QMessageType::CustomRateApp);
    session.frames(60);
    EXPECT_FALSE(popup.handGObj->isActive()) << "the player has seen how it is done";
}

}  // namespace

/*
 * Runs one shared message box. The static Show functions pack their arguments into a Content and
 * pass it to Open, which stops a running zoom, picks the button groups, stores the answers and
 * fits the caption. The answer handlers run the stored actions but leave the box open. Hide and
 * the close button go through Close, which clears isShowing, so that later clicks do nothing.
 * ShowItem writes straight into the item row and hides it, so it has to be called before the Show
 * that displays the row.
 */
#include "ui/dialogs/QMessageBox.h"

#include "config/weapons/ConfigWeapon.h"
#include "core/CDebug.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/ui/BackKey.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/UiTweens.h"
#include "meta/gifts/GiftRewardData.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/dialogs/PopupController.h"
#include "ui/dialogs/SharedBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

// Shared by the zoom in, the fade of the background and the zoom out.
constexpr float kZoomSeconds = 0.25f;

struct Network {
    bool isUnstableShown = false;
};

// The other members of Content keep their defaults: a centred caption, a close button, no item row
// and no third answer.
QMessageBox::Content Question(QMessageType type, const std::string& title, const std::string& caption,
                              const QMessageBox::Action& yes, const QMessageBox::Action& no) {
    QMessageBox::Content content;
    content.type = type;
    content.title = title;
    content.caption = caption;
    content.yes = yes;
    content.no = no;
    return content;
}

/// Whether gold may be spent, with its price in the row of the item.
QMessageBox::Content GoldQuestion(QMessageType type, const std::string& title, const std::string& caption,
                                  const QMessageBox::Action& yes, const QMessageBox::Action& no,
                                  const QMessageBox::GiftRewards& goods) {
    QMessageBox::Content content = Question(type, title, caption, yes, no);
    content.showItem = true;
    // Without the close button, LayOut lets the back key of the yes/no group answer no.
    content.showCloseBtn = false;
    content.giftRewards = goods;
    return content;
}

}  // namespace

Handle<QMessageBox> QMessageBox::instance() {
    return SharedBox<QMessageBox>("Prefab/UI/GuiManager/_UICamera/220QMessageBox");
}

void QMessageBox::created() {
    // Kept because ShowItem may change the width; Close puts this one back.
    itemWidth = imgItem->box().width();
}

bool QMessageBox::isMessageBoxShowing() {
    const Handle<QMessageBox>& box = PresentBox<QMessageBox>();
    // A box that is not there counts as not showing.
    return box && box->isShowing;
}

bool& QMessageBox::isShowUnstableNetwork() {
    // Callers get a reference, so they read and set the flag through this one function. It lives
    // in the session state and does not depend on the box.
    return sessionState<Network>().isUnstableShown;
}

// --- Ways to show it ---------------------------------------------------------------------------------------

void QMessageBox::Show(Content content) {
    if (const Handle<QMessageBox> box = instance()) box->Open(std::move(content));
}

void QMessageBox::Show(QMessageType type, std::string title, std::string caption, Action yes, Action no) {
    CDebug::Log("--------------------------ShowB");
    // The second `no` fills the third answer, so OnBtnTri does the same as OnBtnNo.
    Show(type, std::move(title), std::move(caption), std::move(yes), no, no);
}

void QMessageBox::Show(QMessageType type, std::string title, std::string caption, Action yes, Action no,
                       Action tri, int textAnchor, bool showItem, bool showCloseBtn) {
    CDebug::Log("--------------------------ShowC");
    Show({.type = type,
          .title = std::move(title),
          .caption = std::move(caption),
          .yes = std::move(yes),
          .no = std::move(no),
          .tri = std::move(tri),
          .textAnchor = textAnchor,
          .showItem = showItem,
          .remind = {},
          .showCloseBtn = showCloseBtn,
          .itemConfig = {},
          .giftRewards = {}});
}

void QMessageBox::ShowCustom(QMessageType type, std::string title, std::string caption, Action yes, Action no,
                             const std::string&, const std::string&, bool showCloseBtn) {
    CDebug::Log("--------------------------ShowD");
    Content content = Question(type, title, caption, yes, no);
    // Question has already copied `no` into the content, so it can be moved into the third answer
    // here.
    content.tri = std::move(no);
    content.showCloseBtn = showCloseBtn;
    Show(std::move(content));
}

void QMessageBox::ShowGDPR(QMessageType type, std::string title, std::string caption, Action yes, Action no,
                           Action tri) {
    Content content = Question(type, title, caption, yes, no);
    content.tri = std::move(tri);
    Show(std::move(content));
}

void QMessageBox::ShowBuyGun(std::string title, std::string caption, Action yes, Action no,
                             Shared<ItemConfig> itemConfig) {
    Content content = Question(QMessageType::BuyGun, title, caption, yes, no);
    content.showCloseBtn = false;
    content.itemConfig = std::move(itemConfig);
    Show(std::move(content));
}

void QMessageBox::ShowMultiRewards(std::string title, std::string caption, Action yes,
                                   GiftRewards giftRewards) {
    Content content = Question(QMessageType::GetReward, title, caption, yes, {});
    content.giftRewards = std::move(giftRewards);
    Show(std::move(content));
}

void QMessageBox::ShowSpeedGoldWithRemain(std::string title, std::string caption, Action yes, Action no,
                                          std::function<void(bool)> remind, GiftRewards giftRewards) {
    Content content = GoldQuestion(QMessageType::SpendGoldWithRemind, title, caption, yes, no, giftRewards);
    // A remind action also makes the toggle visible: Open shows ToggleRemind only when there is
    // one to tell.
    content.remind = std::move(remind);
    Show(std::move(content));
}

void QMessageBox::ShowSpeedGold(std::string title, std::string caption, Action yes, Action no,
                                GiftRewards giftRewards) {
    Show(GoldQuestion(QMessageType::SpendGold, title, caption, yes, no, giftRewards));
}

void QMessageBox::ShowItem(const std::string& strValue, Handle<Sprite> sprite, float size) {
    const Handle<QMessageBox> box = instance();
    if (!box) return;
    // Open switches the row on again if the message asks for it with showItem.
    box->groupItem->object().setActive(false);
    box->txtItem->setText(strValue);
    ShowSprite(box->imgItem, sprite);
    // Lasts until Close restores the designed width.
    if (size != 0) box->imgItem->box().setWidth(size);
}

void QMessageBox::Hide() {
    const Handle<QMessageBox>& box = PresentBox<QMessageBox>();
    if (box) box->Close();
}

// --- Opening -----------------------------------------------------------------------------------------------

void QMessageBox::Open(Content content) {
    // Has to be read before isShowing is set. A message that replaces one still on the screen does
    // not zoom in again, even on the world map.
    const bool fromMap = !isShowing && GuiManager::CheckOnWorldMap();
    // A zoom out that is still running would switch the object off at its end and take the new
    // message with it.
    closing.stop();
    entering.stop();
    isShowing = true;

    // Texts that are translated when they appear wait for this.
    bool& isClickPlay = QSystem::instance()->state.isClickPlay;
    // Remembered so that the flag can be put back as it was once the texts are set.
    const bool hadClickedPlay = isClickPlay;
    isClickPlay = true;
    object().setActive(true);
    Enter(fromMap);
    groupItem->object().setActive(content.showItem);
    // LayOut has to come after this line, because some kinds hide the button whatever the content
    // says. OKBtnOnlyNoExit with the default showCloseBtn of true ends up without it.
    btnExit->object().setActive(content.showCloseBtn);
    LayOut(content);
    // The answers of a message that is replaced are dropped without being run. CloseAction is not
    // part of Content, so it stays as it is until Close clears it.
    YesAction = std::move(content.yes);
    NoAction = std::move(content.no);
    TriAction = std::move(content.tri);
    Remind = std::move(content.remind);
    ToggleRemind->object().setActive(bool(Remind));
    txtTitle->setText(toUpper(content.title));
    // A gun has its caption in buyGunCaption, which LayOut fills; the group of the ordinary
    // caption is hidden then.
    if (content.type != QMessageType::BuyGun) txtCaption->setText(content.caption);
    txtCaption->alignment = TextAlignment(content.textAnchor);
    isClickPlay = hadClickedPlay;
    // Measures the panel, so the texts and the visible groups have to be settled by now.
    FitCaption();
    // Asks the groups and not the type, because a kind without its own layout may still show the
    // yes/no buttons of the message before. A message with only OK does not block.
    const bool asks =
        GroupYesNo->isActiveSelf() || GroupBuyGun->isActiveSelf() || GroupExitGame->isActiveSelf();
    if (asks) BlockRayCast::BlockUntilRead();
}

void QMessageBox::Enter(bool fromMap) {
    constexpr float kBackAlpha = 0.75f;
    constexpr float kFirstAlpha = 0.25f;
    constexpr float kFirstScale = 0.2f;
    mainUI->setAlpha(fromMap ? kFirstAlpha : kBackAlpha);
    // Set in both cases: a zoom out leaves the panel at scale 0, and a box opened away from the
    // map would otherwise stay invisible.
    panel->object().setLocalScale(Vector3::one() * (fromMap ? kFirstScale : 1));
    if (!fromMap) return;
    tweenAlpha(Handle<Graphic>(mainUI), kBackAlpha, kZoomSeconds);
    // OutBack runs slightly past full size before it settles. The tween is kept so that Open and
    // Close can stop it.
    entering = tweenScale(panel->object(), 1, kZoomSeconds).ease(Easing::OutBack);
}

namespace {

/// The buttons of a kind. Kinds without a layout of their own keep those of the message before, when they
/// are plain ones.
enum class Buttons : std::uint8_t { None, YesNo, Ok, Quit, Gun, Kept };

Buttons ButtonsOf(QMessageType type) {
    switch (type) {
        case QMessageType::Information:
        case QMessageType::CustomOfferWall:
        case QMessageType::Blank:
            return Buttons::None;
        case QMessageType::Question:
        case QMessageType::QuestionBuyWithPrice:
        case QMessageType::AskPermission_Notification:
        case QMessageType::SpendGoldWithRemind:
        case QMessageType::SpendGold:
            return Buttons::YesNo;
        case QMessageType::OKBtnOnly:
        case QMessageType::OKBtnOnlyNoExit:
        case QMessageType::OKBtnOnlyNoBackkey:
            return Buttons::Ok;
        case QMessageType::ExitGame:
            return Buttons::Quit;
        case QMessageType::BuyGun:
            return Buttons::Gun;
        default:
            // Reached by GetReward, GDPRQuestion and FinishQuest, among others, and by a new kind
            // that is added without a case above.
            return Buttons::Kept;
    }
}

}  // namespace

void QMessageBox::LayOut(const Content& content) {
    const Buttons buttons = ButtonsOf(content.type);
    // Exactly one group is on for a kind with buttons, and none for Buttons::None. A kept kind
    // depends on what came before: GetReward after a Question leaves yes and no in place, while
    // after ExitGame, BuyGun or Blank it gets the OK button.
    if (buttons != Buttons::Kept) {
        GroupYesNo->setActive(buttons == Buttons::YesNo);
        GroupOK->setActive(buttons == Buttons::Ok);
        GroupExitGame->setActive(buttons == Buttons::Quit);
        GroupBuyGun->setActive(buttons == Buttons::Gun);
    } else if (!GroupYesNo->isActiveSelf()) {
        GroupOK->setActive(true);  // else there would be no way to answer, or only one that says "Quit"
        GroupExitGame->setActive(false);
        GroupBuyGun->setActive(false);
    }
    groupCaption->object().setActive(buttons != Buttons::Gun);
    // The box is shared and the label is public, so a colour left over from an earlier message is
    // undone here.
    txtCaption->color = Color::white();

    switch (content.type) {
        case QMessageType::Blank:
        case QMessageType::OKBtnOnlyNoExit:
            btnExit->object().setActive(false);
            break;
        case QMessageType::SpendGoldWithRemind:
            // Starts off for each message; otherwise the player's choice from the last one would
            // be passed to the new remind action.
            ToggleRemind->setOn(false);
            ShowGold(content.giftRewards);
            break;
        case QMessageType::SpendGold:
            ShowGold(content.giftRewards);
            break;
        case QMessageType::BuyGun:
            buyGunCaption->setText(content.caption);
            // The config is dereferenced without a check, so a BuyGun message must bring one.
            ShowGun(*content.itemConfig);
            break;
        default:
            break;
    }
    // Set on every opening, since the handler would otherwise keep the state that the previous
    // message gave it.
    OKBackkey->setEnabled(content.type != QMessageType::OKBtnOnlyNoBackkey);
    // A question that has no sign to close it takes the back key for a no.
    for (const Handle<BackKeyHandler>& no : GroupYesNo->componentsBelow<BackKeyHandler>())
        no->setEnabled(!content.showCloseBtn);
}

void QMessageBox::ShowGun(const ItemConfig& gun) {
    ShowSprite(gunPic, GUIManager::GetSpriteGunShop(gun.picName));
    // A price of 0 hides its button, for cash here and for gold below. A gun with price 0,
    // priceUnlock 300 and no sale shows only the gold button, with 300 on it.
    cashButton->setActive(gun.price > 0);
    cashPrice->setText(QUtil::GetStringFormatNum(gun.price));
    // During a sale priceSale takes the place of priceUnlock; the cash price stays the same.
    const int gold = QSystem::instance()->guns.IsGunSale(gun.idItem) ? gun.priceSale : gun.priceUnlock;
    goldButton->setActive(gold != 0);
    goldPrice->setText(QUtil::GetStringFormatNum(gold));
}

void QMessageBox::ShowGold(const GiftRewards& rewards) {
    for (const Shared<GiftRewardData>& reward : rewards) {
        // Other kinds of reward are passed over. If none is PayMoney, the row keeps the icon and
        // number it had; with several, the last one stays visible.
        if (!reward || reward->RewardType != GiftRewardType::PayMoney) continue;
        ShowSprite(imgItem, GUIManager::GetSpriteBase("Icon_Gold1"));
        txtItem->setText(QUtil::GetStringFormatNum(reward->number));
    }
}

/// Long texts are set smaller, until they fit.
void QMessageBox::FitCaption() {
    constexpr int kFirstSize = 50;
    constexpr int kSmallestToShrink = 11;
    constexpr int kStep = 3;
    constexpr float kMostHeight = 600;
    // Starting at 50 also undoes the shrinking for an earlier message. The sizes run 50, 47, 44
    // and so on to 14, 11 and 8. Since 11 is not below the limit, one more step follows, and a
    // text that is still too tall stays at 8. That bounds the loop to 15 layouts.
    for (int size = kFirstSize;; size -= kStep) {
        txtCaption->setFontSize(size);
        // The height read below is only right for the new font size after a fresh layout.
        panel->layOutNow();
        if (groupCaption->object().box()->height() <= kMostHeight || size < kSmallestToShrink) return;
    }
}

// --- Closing -----------------------------------------------------------------------------------------------

void QMessageBox::Close() {
    // A second call must not take another message from the queue or start the zoom again.
    if (!isShowing) return;
    // Belongs to this message alone. OnBtnBack takes its copy before it calls Close.
    CloseAction = {};
    groupItem->object().setActive(false);
    isShowing = false;
    imgItem->box().setWidth(itemWidth);
    const auto queue = PopupController::Instance();
    constexpr float kPauseBeforeNext = 0.5f;
    // The pause handed over is twice as long as the zoom out below.
    if (queue && queue->IsMessageBoxOpen()) queue->Pop(kPauseBeforeNext);
    entering.stop();
    // Away from the world map the box vanishes at once. On the map the object stays active until
    // the zoom ends, but isShowing is already false, so clicks during the zoom have no effect.
    if (!GuiManager::CheckOnWorldMap()) return object().setActive(false);
    closing = tweenScale(panel->object(), 0, kZoomSeconds).onComplete([this] { object().setActive(false); });
}

void QMessageBox::OnBtnYes() {
    if (!isShowing) return;
    // The answer may show the next message.
    const Action answer = YesAction;
    // Both actions and the toggle are read before the answer runs. A new message replaces
    // YesAction and Remind, and one of kind SpendGoldWithRemind also resets the toggle, so reading
    // them later would give the new message's values.
    const std::function<void(bool)> remind = Remind;
    const bool isReminded = ToggleRemind->isOn();
    if (answer) answer();
    if (remind) remind(isReminded);
}

void QMessageBox::OnBtnNo() {
    // Copied for the same reason as in OnBtnYes: a message shown by the answer overwrites the
    // member while it is still running.
    const Action answer = NoAction;
    if (isShowing && answer) answer();
}

void QMessageBox::OnBtnTri() {
    const Action answer = TriAction;
    if (isShowing && answer) answer();
}

void QMessageBox::OnBtnBack() {
    if (!isShowing) return;
    // Close empties CloseAction, so it has to be copied first.
    const Action close = CloseAction;
    Close();  // first: the action may show the next message
    if (close) close();
}

void QMessageBox::OnBtnBackOnly() {
    // CloseAction is dropped without being run, unlike in OnBtnBack.
    Close();
}

DESCRIBE(QMessageBox, Component) {
    FIELDS(btnExit, txtTitle, txtCaption, groupCaption, groupItem, txtItem, imgItem, GroupYesNo, GroupOK,
           GroupExitGame, GroupBuyGun, mainUI, panel, buyGunCaption, gunPic, cashButton, goldButton,
           cashPrice, goldPrice, OKBackkey, ToggleRemind);
    OPERATIONS(OnBtnYes, OnBtnOK, OnBtnNo, OnBtnTri, OnBtnBack, OnBtnBackOnly);
}

}  // namespace QProject

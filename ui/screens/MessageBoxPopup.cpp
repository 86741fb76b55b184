/*
 * Fills one box with whatever kind of message the UI state holds and carries the player's answer
 * back. PreRender copies the message into data, adapts it to its OpenType and calls Show, which
 * sets the common texts, picks the button group and fills the part that belongs to the kind. The
 * buttons wired at start read the same data later and pass through Answer, which runs the action
 * and may close the box. isMessageBoxShowing is set by Show and cleared by Hide, and answers count
 * only in between.
 */
#include "ui/screens/MessageBoxPopup.h"

#include <algorithm>
#include <utility>

#include "config/ConfigManager.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/definitions/PriceType.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Segments.h"
#include "data/weapons/OwnedGuns.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/dialogs/TongleButton.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"

namespace QProject {

namespace {

constexpr int kThankYou = 5340;  // text number

/// Kinds whose text stands in a place of its own.
bool IsConsent(QMessageType type) {
    // FinishQuest shares GroupGDPRQuestion in ShowGroupOf, so its caption goes to txtGDPRPolicy
    // like that of the other two.
    return type == QMessageType::GDPRQuestion || type == QMessageType::GDPROKOnly ||
           type == QMessageType::FinishQuest;
}

/// These show the caption in their own group.
bool HasOwnCaption(QMessageType type) {
    // For these Show leaves txtCaption empty; a kind that writes its caption elsewhere but is
    // missing here would show it twice.
    return IsConsent(type) || type == QMessageType::QuestionBuyWithPrice ||
           type == QMessageType::QuestionBuyWithPrice_Simple || type == QMessageType::CustomRateApp ||
           type == QMessageType::GetReward || type == QMessageType::BuyGun;
}

/// An empty text takes no room.
void Say(engine::Label& label, const std::string& text) {
    label.object().setActive(!text.empty());
    label.setText(text);
}

/// The gun that a message is about.
Shared<ItemConfig> GunOf(const MessagePopupData& message) {
    // The lookup goes by the icon's name, not by an id. Callers must be ready for a null result.
    return ConfigManager::instance().configItem()->GetConfigByName(message.ItemInfoShow.nameIcon);
}

/// A price in gold or cash, with the one icon or the other.
void ShowMoney(const MessagePopupData& message, engine::Label& price, engine::Image& gold,
               engine::Image& cash) {
    // Any price type other than PriceTypeGame is shown as gold.
    const bool isCash = message.priceType == PriceType::PriceTypeGame;
    price.setText(QUtil::GetStringFormatNum(message.price));
    gold.object().setActive(!isCash);
    cash.object().setActive(isCash);
}

}  // namespace

// --- Showing -----------------------------------------------------------------------------------------------

void MessageBoxPopup::created() {
    View::created();
    // Taken before a message can change it, so that Hide can put the template's alignment back.
    defaultAlign = txtCaption->alignment;
}

void MessageBoxPopup::started() {
    btnBack->clicked.add(this, &MessageBoxPopup::OnBtnBack);
    for (const auto& button : backBtns) button->clicked.add(this, &MessageBoxPopup::Close);
    for (const auto& button : yesBtns) button->clicked.add(this, &MessageBoxPopup::OnBtnYes);
    // OK is a yes: it runs YesAction and follows HideOnYesAction.
    for (const auto& button : okBtns) button->clicked.add(this, &MessageBoxPopup::OnBtnYes);
    for (const auto& button : noBtns) button->clicked.add(this, &MessageBoxPopup::OnBtnNo);
    for (const auto& button : triBtns) button->clicked.add(this, &MessageBoxPopup::OnBtnTri);
}

void MessageBoxPopup::PreRender() {
    const Shared<UIState> state = GetState();
    if (!state) return;
    // A copy, so the changes below don't reach the state, and the buttons still find their actions
    // here after this call.
    data = *state->MessagePopupData;
    switch (data.OpenType) {
        case MessageBoxOpen::Type1:
            // In this form the third button does the same as No. Type2 keeps its own TriAction and
            // is the only form that may show an item line.
            data.TriAction = data.NoAction;
            return Show(data, false);
        case MessageBoxOpen::Type2:
            return Show(data, true);
        case MessageBoxOpen::ShowPrice:
            // The kind given in the message is overruled, and whatever the simple price box has no
            // use for is cleared.
            data.MsgType = QMessageType::QuestionBuyWithPrice_Simple;
            data.TriAction = {};
            data.IsShowLoading = false;
            data.WarningText.clear();
            data.SubCaption.clear();
            return Show(data, false);
        default:
            return;
    }
}

void MessageBoxPopup::Show(const MessagePopupData& message, bool hasItemLine) {
    isMessageBoxShowing = true;
    // Texts that are translated when they appear wait for this.
    bool& isClickPlay = QSystem::instance()->state.isClickPlay;
    // The old value goes back on the last line of this method; a return added in between would
    // leave the flag set.
    const bool hadClickedPlay = std::exchange(isClickPlay, true);
    mainUI->setActive(true);
    txtTitle->setText(toUpper(message.Title));
    goLoading->setActive(message.IsShowLoading);
    Say(*lbSubCaption, message.SubCaption);
    Say(*lbWarningText, message.WarningText);
    Say(*txtGDPRPolicy, IsConsent(message.MsgType) ? message.Caption : "");
    const bool showsItem = hasItemLine && message.ItemInfoShow.isShow;
    // With an item the caption moves to the item line, so the general place stays empty, as it
    // does for kinds with a caption of their own.
    Say(*txtCaption, showsItem || HasOwnCaption(message.MsgType) ? "" : message.Caption);
    goItemShow->setActive(showsItem);
    if (showsItem) ShowItemLine(message.ItemInfoShow, message.Caption);

    ShowGroupOf(message.MsgType);
    switch (message.MsgType) {
        case QMessageType::QuestionBuyWithPrice:
            ShowPrice(message);
            break;
        case QMessageType::QuestionBuyWithPrice_Simple:
            ShowPriceSimple(message);
            break;
        case QMessageType::CustomRateApp:
            ShowRating(message.Caption);
            break;
        case QMessageType::GetReward:
            ShowReward(message);
            break;
        case QMessageType::BuyGun:
            ShowGun(message);
            break;
        default:
            break;
    }

    for (const auto& label : yesLabels) label->setText("YES");
    for (const auto& label : noLabels) label->setText("NO");
    for (const auto& label : okLabels) label->setText("OK");
    isClickPlay = hadClickedPlay;
}

void MessageBoxPopup::ShowGroupOf(QMessageType type) {
    // Several kinds may share a group. Blank has none, but must stand in the table: being found
    // with a null group, it switches all the others off, while a kind that isn't found changes
    // none of them.
    const std::pair<QMessageType, Handle<SceneObject>> groups[] = {
        {QMessageType::Information, btnBack->object()},
        {QMessageType::Question, GroupYesNo},
        {QMessageType::OKBtnOnly, GroupOK},
        {QMessageType::Blank, nullptr},
        {QMessageType::QuestionBuyWithPrice, GroupYesNo},
        {QMessageType::ExitGame, GroupExitGame},
        {QMessageType::CustomRateApp, GroupCustomRateApp},
        {QMessageType::QuestionBuyWithPrice_Simple, GroupYesNo},
        {QMessageType::GetReward, GroupGetReward},
        {QMessageType::GDPRQuestion, GroupGDPRQuestion},
        {QMessageType::GDPROKOnly, GroupGDPROKOnly},
        {QMessageType::BuyGun, GroupBuyGun},
        {QMessageType::FinishQuest, GroupGDPRQuestion},
    };
    GroupPrice->setActive(type == QMessageType::QuestionBuyWithPrice);
    GroupPrice_Simple->setActive(type == QMessageType::QuestionBuyWithPrice_Simple);
    const auto* own = std::ranges::find(groups, type, &std::pair<QMessageType, Handle<SceneObject>>::first);
    const bool hasOwn = own != std::end(groups);
    bool canAnswer = false;
    for (const auto& [kind, group] : groups) {
        if (!group) continue;
        // Compares groups, not kinds. For Question, the later rows of the two price kinds name
        // GroupYesNo as well and would switch it off again if kinds were compared.
        if (hasOwn) group->setActive(group == own->second);
        canAnswer = canAnswer || group->isActiveSelf();
    }
    // The other kinds keep what the last message had. The first message of all has nothing to keep.
    if (!hasOwn && !canAnswer) GroupOK->setActive(true);
}

// --- Kinds with something of their own ---------------------------------------------------------------------

void MessageBoxPopup::ShowPrice(const MessagePopupData& message) {
    ShowMoney(message, *priceLBQuestion, *iconPayMoney, *iconGameMoney);
    const Shared<ItemConfig> gun = GunOf(message);
    // An unknown gun leaves only the name empty; price and caption are still shown.
    const std::string name = gun ? QUtil::GetString(gun->idName) : "";
    lbNameWithThe->setText("[ffffff]" + QUtil::GetString("The") + "  [ffbf3a]" + name + "[ffffff]");
    lbOHCaption->setText(message.Caption);
}

void MessageBoxPopup::ShowPriceSimple(const MessagePopupData& message) {
    ShowMoney(message, *priceLBQuestion_Simple, *iconPayMoney_Simple, *iconGameMoney_Simple);
    lbOHCaption_Simple->setText(message.Caption);
}

void MessageBoxPopup::ShowReward(const MessagePopupData& message) {
    skinCaption->setText(message.Caption);
    const std::string& reward = message.ItemInfoShow.nameIcon;
    // Without a name the picture is hidden, so that the reward of an earlier message doesn't stay
    // in view.
    skinItem->object().setActive(!reward.empty());
    if (!reward.empty()) GUIManager::LoadSpriteGunOrSkin(skinItem, reward);
}

void MessageBoxPopup::ShowGun(const MessagePopupData& message) {
    buyGunCaption->setText(message.Caption);
    const Shared<ItemConfig> gun = GunOf(message);
    const Handle<QSystem> game = QSystem::instance();
    // A gun on sale costs its sale price, any other its unlock price: with 300 and 500, the button
    // shows 300 during a sale. A result of 0 hides the gold button below.
    const int gold = !gun ? 0 : game->guns.IsGunSale(gun->idItem) ? gun->priceSale : gun->priceUnlock;
    gunPic->object().setActive(bool(gun));
    cashButton->setActive(gun && gun->price > 0);
    goldButton->setActive(gold != 0);
    lockObj->setActive(gun && !game->segments.IsItemUnlockWithCash(gun));
    // Picture, both buttons and the lock are already off by now when there is no gun, so the old
    // texts behind them don't matter.
    if (!gun) return;
    GUIManager::LoadSpriteGunOrSkin(gunPic, gun->picName);
    cashPrice->setText(QUtil::GetStringFormatNum(gun->price));
    goldPrice->setText(QUtil::GetStringFormatNum(gold));
    lockInfo->setText(format(QUtil::GetString("UNLOCK AT RANK {0}"), gun->levelUnlock));
}

void MessageBoxPopup::ShowItemLine(const ItemInfoShow& item, const std::string& caption) {
    const bool hasTwoInfos = item.itemType == 1;
    // Without a colon this becomes the caption's length, so the first part is the whole text and
    // the second stays empty. "Damage:50" gives "Damage" and "50"; only the first colon divides.
    const std::size_t colon = std::min(caption.find(':'), caption.size());
    const bool isMarked = contains(caption, "[-]");
    // A caption that already contains "[-]" is wrapped once more: "A[-]B" becomes
    // "[DFAE2E]A[-]B[-]".
    Say(*lbInfo, hasTwoInfos ? "" : isMarked ? "[DFAE2E]" + caption + "[-]" : caption);
    if (isMarked) lbInfo->color = Color::white();
    Say(*lbInfo2, hasTwoInfos ? caption.substr(0, colon) : "");
    Say(*lbInfo3, hasTwoInfos && colon < caption.size() ? caption.substr(colon + 1) : "");

    const auto priceType = PriceType(item.priceType);
    // Other price types show neither price nor amount, whatever the item says.
    const bool hasMoney = priceType == PriceType::PriceTypePay || priceType == PriceType::PriceTypeGame;
    const bool hasPrice = hasMoney && item.price != 0;
    const bool hasAmount = hasMoney && item.isShowAmount;
    Icon->setSprite(GUIManager::GetSpriteBase(item.nameIcon));
    lbNameItem->setText(item.nameItem);
    lbPrice->object().setActive(hasPrice);
    lbPrice->setText(QUtil::GetStringFormatNum(item.price));
    iconMoney->object().setActive(hasPrice);
    iconMoney->setSprite(
        GUIManager::GetSpriteBase(priceType == PriceType::PriceTypeGame ? "Icon_Money0" : "Icon_Gold0"));

    // An amount of 0 still shows as "0", since Say hides only empty texts.
    const std::string amount = hasAmount ? std::to_string(item.amount) : "";
    const bool isMultiplied = !item.strX.empty();
    // The amount stands in one of two labels. With 5 and strX "x", lbAmountX has "5" and lbX "x";
    // with an empty strX, lbAmount has "5" and the other two are hidden.
    Say(*lbAmount, isMultiplied ? "" : amount);
    Say(*lbAmountX, isMultiplied ? amount : "");
    Say(*lbX, hasAmount ? item.strX : "");
}

// --- Rating ------------------------------------------------------------------------------------------------

void MessageBoxPopup::ShowRating(const std::string& caption) {
    txtChildCaption->setText(caption);
    customRateThankyou->setText(QUtil::GetString(kThankYou));
    customRateThankyou->object().setActive(false);
    for (const auto& star : starList) star->ForceSingleMode(true);
    handGObj->setActive(false);
    // A rating shown again would otherwise have two routines lighting the same stars.
    stopRoutine("stars");
    start(LightStarsInTurn(), "stars");
    OnUpdateBtnRatingYes();
}

/// Until the player has touched one; in a later rating he knows how.
Routine MessageBoxPopup::LightStarsInTurn() {
    // The flag is read only between rounds; a touch in the middle of one ends the routine through
    // stopRoutine. With five stars and the default times a round takes 0.2 + 5 × 0.2 + 0.5 = 1.7
    // seconds. An empty list ends it at once.
    while (!starList.empty() && !QSystem::instance()->features.isUserChooseRating) {
        co_await seconds(timeTransition);
        for (const Handle<TongleButton>& star : starList) {
            handGObj->setActive(true);
            handGObj->setPosition(star->object().position());
            star->OnUpdateHighligh(true);
            co_await seconds(timeTransition);
        }
        DarkenStars();
        co_await seconds(timeResetTransition);
    }
}

void MessageBoxPopup::DarkenStars() {
    handGObj->setActive(false);
    for (const auto& star : starList) star->OnUpdateHighligh(false);
}

void MessageBoxPopup::RateStarBoxHandle(int starID) {
    // The routine must stop first, or it could light stars again after they are darkened here.
    OnCloseRatingPopup();
    DarkenStars();
    // With five stars, a touch on star 2 passes false to stars 0 to 2 and true to 3 and 4.
    for (int i = 0; i < starList.size(); ++i) starList[i]->ForceSingleMode(i > starID);
    // Only the last star brings the thanks: with five stars, that is starID 4.
    const bool isBest = starID == starList.size() - 1;
    customRateThankyou->object().setActive(isBest);
    OnUpdateBtnRatingYes();
}

void MessageBoxPopup::OnCloseRatingPopup() {
    // Closes nothing itself: it ends the show of stars. The flag lives in QSystem, so it outlasts
    // this popup and LightStarsInTurn won't begin again.
    QSystem::instance()->features.isUserChooseRating = true;
    stopRoutine("stars");
}

int MessageBoxPopup::CountHilightStar() const {
    // The rating is kept in no field; it is read from the stars whenever it is needed.
    return int(std::ranges::count_if(starList, [](const auto& star) { return star->IsHilightMode(); }));
}

void MessageBoxPopup::OnUpdateBtnRatingYes() {
    if (!btnRatingYes) return log::error("OnUpdateBtnRatingYes btnRatingYes is null");
    // Yes can't be pressed before at least one star is lit, so this must run after each change to
    // the stars.
    btnRatingYes->interactable = CountHilightStar() > 0;
}

// --- Answers -----------------------------------------------------------------------------------------------

/// Closes first: the action may open another popup, which would then be the one to go.
void MessageBoxPopup::Answer(const Action& action, bool closes) {
    if (!isMessageBoxShowing) return;  // a second tap while it closes
    // The parameter refers into data, which PreRender overwrites; without the copy, a function
    // could be replaced while it runs.
    const Action run = action;         // it may bring the next message
    if (closes) Close();
    if (run) run();
}

void MessageBoxPopup::OnBtnYes() {
    Answer(data.YesAction, data.HideOnYesAction);
}

void MessageBoxPopup::OnBtnNo() {
    Answer(data.NoAction, data.HideOnNoAction);
}

void MessageBoxPopup::OnBtnTri() {
    // Never closes the box by itself, so the action has to see to that. This holds for Type1 too,
    // where the action is NoAction but HideOnNoAction isn't asked.
    Answer(data.TriAction, false);
}

void MessageBoxPopup::OnBtnBack() {
    // Counts as a yes. Without a YesAction it closes in any case, so that the button always does
    // something; with one, HideOnYesAction decides.
    Answer(data.YesAction, !data.YesAction || data.HideOnYesAction);
}

void MessageBoxPopup::Close() {
    // Goes through the manager and names only the layer, not this popup, which is why the order in
    // Answer matters.
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

void MessageBoxPopup::Hide() {
    View::Hide();
    // From here on Answer ignores taps until the next Show.
    isMessageBoxShowing = false;
    mainUI->setActive(false);
    txtCaption->alignment = defaultAlign;
}

void MessageBoxPopup::SetOneTimeContentAligment(engine::TextAlignment alignment) {
    // Show doesn't touch the alignment, so this may come before or after it; it lasts until Hide.
    txtCaption->alignment = alignment;
}

// What is filled at run time, such as data and defaultAlign, isn't listed.
DESCRIBE(MessageBoxPopup, View) {
    FIELDS(mainUI, txtTitle, txtCaption, lbSubCaption, lbWarningText, txtGDPRPolicy, goLoading, btnBack);
    FIELDS(GroupYesNo, GroupOK, GroupExitGame, GroupCustomRateApp, GroupGetReward, GroupGDPRQuestion,
           GroupGDPROKOnly, GroupBuyGun);
    FIELDS(yesBtns, noBtns, okBtns, triBtns, backBtns, yesLabels, noLabels, okLabels);
    FIELDS(GroupPrice, GroupPrice_Simple, lbNameWithThe, lbOHCaption, lbOHCaption_Simple, priceLBQuestion,
           priceLBQuestion_Simple, iconPayMoney, iconPayMoney_Simple, iconGameMoney, iconGameMoney_Simple);
    FIELDS(goItemShow, Icon, iconMoney, lbInfo, lbInfo2, lbInfo3, lbNameItem, lbAmount, lbAmountX, lbX,
           lbPrice);
    FIELDS(txtChildCaption, customRateThankyou, starList, handGObj, btnRatingYes, timeTransition,
           timeResetTransition);
    FIELDS(skinItem, skinCaption, buyGunCaption, cashPrice, goldPrice, lockInfo, gunPic, cashButton,
           goldButton, lockObj);
    OPERATIONS(RateStarBoxHandle, OnCloseRatingPopup);
}

}  // namespace QProject

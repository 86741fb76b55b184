/*
 * Runs the box screen from the info page through the payment to the reveal of the cards. Show()
 * starts at the page, at the opening or at cards already drawn, depending on the action in
 * BoxGachaManager::opening(), which holds the data of the box in hand. Each way of paying ends in
 * OpenBoxGacha(). From there ChangePopUpState() leads from the closed box over single cards to the
 * summary, then past a level-up if there was one, to the end. The main button acts by that state.
 */
#include "meta/boxes/PopUpBoxGacha.h"

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/rewards/ConfigGiftReward.h"
#include "core/GameDirector.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/TradeFeature.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/texts/Capitals.h"
#include "core/util/QUtil.h"
#include "data/OneSave.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "data/economy/Money.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/opening/BoxGacha3DController.h"
#include "meta/cards/opening/GachaItemCardUI.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/quests/DailyQuestManager.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/AdsController.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "ui/dialogs/BlockRayCast.h"
#include "ui/dialogs/QMessageBox.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

BoxGachaManager::Opening& InHand() {
    return BoxGachaManager::opening();
}

}  // namespace

// --- Showing ----------------------------------------------------------------------------------------------

void PopUpBoxGacha::created() {
    View::created();
    sessionState<Run>().instance = this;
}

void PopUpBoxGacha::destroyed() {
    if (!QSystem::instance()) return;  // the run ends
    GameDirector::Events().RemoveEventHandler<&PopUpBoxGacha::Dispatch>(this);
    EndOpening();
}

void PopUpBoxGacha::PreRender() {
    imgBackground->setSprite(CardSystemController::GetSpriteRGBA("Box_Exp_BG"));
    boxLevelUpInfo->ShowLevelUp(false);
    // Removed first, so that a second call without a Hide() between does not leave two handlers
    // and answer one event twice.
    GameDirector::Events().RemoveEventHandler<&PopUpBoxGacha::Dispatch>(this);
    GameDirector::Events().AddEventHandler<&PopUpBoxGacha::Dispatch>(this);
}

void PopUpBoxGacha::Show() {
    View::Show();
    // It is also shown anew when a popup above it has closed. That is no reason for another box.
    if (isOpening && shownBox == InHand().curBoxData) return ShowAllGachaCard();
    InHand().isDoneGacha = false;
    switch (InHand().boxGachaUIAction) {
        case PopUpGachaBoxUIAction::ShowBoxInfo:
            return ShowBoxInfo();
        case PopUpGachaBoxUIAction::OpenGachaImmediately:
            return OpenBoxGacha();
        case PopUpGachaBoxUIAction::ShowCardImmediately:
            // ShowCards() waits for this flag. The cards are already drawn and no gacha is started
            // on this path, so it is raised here.
            InHand().isDoneGacha = true;
            EnterOpening();
            ChangePopUpState(OpenBoxGachaState::SHOW_BOXGACHA);
            showing = start(ShowCards());
            return;
        // This action comes as an event to Dispatch() and has no page of its own.
        case PopUpGachaBoxUIAction::OpenBoxGacha_ByAds:
            return;
    }
}

void PopUpBoxGacha::Hide() {
    // A hidden popup takes no ad reward and does not hold the back key. isOpening stays as it is,
    // so that Show() can return to the summary of the same box.
    GameDirector::Events().RemoveEventHandler<&PopUpBoxGacha::Dispatch>(this);
    HoldBackKey(false);
    View::Hide();
}

void PopUpBoxGacha::ShowBoxInfo() {
    // The page also comes back after a finished opening, whose sound and stage have to be put in
    // order first.
    EndOpening();
    groupOpening->setActive(false);
    infoPage->object().setActive(true);
    const Shared<BoxItemData> box = InHand().curBoxData;
    // A free box is generated anew each time, and also when none is in hand. A box with a price is
    // kept as it was given.
    if (!box || box->IsFreeKind()) InHand().curBoxData = BoxGachaManager::GenerateFreeBox();
    infoPage->Show(*InHand().curBoxData);
    if (!InHand().curBoxData->IsFreeKind()) BlockRayCast::BlockUntilRead();  // OPEN pays at once
}

// --- Paying -----------------------------------------------------------------------------------------------

void PopUpBoxGacha::OnClickOpenBoxGacha() {
    // A second press during an opening must not pay again.
    if (isOpening) return;
    PlayBtnSound();
    const Shared<BoxItemData> box = InHand().curBoxData;
    if (!box->IsFreeKind()) return OpenForGold(*box);
    // Only an opening from the free stock counts for the daily quest below. The ad path leaves
    // before it.
    if (BoxGachaManager::CurrentFreeBox() < 1) return OpenForAd();
    DailyQuestManager::Counter(DailyQuestType::OpenFreeBox);
    OpenBoxGacha();
}

void PopUpBoxGacha::OpenForAd() {
    if (BoxGachaManager::CurrentAdsBox() < 1) return;
    if (!QSystem::instance()->isNetworkAvailable())
        PopupMoves::Close(BoxGachaManager::kScreen);  // the ad says why
    // The box is not opened here. The reward arrives as an event, and Dispatch() goes on from it.
    AdsController::WatchForReward(EventShortTimeController::IsInSpecialSpace()
                                      ? SEGMENT_ID::reward_open_box_gacha_event
                                      : SEGMENT_ID::reward_open_box_gacha,
                                  AdReward{eTypeLuckyGift::BoxGacha});
}

void PopUpBoxGacha::Dispatch(const PopUpBoxGachaActionUIEvent& event) {
    // Other actions are passed over, and so is a reward that comes while a box is being opened.
    if (event.actionType != PopUpGachaBoxUIAction::OpenBoxGacha_ByAds || isOpening) return;
    InHand().isForAd = true;
    OpenBoxGacha();
}

void PopUpBoxGacha::OpenForGold(const BoxItemData& box) {
    // Gold equal to the price is enough: a price of 300 goes through with 300 and leads to the
    // shop with 299. A negative realPrice leads there as well.
    if (box.realPrice < 0 || double(box.boxPrice) > double(User().payMoney)) return LeadToGold();
    // Lives to the end of the method and so spans both the payment and the opening.
    const OneSave oneSave;
    QSystem::instance()->money.AddPayMoney(-int(box.boxPrice), TradeFeature::GachaBox,
                                           {.itemId = toText(box.boxId)});
    OpenBoxGacha();
}

void PopUpBoxGacha::LeadToGold() {
    ShopBankView::JumpToGold();
    PopupMoves::Close(BoxGachaManager::kScreen);
}

// --- Opening ----------------------------------------------------------------------------------------------

void PopUpBoxGacha::OpenBoxGacha() {
    PlayBtnSound();
    // EnterOpening() builds the card items from totalCardGacha, so the gacha has to be started
    // before it.
    BoxGachaManager::StartGacha();
    EnterOpening();
    ShopBankView::TrackSubAction(TRACKING_SUB_ACTION_TYPE::GACHA);
    ChangePopUpState(OpenBoxGachaState::SHOW_BOXGACHA);
    // A message box, or another popup that came at the same time, has to be able to close.
    once(
        this, Moment::Frame, [] { return !QMessageBox::isMessageBoxShowing(); },
        [this] {
            // Evaluated only when the wait is over, since by then the opening may have ended or
            // another screen may be in front. The comparison relies on the order of the states:
            // those before the summary hold the key.
            HoldBackKey(isOpening && GUIManager::IsCurrentView(BoxGachaManager::kScreen) &&
                        openBoxGacha_CurrentState < OpenBoxGachaState::SHOW_All_CARDGACHA);
        });
}

void PopUpBoxGacha::EnterOpening() {
    isOpening = true;
    // Show() compares this with the box in hand to tell a return to the same box from a new one.
    shownBox = InHand().curBoxData;
    // A reveal still running for the last box would otherwise go on into this one.
    showing.stop();
    infoPage->object().setActive(false);
    groupOpening->setActive(true);
    groupAllCards->setActive(false);
    btnMain->setActive(true);
    txtSkip->setText("");
    FillCards();
    SoundManager::StopSoundBack();
}

void PopUpBoxGacha::FillCards() {
    // Items are reused between openings. With three of them and five different cards, two more are
    // copied, and a later box with two cards hides the other three. Their order is that of
    // totalCardGacha, which ShowNextGachaCard() relies on for its index.
    int used = 0;
    for (const auto& [id, count] : InHand().totalCardGacha) {
        if (used == lst_ItemCardToShow.size())
            lst_ItemCardToShow.add(world()
                                       .copy(load<SceneObject>("Prefab/UI/Cards/GachaItemCard"),
                                             scrollAllCards->content->object())
                                       ->component<GachaItemCardUI>());
        const auto card = Tables().ConfigCard()->GetConfigById(id);
        lst_ItemCardToShow[used++]->Init({id, card->CardRarity, count, card->Name, card->Image});
    }
    for (int i = 0; i < lst_ItemCardToShow.size(); ++i) lst_ItemCardToShow[i]->object().setActive(i < used);
}

void PopUpBoxGacha::ChangePopUpState(OpenBoxGachaState state) {
    using enum OpenBoxGachaState;
    constexpr int kTextOpen = 101851, kTextGoOn = 101852, kTextClose = 101853;
    const auto say = [this](int text) { txtState->setText(Capitals(text)); };
    const Handle<BoxGacha3DController> stage = BoxGacha3DController::Instance();
    // Set before the switch, because SHOW_LEVEL_UP calls this method again and the inner state has
    // to be the one that stays.
    openBoxGacha_CurrentState = state;
    btnSkip->setActive(state == SHOW_CARDGACHA);
    switch (state) {
        case SHOW_BOXGACHA:
            curIndexCard_Show = 0;
            rawImage->object().setActive(bool(stage));
            if (stage) rawImage->texture = stage->renderTexture;
            if (stage && shownBox) stage->Play(*shownBox);
            // Cards can be shown without a box. The stage then goes by the rarity of the first
            // card, so there has to be at least one.
            if (stage && !shownBox) stage->Play(lst_ItemCardToShow.first()->CardRarity);
            return say(kTextOpen);
        case SHOW_CARDGACHA:
            return say(kTextGoOn);
        case SHOW_All_CARDGACHA:
            if (stage) stage->ShowAllCard();
            return say(kTextGoOn);
        case SHOW_LEVEL_UP:
            boxLevelUpInfo->ShowLevelUp(true);
            // Moves on at once, so the main button already closes the popup while the level-up
            // panel is open.
            return ChangePopUpState(DONE_SHOW);
        case DONE_SHOW:
            return say(kTextClose);
        // INGACHA_PROGRESS keeps the text of the state before it.
        default:
            return;
    }
}

void PopUpBoxGacha::OnClickMainButtonOpenGacha() {
    switch (openBoxGacha_CurrentState) {
        case OpenBoxGachaState::SHOW_BOXGACHA:
            SoundManager::PlayAudio2D(EffectID::OpenBox);
            showing = start(ShowCards());
            return;
        case OpenBoxGachaState::SHOW_CARDGACHA:
            return ShowNextGachaCard();
        case OpenBoxGachaState::DONE_SHOW:
            return OnClickCloseOpenGacha();
        // Taps in the remaining states do nothing. During INGACHA_PROGRESS this keeps a second tap
        // from starting ShowCards() twice.
        default:
            return;
    }
}

Routine PopUpBoxGacha::ShowCards() {
    constexpr int kTextSkip = 101854;
    constexpr float kUntilFirstCard = 0.5f;
    txtSkip->setText(Capitals(kTextSkip));
    ChangePopUpState(OpenBoxGachaState::INGACHA_PROGRESS);
    while (!InHand().isDoneGacha) co_await nextFrame();
    // Only now are the cards known to be drawn, so the box may open. The pause after it leaves
    // time before the first card.
    if (const auto stage = BoxGacha3DController::Instance()) stage->OpenBox();
    co_await nextFrame();
    co_await seconds(kUntilFirstCard);
    ChangePopUpState(OpenBoxGachaState::SHOW_CARDGACHA);
    ShowNextGachaCard();
}

void PopUpBoxGacha::ShowNextGachaCard() {
    const Handle<BoxGacha3DController> stage = BoxGacha3DController::Instance();
    // A tap during a card's animation only ends that animation, and the next tap brings the next
    // card.
    if (stage && stage->IsCardPlaying()) return stage->EndCardAnim();
    // Steps go by different cards and not by copies: five of one card are a single step. With
    // three different cards the indices 0 to 2 are shown and the next tap leads to the summary.
    // Without a stage the summary comes at once.
    if (!stage || curIndexCard_Show >= InHand().totalCardGacha.size()) return ShowAllGachaCard();
    stage->SetCard(curIndexCard_Show, *lst_ItemCardToShow[curIndexCard_Show]);
    ++curIndexCard_Show;
    SoundManager::PlayAudio2D(EffectID::GiftReiceve);
}

void PopUpBoxGacha::OnClickSkipShowPerCard() {
    PlayBtnSound();
    ShowAllGachaCard();
}

void PopUpBoxGacha::ShowAllGachaCard() {
    // Reached after the last card, by skipping, and from Show() when the popup returns with the
    // same box.
    ChangePopUpState(OpenBoxGachaState::SHOW_All_CARDGACHA);
    showing = start(ShowSummary());
}

Routine PopUpBoxGacha::ShowSummary() {
    // A box that gives no experience shows neither the bar nor a level-up.
    const bool hasGivenEXP = BoxGachaManager::GivesEXP(shownBox);
    groupAllCards->setActive(false);
    groupEXP->object().setActive(hasGivenEXP);
    co_await nextFrame();
    groupAllCards->setActive(true);
    for (const Handle<GachaItemCardUI>& card : lst_ItemCardToShow) card->OnShowAllCards();
    if (hasGivenEXP) groupEXP->SetupInfoGachaEXP();
    // Compared with the level kept before the opening, so going from 3 to 4 leads to the level-up
    // panel and staying at 3 goes straight to the end.
    const bool hasRisen = hasGivenEXP && BoxGachaManager::PlayerGachaLevel() > InHand().prev_GachaLevel;
    ChangePopUpState(hasRisen ? OpenBoxGachaState::SHOW_LEVEL_UP : OpenBoxGachaState::DONE_SHOW);
    SoundManager::PlayAudio2D(EffectID::Mystery_Win);
    co_await nextFrame();
    scrollAllCards->setVerticalPosition(1);
    // The reveal is over, so the back key may close the popup again.
    HoldBackKey(false);
}

// --- Closing ----------------------------------------------------------------------------------------------

void PopUpBoxGacha::HoldBackKey(bool holds) {
    // Writes only on a change. Releasing a key that this popup does not hold leaves a block set
    // elsewhere untouched, so the callers need not check.
    if (std::exchange(holdsBackKey, holds) != holds) GUIManager::BlockBack() = holds;
}

void PopUpBoxGacha::EndOpening() {
    HoldBackKey(false);
    // The rest runs once for each opening, however many of the closing paths come through here.
    if (!std::exchange(isOpening, false)) return;
    // Makes up for StopSoundBack() in EnterOpening().
    SoundManager::SetEnableSoundBG();
    if (const auto stage = BoxGacha3DController::Instance()) stage->Hide();
}

void PopUpBoxGacha::OnClickCloseOpenGacha() {
    PlayBtnSound();
    // An opening that began on the info page goes back to it, ready for another box. The others
    // close the popup.
    if (InHand().boxGachaUIAction == PopUpGachaBoxUIAction::ShowBoxInfo) return ShowBoxInfo();
    // Clears isOpening before the popup closes, or the next Show() with the same box would bring
    // up the old summary.
    EndOpening();
    PopupMoves::Close(BoxGachaManager::kScreen);
}

void PopUpBoxGacha::OnClickClosePopUp() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    PopupMoves::Close(BoxGachaManager::kScreen);
}

DESCRIBE(PopUpBoxGacha, View) {
    FIELDS(infoPage, btnOpen, groupOpening, groupAllCards, imgBackground, rawImage, txtState, txtSkip,
           btnMain, btnSkip, scrollAllCards, groupEXP, boxLevelUpInfo);
    OPERATIONS(OnClickOpenBoxGacha, OnClickMainButtonOpenGacha, OnClickSkipShowPerCard, OnClickCloseOpenGacha,
               OnClickClosePopUp, ShowAllGachaCard);
}

}  // namespace QProject

/*
 * Fills the card collection from the config tables and the player's cards, and carries out its
 * buttons. Refresh is the centre: SpawnCard empties and rebuilds the three groups, SelectCard
 * fills the large panel, and the scroll position is put back. The chosen card's id and that
 * position outlive the cells, so a rebuild finds its place again. The upgrade popups get callbacks
 * that lead back to Refresh. Each frame checks whether the first lesson can start; the lesson then
 * runs on across the popup, the map and the shop.
 */
#include "meta/cards/screens/CardInfoView.h"

#include <algorithm>
#include <tuple>

#include "config/ConfigManager.h"
#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCard.h"
#include "core/definitions/EffectID.h"
#include "core/definitions/GameState.h"
#include "core/loading/TransitionManager.h"
#include "core/sound/SoundManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/texts/Capitals.h"
#include "core/util/Extensions.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/ValueTypes.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/unlock/CardFlows.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/UpgradeCardView.h"
#include "meta/cards/screens/CardStatUI.h"
#include "meta/cards/screens/CardUI.h"
#include "meta/cards/screens/VideoView.h"
#include "meta/shop/ShopBankView.h"
#include "services/analytics/AppsflyerEventTracking.h"
#include "services/analytics/TrackingRecords.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "tutorial/Tutorials.h"
#include "ui/dialogs/GuiManager.h"
#include "ui/navigation/GUIManager.h"
#include "ui/widgets/badges/NotificationDot.h"
#include "ui/widgets/badges/Notifiers.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

// The instance lives in the session's state and is set by created; CardUI tests it for null before
// it passes on a touch.
Handle<CardInfoView> CardInfoView::Instance() {
    return sessionState<Open>().instance;
}

// --- Opening and closing ----------------------------------------------------------------------------------

void CardInfoView::created() {
    View::created();
    sessionState<Open>().instance = this;
    notiUpgrade->SetNotiContext<UpgradeCardNotifier>();
    cardScroller->moved.add([this](Vector2) { RememberScrolling(); });
}

void CardInfoView::enabled() {
    for (const Handle<SceneObject>& cheat : {btnCheatCard, btnCheatRemoveCard, btnCheatRemoveAllCard})
        cheat->setActive(QSystem::instance()->state.isUseCheat);
    // The cell size must be set before Refresh fills the grids. It is worked out from the width of
    // the owned cards' grid and used for all three, so the groups line up.
    for (const Handle<Grid>& holder : {ownedCardsHolder, unlockedCardsHolder, lockedCardsHolder})
        holder->setCellSize(CalculateSizeCard());
    Refresh();
}

void CardInfoView::Show() {
    View::Show();
    QSystem& system = *QSystem::instance();
    // The state changes only from none to cards, and in Hide only from cards back to none. A state
    // that another part of the map has set therefore survives both calls.
    if (system.subMapState() == SubMapState::MAP_STATE_NONE)
        system.SetSubMapState(SubMapState::MAP_STATE_CARD);
}

void CardInfoView::Hide() {
    View::Hide();
    QSystem& system = *QSystem::instance();
    if (system.subMapState() == SubMapState::MAP_STATE_CARD)
        system.SetSubMapState(SubMapState::MAP_STATE_NONE);
}

/// On the way back to the map the screen shrinks, and forgets where the player was.
void CardInfoView::RememberScrolling() {
    if (Screenshot && Screenshot->object().isActive()) {
        cacheNormalizedPosition = 1;
        // With -1 the next SpawnCard chooses the first cell that it finds, and 1 puts the list at
        // its top.
        cacheCardSelected = -1;
    } else if (SelectedCard) {
        cacheNormalizedPosition = cardScroller->verticalPosition();
    }
}

void CardInfoView::Refresh() {
    // The order matters: SpawnCard replaces the cells and sets SelectedCard to the new one,
    // SelectCard then draws the panel for it, and the scroll position comes last, when the list
    // has its content again.
    SpawnCard();
    SelectCard(SelectedCard);
    cardScroller->setVerticalPosition(cacheNormalizedPosition);
}

// --- The list ---------------------------------------------------------------------------------------------

Vector2 CardInfoView::CalculateSizeCard() const {
    const Grid& grid = *ownedCardsHolder;
    const float room = grid.object().box()->width() - grid.margins().left - grid.margins().right;
    const float gap = grid.spacing().x;
    // Cells stand four in a row if that makes them wider than 100 and at most 150, otherwise three
    // or five. With a gap of 10, a room of 500 gives (500 - 30) / 4 - 4 = 113.5, so four fit. A
    // room of 420 gives 93.5, too narrow, so the width for three is taken: 390 / 3 - 2 = 128. A
    // room of 700 gives 163.5, too wide, so it is five: 660 / 5 - 6 = 126.
    const float ofFour = (room - 3 * gap) / 4 - 4, ofThree = (room - 3 * gap) / 3 - 2,
                ofFive = (room - 4 * gap) / 5 - 6;
    constexpr float kNarrowest = 100, kWidest = 150;
    const float width = ofFour <= kNarrowest ? ofThree : ofFour <= kWidest ? ofFour : ofFive;
    // The height follows from the template's own proportions.
    return CustomExtension::MapSizeToWidth(cardPrefabs->box()->extraSize(), width);
}

// Destroys the cells and drops the lists' handles together, so no list keeps a removed cell.
// SelectedCard is not touched here; SpawnCard gives it a new value after the rebuild.
void CardInfoView::ClearCards() {
    for (const Handle<Grid>& holder : {ownedCardsHolder, unlockedCardsHolder, lockedCardsHolder})
        holder->object().destroyChildren();
    ownedCards = unlockedCards = lockedCards = {};
}

Handle<CardUI> CardInfoView::NewCell(const Shared<ConfigCardRecord>& card, const Grid& holder) {
    const Handle<CardUI> cell = world().copy(cardPrefabs, holder.object())->component<CardUI>();
    // This stores the card in the cell's CardConfig, which CellOf reads, and makes the cell
    // active.
    cell->UpdateInfo(card);
    return cell;
}

// Finds the cell of a card among the owned and then the unlocked ones. An id below 1 matches the
// first cell there is, so a fresh screen opens with a card chosen. Locked cards are not searched,
// and the result is null when nothing fits.
Handle<CardUI> CardInfoView::CellOf(int cardID) const {
    for (const Cells* cells : {&ownedCards, &unlockedCards}) {
        for (const Handle<CardUI>& cell : *cells) {
            if (cell->CardConfig->ID == cardID || cardID < 1) return cell;
        }
    }
    return nullptr;
}

void CardInfoView::SpawnCard() {
    constexpr int kTextOwned = 101710;
    ClearCards();
    List<Shared<ConfigCardRecord>> cards = Tables().ConfigCard()->records, locked;
    // The order is by rarity, and by id within one rarity, so equal rarities keep a fixed order
    // from one rebuild to the next.
    cards.sort([](const auto& a, const auto& b) {
        return std::tie(a->CardRarity, a->ID) < std::tie(b->CardRarity, b->ID);
    });
    for (const Shared<ConfigCardRecord>& card : cards) {
        if (CardSystemController::DicActiveCard().contains(card->ID)) {
            // Each card lands in exactly one group. Ownership is asked first, so a card that the
            // player has counts as owned whatever its unlock condition says.
            ownedCards.add(NewCell(card, *ownedCardsHolder));
        } else if (CardSystemController::IsUnlocked(card).empty()) {
            unlockedCards.add(NewCell(card, *unlockedCardsHolder));
        } else {
            locked.add(card);
        }
    }
    // Locked cards are sorted anew by the mission that opens them, so the nearest come first. A
    // card with id 40 and mission 3 stands before one with id 12 and mission 5.
    locked.sort([](const auto& a, const auto& b) {
        return std::tie(a->MissionUnlock, a->ID) < std::tie(b->MissionUnlock, b->ID);
    });
    for (const Shared<ConfigCardRecord>& card : locked) lockedCards.add(NewCell(card, *lockedCardsHolder));
    SelectedCard = CellOf(cacheCardSelected);

    // The flag is taken and cleared in one step, so a later Refresh shows its cells at once unless
    // the flag has been set again.
    if (std::exchange(CanPlayIntroAnim, false)) {
        float delay = 0.2f;
        for (const Cells* cells : {&ownedCards, &unlockedCards, &lockedCards}) {
            // The delay grows before it is used and runs on through all three groups: the first
            // cell waits 0.25 seconds, the second 0.3, the third 0.35.
            for (const Handle<CardUI>& cell : *cells) cell->PlayFade(delay += 0.05f);
        }
    }
    // A header without cells under it is hidden. The owned group has no such check and keeps its
    // header.
    unlockedCardsHeader->setActive(!unlockedCards.empty());
    lockedCardsHeader->setActive(!lockedCards.empty());
    txtGroupOwnedCards->setText(Capitals(kTextOwned) +
                                format(" ({0:00}/{1:00})", ownedCards.size(), cards.size()));
    const double ofEffects = GunSystem::Instance()->powerCalculate().GetAllCardsPowerPerOne();
    // The two bonuses multiply and do not add up. With 0.1 from the effects and 0.2 from the
    // cards' power it is 1.1 * 1.2 - 1 = 0.32, shown as 32%.
    txtTotalBonusValue->setText(CardUI::PercentText(
        ((ofEffects + 1) * (CardSystemController::CardPowerBonusPercent() + 1) - 1) * 100));
}

// --- The chosen card --------------------------------------------------------------------------------------

namespace {
// Used both for a chosen card and for the empty panel.
constexpr int kTextUpgradeCard = 101731, kTextGetCards = 101733;
}

// Moves the highlight from the old cell to the new one and fills the panel from the new cell's
// card. A null cell empties the panel.
void CardInfoView::SelectCard(const Handle<CardUI>& cell) {
    // Refresh passes SelectedCard itself as the argument. The explicit copy keeps its value while
    // exchange moves the old one out; otherwise the argument could be emptied before it is
    // assigned.
    const Handle<CardUI> before = std::exchange(SelectedCard, Handle<CardUI>(cell));
    if (before) {
        before->imgSelected->object().setActive(false);
        // The running tween is ended before the scale is reset, or it would go on changing the
        // scale. This also comes before the new tween starts, because the old and the new cell can
        // be the same one.
        tweensOf(before->object()).finish();
        before->object().setLocalScale(Vector3::one());
    }
    if (!cell) return ShowNoCard();

    const Shared<ConfigCardRecord> card = cell->CardConfig;
    // Kept as an id, since the cell itself is destroyed by the next rebuild.
    cacheCardSelected = card->ID;
    cell->imgSelected->object().setActive(true);
    tweenScale(cell->object(), 1.05f, 0.35f);
    cell->HideTagNew();
    CardSystemController::SelectNewCard(card->ID);
    displayCard->UpdateInfo(card);
    txtCardName->setText(CardUI::NameOf(*card));
    // The rarity is used directly as an index, so sprHeader and cardColors need an entry for every
    // rarity.
    imgHeader->spriteName = sprHeader[int(card->CardRarity)];
    txtCardRarity->color = cardColors[int(card->CardRarity)];
    txtCardRarity->setText(CardSystemController::GetCardRarity_Localized(card->CardRarity));

    const int level = CardSystemController::GetCardInfoByID(card->ID).Level;
    // A card that isn't owned has level 0 and is described as it would be at level 1. The calls
    // below get the true level, because they treat 0 differently.
    txtDesc->setText(ConfigCard::GetDesc(card->ID, std::max(level, 1)));
    ShowAwakening(*card, level);
    cardStatUI->UpdateData(card, level);
    txtUpgrade->setText(
        Capitals(CardSystemController::CanUpgrade(card->ID) ? kTextUpgradeCard : kTextGetCards));
    // Upgrading all is offered only while an owned card is chosen, even if others could be
    // upgraded.
    ShowUpgradeAll(level >= 1 ? CanUpgradeAll() : 0);
    // Reads the state that ShowUpgradeAll has just set, so it must stay after that call. The
    // single upgrade is blue beside the green button for all, and green when it stands alone.
    imgBtnUpgrade->spriteName = btnUpgradeAll->object().isActiveSelf() ? sprButtonBlue : sprButtonGreen;
    // The button is there only for cards that have a record in the video table.
    BtnVideo->setActive(bool(Tables().ConfigCardVideo()->GetConfigById(card->ID)));
}

void CardInfoView::ShowNoCard() {
    displayCard->UpdateInfo(nullptr);
    for (const Handle<Label>& label : {txtCardName, txtCardRarity, txtDesc, txtDescAwaken, txtLvUnlock})
        label->setText("");
    canvasGroupTxtAwaken->alpha = 0.5f;
    imgLock->object().setActive(false);
    cardStatUI->UpdateData(nullptr, 1);
    txtUpgrade->setText(Capitals(kTextGetCards));
    imgBtnUpgrade->spriteName = sprButtonBlue;
    ShowUpgradeAll(0);
    BtnVideo->setActive(false);
}

/// The step that the card has reached, or dimly the first one.
void CardInfoView::ShowAwakening(const ConfigCardRecord& card, int level) {
    // Three cases follow. A reached step is shown bright and without a lock. If none is reached,
    // the first step appears at half opacity with a lock and its level: a first step at level 5
    // shows Lv05 to a card of level 3. A card without steps gets empty texts and no lock.
    const auto reached = Tables().ConfigCardAwaken()->GetCurrentConfigByCardIDAndLevel(card.ID, level);
    const auto step = reached ? reached : Tables().ConfigCardAwaken()->GetFirstConfigByCardID(card.ID);
    const bool isLocked = step && !reached;
    canvasGroupTxtAwaken->alpha = reached ? 1 : 0.5f;
    txtDescAwaken->setText(step ? step->Description() : "");
    txtLvUnlock->setText(isLocked ? CardUI::LevelText(step->LvRequire) : "");
    imgLock->object().setActive(isLocked);
}

// The one place that decides how the button for all looks. A count of 3 makes it active, green and
// labelled with 3; zero hides it.
void CardInfoView::ShowUpgradeAll(int count) {
    constexpr int kTextUpgradeAll = 10720;
    const bool isOffered = count > 0;
    btnUpgradeAll->object().setActive(isOffered);
    btnUpgradeAll->interactable = isOffered;
    btnUpgradeAll->alpha = isOffered ? 1 : 0.7f;
    imgBtnUpgradeAll->spriteName = isOffered ? sprButtonGreen : sprButtonGray;
    txtUpgradeAll->setText(isOffered ? format(QUtil::GetString(kTextUpgradeAll), count) : "");
}

// --- Buttons ----------------------------------------------------------------------------------------------

List<Shared<ConfigCardRecord>> CardInfoView::UpgradableCards() {
    // Worked out from the player's cards on each call, so the result is current but costs a walk
    // over all of them. CanUpgradeAll uses only its size.
    List<Shared<ConfigCardRecord>> cards;
    for (const int id : CardSystemController::DicActiveCard().keys()) {
        if (CardSystemController::CanUpgrade(id)) cards.add(Tables().ConfigCard()->GetConfigById(id));
    }
    return cards;
}

void CardInfoView::OnButtonUpgradeCard() {
    if (UpgradeCardView::Instance()) return;  // a second touch
    if (SelectedCard) SoundManager::PlayAudio2D(EffectID::ClickNormal);
    if (!SelectedCard || !CardSystemController::CanUpgrade(SelectedCard->CardConfig->ID)) {
        // With no card chosen, or one that can't be upgraded yet, the button leads to the boxes in
        // the shop. The category is set before the view is shown, so that it opens there.
        ShopBankView::select_ShopBankType() = ShopBankCategoryType::BOX;
        return GUIManager::ShowView("Screen_ShopBankView");
    }
    const Shared<ConfigCardRecord> card = SelectedCard->CardConfig;
    // The price is read before the popup, because a raised level would give the price of the next
    // upgrade.
    const int cost = card->GetCardUpgrade(CardSystemController::GetCardInfoByID(card->ID).Level);
    // The callback holds a handle and tests it, as the screen may be gone by the time it is
    // called.
    GuiManager::ShowUpgradeCardView(card, [screen = Handle<CardInfoView>(this), card, cost] {
        if (screen) screen->OnUpgraded(card, cost);
    });
}

void CardInfoView::OnUpgraded(const Shared<ConfigCardRecord>& card, int spent) {
    Refresh();
    TrackDataCard(*card, spent);
}

void CardInfoView::OnButtonUpgradeAll() {
    SoundManager::PlayAudio2D(EffectID::N_Select_UpgradeBTN);
    // The list is taken once, here, so the popup gets the cards that could be upgraded at the
    // moment of the touch.
    const List<Shared<ConfigCardRecord>> cards = UpgradableCards();
    if (!cards.empty()) {
        GuiManager::ShowUpgradeCardView(cards, [screen = Handle<CardInfoView>(this)] {
            if (screen) screen->Refresh();
        });
    }
    // The button disappears at once, even if the list was empty. The Refresh in the callback
    // brings it back through SelectCard if cards can still be upgraded.
    ShowUpgradeAll(0);
}

void CardInfoView::OnBtnVideoClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    // Needs a chosen card; ShowNoCard hides this button when there is none.
    const Shared<ConfigCardRecord> card = SelectedCard->CardConfig;
    GUIManager::ShowView("Screen_PreviewVideoView");
    VideoView::Instance()->SetUpVideo(VideoView::MyType::Card, std::to_string(card->ID),
                                      toUpper(CardUI::NameOf(*card)));
}

void CardInfoView::TrackDataCard(const ConfigCardRecord& card, int spent) {
    AppsflyerEventTracking::TrackCardSpend(toJsonText(CardInfoTracking{card.ID, -1, spent}));
}

void CardInfoView::OnButtonCheatCard() {
    constexpr int kCopies = 100;
    if (SelectedCard) CardSystemController::GetNewCard(SelectedCard->CardConfig->ID, kCopies);
}

void CardInfoView::OnButtonCheatRemoveCard() {
    if (SelectedCard) CardSystemController::RemoveCard(SelectedCard->CardConfig->ID);
    // The removed card may now belong to another group, so the whole list is built again.
    Refresh();
}

void CardInfoView::OnButtonCheatRemoveAllCard() {
    CardSystemController::RemoveAllCard();
    Refresh();
}

// --- The first visit --------------------------------------------------------------------------------------

void CardInfoView::frame() {
    // The lesson needs an upgrade that can really be made, so it waits until the guaranteed common
    // card can be upgraded. Until then every frame ends at one of these checks.
    if (ownedCards.empty() || !Tutorials::areOn() || !FirstShow) return;
    const auto first = Tables().configBoxGachaGuarantee()->GetRecordByCardCount(1);
    if (!first || !CardSystemController::CanUpgrade(first->commonCardId)) return;
    // The upgrade button acts on the chosen card, so this one must be chosen before the lesson
    // points at the button.
    SelectCard(CellOf(first->commonCardId));
    RunTutorial();
}

// Builds the lesson as steps that run later. The chain covers the talk and the upgrade button,
// shop covers the way back, the map and the first box, and end gives the back button back. The
// last line only queues it; nothing here waits.
void CardInfoView::RunTutorial() {
    constexpr int kTextUpgrade = 101885, kTextMoreCards = 102682;
    constexpr float kHandWidth = 75, kHandHeight = 140;
    const auto track = [](int step) { return QuickTutorial::TrackData(step, "CARD"); };
    // Handed over as a function, so the map is searched when that step comes and not while the
    // cards are open. It returns an empty handle if there is no such point.
    const auto shopPoint = [] {
        for (const Handle<ControlPointMap2DCtrl>& point : world().all<ControlPointMap2DCtrl>()) {
            if (point->funcName != "Payment") continue;
            const Handle<QV2TutorialNode> node = QV2TutorialNode::On(point->object());
            node->offsetMaskSize = node->offsetBorder = {30, 30};
            return node;
        }
        return Handle<QV2TutorialNode>();
    };
    const Handle<SceneObject> back = TopPersistentHUD::Instance()->backBtn->object();

    Steps chain = QuickTutorial::ShowNPC(QUtil::GetString(kTextUpgrade));
    chain.add(track(1)).add(QuickTutorial::ShowNode(QV2TutorialNode::On(btnUpgrade->object()), false));
    const auto isOpen = [] { return GUIManager::IsCurrentView("Screen_CardInfoView"); };
    // Closing the screen also ends the wait; otherwise a player who leaves without upgrading would
    // hold up the chain for good.
    chain.wait(until([isOpen] { return UpgradeCardView::Instance() || !isOpen(); }));

    Steps shop;
    // The back button is pointed at only after the upgrade popup has closed.
    shop.wait(until([] { return !UpgradeCardView::Instance(); }));
    shop.add(track(2)).add(
        QuickTutorial::ShowNode(QV2TutorialNode::On(*back), Anchor::Bottom, kHandWidth, kHandHeight, false));
    // The way back may lead over other screens, and a quick touch on the map to one more.
    const Steps onMap = QuickTutorial::WaitForPlayer(
        [] { return GuiManager::CheckOnWorldMap() && !TransitionManager::IsCovering(); });
    // The wait for the map is used twice, as the player may leave it again during the talk.
    shop.add(onMap).add(track(3)).add(QuickTutorial::ShowNPC(QUtil::GetString(kTextMoreCards)));
    shop.add(track(4)).add(onMap).add(QuickTutorial::ShowNode(shopPoint, true));
    // A battle may lie between, and then the top bar is another one.
    Steps end = track(6);
    end.wait(seconds(1)).call([] {
        if (const auto bar = TopPersistentHUD::Instance()) bar->backBtn->object().setActive(true);
    });
    shop.add(track(5)).add(GachaCardBoxFlow::ShowFirstBox(end));
    // The button leads to the shop by itself when another card was chosen meanwhile.
    chain.run([shop] { return UpgradeCardView::Instance() ? shop.play() : Steps().play(); });
    // When the cards are closed before the lesson's turn has come, it waits for their next visit.
    const auto begin = [chain, isOpen, visit = Handle<CardInfoView>(this)] {
        // Decided when the lesson's turn comes, not when it is queued. If the screen is open, the
        // flag becomes false and the chain plays, so the lesson counts as seen from its start. If
        // not, it stays true, nothing plays, and frame can queue it again.
        FirstShow = !visit || !isOpen();
        return FirstShow ? Steps().play() : chain.play();
    };
    QuickTutorial::Push(Steps().run(begin), TutorialPriority::CardSystemOpen, FirstShow);
}

DESCRIBE(CardInfoView, View) {
    // These are the members that the header marks as set in the template; the chosen cell, the
    // lists and the cached place are left out.
    FIELDS(cardPrefabs, txtGroupOwnedCards, txtTotalBonusValue, cardContainer, cardScroller, ownedCardsHeader,
           unlockedCardsHeader, lockedCardsHeader, ownedCardsHolder, unlockedCardsHolder, lockedCardsHolder,
           imgHeader, txtCardName, txtCardRarity, txtDesc, txtDescAwaken, txtLvUnlock, displayCard,
           canvasGroupTxtAwaken, imgLock, cardStatUI, sprHeader, cardColors, txtUpgrade, txtUpgradeAll,
           btnUpgrade, btnUpgradeAll, imgBtnUpgrade, imgBtnUpgradeAll, sprButtonGreen, sprButtonGray,
           sprButtonBlue, notiUpgrade, BtnVideo, btnCheatCard, btnCheatRemoveCard, btnCheatRemoveAllCard);
    OPERATIONS(OnButtonUpgradeCard, OnButtonUpgradeAll, OnBtnVideoClick, OnButtonCheatCard,
               OnButtonCheatRemoveCard, OnButtonCheatRemoveAllCard);
}

}  // namespace QProject

/*
 * Keeps the player's cards, each number with its level and copies, in two stored sets: one for the
 * normal game and one for the event. Most calls work on the set of the space that the player is
 * in, chosen anew each time. Changes are refused until the cards are unlocked, and reach the store
 * through `SaveData`. An upgrade takes two calls, `ConsumeCard` and then `UpgradeCard`, which
 * saves the result of both. Questions join the owned numbers with the config tables, and previews
 * reckon on a copy of the card. The controller's start and end are here as well.
 */
#include <algorithm>
#include <limits>

#include "config/ConfigManager.h"
#include "config/cards/ConfigCard.h"
#include "config/map/ConfigIconOnMapUI.h"
#include "core/texts/Capitals.h"
#include "data/Player.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "data/weapons/GunSystem.h"
#include "data/weapons/PowerCalculate.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/pool/Pool.h"
#include "engine/session/Session.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/screens/CardInfoView.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "zombies/RovivuHurtEvent.h"

namespace QProject {

DESCRIBE(CardInfo) {
    FIELDS(NewOpen, NewSelect, Level, Quantity);
}

namespace {

using StoredCards = StoredRecord<CardSystemController::Cards>;
constexpr StoredCards kNormalCards{CardSystemController::PREF_KEY},
    kEventCards{CardSystemController::EST_PREF_KEY};

// A reference taken from here stays with its set when the player changes the space, so don't keep
// it across such a change.
const StoredCards& CardsOfSpace() {
    return EventShortTimeController::IsInSpecialSpace() ? kEventCards : kNormalCards;
}

}  // namespace

// --- The controller ---------------------------------------------------------------------------------------

Handle<CardSystemController> CardSystemController::Instance() {
    return sessionState<State>().instance;
}

bool& CardSystemController::CheatUnlockAllCards() {
    return sessionState<State>().unlocksAllCards;
}

void CardSystemController::created() {
    // Set before the loading starts: `LoadBundles` waits for `Unlocked`, which is false without an
    // instance.
    sessionState<State>().instance = this;
    QSystem::Events().AddEventHandler<&CardSystemController::OnRovivuHurt>(this);
    start(LoadBundles());
}

void CardSystemController::destroyed() {
    // Undoes the registration in `created`, so that the event no longer reaches an object that is
    // gone.
    QSystem::Events().RemoveEventHandler<&CardSystemController::OnRovivuHurt>(this);
}

bool CardSystemController::HasReachedCards() {
    const Shared<ConfigIconOnMapUI> icons = Tables().configIconOnMapUI();
    // Without the table the cards stay locked. The highest completed mission counts: if the icon
    // needs 12, then 12 or 15 will do and 11 won't.
    return icons && User().battleCompleted.Max() >= icons->GetMissionUnlockByFunctionName("CardSystem");
}

bool CardSystemController::Unlocked() {
    const Handle<CardSystemController> cards = Instance();
    return cards && (cards->isUnlockedEarly || HasReachedCards());
}

void CardSystemController::Unlock() {
    // The controller must exist by now. The flag lives in it and isn't stored.
    Instance()->isUnlockedEarly = true;
}

DESCRIBE(CardSystemController, Component) {
    FIELDS(IsCheat, CheatPercent, Pool, frameSprites, matFrame);
    order(-2);  // an effect that has ended leaves the battle's screen before the next one comes
}

// --- What is stored ---------------------------------------------------------------------------------------

CardSystemController::Cards& CardSystemController::DicActiveCard() {
    return *CardsOfSpace();
}

CardSystemController::Cards& CardSystemController::GetDicActiveCard() {
    return *kNormalCards;
}

CardSystemController::Cards& CardSystemController::GetEST_DicActiveCard() {
    return *kEventCards;
}

void CardSystemController::SetDicActiveCard(Cards cards) {
    kNormalCards.Set(std::move(cards));
}

void CardSystemController::SetEST_DicActiveCard(std::optional<Cards> cards) {
    kEventCards.Set(cards.value_or(Cards()));
    // Written after `Set`, so that this text is what stays under the key. An empty set that is
    // passed in doesn't get it.
    if (!cards) PlayerPrefs::SetString(EST_PREF_KEY, "null");
}

void CardSystemController::SaveData() {
    // While the cards are locked nothing is written. Otherwise only the set of the current space
    // is, so save a change before the player leaves that space.
    if (!Unlocked()) return;
    if (!EventShortTimeController::IsInSpecialSpace()) log::info("===>Save Data Card");
    CardsOfSpace().Save();
    PlayerPrefs::Save();
}

// --- Getting and spending ---------------------------------------------------------------------------------

void CardSystemController::GetNewCard(int cardID, int count) {
    if (!Unlocked()) return;
    log::info(format("===>User Get new card: {0}", count));
    if (CardInfo* owned = DicActiveCard().find(cardID)) {
        // More copies of an owned card leave its level and its marks as they are.
        owned->Quantity += count;
    } else {
        // Comes before the card is added, so a throw leaves the player's set unchanged.
        GunSystem::Instance()->powerCalculate().AddNewCard(cardID,
                                                           1);  // throws for a card that doesn't exist
        // The first level costs no copies: a first grant of 3 gives level 1 with all 3 still to
        // spend.
        DicActiveCard().add(cardID, {.NewOpen = true, .NewSelect = true, .Level = 1, .Quantity = count});
    }
    SaveData();
    const Handle<CardInfoView> screen = CardInfoView::Instance();
    if (screen && screen->object().isActive()) screen->Refresh();
}

void CardSystemController::SelectNewCard(int cardID) {
    CardInfo* owned = DicActiveCard().find(cardID);
    // `exchange` clears the mark and tells whether it was set, so selecting the card again doesn't
    // save again.
    if (owned && std::exchange(owned->NewSelect, false)) SaveData();
}

bool CardSystemController::ConsumeCard(int cardID, int count) {
    CardInfo* owned = Unlocked() ? DicActiveCard().find(cardID) : nullptr;
    // It is all or nothing: with too few copies none are taken. Spending 5 of 5 is fine and leaves
    // the card owned with 0.
    if (!owned || owned->Quantity < count) return false;
    owned->Quantity -= count;
    return true;
}

void CardSystemController::UpgradeCard(int cardID) {
    if (!Unlocked()) return;
    // Neither the cost nor the copies are checked here. The save below also stores what
    // `ConsumeCard` took before.
    if (CardInfo* owned = DicActiveCard().find(cardID)) ++owned->Level;
    SaveData();
}

/// A level that costs nothing is a mistake in the table, and can't be reached.
CardInfo CardSystemController::Upgraded(const Row& card, bool upgradeAll) {
    // A copy, so the owned card doesn't change. A card that isn't owned starts at level 0 without
    // copies and comes back the same.
    CardInfo info = GetCardInfoByID(card->ID);
    // One try is made even without `upgradeAll`. With costs of 2, 4 and 8 from level 1 and 10
    // copies, one upgrade gives level 2 with 8 left; all give level 3 with 4 left, too few for the
    // next.
    do {
        const int cost = card->GetCardUpgrade(info.Level);
        // A cost below 1 must end the loop, since it would raise the level without using up
        // copies. The last test keeps the level from overflowing.
        if (cost < 1 || info.Quantity < cost || info.Level == std::numeric_limits<int>::max()) break;
        info.Quantity -= cost;
        ++info.Level;
    } while (upgradeAll);
    return info;
}

bool CardSystemController::CanUpgrade(int cardID) {
    if (!Unlocked()) return false;
    const Row card = Tables().ConfigCard()->GetConfigById(cardID);
    // Compares the preview with the present level, so the rules of cost stand only in `Upgraded`.
    // A card that isn't owned has no copies and gives false.
    return card && Upgraded(card, false).Level > GetCardInfoByID(cardID).Level;
}

void CardSystemController::RemoveCard(int cardID) {
    if (!Unlocked()) return;
    DicActiveCard().remove(cardID);
    SaveData();
}

void CardSystemController::RemoveAllCard() {
    if (!Unlocked()) return;
    DicActiveCard().clear();
    SaveData();
}

// --- Questions --------------------------------------------------------------------------------------------

List<CardSystemController::Row> CardSystemController::OwnedRows(CardStat stat) {
    List<Row> rows;
    // With no controller or before the unlocking the player counts as having no cards, whatever is
    // stored.
    if (!Instance() || DicActiveCard().empty() || !Unlocked()) return rows;
    const Shared<ConfigCard> table = Tables().ConfigCard();
    for (const auto& [id, info] : DicActiveCard()) {
        const Row card = table->GetConfigById(id);
        // Several owned cards may share a kind, so all matches are kept. Numbers that the table
        // doesn't know are skipped.
        if (card && card->CardStat == stat) rows.add(card);
    }
    return rows;
}

bool CardSystemController::ContainCard(CardStat stat) {
    return !OwnedRows(stat).empty();
}

CardInfo CardSystemController::GetCardInfoByID(int cardID) {
    return DicActiveCard().get(cardID);
}

List<int> CardSystemController::GunsOfCard(CardStat stat) {
    // An empty list means that the kind needs no gun. `IsUnlocked` relies on that, so adding a
    // kind here also ties its unlocking to owning one of the guns.
    switch (stat) {
        case CardStat::IncreaseDamageGun1:
            return {3, 4, 5, 7, 10};
        case CardStat::IncreaseDamageGun2:
            return {8, 11, 12, 13, 14};
        case CardStat::IncreaseDamageGun3:
            return {19, 21, 22, 23};
        case CardStat::IncreaseDamageGun4:
            return {24, 25, 26};
        default:
            return {};
    }
}

std::string CardSystemController::IsUnlocked(const Row& card) {
    constexpr int kTextMission = 101681, kTextNeedsGun = 104509;
    // A missing row gives the same empty text as an unlocked card; a caller that must tell them
    // apart checks the row first.
    if (!card) return {};
    const int mission = card->MissionUnlock;
    // This very mission must be completed; a later one isn't enough. Below 1 there is none to wait
    // for. The cheat skips this test, but not the one for guns.
    if (mission >= 1 && !CheatUnlockAllCards() && !User().BattleCompletedVal().Contains(mission))
        return format("{0} {1}", QUtil::GetString(kTextMission), mission);
    const List<int> guns = GunsOfCard(card->CardStat);
    const bool hasGun = guns.empty() || guns.find([](int gun) { return User().Inventory().contains(gun); });
    return hasGun ? "" : Capitals(kTextNeedsGun);
}

float CardSystemController::CalculateCardPowerBonusPercent(const Cards& cards, bool forceGetBase) {
    float percent = 0;
    for (const auto& [id, info] : cards) {
        // One table serves for the whole sum. A card without a row in it adds nothing.
        const Row card =
            (forceGetBase ? Tables().Base_ConfigCard() : Tables().ConfigCard())->GetConfigById(id);
        if (card) percent += card->GetPowerIncrease(info.Level);
    }
    // The rows give whole percents: 4 and 6 make 10, returned as 0.1.
    return percent / 100;
}

int CardSystemController::AwakenLevel(int cardID) {
    return Tables().ConfigCardAwaken()->GetLevelAwakenByCardIDAndLevel(cardID, GetCardInfoByID(cardID).Level);
}

int CardSystemController::NextUpgradeAwakenLevel(const Row& card, bool upgradeAll) {
    const int reached = Upgraded(card, upgradeAll).Level;
    // Each level gained is reported by itself: from 3 to 5 the calls get 4 and then 5. The start
    // is the stored level, so ask before the upgrade is carried out; each call reports the levels
    // again.
    for (int level = GetCardInfoByID(card->ID).Level; level < reached; ++level)
        GunSystem::Instance()->powerCalculate().AddNewCard(card->ID, level + 1);
    return Tables().ConfigCardAwaken()->GetLevelAwakenByCardIDAndLevel(card->ID, reached);
}

bool CardSystemController::WillChangeAwakenLevelNextUpgrade(const Row& card, bool upgradeAll) {
    // More than a question: through `NextUpgradeAwakenLevel` it also counts in the power of the
    // new levels.
    return AwakenLevel(card->ID) < NextUpgradeAwakenLevel(card, upgradeAll);
}

}  // namespace QProject

/*
 * Declares the collection screen with its three lists of cells, the panel of the chosen card and
 * the buttons. The cells are short-lived and are replaced by each Refresh, while the chosen id and
 * the scroll position stay with the screen.
 */
#pragma once

#include "data/Stored.h"
#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "ui/navigation/View.h"

namespace engine {
class AtlasImage;
class Box;
class Grid;
class Image;
class Label;
class Row;
class ScrollView;
}  // namespace engine

namespace QProject {

class CardStatUI;
class CardUI;
class NotificationDot;
struct ConfigCardRecord;

/// The collection: all cards, those that the player owns first, and the chosen one at large with its upgrade.
class CardInfoView : public View {
public:
    using Cells = List<Handle<CardUI>>;

    // Turns false when the tutorial begins, and stays true if the screen was closed before its
    // turn.
    static constexpr Stored<bool> FirstShow{"first_time_open_card_system",
                                            true};  ///< its tutorial is to come
    static Handle<CardInfoView> Instance();

    // Set in the template: the list,
    Handle<SceneObject> cardPrefabs;
    // The first shows how many cards are owned out of all, the second the joint bonus in percent.
    Handle<Label> txtGroupOwnedCards, txtTotalBonusValue;
    Handle<engine::CanvasGroup> cardContainer;
    Handle<ScrollView> cardScroller;
    Handle<SceneObject> ownedCardsHeader, unlockedCardsHeader, lockedCardsHeader;
    Handle<Grid> ownedCardsHolder, unlockedCardsHolder, lockedCardsHolder;
    // the chosen card,
    Handle<AtlasImage> imgHeader;
    Handle<Label> txtCardName, txtCardRarity, txtDesc, txtDescAwaken, txtLvUnlock;
    Handle<CardUI> displayCard;
    Handle<engine::CanvasGroup> canvasGroupTxtAwaken;
    Handle<Image> imgLock;
    Handle<CardStatUI> cardStatUI;
    // Indexed by the number of the rarity, as is the list of colours.
    List<std::string> sprHeader;  ///< by rarity
    List<Color> cardColors;       ///< by rarity
    // and the buttons.
    Handle<Label> txtUpgrade, txtUpgradeAll;
    Handle<engine::CanvasGroup> btnUpgrade, btnUpgradeAll;
    Handle<AtlasImage> imgBtnUpgrade, imgBtnUpgradeAll;
    std::string sprButtonGreen, sprButtonGray, sprButtonBlue;
    Handle<NotificationDot> notiUpgrade;
    Handle<SceneObject> BtnVideo, btnCheatCard, btnCheatRemoveCard, btnCheatRemoveAllCard;

    // A cell of the current list, or null when none is chosen. SpawnCard replaces it, so it
    // shouldn't be kept across a Refresh; keep the card's id instead.
    Handle<CardUI> SelectedCard;
    // These lists are emptied and filled again by SpawnCard, so a reference shows the new cells,
    // but handles copied from it belong to the old ones.
    const Cells& OwnedCards() const { return ownedCards; }
    const Cells& UnlockedCards() const { return unlockedCards; }
    const Cells& LockedCards() const { return lockedCards; }

    void Refresh();  ///< all of it, from the cards as they are now
    void SpawnCard();
    // Null is allowed and shows the empty panel.
    void SelectCard(const Handle<CardUI>& cell);
    // Leaves SelectedCard as it is, so a rebuild has to follow.
    void ClearCards();
    static int CanUpgradeAll() { return UpgradableCards().size(); }
    Vector2 CalculateSizeCard() const;
    static void TrackDataCard(const ConfigCardRecord& card, int spent);
    void RunTutorial();

    void OnButtonUpgradeCard();
    void OnButtonUpgradeAll();
    void OnBtnVideoClick();
    void OnButtonCheatCard();
    void OnButtonCheatRemoveCard();
    void OnButtonCheatRemoveAllCard();

    void Show() override;
    void Hide() override;
    void created() override;
    void enabled() override;
    void frame() override;

private:
    // Keeps the instance in the session's state and not in a static variable.
    struct Open {
        Handle<CardInfoView> instance;
    };

    static List<Shared<ConfigCardRecord>> UpgradableCards();
    Handle<CardUI> NewCell(const Shared<ConfigCardRecord>& card, const Grid& holder);
    // Any id below 1 stands for the first cell.
    Handle<CardUI> CellOf(int cardID) const;
    void ShowNoCard();
    void ShowAwakening(const ConfigCardRecord& card, int level);
    void ShowUpgradeAll(int count);
    void OnUpgraded(const Shared<ConfigCardRecord>& card, int spent);
    void RememberScrolling();

    Cells ownedCards, unlockedCards, lockedCards;
    float cacheNormalizedPosition = 1;  ///< of the list; 1 is its top
    // The id of the chosen card, or -1 for none yet. Choosing no card leaves it unchanged.
    int cacheCardSelected = -1;
};

}  // namespace QProject

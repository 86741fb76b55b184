#pragma once

#include <functional>
#include <optional>

#include "core/EventManager.h"
#include "core/Game.h"
#include "engine/base/Date.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

struct ConfigBoxDetailRecord;
struct ConfigELOLuckyWheelDetailRecord;
struct ConfigELOStepUpPurchaseItemDetailRecord;
struct ConfigEventShortTimeMilestoneRecord;
struct ConfigGoldenFortuneDetailRecord;

/// What the box's screen does when it opens.
enum class PopUpGachaBoxUIAction : std::int32_t {
    ShowBoxInfo = 1,
    OpenGachaImmediately = 2,
    OpenBoxGacha_ByAds = 3,
    ShowCardImmediately = 4  ///< those drawn last, without a box
};

/// Tells the box's screen, on the bus of the screens.
struct PopUpBoxGachaActionUIEvent : IEvent {
    explicit PopUpBoxGachaActionUIEvent(PopUpGachaBoxUIAction actionType) : actionType(actionType) {}
    PopUpGachaBoxUIAction actionType;
};

/// Boxes with cards: what is in them, and their opening. Whoever gives a box makes its data and shows it; who
/// gives several, or shows them later, hands them to OwedBoxes.
/// Tables, level and stocks are those of the space that the player is in; a level of 0 means the player's.
class BoxGachaManager {
public:
    static constexpr std::string_view kScreen = "Popup_BoxGachaView";
    static constexpr int kMostFreeBoxes = 2, kMostAdsBoxes = 5;
    static constexpr int kFreeBoxHours = 6, kAdsBoxHours = 2;  ///< until the next one
    static constexpr int kFreeBoxCycle = 6;                    ///< the last of so many is a better one

    /// The box in hand, and what came out of the last one.
    struct Opening {
        Shared<BoxItemData> curBoxData;  ///< none for cards without a box
        PopUpGachaBoxUIAction boxGachaUIAction = PopUpGachaBoxUIAction::ShowBoxInfo;
        OrderedMap<int, int> totalCardGacha;  ///< how many of each card, the rarest first
        bool isDoneGacha = false;
        int prev_GachaLevel = 1, prev_CurrentEXP = 0;  ///< before the last gain
        bool isForAd = false;  ///< it takes no free box, though one may have come back while the ad played
    };
    static Opening& opening();

    // --- Making boxes (BoxGachaManager.cpp) ---------------------------------------------------------------

    static Shared<BoxItemData> GenerateNewBoxData(int boxId, BoxEarnLocation location, int playerLevel = 0);
    /// The same by the tables of the main missions, wherever the player is.
    static Shared<BoxItemData> GenerateNewBoxDataMainMission(int boxId, BoxEarnLocation location,
                                                             int playerLevel = 0);
    static Shared<BoxItemData> GenerateFreeBox();  ///< that the shop gives next, for free or for an ad
    /// For the boss's present milestone, or the one that the last battle has reached.
    static Shared<BoxItemData> GenerateNewRaidBoss_BoxData(bool getCurrentMileStone);
    /// So many cards of one CardRarity.
    static Shared<BoxItemData> GenerateCardReward(int rewardId, int amount, BoxEarnLocation location);
    // The same for a reward of an event, grown by the level at which the player has begun it.
    static Shared<BoxItemData> GenerateNewEventShortTimeCardReward_BoxData(
        const ConfigEventShortTimeMilestoneRecord& row);
    static Shared<BoxItemData> GenerateNewEventShortTimeCardReward_BoxData(
        const ConfigELOLuckyWheelDetailRecord& row);
    static Shared<BoxItemData> GenerateNewEventShortTimeCardReward_BoxData(
        const ConfigGoldenFortuneDetailRecord& row);
    static Shared<BoxItemData> GenerateNewEventShortTimeCardReward_BoxData(
        const ConfigELOStepUpPurchaseItemDetailRecord& row);
    /// Cards in the box, by the tables of the event, of the main missions, or of where the player is.
    static int CalculateTotalCard(int boxId, int playerGachaLevel, std::optional<bool> inEvent = {});
    /// A reward of cards grows with the box level.
    static int GetMultipliedCardCount(int card, int boxLevel, bool isInEST);
    static bool BoxDependOnRatio(BoxType boxType);  ///< the number of its cards comes from the level

    // --- Opening them (BoxOpening.cpp) --------------------------------------------------------------------

    /// A box that is to be opened at once is owed from here on, whatever becomes of its screen.
    static void OnShowBoxGachaPopUp(
        const Shared<BoxItemData>& boxData,
        PopUpGachaBoxUIAction action = PopUpGachaBoxUIAction::OpenGachaImmediately);
    static void OpenGachaBox();  ///< the one shown, after an ad
    static void StartGacha();    ///< draws the cards of the box in hand, gives them and saves
    /// The box with the more certain cards that the first ones of its kind have.
    static BoxItemData WithFirstOpenGuarantees(BoxItemData box);
    // Cards without a box: the first names them, the second gives them.
    static void AddTotalCardGachaAmount(int cardId, int amount);
    static void AddNewCardForUser();

    static void CountBoxOpen(BoxType boxType);
    static int GetBoxOpenCount(BoxType boxType);
    static void ResetBoxOpenCount();  ///< of both spaces

    // --- Level and stocks (BoxStocks.cpp). All are stored as they are set ---------------------------------

    static void Start();  ///< refills the stocks as soon as the server's time is known

    static int PlayerGachaLevel();
    static void SetPlayerGachaLevel(int level);
    static int playerGachaLevel();  ///< of the normal game, wherever the player is
    static int EST_playerGachaLevel();
    static int PlayerGacha_CurrentEXP();  ///< toward the next level
    static int GetBoxEXP(int boxId, int playerLevel) { return CalculateTotalCard(boxId, playerLevel); }
    static int GetNextLevelEXP(int playerLevel);
    static bool GivesEXP(const Shared<BoxItemData>& box);
    static void EarnEXPGacha();              ///< of the box in hand
    static void CheckUpgradeLevelOldUser();  ///< players from before the levels get one by their missions

    static int CurrentFreeBox();  ///< boxes that can be opened for free now
    static void SetCurrentFreeBox(int boxes);
    static int CurrentAdsBox();     ///< and for an ad
    static int TotalFreeBoxOpen();  ///< in the present cycle
    // When the wait for the next one has begun.
    static std::optional<Date> DateTime_FreeBoxOpen();
    static std::optional<Date> DateTime_AdsBoxOpen();
    /// Refills both by the server's time; without that nothing happens, and nobody is called back.
    static void CheckBoxFree(const std::function<void()>& callBack = {});

private:
    static Shared<BoxItemData> BoxOfRow(const ConfigBoxDetailRecord& row, BoxEarnLocation location,
                                        int playerLevel);
    static void SpendFreeOrAdsBox();
    static void TrackEarnedCards();
};

}  // namespace QProject

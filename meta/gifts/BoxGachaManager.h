#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/base/Log.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

/// What the box's screen does when it opens.
enum class PopUpGachaBoxUIAction : std::int32_t {
    ShowBoxInfo = 1,
    OpenGachaImmediately = 2,
    OpenBoxGacha_ByAds = 3,
    ShowCardImmediately = 4  ///< those drawn last, without a box
};

/// Boxes with cards: what is in them, and their opening. Whoever gives a box makes its data and shows it.
/// Tables, level and stocks are those of the space that the player is in; a level of 0 means the player's.
class BoxGachaManager {
public:
    // --- Making boxes -------------------------------------------------------------------------------------

    static Shared<BoxItemData> GenerateNewBoxData(int /*boxId*/, BoxEarnLocation, int /*playerLevel*/ = 0) {
        UNBUILT("BoxGachaManager.GenerateNewBoxData");
        return nullptr;
    }
    /// The same by the tables of the main missions, wherever the player is.
    static Shared<BoxItemData> GenerateNewBoxDataMainMission(int /*boxId*/, BoxEarnLocation,
                                                             int /*playerLevel*/ = 0) {
        UNBUILT("BoxGachaManager.GenerateNewBoxDataMainMission");
        return nullptr;
    }
    /// For the boss's present milestone, or the one that the last battle has reached.
    static Shared<BoxItemData> GenerateNewRaidBoss_BoxData(bool /*getCurrentMileStone*/) {
        UNBUILT("BoxGachaManager.GenerateNewRaidBoss_BoxData");
        return nullptr;
    }
    /// So many cards of one CardRarity.
    static Shared<BoxItemData> GenerateCardReward(int /*rewardId*/, int /*amount*/, BoxEarnLocation) {
        UNBUILT("BoxGachaManager.GenerateCardReward");
        return nullptr;
    }
    /// Cards in the box, by the tables of the event, of the main missions, or of where the player is.
    static int CalculateTotalCard(int /*boxId*/, int /*playerGachaLevel*/,
                                  std::optional<bool> /*inEvent*/ = {}) {
        UNBUILT("BoxGachaManager.CalculateTotalCard");
        return 0;
    }
    /// A reward of cards grows with the box level.
    static int GetMultipliedCardCount(int card, int /*boxLevel*/, bool /*isInEST*/) {
        UNBUILT("BoxGachaManager.GetMultipliedCardCount");
        return card;
    }

    // --- Opening them -------------------------------------------------------------------------------------

    static void OnShowBoxGachaPopUp(const Shared<BoxItemData>& /*boxData*/,
                                    PopUpGachaBoxUIAction = PopUpGachaBoxUIAction::OpenGachaImmediately) {
        UNBUILT("BoxGachaManager.OnShowBoxGachaPopUp");
    }
    static void OpenGachaBox() { UNBUILT("BoxGachaManager.OpenGachaBox"); }  ///< the one shown, after an ad
    // Cards without a box: the first names them, the second gives them.
    static void AddTotalCardGachaAmount(int /*cardId*/, int /*amount*/) {
        UNBUILT("BoxGachaManager.AddTotalCardGachaAmount");
    }
    static void AddNewCardForUser() { UNBUILT("BoxGachaManager.AddNewCardForUser"); }

    // --- Level and stocks ---------------------------------------------------------------------------------

    static int PlayerGachaLevel() {
        UNBUILT("BoxGachaManager.PlayerGachaLevel");
        return 1;
    }
    static int playerGachaLevel() {  ///< of the normal game, wherever the player is
        UNBUILT("BoxGachaManager.playerGachaLevel");
        return 1;
    }
    static int CurrentFreeBox() {  ///< boxes that can be opened for free now
        UNBUILT("BoxGachaManager.CurrentFreeBox");
        return 0;
    }
    static int CurrentAdsBox() {  ///< and for an ad
        UNBUILT("BoxGachaManager.CurrentAdsBox");
        return 0;
    }
    static int PlayerGacha_CurrentEXP() {
        UNBUILT("BoxGachaManager.PlayerGacha_CurrentEXP");
        return 0;
    }
    static int GetNextLevelEXP(int /*playerLevel*/) {
        UNBUILT("BoxGachaManager.GetNextLevelEXP");
        return 0;
    }
    static void CheckUpgradeLevelOldUser() { UNBUILT("BoxGachaManager.CheckUpgradeLevelOldUser"); }
    static Shared<BoxItemData> GenerateFreeBox() {
        UNBUILT("BoxGachaManager.GenerateFreeBox");
        return nullptr;
    }
    static std::optional<Date> DateTime_FreeBoxOpen() {
        UNBUILT("BoxGachaManager.DateTime_FreeBoxOpen");
        return {};
    }
    static std::optional<Date> DateTime_AdsBoxOpen() {
        UNBUILT("BoxGachaManager.DateTime_AdsBoxOpen");
        return {};
    }
    static constexpr int kMostAdsBoxes = 5, kFreeBoxHours = 6, kAdsBoxHours = 2;
    /// Refills both by the server's time; without that nothing happens, and nobody is called back.
    static void CheckBoxFree(const std::function<void()>& /*callBack*/ = {}) {
        UNBUILT("BoxGachaManager.CheckBoxFree");
    }
};

}  // namespace QProject

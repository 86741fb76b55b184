#pragma once

#include "core/Game.h"
#include "core/system/SystemTheme.h"

namespace QProject {

struct ChangeEvents;

namespace theme {

/// Fields of the player's data whose changes are announced.
class Properties : public SystemTheme {
public:
    using SystemTheme::SystemTheme;

    void SetLevel(int value);              ///< may bring the first armour
    void SetLevelQuestMission(int value);  ///< and the player's level, which is the same
    void SetCurrSkull(int value);
    void SetIdGunSale(int value);
    void SetLazyEventTokens(int value);
    void SetLegacyCollectionMissionProgress(int value);
    void SetQuestCard(int value);
    void SetSpecialOfferBuyStatus(int value);

    bool CanLevelUp() const;
    void UpdateSkull(int amount, bool invi = true);
    void AddArmor();                ///< the first one is a gift, from a certain level on
    void AddPassEXP(int value);     ///< only its floating text
    void CallDoneToLoadGameData();  ///< the world map is shown
    // Each raises the event of its name; see ChangeEvents.
    void CallCheckPromoNotification();
    void CallCheckWorldMapEquipmentNotification();
    void CallCheckSaleOffEventNotification();
    void CallCheckShopShowNoticeProgressionPack();
    void CallCheckShowNoticeOnIconProgressionPack();
    void CallFirstEndlessMissionComplete();
    void CallFirstRaidbossMissionComplete();
    void CallFirstChallengeMissionComplete();
    void CallMissionDownloadUpdateStatus();
    void CallMissionChange();
    void CallEquipedItemsChange();
    void CallInventoryBoostItemChange();
    void CallBattlePassTierChange();
    void CallLegacyCollectionProgressChange();
    void CallLazyEventTokensChange();
    void CallSkinSaleOffChange();
    void CallQuestComplete();
    void CallUnlockDailyQuest();
    void CallResetDailyQuest();
};

}  // namespace theme
}  // namespace QProject

#pragma once

#include <string_view>

#include "core/Game.h"
#include "engine/base/Event.h"

namespace QProject {

/// Tells screens that a value of the player's data has changed. Raised after the change, inside the operation
/// that made it: `QSystem::instance()->changes.GamemoneyChange.add(this, &TopBar::ShowCash)`.
struct ChangeEvents {
    /// Money, tickets, tokens, boosts and consumables: a name, and how many came or (below 0) went. Whoever
    /// adds these up knows what the player must have.
    Event<std::string_view, std::int64_t> Counted;

    Event<> GamemoneyChange, GamemoneyChangeInvi;  ///< cash; the second when no floating text is wanted
    Event<> PaymoneyChange, PaymoneyChangeInvi;    ///< gold
    Event<> LevelChange, XPChange, EXPChange, CurrSkullChange;
    Event<> InventoryChange, EquipedItemsChange, InventoryBoostItemChange;
    Event<> ArmorItemChange, AmmoChange, SkinPartChange, BoostItemChange;
    Event<> GrenadesCountChange, AidKitCountChange;
    Event<> GunModuleTokensChange, TechTokensChange, TechChange;

    Event<float> HijackTicketChange, RaidBossTicketChange;  ///< seconds that the floating text stays
    Event<> LuckySpinnerTicketChange, ESTWheelTicketChange, ESTCoinChange, ESTTokenChange;
    Event<> ELOWheelOfFortuneTicketChange, ELOExchangeSpinCrystalChange;

    Event<> DicMissionChange, MissionChange, DownloadingMission;
    Event<> FirstEndlessMission, FirstRaidbossMission, FirstChallengeMission;
    Event<std::string> ChallengeNoti;

    Event<> QuestComplete, AchievementComplete, QuestCardChange, AddQuestPassEXP;
    Event<> UnlockDailyQuest, ResetDailyQuest, ResetEventQuest;

    Event<> idGunSaleChange, SkinSaleOffChange, SpecialOfferStatusChange;
    Event<> CheckPromoNotification, CheckSaleOffEventNotification, CheckWorldMapEquipmentNotification;
    Event<> CheckShopShowNoticeProgressionPack, CheckShowNoticeOnIconProgressionPack;

    Event<> battlePassTierChange, BattlePassBoxChange, RedempBoxChange, OnRaidbossBoxChange;
    Event<> BattlePassHOWBoxChange, BattlePassCybernetikBoxChange, BattlePassNormalBoxChange;
    Event<> BattlePassVipBoxChange, BattlePassHQBoxChange;
    Event<> LazyEventTokensChange, LegacyCollectionProgressChange;

    Event<> ActivityNotifications, NewFriendNotifications;
    Event<> DoneToLoadGameData, OnRovivuQualityChanged;
    Event<> OnGamePause, OnGameResume;  ///< the game itself halts, or goes on
    Event<> DataRestored;  ///< by a cloud save: what was once read from the store must be read again
};

}  // namespace QProject

#pragma once

/// The operations that have no effect in this game, all in one list. Many have no callers either: they belong
/// to the system's interface and stay. A class gets its own by deriving from its record here; who brings one
/// back takes its line away and writes it there. Those of the statistics stand in
/// services/analytics/NotReported.inc.
namespace QProject::empty {

#define EMPTY(Name) \
    static void Name(const auto&...) {}

struct OfQUtil {
    EMPTY(CheckRaidbossPlayCount)
    EMPTY(LogProfiler)
    EMPTY(InstanstPlayLog)
    EMPTY(SetIconForBattlePass)
    EMPTY(ReplaceShaderForEditor)
};

/// Goods that are no longer kept, and offers that are switched off.
struct OfQSystem {
    EMPTY(AddBoostItems)
    EMPTY(AddBoostItemTrial)
    EMPTY(AddDiamond)
    EMPTY(AddFragments)
    EMPTY(AddTechs)
    EMPTY(FuseTech)
    EMPTY(AddRaidboxBoxAmount)
    EMPTY(UpdateGrenades)
    EMPTY(UpdateAidKit)
    EMPTY(UnlockGloveById)
    EMPTY(UnlockGlovesByName)
    EMPTY(UnlockAllGloves)
    EMPTY(UnlockDroneSkinOnly)
    EMPTY(UnlockGunByIAPOK)
    EMPTY(EquipedDrone)
    EMPTY(DroneInventoryUpdate)
    EMPTY(RepairCurrentArmor)
    EMPTY(initCrossbowMiniEventUserData)
    EMPTY(AddMonkeyEventTicketFromIAP)
    EMPTY(AddMonkeyEventRovivuKillFromBattle)
    EMPTY(ActiveTutorialTrialEvent)
    EMPTY(CheckNotificationReward)
    EMPTY(SetFreeSpinInNewDay)
    EMPTY(ResetFreeSpin)
    EMPTY(SetFreeVideoWatched)
    EMPTY(NotifyEnd)
    EMPTY(NotiChallenge)
    EMPTY(SetUseNewChallengeMode)
    EMPTY(ChallengeModeActiveHandler)
    EMPTY(UpdateRaidbossStatus)
    EMPTY(CheckReStoreBoostIfUnused)
    EMPTY(DisableEventQuestNewFeature)
    EMPTY(ForceFree2Paid)
    EMPTY(ForcePaid2Free)
    EMPTY(ResetHistorySpecialCashPack)
    EMPTY(SetBoughtPackInPromoType)
    EMPTY(RefreshSuperMenuLang)
    EMPTY(CheckForShowingAd)
    EMPTY(CheckForHidingAd)
    EMPTY(ShowRatingGame)
    EMPTY(OpenAchievement)
    EMPTY(RequestRandomRewardPack4SpecialOffer)
};

/// Offers and notices of the map that are switched off.
struct OfControlMapView {
    EMPTY(CallOpenFirebaseTriggerPacks)
    EMPTY(RequestShowFirstConversionPacks)
    EMPTY(RecommendPackOpenDialog)
    EMPTY(CheckNewPromoDelay)
    EMPTY(ActiveTriggerPromo)
    EMPTY(FindNextPromo)
    EMPTY(QuickPlayX)
    EMPTY(UpdateFreeSpin)
    EMPTY(ListenDeepLinkAction)
    EMPTY(OpenGroupEvent)
    EMPTY(OpenSettingsOniOSDevice)
    EMPTY(CancelPopupSpecialOfferForm2Running)
    EMPTY(CallOpenCustomOfferPacks)
    EMPTY(DetectAchievementNotice)
    EMPTY(DetectQuestNotice)
    EMPTY(DetectStoreNotice)
    EMPTY(DetectProgressionPackNotice)
    EMPTY(DetectEquipmentNotice)
    EMPTY(DetectWeaponNotice)
};

struct OfGuiManager {
    EMPTY(ShowShow)
    EMPTY(ShowBattleEquipment)
    EMPTY(ShowRaidbossBossSelection)
    EMPTY(HideRaidbossBossSelection)
    EMPTY(ShowRaidbossDisconnectDialog)
    EMPTY(ShowRaidbossNameErrorDialog)
    EMPTY(NewHeroEvent_ShowNewHeroEvent)
    EMPTY(BattleEquipmentRefreshShow)
};

struct OfGUIManager {
    EMPTY(AssignToCameraCanvas)
    EMPTY(LoadLobbyAtlas)
    EMPTY(UnloadLobbyAtlas)
};

/// Events that no longer come.
struct OfBundleUtil {
    EMPTY(LoadConfigForMiniEvent)
    EMPTY(LoadMysteryEventBundle)
    EMPTY(LoadBossChallengeEventBundle)
    EMPTY(LoadMonkeyEventBundle)
    EMPTY(DownloadMonkeyEventInWorldMap)
    EMPTY(DownloadLegacyCollectionEvent)
    EMPTY(ProcessLoadOrDownloadMonkeyConfig)
    EMPTY(ProcessDataMysteryEventBundleData)
};

/// Its requests end by themselves.
struct OfDownloadManager {
    EMPTY(Cleanup)
};

/// Milestones that the screens tell of.
struct OfQTutorialManager {
    EMPTY(CompleteTutorial)
    EMPTY(CompleteTutorial2)
    EMPTY(CompleteTutorialSniper)
    EMPTY(CompleteTutorialToRestartGame)
    EMPTY(AddIDNpcNext)
    EMPTY(AddTutoAssistShow)
};

/// Deeds no longer count for main quests; their places still tell.
struct OfQuestManager {
    EMPTY(Counter)
    EMPTY(CheckProperty)
    EMPTY(CheckProperty2)
    EMPTY(ProcessOneTimeOffer)
};

/// The achievements in tiers are switched off.
struct OfAchievementV2Manager {
    EMPTY(Counter)
    EMPTY(UpdateCounter)
    EMPTY(CheckUnlock)
    EMPTY(ReachEndlessWave)
};

struct OfSkinTrialManager {
    EMPTY(BackToNormal)
    EMPTY(BattlePassEnterTrialSkin)
    EMPTY(SpinEventEnterTrialSkin)
    EMPTY(InitListTrialSkinToMonitor)
};

/// Silent events.
struct OfSoundManager {
    EMPTY(SkillFire)
    EMPTY(FenceBehit)
    EMPTY(FenceDead)
    EMPTY(PlayerLowHP)
    EMPTY(PlayerDead)
};

/// The service for sharing moments is gone.
struct OfGetSocialManager {
    EMPTY(ReInit)
    EMPTY(CreateOrLoginSocialWithFacebook)
    EMPTY(ShowActivities)
    EMPTY(ShowSmartInvites)
    EMPTY(CaptureTriggerRovivuDead)
    EMPTY(CaptureTriggerBoost)
    EMPTY(TakeScreenCapture)
    EMPTY(TakeScreenshotAndShowReview)
    EMPTY(PostScreenshotAndResume)
    EMPTY(DeleteScreenshotAndResume)
};

/// What the network no longer offers.
struct OfFacebookEventManager {
    EMPTY(CheckLoginFaceBookAndDoAction)
    EMPTY(GetGoldInvitedFB)
    EMPTY(AddFriend)
    EMPTY(CheckLikedPageExc)
    EMPTY(CheckLikedPage)
    EMPTY(UpdateLoadFriendAvatar)
    EMPTY(LoadFriendAvatarIdx)
    EMPTY(LoadInvitableAvatarIdx)
    EMPTY(LoadAllAvatars)
    EMPTY(TakeScreenShot)
};

#undef EMPTY

}  // namespace QProject::empty

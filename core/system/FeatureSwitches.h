/*
 * Gives fixed answers about tests and features, so that code which asks takes the same path on
 * each call. Nothing here keeps state or looks at its arguments, and the constexpr answers can be
 * settled while compiling. Changing a value therefore redirects the callers of that method for the
 * whole program, with no switch at run time.
 */
#pragma once

#include "core/Game.h"

namespace QProject {

/// Tests and features that are over; their places still ask the game system.
struct FeatureSwitches {
    static constexpr bool IsFirebaseTargetUserOffer_Y() { return true; }
    static constexpr bool IsUseNew100LevelDesign() { return false; }
    static constexpr bool IsPiggyBankUnlock() { return false; }
    static constexpr bool CM_IsActive() { return false; }
    // The gun makes no difference: 3 and 40 both give -1. Callers have to check for it before they
    // use the result as an id or an index.
    static constexpr int GetCurrentChallengeMissionId(int /*gunId*/) { return -1; }
    static constexpr int GetCurPieceNum(int /*difficulty*/) { return 0; }
    static constexpr int GetDiffStar(int /*difficulty*/) { return 0; }
    static constexpr int GetTimeOfTrialBoost(int /*boost*/) { return 0; }
    // Points to a string literal, which lasts for the whole run; callers must not free it.
    static constexpr const char* GetBoostItemLogFromTracker(int /*boost*/, int /*endValue*/) { return "na"; }
    // The type is that of nullptr itself, so the result can be compared with or assigned to a
    // pointer, but an access such as GetCurChallenge()->x doesn't compile.
    static constexpr std::nullptr_t GetCurChallenge() { return nullptr; }
    static constexpr int GetCurChallengeBiasHealth() { return 0; }

    static constexpr bool IsSpecialCashPackVisible() { return false; }
    static constexpr int GetLastGunTrialId() { return 10; }
    static constexpr int GetDemoSkillStyle() { return 0; }
    static constexpr bool IsABTestGameSpeed() { return false; }
    static constexpr bool IsABTestChallengeModeV3() { return false; }
    // Answered apart from IsABTestChallengeModeV3 above. If both were true, the path could depend
    // on which of them a caller asks first.
    static constexpr bool IsChallengeModeV2() { return true; }
    static constexpr bool IsBattePassUSTheme() { return false; }
    static constexpr bool IsBattlePassUS() { return false; }
    static constexpr bool IsEnableFirstConversionPacks() { return false; }
    static constexpr bool IsFirebaseIncreasePlayerHPTutorial_Y() { return true; }
    static constexpr bool IsFirebaseTriggerPackActive() { return false; }
    static constexpr bool IsFirebaseABTesting_NewTutorial() { return false; }
    static constexpr bool IsFirebaseABTesting_SupplyStationLoop() { return false; }
    static constexpr bool IsFirebaseABTesting_MedalSystemV3() { return false; }
    static constexpr bool IsFirebaseABTesting_AchievementV2() { return false; }
    static constexpr bool IsFirebaseABTesting_NewGunUpgradeSystem() { return false; }
    static constexpr bool IsFirebaseABTesting_GunUpgradeV2() { return false; }
    static constexpr bool IsFirebaseABTesting_NewDifficulty() { return false; }
    static constexpr bool IsFirebaseABTesting_ImproveFrankenstein() { return true; }
    static constexpr bool IfChallengeModeAvailableAllGun() { return false; }
    static constexpr bool IfChallengeModeAvailableByEquipGun() { return false; }
    static constexpr bool IfReachMinimumMission() { return false; }
    // Not computed from the two below. It agrees with them now, as neither is true; if one of them
    // changes, this has to be changed by hand.
    static constexpr bool HaveModuleOrTechBoxFree() { return false; }
    static constexpr bool HaveModuleBoxFree() { return false; }
    static constexpr bool HaveTechBoxFree() { return false; }
    static constexpr bool IsGunHavePromoteSystem(int /*gunId*/) { return false; }
    static constexpr int GetGunEquipTech() { return -1; }
    static constexpr bool hasAllBoost() { return false; }
    static constexpr bool CheckIfPermanentBoost(int /*id*/) { return false; }
    // The loading of bundles doesn't depend on this answer or the next: theme::EventBundles starts
    // its supply station and cash mission downloads without asking here.
    static constexpr bool IsSupplyStationEventActive() { return false; }
    static constexpr bool IsCashMissionEventActive() { return false; }
    static constexpr bool IsChinaTownMap() { return false; }
    static constexpr bool IsEndlessUnlock() { return false; }
    static constexpr bool IsRaidbossUnlock() { return false; }
    // The auto parameter makes this a template, so it takes a battle of whatever type, and this
    // header needs no definition of one.
    static constexpr bool IsSpecialMission(const auto& /*battle*/) { return false; }
    static constexpr bool IsGunUnlockV2(const auto& /*gun*/) { return true; }
    static constexpr bool IsOwnGlove(std::string_view /*glovename*/) { return false; }
    static constexpr int grenadesCount() { return 0; }
    static constexpr int CybernetikBox() { return 0; }
    // As a factor, 1 leaves a speed as it is, where 0 would bring it to a stop.
    static constexpr float factorAnimationTutorialSpeed() { return 1; }
    // Returns an empty string by value, so callers can print or append it without a check for
    // null.
    static std::string GetChallengeMissionDes(int /*gunId*/) { return {}; }
    static std::string GetTechLogStrByGun(int /*gunId*/) { return {}; }

    // Rewards of kinds that are no longer kept. Tables still name them.
    static List<int> GetFragmentCanDropInBattle() { return {}; }
    // Adds nothing and says so with false: a table row that grants 50 tokens leaves the player's
    // data as it was. The second parameter is there for existing calls and changes nothing.
    static bool AddGunModuleTokens(int /*value*/, bool /*invi*/ = true) { return false; }
    static bool AddTechTokens(int /*value*/, bool /*invi*/ = true) { return false; }
};

}  // namespace QProject

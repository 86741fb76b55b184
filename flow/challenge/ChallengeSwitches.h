#pragma once

#include "core/Game.h"
#include "core/system/QSystem.h"
#include "engine/base/Event.h"

namespace QProject {

struct UpgradeWeaponRecord;

/// What the challenge mode asks the game. All answers are "off", and nothing in the game changes them.
struct ChallengeSwitches {
    bool IfChallengeModeAvailableAllGun = QSystem::IfChallengeModeAvailableAllGun();
    bool IfChallengeModeAvailableByEquipGun = QSystem::IfChallengeModeAvailableByEquipGun();
    bool IfReachMinimumMission = QSystem::IfReachMinimumMission();
    bool IsABTestChallengeModeV3 = QSystem::IsABTestChallengeModeV3();
    Shared<UpgradeWeaponRecord> StrongestGunRecord, StrongerGunEquip;
    Event<> ChangeUseChallengeModeHandler;

    static ChallengeSwitches& Get();
    // Both do nothing while the mode isn't available.
    static void SetUseNewChallengeMode(bool use);
    static void NotiChallenge(const std::string& text);
};

}  // namespace QProject

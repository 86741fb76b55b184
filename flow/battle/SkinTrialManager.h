#pragma once

#include "core/EmptyOperations.h"
#include "core/Game.h"

namespace QProject {

/// Skins that the player may try for a battle. The ways into such a battle and back are over; their places
/// still ask.
class SkinTrialManager : public empty::OfSkinTrialManager {
public:
    static constexpr int DEFAULT_TRIAL_LEVEL_GUN = 1;
    static constexpr int RANGE_GUN_TRIAL_FROM_MAX_GUN = 1;

    static SkinTrialManager& Instance();

    List<std::string> listSkinWaitToDownload;  ///< guns, and skins as AK47_3, that a trial needs
    bool ActiveSkinTrial = false;              ///< guns show their skin although it isn't the player's
    // The skin on trial, by gun.
    OrderedMap<int, int> TrialGunBattlePassList, TrialGunSpinList;

    void Init();  ///< when a screen that offers a trial is made
    void GetSpinTrialGun();
    static int GetSkinTrialByGunId(int gunId);  ///< 0 without one
    bool CanBeActive() const;                   ///< as the next has found
    bool IsRequireSkinDownloaded();

private:
    bool isInit = false, isBattlePassTrial = false, canBeActive = false;
    // Once true they stay so.
    bool _isDownloadAllGunBasic = false, _isDownloadAllSkin = false;
};

}  // namespace QProject

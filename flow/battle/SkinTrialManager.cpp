/*
 * Keeps which skin can be tried on which gun, and whether the files for it are on the device. Init
 * fills the spin list from the prize table, and GetSkinTrialByGunId reads one of the two lists.
 * IsRequireSkinDownloaded stores the answer that CanBeActive returns, so CanBeActive stays false
 * until that check has run and succeeded.
 */
#include "flow/battle/SkinTrialManager.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/rewards/ConfigMysteryReward.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "config/weapons/ConfigWeapon.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "engine/session/Session.h"

namespace QProject {

SkinTrialManager& SkinTrialManager::Instance() {
    return sessionState<SkinTrialManager>();
}

// The prize lookup repeats with each call until the battle pass list has an entry. A gun that is
// already listed keeps its skin.
void SkinTrialManager::Init() {
    if (isInit) return;
    GetSpinTrialGun();
    isInit = !TrialGunBattlePassList.empty();
}

/// It is the last prize of the first wheel.
void SkinTrialManager::GetSpinTrialGun() {
    constexpr int kFirstSpin = 0, kGunSkin = 10;
    const auto prizes = Tables().ConfigMystery()->GetRecordsBySpinId(kFirstSpin);
    if (prizes.empty() || prizes.last()->type != kGunSkin) return;
    const ConfigMysteryRewardRecord& prize = *prizes.last();
    const auto gun = Tables().configItem()->GetConfigByName(prize.picName);
    if (!gun || !Tables().configItemSkin()->GetSkinRecord(prize.picName, prize.subId)) return;
    if (!TrialGunSpinList.contains(gun->idItem)) TrialGunSpinList.set(gun->idItem, prize.subId);
}

int SkinTrialManager::GetSkinTrialByGunId(int gunId) {
    const SkinTrialManager& trials = Instance();
    return (trials.isBattlePassTrial ? trials.TrialGunBattlePassList : trials.TrialGunSpinList).get(gunId);
}

bool SkinTrialManager::CanBeActive() const {
    return canBeActive && !QSystem::GetDemoSkillStyle();
}

// A name of the other kind counts as present, so each pass tests its own kind: the first asks for
// AK47, the second for AK47_3. An empty list passes both.
bool SkinTrialManager::IsRequireSkinDownloaded() {
    const auto isSkin = [](const std::string& name) { return SkinKeyParts(name).skin.has_value(); };
    const auto areHere = [&](bool skins, bool (*isLoaded)(const std::string&)) {
        return std::ranges::all_of(listSkinWaitToDownload, [&](const std::string& name) {
            return isSkin(name) != skins || isLoaded(name);
        });
    };
    if (!_isDownloadAllGunBasic)
        _isDownloadAllGunBasic = areHere(false, theme::SkinDownloads::IsBasicGunLoaded);
    if (!_isDownloadAllSkin) _isDownloadAllSkin = areHere(true, theme::SkinDownloads::IsGunSkinLoaded);
    return canBeActive = _isDownloadAllGunBasic && _isDownloadAllSkin;
}

}  // namespace QProject

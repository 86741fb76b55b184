#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "net/bundles/BundleUtil.h"

namespace engine {
class Box;
class Button;
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

class ControlBotPlayerInfo;
class DownloadSceneCtrl;
class NewChallengeModeComponent;
class QImage;
struct BattleConfig;

/// The older panel with what is known of a mission: its place, its zombies, the gun that it takes and what it
/// pays.
class ControlMission : public Component {
public:
    /// The scenes that were downloaded and are held in memory.
    static OrderedMap<std::string, bool>& cdnSceneInRam() { return BundleUtil::cdnSceneInRam(); }

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<Label> title, descript, lbmission, lbspecialmission, lbspecialmissiondes;
    Handle<SceneObject> gospecialmission, gospecialmissiondesbg;  ///< for special missions
    Handle<QImage> picScene;
    Handle<Label> txtMissionDiff;
    Handle<SceneObject> dailyBonusOB, goWarning;
    Handle<Label> lbBonus, lbNameZB;
    Handle<QImage> picZB;  ///< one of the zombies
    Handle<SceneObject> goRecommend, btnBuy, goEquiped;
    Handle<QImage> picGunRecommend;
    Handle<Label> lbGunRecom, lbRecommend, addStarNum, txtX;
    List<Handle<SceneObject>> arrStarA, arrStarInactive;  ///< filled stars, and their frames
    Handle<SceneObject> goReward;                         ///< with children "goldIcon" and "cashIcon"
    Handle<Label> lbgoldReward, lbcashReward;
    Handle<TweenComponent> cashTween, goldTween;
    Handle<Button> btnStart, btnFreshTimeOfPlay;
    Handle<SceneObject> _rightObj, separator;
    // Of the endless mode, which is locked.
    Handle<SceneObject> goRewardEndless, goEndlessHighScore, unlockEndLess;
    Handle<Label> GunTrialTitle, lockEndLessTxt1, lockEndLessTxt2;
    Handle<DownloadSceneCtrl> downloadCtrl;
    Handle<NewChallengeModeComponent> newChallengeModeComp;
    Handle<ControlBotPlayerInfo> lobby;  ///< for the raid
    Handle<SceneObject> Content;
    Handle<Box> exitButton;

    // --- The panel (ControlMission.cpp) -------------------------------------------------------------------

    void Init();
    void ShowMissionInfo(int idMark);  ///< the mission at that place of the map
    void ShowEndlessMissionInfo();
    void HideMe();
    void DownloadSceneDone();
    bool CheckMapDownloaded() const;  ///< the scene of the raid boss
    void ResetMissionType();

    // For screens with a notch, of 4 to 3, and of 8 to 5.
    void AutoScaleIphoneX();
    void AutoScale34();
    void AutoScale85();

    void OnCloseClick();
    void OnStartClick();
    void OnShopClick();
    void OnBuyClick();

    void enabled() override;
    void destroyed() override;

    // --- The gun and the pay (MissionGun.cpp) -------------------------------------------------------------

    void RefreshBtnRecommend();
    void UpdateChallengeUI();

    // --- Texts (MissionSigns.cpp) -------------------------------------------------------------------------

    static std::string GetPicZBShow(const BattleConfig& battle);  ///< pictures of its zombies: "Dog;spider;"
    static std::string GetRovivuName(const std::string& picture);
    static std::string GetBattleChallengeDes(const BattleConfig& battle);
    static std::string Difficulty(int difficultInfo);

private:
    void ShowMe();
    void ShowStartGroup(bool isShown);
    void ShowDescription();
    void ShowPlace(int idPosition);
    void ShowWarning();
    void PlayAppearance();
    void CheckIfBattleCDN();
    void CheckChallenge();
    void LoadingSceneStart();
    void EquipedItemsChange();

    void Recommend(int gun, int level);
    void ActiveButtonBuy(bool isShown);
    void UpdateGunStartUI(int level);
    void OnClickChallengeAcceptBtn(bool isUsed);

    int curMissionSelect = 0;  ///< 0: none
    Shared<BattleConfig> _battle;
    int idGunRecommend = 0, lvGunRecommend = 0;
    int recommendGunId = -1, recommendGunLevel = -1;  ///< by the challenge mode, else by the battle
    bool isChangeGunChallenge = false;                ///< that is still to be told
};

}  // namespace QProject

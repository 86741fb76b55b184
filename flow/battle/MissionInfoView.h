#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class AtlasImage;
class Button;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class BattleEquipment;
class BattlePrepareChallangeCtrl;
class BoostItemUI;
class BoostX2UIController;
class BulletRushBonus;
class DownloadSceneUGUICtrl;
class FarmLayout;
class ModelPicture;
class TutorialHand;
struct BattleConfig;
struct DownloadSceneActionEvent;
struct MissionInfoActionEvent;
struct ModeBundles;

/// The screen before a battle: what comes, what it pays, and whether the player is strong enough. Guns and
/// boosts can be changed here, and one press starts the battle. What it shows is `UIState::MissionInfoData`.
class MissionInfoView : public View {
public:
    static Handle<MissionInfoView> instance();  ///< none while the screen doesn't exist

    // --- Into the battle (MissionStart.cpp) ---------------------------------------------------------------

    void OnStartClick();        ///< asks first when the player is too weak and could change that
    void OnButtonForceStart();  ///< whatever the player's power is
    static bool IsWarning();    ///< the player could raise the power now
    /// Begins to load the bundle of a cut-scene; answers its name instead while it has to be downloaded.
    static std::string CheckCutSceneBundle(const std::string& bundle);

    // --- What is shown (MissionInfoView.cpp) --------------------------------------------------------------

    void ShowFarmModeInfo();  ///< of the level that is chosen
    void RefreshBtnBoost();
    void SetGunData();
    void OnUpgradeClick();
    void OnShopClick();
    void OnClickBoostInfo();
    void OnTutorialTrialMissionStep8Click();

    void PreRender() override;
    void SetupHide() override;
    void Hide() override;
    void created() override;
    void enabled() override;
    void disabled() override;
    void destroyed() override;
    void frame() override;

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<FarmLayout> go_FarmMode;
    Handle<SceneObject> missionHead;  ///< holds the texts about the mission; the farm has its own
    Handle<BattlePrepareChallangeCtrl> challenInfo;  ///< also writes the cash
    Handle<Label> missionLabel;                      ///< its number
    Handle<Label> missionName, placeName, difficulty;
    Handle<AtlasImage> picScene;   ///< of the place
    Handle<ModelPicture> picture;  ///< of the zombie that the player has to expect
    Handle<Label> rovivuName;
    Handle<Label> rovivuList;  ///< the others that come
    Handle<SceneObject> bossMark;
    Handle<Label> rewardClaimable;  ///< says when the cash is paid
    Handle<Label> cashLbl;
    Handle<Label> txtCashBonusByBooster;
    Handle<SceneObject> goldPay;  ///< few missions pay gold
    Handle<Label> goldLbl;
    Handle<SceneObject> dailyBonus;  ///< the battle pays more than others
    Handle<Label> dailyBonusText;

    Handle<Label> requiredPower, currentPower;
    Handle<SceneObject> ready, underPowered;
    Handle<SceneObject> upgradeHint;  ///< the next gun level can be paid
    Handle<SceneObject> gunLevel;     ///< that the battle is made for
    List<Handle<SceneObject>> stars;  ///< as many
    Handle<Label> starCount;

    Handle<BattleEquipment> battleEquipment;
    List<Handle<BoostItemUI>> boostItemUIList;
    Handle<SceneObject> boosts;
    Handle<BoostX2UIController> boostX2;
    Handle<BulletRushBonus> bulletRush;
    Handle<Button> startButton, upgradeButton;
    Handle<Label> fireLabel;

    Handle<SceneObject> btnTrialMissionStep8;  ///< for the older tutorial of the trial event

    Handle<DownloadSceneUGUICtrl> download;  ///< in place of the start button while files are missing

private:
    void ShowMissionInfo();
    void ShowRovivus();
    void ShowPay();
    void CheckChallenge();
    bool IsFarm() const;
    void SetPowerUI();
    void ShowStars();
    void UpdateTutorialHand();
    void OnEquipedItemsChange();
    void OnLoadingSceneStart();
    void HideMe();

    // MissionStart.cpp
    void RealStart();
    void CheckIfBattleCDN();
    ModeBundles MissingOfMissions() const;
    void ShowStart(bool isShown);
    void OnMissionInfoAction(const MissionInfoActionEvent& event);
    void OnDownloadAction(const DownloadSceneActionEvent& event);

    Shared<BattleConfig> battle;
    double curPower = 0, suggestPower = 0;
    bool keepmissiontype = false;  ///< hiding the screen doesn't reset the mode
    float timeTutorial = 0;        ///< real time from which the hand may come
    Handle<TutorialHand> tutorialHand;
};

}  // namespace QProject

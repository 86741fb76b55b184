#pragma once

#include "core/definitions/BoostItems.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "ui/navigation/View.h"

namespace engine {
class Box;
class Button;
class CanvasGroup;
class Label;
}  // namespace engine

namespace QProject {

class BattlePrepareChallangeCtrl;
class BattlePrepareWeaponCtrl;
class ChallengeModeCashChangeCtrl;
class DroneInfoCtrl;
class EnterBattleWarningCtrl;
class EquippedBoostCtrl;
class GloveInfoCtrl;
class InventoryBoostCtrl;
class PlayerNameUICtrl;
class QImage;
struct BattlePreparationData;
struct BattlePreparationUIActionEvent;

/// The older screen before a battle: the guns, the drone, the armour, the boosts, and for the raid the name
/// under which the player joins.
class BattlePreparationView : public View {
public:
    static constexpr const char* kScreen = "Screen_BattlePreparationView";

    static void CheckDroneUI();  ///< the drone's picture is loaded anew
    static bool IsDroneReady();  ///< there is none, or its picture is here

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<Button> playBtn, showMapBtn;  ///< the second one for the raid
    Handle<BattlePrepareWeaponCtrl> battlePrepareWeapon1Ctrl, battlePrepareWeapon2Ctrl;
    Handle<SceneObject> boostGroup1Obj;
    List<Handle<Box>> boostGroup2;
    List<Handle<EquippedBoostCtrl>> arrEBoostCtrl;
    List<Handle<InventoryBoostCtrl>> arrIBoostCtrl;
    Handle<EquippedBoostCtrl> expCapsuleEquipped;  ///< for the experience capsule; both always hidden
    Handle<InventoryBoostCtrl> expCapsuleInventory;
    Handle<Label> lbNameBoost, lbDetailBoost;

    Handle<Label> numlbArmorLevel, numlbArmorHP, lbUnlockAmmor, lbUpgradeAmmorPrice, lbRepairAmmorPrice;
    Handle<QImage> iconMoneyUpgrade, spIconArmor;
    Handle<Button> btnArmorRepair;
    Handle<SceneObject> goArmorLock;
    Handle<engine::CanvasGroup> promoUpgrade;  ///< pulses at level 10

    Handle<GloveInfoCtrl> gloveInfoCtrl;
    Handle<DroneInfoCtrl> droneInfoCtrl;
    Handle<Label> lbUnlockDrone;
    Handle<SceneObject> droneBlurObj, droneNotificationIcon;
    Handle<Button> droneBtn;

    Handle<EnterBattleWarningCtrl> battleWarning;
    Handle<ChallengeModeCashChangeCtrl> challengeCashChange;
    Handle<BattlePrepareChallangeCtrl> newChallengeModeComp;
    Handle<PlayerNameUICtrl> playerNameUI;
    Handle<Label> fightLb;  ///< tickets for the raid
    Handle<SceneObject> hintDialog, hintContentNormal, hintContentP2P;
    Handle<SceneObject> BBHintChild1, BBHintChild2;  ///< pages about the boost for an ad
    Handle<Box> BBBtn, BBHintBtn;                    ///< its button, and the copy on the first page
    Handle<Box> mainBody, posShow;

    // --- Showing (BattlePreparationView.cpp) --------------------------------------------------------------

    bool goForward = false;  ///< the player goes on from here, rather than back
    Shared<BattlePreparationData> data;

    void ShowMe();
    void RefreshShow();
    void UpdateRaidbossTicket();
    void UpdateDroneUI();
    void CheckDefaultBoosts() {}  ///< there are none
    void UnHighlightBoost(BoostItems boost);
    void Reposition(bool haveChallenge);
    void ShowEff();
    void OnCashChange(int oldCash, int newCash);  ///< of the battle, by the challenge mode

    void PreRender() override;
    void Hide() override;
    void created() override;
    void enabled() override;
    void destroyed() override;

    // --- Into the battle (IntoBattle.cpp) -----------------------------------------------------------------

    void OnPlayClick();
    void EnterBattle();
    void OnShowMap();  ///< the raid
    void OnP2PStart();

    // --- The other buttons (IntoBattle.cpp) ---------------------------------------------------------------

    void OnUpgradeArmorClick();
    void OnBoostBonusClick();
    void OnHint1Close();
    void OnHint2Close();
    void OnInfoClick();
    void OnSwitchGunClick();
    void OnGloveClick();
    void OnDroneClick();
    void OnAvatarClick();
    void OnNameHintClick();

private:
    struct Run {
        bool droneReady = false;
    };
    static bool& droneReady() { return engine::sessionState<Run>().droneReady; }

    void SubscribeOnce();
    void ShowGuns();
    void ShowArmor();
    void CheckChallenge();
    void OnAction(const BattlePreparationUIActionEvent& action);
    void OnLoadingSceneStart();
    void HideAlone();  ///< nobody is told
    bool MayJoin();

    bool isInit = false;
    Tween promotion;
};

}  // namespace QProject

#pragma once

#include <algorithm>

#include "core/Game.h"
#include "data/PlayerPrefs.h"
#include "data/Stored.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "flow/tower/ModeBundles.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
class Label;
class ScrollView;
class TweenComponent;
}  // namespace engine

namespace QProject {

class DownloadSceneUGUICtrl;
class NotificationDot;
class TowerNode;
enum class MissionType : std::int32_t;
struct BattleConfig;
struct DownloadSceneActionEvent;
struct ItemConfig;
struct MissionInfoActionEvent;

/// The tower mode's screen: a strip of floors, and what the chosen one asks for and pays. The floors are
/// fought in order, each with a gun of its own choice.
class TowerInfoView : public View {
public:
    static constexpr Stored<bool> FirstShow{"first_time_open_tower_mode", true};  ///< its tutorial is to come

    static Handle<TowerInfoView> Instance();  ///< none while the screen doesn't exist

    /// The floor that is played or comes next.
    static int CurTower() { return std::max(PlayerPrefs::GetInt("current_tower", 1), 1); }
    static void SetCurTower(int floor) { PlayerPrefs::SetInt("current_tower", floor < 1 ? 1 : floor); }
    static void FinishFloor() { SetCurTower(CurTower() + 1); }

    /// What so many floors from that one on still need.
    static ModeBundles GetSceneToDownload(int curMissionId, int numberScan);

    // --- Into a battle and back (tower/TowerStart.cpp) ----------------------------------------------------

    /// 1 at a start, 0 when the player is back from it, and less with each closing of the screen.
    static int& stackPopup() { return Run().stackPopup; }
    static bool WasLeftForBattle();  ///< told once, on the way back
    static void EquipCachedGuns();   ///< the player's own, if a floor has them; also in a later run
    void OnButtonStartClick();

    // --- The floor (TowerInfoView.cpp) --------------------------------------------------------------------

    void ShowTowerInfo(MissionType missionType, int towerInfoID);
    void SwitchTower(int floor);
    void CheatTower(int floor);
    void SetPowerUI(const BattleConfig& battle);
    void RefreshBtnRecommend();
    void OnBuyClick();
    void OnShopClick();
    void SetupEquipment();
    void OnButtonTowerPass();

    // --- The strip of floors (tower/TowerMap.cpp) ---------------------------------------------------------

    void SetCurMap(int towerIndex);
    void MoveContentToTower(float towerIndex);  ///< in the next frame
    void Select(TowerNode& node, int floor);
    Handle<TowerNode> selectedNode;

    void PreRender() override;
    void Hide() override;
    void created() override;
    void enabled() override;
    void destroyed() override;
    void frame() override;

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<Label> txtArea, lbspecialmissiondes;
    Handle<SceneObject> gospecialmissiondesbg;
    Handle<Label> txtGoldReward, txtCashReward, txtGift, txtPowerPlayer, txtPowerRequired, lbBonus, txtGun;
    Handle<SceneObject> panelGold, panelCash, panelGift, dailyBonusOB, goRecommendAndRewards;
    Handle<Image> imgGift, picGunRecommend;
    // Of the two conditions, power and gun: the title, and the mark of one that isn't met.
    List<Handle<Image>> imgTabTitle;
    List<Handle<SceneObject>> imgTabWarning;
    List<std::string> sprTabTitle;  ///< met, and not met
    Handle<Button> btnStart, btnUpgrade;
    Handle<SceneObject> _gunPowerNoti;  ///< the next gun level can be paid
    Handle<SceneObject> groupTowerPass;
    Handle<NotificationDot> redNoti;
    List<Handle<SceneObject>> goClaimeds;  ///< shown on cleared floors
    List<Handle<TweenComponent>> appearAnims;
    Handle<DownloadSceneUGUICtrl> downloadCtrl;
    Handle<ScrollView> infiniteScroll;
    Handle<SceneObject> mapHolder;  ///< its children are the pages
    Handle<SceneObject> VerticalLine;

private:
    struct State {
        Handle<TowerInfoView> screen;
        int stackPopup = -1;
        bool isInBattle = false;
    };
    static State& Run() { return engine::sessionState<State>(); }
    static constexpr const char* kScreen = "Screen_TowerInfoView";
    static constexpr int kNoGun = -1;
    // The guns that the player carried before the start.
    static constexpr Stored<int> CacheEquip1{"tower_own_gun_1", kNoGun},
        CacheEquip2{"tower_own_gun_2", kNoGun};

    void ShowTitle(int floor);
    void ShowRewards();
    void ShowGiftInfo(const std::string& gift);
    void SetPicGunRequired();
    void ShowCondition(int tab, bool isMet);
    void CheckIfBattleCDN();
    void ShowMe();
    void HideMe();
    void RunTutorial();
    void OnLoadingSceneStart();
    void OnMissionInfoAction(const MissionInfoActionEvent& event);
    void OnDownloadAction(const DownloadSceneActionEvent& event);

    void EquipSuggestedGun();
    void OfferSuggestedGun();
    void BuyGun(const ItemConfig& gun, int price, bool isCash);
    int FloorsShown() const;

    Shared<BattleConfig> CurBattle;
    std::string shownGun;  ///< the picture of the suggested gun
    Tween typing, running;
};

}  // namespace QProject

#pragma once

#include <string>

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/tween/Tween.h"
#include "flow/battle/RaidBossManager_QV2.h"
#include "ui/navigation/View.h"

namespace engine {
class Button;
class Image;
class Label;
class Row;
class Sprite;
class TweenComponent;
}  // namespace engine

namespace QProject {

class BattleEquipment;
class DownloadSceneUGUICtrl;
class ModelPicture;
class NotificationDot;
class TutorialHand;
struct DownloadSceneActionEvent;

/// What the raid's sweep button offers.
enum class SweepState : std::int32_t {
    None = 0,
    Lock = 1,  ///< it takes the premium pass
    Available = 2,
    Available_Ads = 3,
    Unavailable = 4,
    Interval_Time = 5  ///< between two seasons of the pass
};

/// The screen of the raid: today's boss, the player's best against it, and the plays that are left. The rules
/// are those of RaidBossManager_QV2.
class RaidBoss_QV2_View : public View {
public:
    static constexpr const char* kScreen = "Screen_RaidBossView";
    static constexpr Stored<bool> FirstShow{"first_time_open_raid_boss", true};  ///< it was never opened

    static Handle<RaidBoss_QV2_View> Instance();  ///< none while the screen doesn't exist

    bool WaitingShowEffectEXPIncrease = false;  ///< a play has earned some since it was last shown
    SweepState currentSweep_State = SweepState::None;

    void OnClickPlay();  ///< the button that is shown has decided what it costs
    void OnClickPlayByTicket() { OnClickPlay(); }
    void OnClickPlayByAds();
    void OnAdWatched();  ///< for a play
    void OnClick_Sweep();
    void OnClickSweepByAds();
    void OnClickGetTicket();
    void OnClick_OpenRaidPass();
    void SetPicGunEquipped();

    void Show() override;
    void PreRender() override;
    void SetupHide() override;
    void Hide() override;
    void created() override;
    void enabled() override;
    void disabled() override;
    void destroyed() override;
    void frame() override;

    // --- Set in the template ------------------------------------------------------------------------------

    Handle<SceneObject> raidBoss_MissionInfo_Group;  ///< hidden while bundles are missing
    Handle<SceneObject> raidBoss_MissionInfo_NoServerTime;
    Handle<DownloadSceneUGUICtrl> downloadCtrl;
    Handle<Label> txt_CountDown, txt_BossName;
    Handle<Label> txt_HighestDamage_Value, txt_LastBattleDamage_Value;
    Handle<Label> txt_Rules, txt_Pay;  ///< how long the fight is; what the best one has paid
    Handle<Image> picScene;
    List<Handle<Sprite>> sprPicScene;  ///< for scenes that no atlas has
    Handle<ModelPicture> bossModel;
    Handle<Image> picZB;  ///< in place of a model that isn't on the device
    Handle<BattleEquipment> battleEquipment;
    List<Handle<TweenComponent>> appearAnims;

    Handle<Row> groupBtnStart;
    Handle<Button> startBtn, startBtnByTicket, startBtnByAds, outOfAttemptBtn;
    Handle<Label> txt_Limit, txt_Limit_Ads;
    Handle<SceneObject> btn_SweepLock, btn_Sweep, btn_SweepTicket, btn_SweepAds, btn_SweepOutOfAttemp;
    Handle<Label> txt_SweepCount, txt_SweepCount_Ads;
    Handle<SceneObject> btn_StartTicketContentContainer, btn_SweepTicketContentContainer;
    Handle<SceneObject> ticketRaidBossTopBar;  ///< hangs in the top bar while the screen is shown
    Handle<Label> txt_RemainTicket;

    Handle<SceneObject> go_GroupPass, go_GroupPass_NoServerTime;
    Handle<Label> txt_RaidPass_Tier, txt_PassEventTime;
    Handle<NotificationDot> redNoti;
    Handle<SceneObject> effectExpIncrease;  ///< flies from the first of these to the second:
    Handle<SceneObject> go_RaidPassEXP, go_GroupPass_Icon;

protected:
    void OnShowComplete() override;

private:
    void Play(RaidBossManager_QV2::Payment payment);
    void ShowMe();
    void TakeTicketsBack();
    void ShowRaidBossInfo();
    void OnDownloadAction(const DownloadSceneActionEvent& event);
    void SetUp_RaidBossMissionInfo();
    void ShowStartButtons();
    void ShowBoss();
    Handle<Sprite> ScenePicture(const std::string& name) const;
    void SetupSweepButtonInfo();
    void SetSweepButtonState(SweepState state);
    void LayOutTicketButtons();
    void ShowEffectEXPIncrease();
    void UpdateTutorialHand();
    void UpdatePassGroup();
    void RunTutorial();

    float timeTutorial = 0;  ///< real time from which the hand may come
    Handle<TutorialHand> _tutorialHand;
    Tween effectExpIncreaseTween;
};

/// The room where players once met for a raid. It shows nothing.
class RaidBossRoomView : public View {
public:
    void Render() override {}
    void Show() override {}
    void Hide() override {}
};

}  // namespace QProject

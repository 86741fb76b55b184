#pragma once

#include "core/Game.h"
#include "data/Stored.h"
#include "engine/object/Component.h"
#include "engine/routine/Timers.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
class Span;
}  // namespace engine

namespace QProject {

class MissionInfoView;
enum class SEGMENT_ID : std::int32_t;

/// What the mission screen shows in the farm mode: the level, the day's plays, the membership, and for start
/// and sweep the one button each that the player can pay with.
class FarmLayout : public Component {
public:
    static constexpr Stored<bool> FirstOpen_FarmMode{"first_time_open_farm_mode", true};

    // Set in the template.
    Handle<Label> txt_CurMissionFarmMode, txt_RemainingTimeFarmMode, txt_RemainingHijackTicket;
    Handle<Label> txt_Fire, txt_FreeHijackRemaining, txt_FireAds, txt_Sweep, txt_SweepAds;
    Handle<Label> txtRemainTimeHijackMembership, txtBonusRewardHijack, txtRewardClaimable;
    Handle<SceneObject> go_NoServerTime, btn_NextFarmMode, btn_PrevFarmMode;
    Handle<SceneObject> buttons;  ///< holds all of the next two lines
    Handle<SceneObject> btnStart, btnStart_Ticket, btnStart_Ads, btn_OutOfAttemp;
    Handle<SceneObject> btnSweep, btnSweep_Ticket, btnSweep_Ads, btn_OutOfAttemp_Sweep, btnSweepLocked;
    Handle<SceneObject> btnHijackMembership, remainTimeHijackMembership;
    Handle<SceneObject> ticketHijackTopBar;  ///< hangs in the top bar while the farm is shown
    Handle<SceneObject> imgGlowHijack;       ///< runs over the membership's button

    void Fill();  ///< for the level that is shown; brings the plays of a new day first
    void ShowTickets(bool isShown);
    void RunTutorialFarmMode();

    // Its buttons.
    void OnClickSelect_FarmModeMission(int step);
    void OnStartClick();
    void OnStartClickByTicket();
    void OnStartClickByAds();
    void OnSweepClick();
    void OnSweepClickByAds();
    void OnClickBuyHijackMembership();
    void OnClickClosePopupBuyHijackMembership();
    void OnClickGetHijackTicket();

    void enabled() override;
    void disabled() override { glow.stop(); }
    void destroyed() override;
    void frame() override;

private:
    void CheckButtonSelect_FarmMode();
    void CheckButtonStart_FarmMode();
    void updateFarmModeRemainingTimeText();
    void ShowMembership();
    static void WatchAd(SEGMENT_ID place);
    static void ShowNotice(int text, bool hasCloseButton);

    Tween glow;
};

}  // namespace QProject

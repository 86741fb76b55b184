#pragma once

#include <optional>

#include "core/EventManager.h"
#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/routine/Routine.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "meta/wheels/WheelScreen.h"

namespace QProject {

class NotificationDot;

enum class LuckWheelAction : std::int32_t { SpinAfterAdsWatched };

/// Tells the event's wheel, on the bus of the screens.
struct LuckyWheelActionEvent : IEvent {
    explicit LuckyWheelActionEvent(std::string query);
    std::string QueryStr;
    LuckWheelAction ActionType;
};

/// The wheel of the short-time event. It doesn't turn: a frame runs over its ten slots, which all have the
/// same chance. A spin costs a ticket of the event or an ad.
class LuckyWheel : public WheelScreen {
public:
    static constexpr int MAX_ADS = 2;            ///< spins for an ad that it holds
    static constexpr int AdsSpinInterval = 120;  ///< minutes until one comes back

    static Handle<LuckyWheel> instance() { return sessionState<Run>().instance; }
    // Stored as they are set.
    static int RemainAdsToSpin();
    static void SetRemainAdsToSpin(int spins);
    static std::optional<Date> LastTimeRecoverAdsSpin();  ///< when the wait for the next one has begun
    static void SetLastTimeRecoverAdsSpin(const std::optional<Date>& time);

    // Set in the template.
    Handle<Label> txtNextAdsSpinAfter;
    Handle<Button> btnSpinTicket;
    Handle<Label> textTicketAmount;
    Handle<NotificationDot> notiDot;

    int curSlotIndex = -1;  ///< where the frame is

    void Spin(bool fromRewardedAds);
    void OnButtonWatchAds();
    void OnButtonTicket();
    void Dispatch(const LuckyWheelActionEvent& event);

    void created() override;
    void started() override;
    void frame() override;
    void destroyed() override;

private:
    struct Run {
        Handle<LuckyWheel> instance;
    };

    void RefillAdsSpins();
    void ShowButtons();
    static Routine RunFrame(Handle<LuckyWheel> wheel, int total);
    void MoveFrame();

    float beat = 1;  ///< the scale of buttons that call for a touch
};

}  // namespace QProject

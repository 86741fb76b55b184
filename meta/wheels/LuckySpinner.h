#pragma once

#include "core/Game.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/tween/TweenComponent.h"
#include "meta/wheels/WheelScreen.h"

namespace QProject {

class NotificationDot;
class QV2TutorialNode;

/// A wheel of eight prizes, turned for free, for a ticket or for an ad. A table fixes the result of certain
/// spins; the others go by the weights of the slots.
class LuckySpinner : public WheelScreen {
public:
    static Handle<LuckySpinner> Instance() {
        return sessionState<Run>().instance;
    }  ///< none while it is closed

    // Set in the template.
    Handle<SceneObject> wheel;
    Handle<SceneObject> groupButtons;
    Handle<Button> btnFreeSpin, btnTicketSpin;
    Handle<Label> lbRemainFree, lbTickets;
    Handle<Label> txtNextFreeSpinAfter;
    Handle<SceneObject> inactiveBackground, bannerRemoveAds, goNoServerTime;
    Handle<SceneObject> ticketCounter;  ///< waits in the top bar while the screen is open
    List<Handle<NotificationDot>> notiDots;
    List<Handle<QV2TutorialNode>> TutorialNodes;

    Handle<LuckySpinnerSlot> currentSpinnerSlot;  ///< of the last spin

    void Init();  ///< all slots anew
    void Spin(bool fromRewardedAds, bool fromTicket);

    // The buttons.
    void OnButtonFreeSpin();
    void OnButtonTicketSpin();
    void OnButtonWatchAds();
    void OnButtonRemoveAds();
    void OnButtonGetTicket();

    void started() override;
    void enabled() override;
    void frame() override;
    void Show() override;
    void Hide() override;
    void SetupHide() override;

private:
    struct Run {
        Handle<LuckySpinner> instance;
    };

    int PickSlot(bool isFree) const;
    float MapRotation(int slot) const;  ///< degrees to turn, so that it stops there
    void Pay(bool fromRewardedAds, bool fromTicket);
    void OnSpinCompleted(int slot);
    void ShowCountdown();
    Handle<Button> ShowButtons();  ///< answers the one that is shown
    void DrawAttention(bool draws);
    void TakeBackTicketCounter();

    Tween attention;
};

}  // namespace QProject

/*
 * Shows the count of new mails on the mail button and swings its picture in bursts while there are
 * any. The tween is built paused when the component starts. A count then sets the label and the
 * flag, and step() turns the swing on and off by real time until a count of zero ends it.
 */
#include "meta/mail/MailBoxIconStatus.h"

#include "core/EventManager.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "engine/base/Format.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Label.h"
#include "meta/mail/MailBoxController.h"
#include "ui/navigation/GUIActionEvent.h"
#include "ui/widgets/badges/IconNotificationCtrl.h"

namespace QProject {

void MailBoxIconStatus::started() {
    constexpr float kAngle = 10, kSecondsPerSwing = 0.075f, kDelay = 1;
    tween = tweenBetween(this, kAngle, -kAngle, kSecondsPerSwing,
                         [this](float angle) {
                             object().setLocalEulerAngles({0, 0, angle});
                         })
                .delay(kDelay)
                .loops(-1, Loop::BackAndForth)
                .pause();
    UpdateLabel("");
    MailBoxController::SetNewMailCounter();  // they were counted before the bar was there
}

void MailBoxIconStatus::SetNewMailCounter(int count) {
    constexpr float kFirstWiggle = 1.5f;
    if (count < 0) return;
    update_eff = count > 0;
    UpdateLabel(update_eff && isEnabled() ? std::to_string(count) : "");
    if (!update_eff) return ForceStopTween();
    if (isEnabled()) tween.resume();
    // The first phase is shorter than the later ones: with a count at second 0, step() pauses the
    // swing at about 1.5, resumes it at 4 and pauses it again at 6.5.
    next_update_eff = clock().realTime() + kFirstWiggle;
    GameDirector::Events().HandleEvent(
        GUIActionEvent(Query::Create("NewMail", {format("count={0}", count)})));
}

void MailBoxIconStatus::step() {
    constexpr float kSecondsPerTurn = 2.5f;
    if (!update_eff || clock().realTime() <= next_update_eff) return;
    next_update_eff = clock().realTime() + kSecondsPerTurn;
    tween.isPlaying() ? ForceStopTween() : tween.resume();
}

void MailBoxIconStatus::ForceStopTween() {
    tween.pause();
    // A paused tween leaves the picture at the angle it had reached, so it is set upright by hand.
    object().setLocalEulerAngles({});
}

void MailBoxIconStatus::UpdateLabel(const std::string& text) {
    if (newMailCounter) newMailCounter->setText(text);
    if (newMailCounterLb) newMailCounterLb->CheckShow(text);
}

DESCRIBE(MailBoxIconStatus, Component) {
    FIELDS(newMailCounter, newMailCounterLb);
}

}  // namespace QProject

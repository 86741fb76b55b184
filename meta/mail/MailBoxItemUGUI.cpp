/*
 * Draws one row of the mail list and reports a click on it. SetUp stores the shared mail and draws
 * it; Refresh reads that same mail again, so a changed status or claim shows only once it is
 * called. A click changes nothing here: it goes out as an event that the list's screen answers.
 */
#include "meta/mail/MailBoxItemUGUI.h"

#include "core/EventManager.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/object/Component.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "meta/mail/MailBoxData.h"
#include "meta/mail/MailBoxEvents.h"

namespace QProject {

void MailBoxItemUGUI::started() {
    _btn->clicked.add(this, &MailBoxItemUGUI::OnClick);
}

void MailBoxItemUGUI::SetUp(Shared<MailBoxData> mail) {
    _mail = mail;
    Refresh();
}

void MailBoxItemUGUI::Refresh() {
    constexpr int kTextJustNow = 102304, kTextDays = 102305, kTextHours = 102306;
    const bool isNew = _mail->status == MailBoxStatus::NEW;
    const bool hasRewards = !_mail->listRewardIds.empty();
    bg_new->setActive(isNew);
    go_new_message->setActive(isNew);
    // Exactly one of the four icons is on. Without rewards the read status decides, with rewards
    // the claim does, so a mail that was read but not claimed keeps its new reward icon.
    go_icon_new_mail->setActive(!hasRewards && isNew);
    go_icon_old_mail->setActive(!hasRewards && !isNew);
    go_icon_new_mail_reward->setActive(hasRewards && !_mail->isclaimreward);
    go_icon_old_mail_reward->setActive(hasRewards && _mail->isclaimreward);
    _rewardNoti->setActive(_mail->HasRewardToTake());

    const Span age = clock().now() - _mail->date.GetDate();
    // The largest whole unit wins: 50 hours count as 2 days and 5 hours stay hours, while 40
    // minutes, or a date ahead of the clock, give the text without a number.
    lbtime->setText(age.days() >= 1    ? QUtil::ParseString(kTextDays, age.days())
                    : age.hours() >= 1 ? QUtil::ParseString(kTextHours, age.hours())
                                       : QUtil::GetString(kTextJustNow));
    lbtittle->setText(_mail->tittle);
}

void MailBoxItemUGUI::OnClick() {
    SoundManager::PlayAudio2D(EffectID::ClickNormal);
    GameDirector::Events().HandleEvent(MailBoxUIActionEvent(
        Query::Create("MailSelectChange", {format("index={0}", object().siblingIndex())})));
}

DESCRIBE(MailBoxItemUGUI, Component) {
    FIELDS(bg_new, go_new_message, go_icon_new_mail, go_icon_old_mail, go_icon_new_mail_reward,
           go_icon_old_mail_reward);
    FIELDS(lbtime, lbtittle, go_outline, _rewardNoti, _btn);
}

}  // namespace QProject

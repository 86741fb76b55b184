/*
 * Shows the mail button by a check in every frame, and builds the tutorial that leads from that
 * button to the first mail, its claim button and the way back. The stored flag under
 * kMailFirstShow connects the two public questions: FirstShow reads it, and RunTutorial clears it.
 * UpdateActive doesn't start the tutorial itself.
 */
#include "flow/unlock/MailFlow.h"

#include <algorithm>
#include <string_view>

#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/mail/MailBoxView.h"
#include "meta/mail/MailContentItemUGUI.h"
#include "meta/offers/ServerConfigManager.h"
#include "tutorial/QV2TutorialNode.h"
#include "tutorial/QuickTutorial.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

namespace {

constexpr std::string_view kMailFirstShow = "first_time_unlock_mail";

}  // namespace

bool MailFlow::FirstShow() {
    constexpr int kLastVersionWithoutMail = 69;
    // The comparison is only the default while nothing is stored: version 70 gives true, version
    // 69 gives false.
    return Stored<bool>(kMailFirstShow, User().newUserVersion > kLastVersionWithoutMail);
}

void MailFlow::UpdateActive() {
    constexpr int kEarliest = 4;  // battles, whatever the table says
    // A table value of 2 is raised to 4, and 9 stays 9. It is read once here, so a changed table
    // counts only from the next UpdateActive.
    const int opensAt = std::max(ControlMapHelper::GetMissionUnlockByFunctionName("Mail"), kEarliest);
    // The server's switch is asked in each frame, so the button also disappears again when mails
    // are turned off.
    Watch([this, opensAt] {
        object().setActive(User().battleCompleted.Max() >= opensAt && ServerConfigManager::IsEnableMailBox());
    });
}

void MailFlow::RunTutorial() {
    constexpr int kTextMail = 102559;
    constexpr float kHandWidth = 75, kHandHeight = 140;
    constexpr const char* kLocation = "MAIL";
    // A function, so that the row is looked up when its step runs, after the mail button was
    // pointed at, and not while the chain is built. The same holds for claim.
    const auto firstMail = [] {
        const Handle<SceneObject> row = MailBoxView::Instance()->grid_mails->child(0);
        return QV2TutorialNode::On(*row);
    };
    const auto claim = [] {
        return QV2TutorialNode::On(MailBoxView::Instance()->mail_content->btnclaim->object());
    };
    Steps chain;
    chain.add(QuickTutorial::WaitForPlayer(ServerConfigManager::IsEnableMailBox)).add(WaitWorldMap());
    chain.add(QuickTutorial::ShowNPC(QUtil::GetString(kTextMail)))
        .add(QuickTutorial::TrackData(1, kLocation));
    chain.add(QuickTutorial::ShowNode(QV2TutorialNode::On(btnMail->object()), Anchor::Bottom, kHandWidth,
                                      kHandHeight, false));
    chain.add(QuickTutorial::TrackData(2, kLocation));
    chain.wait(nextFrame())
        .add(QuickTutorial::ShowNode(firstMail, false))
        .add(QuickTutorial::TrackData(3, kLocation));
    chain.wait(nextFrame()).add(QuickTutorial::ShowNode(claim, false));
    chain.call([] {
        MailBoxView::Instance()->TutorialHand()->PlayAnimY(TopPersistentHUD::Instance()->backBtn->object());
    });
    QuickTutorial::Push(chain, TutorialPriority::Mail);
    // Cleared as soon as the chain is queued, so FirstShow is false even before the tutorial has
    // played.
    Stored<bool>(kMailFirstShow).Set(false);
}

DESCRIBE(MailFlow, IconFlow) {
    FIELDS(btnMail);
    OPERATIONS(RunTutorial);
}

}  // namespace QProject

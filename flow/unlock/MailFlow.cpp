#include "flow/unlock/MailFlow.h"

#include <algorithm>
#include <string_view>

#include "data/Player.h"
#include "data/Stored.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/offers/ServerConfigManager.h"

namespace QProject {

namespace {

constexpr std::string_view kMailFirstShow = "first_time_unlock_mail";

}  // namespace

bool MailFlow::FirstShow() {
    constexpr int kLastVersionWithoutMail = 69;
    return Stored<bool>(kMailFirstShow, User().newUserVersion > kLastVersionWithoutMail);
}

void MailFlow::UpdateActive() {
    constexpr int kEarliest = 4;  // battles, whatever the table says
    const int opensAt = std::max(ControlMapHelper::GetMissionUnlockByFunctionName("Mail"), kEarliest);
    Watch([this, opensAt] {
        object().setActive(User().battleCompleted.Max() >= opensAt && ServerConfigManager::IsEnableMailBox());
    });
}

void MailFlow::RunTutorial() {
    UNBUILT("QuickTutorial.Push: the mailbox");
    Stored<bool>(kMailFirstShow).Set(false);
}

DESCRIBE(MailFlow, IconFlow) {
    FIELDS(btnMail);
    OPERATIONS(RunTutorial);
}

}  // namespace QProject

/*
 * Shows a ticket reward with its picture and amount, and a line on its use for the three kinds of
 * ticket that have such a text.
 */
#include "meta/liveops/panels/ELO_GeneralTicketInfo.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/liveops/panels/LiveReward.h"

namespace QProject {

namespace {

// Gives the id of a string, where 0 means that there is none. Init then hides the description, so
// that a text from an earlier ticket isn't left standing.
int TextAbout(ItemType ticket) {
    switch (ticket) {
        case ItemType::LUCKY_SPINNER_TICKET:
            return 102601;
        case ItemType::RAIDBOSS_TICKET:
            return 102599;
        case ItemType::HIJACK_TICKET:
            return 102597;
        default:
            return 0;
    }
}

}  // namespace

void ELO_GeneralTicketInfo::Init(const std::string& sprite, int amount, ItemType ticket) {
    LiveReward::ShowIcon(Icon, ticket, sprite);
    Number->setText(format("{0:N0}", amount));
    const int text = TextAbout(ticket);
    Des->object().setActive(text != 0);
    if (text != 0) Des->setText(QUtil::GetString(text));
}

DESCRIBE(ELO_GeneralTicketInfo, Component) {
    FIELDS(Icon, Number, Des);
}

}  // namespace QProject

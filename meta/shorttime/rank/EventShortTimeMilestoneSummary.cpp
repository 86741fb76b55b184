/*
 * Fills two labels from the event controller and the player's data. Nothing here watches for
 * changes, so Refresh has to be called again after either one changes.
 */
#include "meta/shorttime/rank/EventShortTimeMilestoneSummary.h"

#include "core/definitions/ESTForm.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "meta/shorttime/EventShortTimeController.h"

namespace QProject {

void EventShortTimeMilestoneSummary::Refresh() {
    const auto event = EventShortTimeController::Instance();
    // One flag picks both texts, so the pair stays consistent: current and total tokens, or the
    // mission text and the milestone count.
    const bool hasTokens = event->EventForm() == ESTForm::Tokens;
    text1->setText(hasTokens ? QUtil::GetStringFormatNum(User().EST_currentToken)
                             : event->GetMissionCompleteText());
    text2->setText(hasTokens ? QUtil::GetStringFormatNum(User().EST_totalToken)
                             : toText(event->GetMilestoneCount()));
}

DESCRIBE(EventShortTimeMilestoneSummary, Component) {
    FIELDS(text1, text2);
}

}  // namespace QProject

/*
 * Fills the two labels of the side mission notice once, at the start of the view; the first text
 * gets the unlock mission's number put into it, the second is shown as stored.
 */
#include "flow/battle/SideMissionView.h"

#include "core/definitions/QDefine.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "ui/navigation/View.h"

namespace QProject {

void SideMissionView::started() {
    constexpr int kTextFromMission = 5641, kTextWhatTheyAre = 5642;
    View::started();
    lockEndLessTxt1->setText(
        format(QUtil::GetString(kTextFromMission), QDefine::SIDE_MISSION_UNLOCK_MISSION));
    lockEndLessTxt2->setText(QUtil::GetString(kTextWhatTheyAre));
}

DESCRIBE(SideMissionView, View) {
    FIELDS(lockEndLessTxt1, lockEndLessTxt2);
}

}  // namespace QProject

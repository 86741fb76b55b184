/*
 * Adds to the common pass screen what sets two passes apart: the raid pass shows its remaining
 * time and leaves when that runs out, the daily pass has a season title and a popup with a tier's
 * detail.
 */
#include "meta/passes/screens/RaidPassView.h"

#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "meta/passes/screens/TimeLeft.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

Handle<RaidPassView> RaidPassView::Instance() {
    return world().first<RaidPassView>();
}

void RaidPassView::frame() {
    ShowTimeLeft(*txt_remaining_time, eventId);
    // Asked again from each frame, since Leave does nothing while a popup is open.
    if (PassSystem::RemainTime_RaidPass() < 1) Leave();
}

Handle<QuestPassView> QuestPassView::Instance() {
    return world().first<QuestPassView>();
}

void QuestPassView::PreRender() {
    constexpr int kTextPass = 102262;
    PassView::PreRender();
    // In season 4 the text is followed by S4.
    txt_Title->setText(format("{0} S{1}", QUtil::GetString(kTextPass), Data().seasonId));
}

void QuestPassView::ShowDetail(int tier) {
    GUIManager::ShowView("Popup_QuestPassRewardInfoView", With(tier));
}

DESCRIBE(RaidPassView, PassView) {}
DESCRIBE(QuestPassView, PassView) {
    FIELDS(txt_Title);
}

}  // namespace QProject

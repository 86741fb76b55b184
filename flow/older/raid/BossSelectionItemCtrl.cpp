/*
 * Shows one boss in a row and passes on clicks. Setup gives it its picture, place and lock and
 * leaves it unselected. A click on the plain item goes out as an event with its index, while the
 * older panel's item calls the panel directly, first to select the boss and then to move the row.
 */
#include "flow/older/raid/BossSelectionItemCtrl.h"

#include "config/raidboss/ConfigRaidboss.h"
#include "core/GameDirector.h"
#include "core/Query.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "flow/battle/RaidbossSelectionUIActionEvent.h"
#include "flow/older/raid/RaidbossSelectBossUI.h"
#include "ui/widgets/QImage.h"

namespace QProject {

void BossSelectionItemCtrl::Setup(const RaidbossBossRecord& boss, int place, bool isLocked) {
    bossImg->SetSpriteName(boss.smallPicName);
    index = place;
    // Has to come before SetActiveLockIcon, which reads it.
    isAvailble = !boss.IsCommingSoon();
    SetActiveLockIcon(isLocked);
    SetSelected(false);
}

void BossSelectionItemCtrl::SetActiveLockIcon(bool isLocked) {
    lockObj->setActive(isLocked || !isAvailble);
}

void BossSelectionItemCtrl::SetSelected(bool on) {
    selectedHighlight->setActive(on);
}

void BossSelectionItemCtrl::OnClick() {
    GameDirector::Events().HandleEvent(RaidbossSelectionUIActionEvent(
        RaidbossSelectionUIAction::BossClick, Query::Create("BossClick", {format("index={0}", index)})));
}

void BossSelectElementUI::OnClick() {
    pannel->OnClickItemShop(this, false);
    pannel->AdjustBarSliderByItem(this);
}

DESCRIBE(BossSelectionItemCtrl, Component) {
    FIELDS(selectedHighlight, lockObj, bossImg);
    OPERATIONS(OnClick);
}
DESCRIBE(BossSelectElementUI, BossSelectionItemCtrl) {}

}  // namespace QProject

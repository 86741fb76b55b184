/*
 * Shows the box level before and after an opening, with a row for each kind of box that compares
 * the two. ShowLevelUp() activates the object, zooms the content in and fills the rows, while
 * frame() counts down until the outer close button appears.
 */
#include "meta/boxes/BoxLevelUpInfo.h"

#include "core/GameDirector.h"
#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/tween/Tween.h"
#include "meta/gifts/BoxGachaManager.h"

namespace QProject {

void BoxLevelUpInfo::enabled() {
    timeActivate_Btn_CloseOuter = 1;
    content->setLocalScale({});
    btn_CloseOuter->setActive(false);
}

void BoxLevelUpInfo::frame() {
    timeActivate_Btn_CloseOuter -= clock().deltaTime();
    if (timeActivate_Btn_CloseOuter <= 0) btn_CloseOuter->setActive(true);
}

void BoxLevelUpInfo::ShowLevelUp(bool isShow) {
    // This comes before the zoom, since enabled() sets the content's scale to zero.
    object().setActive(isShow);
    if (!isShow) return;
    tweenScale(content, 1, kZoomSeconds);
    RefreshInfoBox();
}

void BoxLevelUpInfo::RefreshInfoBox() {
    const int before = BoxGachaManager::opening().prev_GachaLevel, now = BoxGachaManager::PlayerGachaLevel();
    txt_PrevLevel_Value->setText(toText(before));
    txt_CurretLevel_Value->setText(toText(now));
    int index = 0;
    for (const BoxType kind : PopUpBoxGacha_InfoItem::lst_BoxType) {
        // Rows are matched to kinds by position, so the template needs one for each entry of
        // lst_BoxType, in the same order.
        PopUpBoxGacha_InfoItem& row = *rows[index++];
        row.ShowChangeBox(row.SetInfo(kind, before, now));
    }
}

void BoxLevelUpInfo::OnClickClosePopUp() {
    GameDirector::PlayBtnSound();
    // Deactivated only after the zoom, or the closing would not be seen.
    tweenScale(content, 0, kZoomSeconds).onComplete([this] { object().setActive(false); });
}

DESCRIBE(BoxLevelUpInfo, Component) {
    FIELDS(content, btn_CloseOuter, txt_PrevLevel_Value, txt_CurretLevel_Value, rows);
    OPERATIONS(OnClickClosePopUp);
}

}  // namespace QProject

/*
 * Shows the prize just drawn and settles it when the player presses the button. The slot comes
 * from GoldenFortuneView, which has to stay alive beneath this popup.
 */
#include "meta/events/fortune/GoldenFortuneRewardView.h"

#include "config/events/ShortTimeEventTables.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/events/fortune/FortunePrize.h"
#include "meta/events/fortune/GoldenFortuneManager.h"
#include "meta/events/fortune/GoldenFortuneView.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

void GoldenFortuneRewardView::PreRender() {
    const auto slot = GoldenFortuneView::Instance()->GetCurConfigGoldenFortuneDetailRecord();
    FortunePrize::Show(FortunePrize::Of(*slot), slot->IconScale, Icon, Des);
    // Released again only in OnBtnSkipClick.
    GUIManager::BlockBack() = true;
}

void GoldenFortuneRewardView::OnBtnSkipClick() {
    // Back has to be free before CloseView, which itself leaves by BackHandle.
    GUIManager::BlockBack() = false;
    SoundManager::PlayAudio2D(EffectID::N_Back);
    // Set before closing and cleared after Settle. In between, GoldenFortuneView::IsOver answers
    // false, even if the event has just ended.
    GoldenFortuneManager::CUR_REWARD_TYPE() =
        GoldenFortuneView::Instance()->GetCurConfigGoldenFortuneDetailRecord()->Type;
    CloseView();
    LiveReward::Settle(Icon->object().position());
    GoldenFortuneManager::CUR_REWARD_TYPE() = ItemType::NONE;
}

void GoldenFortuneRewardView::CloseView() {
    GUIManager::BackHandle(ViewLayerType::Topmost);
}

DESCRIBE(GoldenFortuneRewardView, View) {
    FIELDS(Icon, Des);
    OPERATIONS(OnBtnSkipClick);
}

}  // namespace QProject

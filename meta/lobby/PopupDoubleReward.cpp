/*
 * Shows an offer whose panel zooms in while the session's flag is set. Both buttons end in one
 * closing step, which takes the popup out of the queue before its view goes.
 */
#include "meta/lobby/PopupDoubleReward.h"

#include <utility>

#include "config/shop/ShopBankCategoryType.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "meta/lobby/PopupMoves.h"
#include "meta/shop/ShopBankView.h"
#include "ui/dialogs/PopupController.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/View.h"

namespace QProject {

void PopupDoubleReward::created() {
    View::created();
    sessionState<Run>().instance = this;
}

void PopupDoubleReward::enabled() {
    PopupMoves::ZoomIn(overlay, Zoom());
}

void PopupDoubleReward::Close() {
    PopupController::Instance()->Pop(0);
    PopupMoves::Close("Popup_DoubleRewardView");
}

void PopupDoubleReward::OnButtonGetNowClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    Close();
    // Chosen before the view is shown, so that the category is in place when the shop opens.
    ShopBankView::select_ShopBankType() = ShopBankCategoryType::CASH;
    GUIManager::ShowView("Screen_ShopBankView");
}

void PopupDoubleReward::OnButtonCloseClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    // The flag is cleared as it is read: the first close shrinks the panel, later ones skip the
    // motion.
    std::exchange(Zoom(), false) ? PopupMoves::Shrink(overlay, Close) : Close();
}

DESCRIBE(PopupDoubleReward, View) {
    FIELDS(overlay);
    OPERATIONS(OnButtonGetNowClick, OnButtonCloseClick);
}

}  // namespace QProject

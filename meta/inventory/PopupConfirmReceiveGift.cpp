/*
 * Fills the popup from the reward in the UI state and then saves the game. A state without a
 * reward changes nothing and saves nothing. ShowGift can also be called directly by code that has
 * the reward in hand.
 */
#include "meta/inventory/PopupConfirmReceiveGift.h"

#include "config/ConfigManager.h"
#include "config/offers/ConfigBasicGamePack.h"
#include "config/quests/ConfigQuest.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/base/Numbers.h"
#include "engine/object/Describe.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "meta/daily/DailyGift.h"
#include "meta/inventory/FadingPopup.h"
#include "ui/navigation/GUIManager.h"
#include "ui/navigation/UIState.h"
#include "ui/navigation/state/PopupConfirmReceiveGiftData.h"

namespace QProject {

void PopupConfirmReceiveGift::Render(const Shared<UIState>& state) {
    if (const auto reward = state->PopupConfirmReceiveGiftData->Reward) ShowGift(*reward);
}

void PopupConfirmReceiveGift::ShowGift(const DailyBonusConfig& reward) {
    // Set on both branches, because the popup may have shown another type before.
    _amount->alignment =
        reward.type == DailyGift::kDiamond ? TextAlignment::MiddleCenter : TextAlignment::MiddleLeft;
    _amount->setText(std::to_string(reward.num));
    // The packs are keyed by a byte, hence the conversion. Without a pack, or with text id 0, the
    // description is emptied so that no earlier gift's text stays.
    const auto pack = Tables().configBasicGamePack()->GetConfigByTypeA(toByte(reward.type));
    _description->setText(pack && pack->idText != 0 ? QUtil::GetString(pack->idText) : "");
    GUIManager::GetCDNImage(_icon, "AllUI1", reward.icon, true);
    QSystem::instance()->SaveGame();
}

DESCRIBE(PopupConfirmReceiveGift, FadingPopup) {
    FIELDS(_amount, _description, _icon);
}

}  // namespace QProject

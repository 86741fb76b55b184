/*
 * Runs the lobby before a raid with bots: it holds back the countdown until the guns' pictures
 * have finished loading and the drone is ready, then lends guns and lets the base class count
 * down.
 */
#include "flow/older/raid/ControlBotPlayerInfoNew.h"

#include <algorithm>

#include "battle/player/RaidbossPlayerInfo.h"
#include "engine/object/Describe.h"
#include "flow/older/preparation/BattlePreparationView.h"
#include "meta/inventory/GunStarItem.h"
#include "services/platform/BackHWUGUI.h"

namespace QProject {

bool ControlBotPlayerInfoNew::CheckAllSkinAvailable() const {
    return std::ranges::all_of(elements, [](const auto& place) { return place->IsIconAvailable(); });
}

bool ControlBotPlayerInfoNew::CheckAllSkinDownloaded() const {
    return std::ranges::all_of(elements, [](const auto& place) { return place->HasDoneDownload(); });
}

Routine ControlBotPlayerInfoNew::ShowSync() {
    BattlePreparationView::CheckDroneUI();
    co_await ControlBotPlayerInfo::ShowSync();
}

Routine ControlBotPlayerInfoNew::CountDown() {
    constexpr float kBetweenLooks = 0.1f;
    do {
        co_await seconds(kBetweenLooks);
    } while (!CheckAllSkinDownloaded() || !BattlePreparationView::IsDroneReady());
    // The downloads are over by now, so a place still without a picture won't get one by waiting.
    // Before the loop it might only have been late.
    LendGuns();
    co_await ControlBotPlayerInfo::CountDown();
    BackHWUGUI::isEnabled() = true;
}

void ControlBotPlayerInfoNew::LendGuns() {
    const Shared<RaidbossPlayerInfo> own = RaidbossPlayerInfo::Of(0);
    for (int i = 0; own && i < elements.size(); ++i) {
        const Shared<RaidbossPlayerInfo> bot = RaidbossPlayerInfo::Of(elementIndexs[i]);
        // Bots whose gun has its picture keep it. With no info for player 0 the loop doesn't run
        // at all.
        if (!bot || elements[i]->IsIconAvailable()) continue;
        bot->mainGunId = own->mainGunId;
        bot->gundLv = own->gundLv;
        bot->skinId = own->skinId;
    }
}

DESCRIBE(BotPlayerInfoElementNew, BotPlayerInfoElement) {}
DESCRIBE(ControlBotPlayerInfoNew, ControlBotPlayerInfo) {}

}  // namespace QProject

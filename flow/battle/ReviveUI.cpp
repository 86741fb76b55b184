#include "flow/battle/ReviveUI.h"

#include "battle/hud/raid/ReviveRaidbossUI.h"
#include "battle/player/PlayerController.h"
#include "battle/player/RaidbossPlayerInfo.h"
#include "core/definitions/TradeFeature.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "meta/offers/ServerConfigManager.h"
#include "ui/older/QMessageBox.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void ReviveUI::started() {
    raidbossUI->UpdatePrice(QUtil::GetStringFormatNum(ServerConfigManager::battleRespawnPrice()));
}

void ReviveUI::frame() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    const Shared<RaidbossPlayerInfo> info = RaidbossPlayerInfo::Of(0);
    if (isRaidbossPause || !player || !player->AlreadyDead() || !info || info->RespawnTime <= 0) return;
    const float left = player->respawnCountdownTime;
    raidbossUI->UpdateCountdown(toText(int(left) + 1), left / info->RespawnTime);
}

void ReviveUI::OkClick() {
    constexpr int kTextTitle = 5262, kTextNoGold = 8003;
    constexpr int price = ServerConfigManager::battleRespawnPrice();
    QSystem& system = *QSystem::instance();
    const Handle<PlayerController> player = system.state.player;
    if (!player || !player->AlreadyDead() || system.IsGameEnd()) return;
    if (User().payMoney < price) {
        return QMessageBox::Show(QMessageType::OKBtnOnly, QUtil::GetString(kTextTitle),
                                 QUtil::GetString(kTextNoGold), QMessageBox::Hide);
    }
    system.AddPayMoney(-price, TradeFeature::Respawn);
    reviveCounter += 1;
    player->Respawn(true);
}

void ReviveUI::SurrenderClick() {
    constexpr int kTextSurrender = 8028;
    QMessageBox::Show(QMessageType::Question, "Confirm", QUtil::GetString(kTextSurrender),
                      RaidBossController::Surrender, QMessageBox::Hide);
}

DESCRIBE(ReviveUI, Component) {
    FIELDS(raidbossUI);
    OPERATIONS(OkClick, SurrenderClick, BackClick);
}

}  // namespace QProject

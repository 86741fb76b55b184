/*
 * Shows an error over a battle and leaves the battle when the player closes it. ShowMe decides
 * whether the connection was lost, and BtnCancel relies on that flag later.
 */
#include "ui/dialogs/DialogError.h"

#include "battle/Gameplay.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/ui/Label.h"
#include "zombies/bosses/RaidBossController.h"

namespace QProject {

void DialogError::ShowMe(const std::string& title, const std::string& content) {
    constexpr int kTextDisconnected = 8034;
    object().setLocalPosition({});
    object().setActive(true);
    titleLb->setText(title);
    connentLb->setText(content);
    // The title alone tells a lost connection, so callers must pass exactly the string that QUtil
    // returns for this id.
    isDisconnect = title == QUtil::GetString(kTextDisconnected);
    const Handle<Gameplay> battle = Gameplay::instance();
    if (isDisconnect && battle) battle->FreezeBattle();
}

void DialogError::BtnCancel() {
    QSystem& system = *QSystem::instance();
    // Surrender comes before the state changes, while the mission is still a raid boss one.
    if (isDisconnect && system.missiontype() == MissionType::RaidBoss) RaidBossController::Surrender();
    system.SwitchState(GameState::GAME_STATE_ACTION_PHRASE);
    HideMe();
}

DESCRIBE(DialogError, Component) {
    FIELDS(titleLb, connentLb);
    OPERATIONS(BtnCancel);
}

}  // namespace QProject

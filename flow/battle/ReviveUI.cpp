#include "flow/battle/ReviveUI.h"

#include <utility>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Files.h"
#include "engine/object/SceneObject.h"
#include "ui/navigation/GUIManager.h"
#include "ui/shells/Shells.h"

namespace QProject {

namespace {

constexpr std::string_view kPopup = "Popup_ReviveView";

bool HasPopup() {
    const Shell* const shell = Shells::Find(kPopup);
    return shell && GUIManager::Instance() &&
           engine::fileExists(engine::contentFolder() + "/" + shell->Path() + ".template.json");
}

}  // namespace

void ReviveUI::Ask(Question question) {
    engine::sessionState<Flags>().question = std::move(question);
    if (!HasPopup()) return GiveUp();
    GUIManager::ShowView(kPopup);
    QSystem::instance()->SwitchState(GameState::GAME_STATE_IGM);
    QSystem::instance()->PauseGame();
}

void ReviveUI::Answer(std::function<void()> Question::*answer) {
    const Question question = std::exchange(engine::sessionState<Flags>().question, {});
    if (question.*answer) (question.*answer)();
}

}  // namespace QProject

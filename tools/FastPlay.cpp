#include "tools/FastPlay.h"

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "data/UserData.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextField.h"
#include "tools/console/ConsoleCommand.h"
#include "ui/widgets/layout/DraggableButton.h"

namespace QProject {

namespace {

std::string PlayersFacts() {
    QSystem& system = *QSystem::instance();
    UserData& user = system.userData;
    return format(
        "data version {0}\nhighest mission won {1}\ncountry {2}\nday {3} since the first start\n"
        "{4}, spent {5}, {6} on average, last {7} days ago\n",
        user.newUserVersion, user.BattleCompletedVal().Max(), system.features.countryAutoDetect,
        system.InstallDay(), system.IsFreeUser() ? "FreeUser" : "PayingUser", user.purchasedmoney,
        system.AveragePaidAmount(), system.LastPurchasedDay());
}

/// A bare number chooses the battle to play next.
std::string ForceMission(const std::string& word) {
    FastPlay::misID() = 0;
    int mission = 0;
    if (!tryParse(word, mission)) return "Command not found! (" + word + ")";
    if (mission <= 0) return " Remove force mission ";
    FastPlay::misID() = mission;
    PlayerPrefs::SetInt("saveMission", mission);
    return format(" Force mission {0}", mission);
}

}  // namespace

void FastPlay::Install() {
    if (!isWanted()) return;
    const Handle<SceneObject> console = world().copy(load<SceneObject>("Tools/Console"));
    if (console) world().keepAcrossScenes(*console);
}

void FastPlay::started() {
    if (!QSystem::instance()->state.isUseCheat) return destroy(&object());
    inputTxt->submitted.add(Handle<Object>(this), [this](const std::string&) { SubmitCheatCommand(); });
    goFunctions->setActive(false);
    lbShowHide->setText("Show Cheats");
}

void FastPlay::frame() {
    if (!input().wentDown(Key::F1)) return;
    ShowHide();
    if (inputTxt->object().isActive()) inputTxt->open();
}

void FastPlay::ShowHide() {
    if (dragShowHide && dragShowHide->IsMoving()) return;
    const bool isOpen = !goFunctions->isActiveSelf();
    goFunctions->setActive(isOpen);
    lbShowHide->setText(isOpen ? "Hide Cheats" : "Show Cheats");
    if (isOpen) infoTextView->setText(PlayersFacts());
}

void FastPlay::SubmitCheatCommand() {
    const std::string line = inputTxt->text();
    if (line.empty()) return commandRespStatus->setText("Need input command!");
    const std::string reply = HandleCheatCommand(split(line, ' '));
    if (!reply.empty()) commandRespStatus->setText(commandRespStatus->text() + reply + "\n");
    inputTxt->setText("");
    ShowHide();
}

std::string FastPlay::HandleCheatCommand(const List<std::string>& words) {
    const ConsoleCommand* command = ConsoleCommand::find(words.first());
    return command ? command->run(words) : ForceMission(words.first());
}

DESCRIBE(FastPlay, Component) {
    FIELDS(goFunctions, lbShowHide, infoTextView, commandRespStatus, inputTxt, dragShowHide);
    OPERATIONS(ShowHide);
}

}  // namespace QProject

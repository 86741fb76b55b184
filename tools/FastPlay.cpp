/*
 * Runs the developer console, from the typed line to the reply on the screen. Install copies the
 * console into the world when the run asks for it, started connects its parts, and frame watches
 * the keys. SubmitCheatCommand splits the line at spaces and gives the words first to
 * HandleCheatCommand, which tries an unknown first word as a battle number, and then to the
 * listeners of CheatHandler. The choices made here live in session-wide switches, so other code
 * can read them without a console.
 */
#include "tools/FastPlay.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/assets/Assets.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextField.h"
#include "tools/console/ConsoleCommand.h"
#include "tools/harness/LevelDesignPanel.h"
#include "ui/widgets/layout/DraggableButton.h"

namespace QProject {

namespace {

/// A bare number chooses the battle to play next.
std::string ForceMission(const std::string& word) {
    // The old choice is cleared before the word is read, so 0 or a negative number simply leaves
    // none. With "12", misID becomes 12 and is stored in the settings as well.
    FastPlay::misID() = 0;
    int mission = 0;
    if (!tryParse(word, mission)) return "Command not found! (" + word + ")";
    if (mission <= 0) return " Remove force mission ";
    FastPlay::misID() = mission;
    PlayerPrefs::SetInt(FastPlay::CheatSaveMission, mission);
    return format(" Force mission {0}", mission);
}

}  // namespace

void FastPlay::Install() {
    if (!isWanted()) return;
    const Handle<SceneObject> console = world().copy(load<SceneObject>("Tools/Console"));
    // Without this the console would go away with the scene it was copied into.
    if (console) world().keepAcrossScenes(*console);
    LevelDesignPanel::Install();
}

Handle<FastPlay> FastPlay::instance() {
    return world().first<FastPlay>();
}

void FastPlay::started() {
    if (!goFastPlay) return object().setActive(false);
    if (!QSystem::instance()->state.isUseCheat) return destroy(goFastPlay);
    QSystem::instance()->state.listSkillCheat =
        split(PlayerPrefs::GetString(CheatPref), ';', EmptyPieces::Drop);
    // If connecting the parts throws, the console is switched off with a warning and the game
    // carries on without it.
    try {
        inputTxt->submitted.add(Handle<Object>(this), [this](const std::string&) { InputSubmit(); });
        // This is a toggle, so the console starts in the opposite of the state that goFunctions
        // has in its template.
        ShowHide();
        CheatHandler.add(HandleCheat);
        toggleSaveMission->object().setActive(false);
    } catch (const std::exception& error) {
        log::warning(std::string("The console can't start: ") + error.what());
        object().setActive(false);
    }
}

void FastPlay::frame() {
    if (input().wentDown(Key::F1)) {
        ShowHide();
        if (inputTxt->object().isActive()) inputTxt->open();
    }
    const bool isEntered = input().wentDown(Key::Enter) || input().wentDown(Key::KeypadEnter);
    // Covers Enter while the field is closed but still holds text. An open field reports its line
    // through the submitted event connected in started.
    if (isEntered && !inputTxt->isOpen() && !inputTxt->text().empty()) SubmitCheatCommand();
}

void FastPlay::ShowHide() {
    // A button that is being dragged must not open or close the console as well.
    if (!goFunctions || (dragShowHide && dragShowHide->IsMoving())) return;
    // The new state comes from goFunctions itself and is then given to all three parts, which
    // brings them back in step if one was switched separately.
    isActiveUICheat = !goFunctions->isActiveSelf();
    for (const Handle<SceneObject>& part : {goFunctions, goCommands, MAPHUDFPS}) {
        if (part) part->setActive(isActiveUICheat);
    }
    lbShowHide->setText(isActiveUICheat ? "Hide Cheats" : "Show Cheats");
    LevelDesignPanel::SetButtonShown(!isActiveUICheat);
    if (isActiveUICheat) ShowFacts();
}

void FastPlay::ShowFacts() {
    infoTextView->setText(Facts());
    // The layout has to run before preferredHeight() is read, so that the scroll area gets the
    // height of the new text.
    canvases().layOut();
    scrollRect->content->setExtraSize({0, infoTextView->preferredHeight()});
}

void FastPlay::SubmitCheatCommand() {
    const std::string line = inputTxt->text();
    if (line.empty()) return commandRespStatus->setText("Need input command!");
    const Words words = split(line, ' ');
    const std::string reply = HandleCheatCommand(words);
    if (!reply.empty()) commandRespStatus->setText(commandRespStatus->text() + reply + "\n");
    // Listeners get the words whether or not a command was found, and only after it has run.
    CheatHandler.raise(words);
    inputTxt->setText("");
    // ShowHide toggles; without the check it would open a console that the command has just
    // closed.
    if (isActiveUICheat) ShowHide();  // unless the command has closed it
}

void FastPlay::HandleCheat(const Words& words) {
    // What these did to the counters of kills is gone with the counters.
    static const OrderedMap<std::string, void (*)()> CheatFunctions;
    // The plus sign turns each lambda into the plain function pointer that the map stores.
    static const OrderedMap<std::string, void (*)(const std::string&)> CheatFunctionWithOneParram = {
        {"-unlockKillTrakForSkin", +[](const std::string&) {}},
        {"-setKillTrakStartDate", +[](const std::string&) {}}};
    static const OrderedMap<std::string, void (*)(const Words&)> CheatFunctionWithParrams = {
        {"-updateKillTrakCount", +[](const Words&) {}}};

    if (words.empty()) return;
    if (const auto* plain = CheatFunctions.find(words[0])) return (*plain)();
    // The count includes the command itself: one argument means exactly two words, several mean at
    // least three. Any other count is passed over without a reply.
    if (const auto* one = CheatFunctionWithOneParram.find(words[0]); one && words.size() == 2)
        return (*one)(words[1]);
    if (const auto* many = CheatFunctionWithParrams.find(words[0]); many && words.size() > 2) (*many)(words);
}

void FastPlay::ShowReply(const std::string& reply) {
    if (const Handle<FastPlay> console = instance()) console->commandRespStatus->setText(reply);
}

std::string FastPlay::HandleCheatCommand(const List<std::string>& words) {
    if (!QSystem::instance()->state.isUseCheat) return {};
    const ConsoleCommand* command = ConsoleCommand::find(words.first());
    return command ? command->run(words) : ForceMission(words.first());
}

DESCRIBE(FastPlay, Component) {
    FIELDS(goFastPlay, goFunctions, goCommands, MAPHUDFPS, fpsMonitorPrefab, lbShowHide, infoTextView);
    FIELDS(commandRespStatus, scrollRect, inputTxt, toggleSaveMission, dragShowHide);
    OPERATIONS(ShowHide, InputSubmit, ExportData, SaveMissionToggle, SwitchAutoPlay,
               UpdateSignalGunOverHeatCheat, ClearAllData);
    OPERATIONS(SetMission, ShowRatingGame);
}

}  // namespace QProject

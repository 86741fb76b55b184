/*
 * Answers the console commands that alter battles: the starting wave, health, odds of winning, gun
 * bonuses, skills, time scale and the like. A handler gets the words of the line, with its
 * arguments from index 1 on, and returns the reply. Most of them change no battle directly but
 * leave a value in the shared system state, the features or a setting for other code to read. The
 * table at the end ties the command names to the handlers.
 */
#include "battle/hud/MainUIEvent.h"
#include "config/progression/ConfigRankUp.h"
#include "core/system/BattleDownloads.h"
#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "data/PlayerPrefs.h"
#include "engine/assets/Bundles.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/time/Clock.h"
#include "flow/map/ControlMapHelper.h"
#include "tools/FastPlay.h"
#include "tools/console/ConsoleCommand.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

namespace {

std::string SetEndlessWave(const ConsoleWords& words) {
    constexpr int kWavesOfAStage = 5;
    const std::optional<int> wave = Required(words, 1);
    if (!wave) return {};
    // Whole division rounds down to the start of a stage: 13 gives 10, and the reply says 11, as
    // waves are told from 1; 4 gives 0 and the reply 1.
    const int first = QSystem::instance()->state.endlessOffsetWave = *wave / kWavesOfAStage * kWavesOfAStage;
    return format("Endless will start from wave :{0}", first + 1);
}

std::string SetHealth(const ConsoleWords& words) {
    const std::optional<int> health = Required(words, 1);
    return health ? format("set player hp {0}", QSystem::instance()->state.cheatHp = *health) : "";
}

std::string LimitWinRate(const ConsoleWords& words) {
    // Exactly one argument is accepted; 0 switches the limit off and any other number on.
    const std::optional<int> isOn = words.size() == 2 ? Required(words, 1) : std::nullopt;
    if (!isOn) return "Set limit win rate fail!";
    ConfigLimitWinRate::SetEnable(*isOn != 0);
    return "Set limit win rate success!";
}

/// "off", the damage alone, or "damage/fire rate/clip/critical/penetration/accuracy".
std::string SetGunBonus(const ConsoleWords& words) {
    constexpr int kValues = 6, kClip = 2, kPenetration = 4;
    List<float>& kept = QSystem::instance()->features.cheatGunBonus;
    if (words[1] == "off") {
        kept.clear();
        return "Turn off gun bonus cheat";
    }
    const ConsoleWords parts = split(words[1], '/');
    if (parts.size() != 1 && parts.size() != kValues)
        return format("Wrong param. Only {0} inputs. Need 6 inputs!", parts.size());
    // Works on a copy, so a bad value further on leaves the kept bonus untouched. Beginning with
    // the kept values lets a lone damage leave the other five alone: 1/2/3/4/5/6 and then "9" give
    // 9/2/3/4/5/6.
    List<float> bonus = kept.empty() ? List<float>{0, 0, 0, 0, 0, 0} : kept;
    for (int i = 0; i < parts.size(); ++i) {
        const bool mustBeWhole = i == kClip || i == kPenetration;
        // Clip and penetration are read as fractions like the rest, but must also pass as whole
        // numbers: 2.5 is refused there.
        if (!tryParse(parts[i], bonus[i]) || (mustBeWhole && !Required(parts, i)))
            return "Wrong param. Some value is not float!";
    }
    kept = bonus;
    return format("Dmg: {0}, Firerate: {1}, Clipsize: {2}, Crit: {3}, Pen: {4}, Acc: {5}", bonus[0], bonus[1],
                  bonus[2], bonus[3], bonus[4], bonus[5]);
}

/// Each name stands after a ";". Whole names are compared: "Spear" is not a part of "SpearRain".
void StoreSkill(const std::string& name, bool isOn) {
    // The text begins with ";", so splitting yields an empty first piece, which is dropped.
    ConsoleWords names = split(PlayerPrefs::GetString(FastPlay::CheatPref), ';', EmptyPieces::Drop);
    // Removing first, even when switching on, keeps a name from being stored twice.
    names.remove(name);
    if (isOn) names.add(name);
    std::string text;
    for (const std::string& one : names) text += ";" + one;
    PlayerPrefs::SetString(FastPlay::CheatPref, text);
}

std::string SwitchSkill(const ConsoleWords& words) {
    // The word need only contain "on" or "off", and the skill's name must follow as the third
    // word.
    const bool isOn = words.size() > 2 && words[1].find("on") != std::string::npos;
    const bool isOff = words.size() > 2 && words[1].find("off") != std::string::npos;
    if (!isOn && !isOff) return "Fail! Wrong params!";
    const std::string name = replaceAll(words[2], "\n", "");
    QSystem& system = *QSystem::instance();
    List<std::string>& listed = system.state.listSkillCheat;
    // True when the skill is already in the wanted state, on or off; then nothing is stored and
    // the reply is empty.
    if (listed.contains(name) == isOn) return {};
    // The preference keeps the choice, while `listSkillCheat` is the live list. Both have to
    // change together.
    StoreSkill(name, isOn);
    if (!isOn) {
        listed.remove(name);
        return name + " is OFF";
    }
    listed.add(name);
    const Handle<FastPlay> console = FastPlay::instance();
    // The download is only started, with a callback that does nothing, so "is ON" may be answered
    // before the bundle is there. Without a console there is no object to pass along, and it is
    // left out.
    if (console && !bundles().isCached(name + ".qvobj"))
        system.battleDownloads.DownloadBundles(console->object(), {name + ".qvobj"}, [](bool) {});
    return name + " is ON";
}

std::string SetTimeScale(const ConsoleWords& words) {
    const std::optional<float> scale = Required<float>(words, 1);
    if (!scale) return {};
    // At 0 the HUD's battle figures stand still as well, since CountBattle() skips such samples.
    clock().setTimeScale(*scale);
    return format("Set timescale {0}", *scale);
}

std::string OpenGunPanel(const ConsoleWords&) {
    if (!MainUIEvent::instance()) return "Please active gun panel in gameplay";
    MainUIEvent::instance()->LoadSelectGunPanel();
    return {};
}

std::string SetPoolSize(const ConsoleWords& words) {
    if (words.size() < 2) return {};
    RovivuPoolManager::PoolSize() = Strict(words, 1);
    return "Change zombie pool size = " + words[1];
}

std::string OpenRoomMission(const ConsoleWords&) {
    ControlMapHelper::Tell(ControlMapAction::OpenARMission);
    return "The next battle is in your own room";
}

// Two names may share a handler, as "-endless" and "-e" do. A new command needs its function above
// and an entry here.
const RegisterCommands kBattleCommands = {
    {"-endless", SetEndlessWave}, {"-e", SetEndlessWave},      {"-hp", SetHealth},
    {"-limitwin", LimitWinRate},  {"-gunbonus", SetGunBonus},  {"-skill", SwitchSkill},
    {"-timescale", SetTimeScale}, {"-gunpanel", OpenGunPanel}, {"-rovivu_pool_size", SetPoolSize},
    {"-ar", OpenRoomMission}};

}  // namespace

}  // namespace QProject

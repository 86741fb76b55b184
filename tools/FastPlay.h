#pragma once

#include <functional>
#include <optional>

#include "core/Game.h"
#include "engine/base/Event.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class Label;
class ScrollView;
class TextField;
class Toggle;
}  // namespace engine

namespace QProject {

class DraggableButton;

/// The developer console: a line for commands (see tools/console/), their replies, and what the game knows of
/// its player. It exists only in developer mode, `./play --console`. F1 opens it.
class FastPlay : public Component {
public:
    // --- Switches that other parts ask for ----------------------------------------------------------------

    static bool& isWanted() { return sessionState<Switches>().isWanted; }  ///< this run is a developer's
    /// Tables come from the shipped files only, whatever bundles hold.
    static bool& localConfig() { return sessionState<Switches>().localConfig; }

    static int& misID() { return sessionState<Switches>().misID; }  ///< battle to play; 0: no choice

    // In developer mode only: how skills of skins come, and shots without thickness.
    static bool& IsCheatSkin() { return sessionState<Switches>().cheatSkin; }
    static float& CheatSkinPercent() { return sessionState<Switches>().cheatSkinPercent; }
    static bool& IsCheatSkillDelay() { return sessionState<Switches>().cheatSkillDelay; }
    static float& CheatSkillDelay() { return sessionState<Switches>().skillDelay; }
    static bool& IsCheatRaycast() { return sessionState<Switches>().cheatRaycast; }
    static bool& IsCheatDamage() { return sessionState<Switches>().cheatDamage; }  ///< every hit kills
    static bool& _isSkipRWAds() { return sessionState<Switches>().skipsAds; }  ///< rewards come without them
    static bool IsSkipRWAds() { return _isSkipRWAds(); }
    static constexpr bool isGunTrial() { return false; }
    static bool& UnhideSkin() { return sessionState<Switches>().unhideSkin; }  ///< in the gun shop
    /// The offer by campaign. -1: as usual, 0: none, 1: check the rules, else: leave it.
    static int& segmentLtvCheatType() { return sessionState<Switches>().segmentLtvCheatType; }
    static void SourceSinkUILogger(std::string_view /*line*/) {}  ///< money gained and spent; no longer shown

    // --- The console --------------------------------------------------------------------------------------

    // Keys of the settings.
    static constexpr const char* CheatPref = "cheatskill";
    static constexpr const char* CheatSaveMission = "saveMission";
    static constexpr const char* CheatLocalConfig = "cheatLocalResource";
    static constexpr const char* LocalTestIdKey = "Local_Test_Id";

    using Words = List<std::string>;

    // Authored.
    Handle<SceneObject> goFastPlay;  ///< the whole console
    Handle<SceneObject> goFunctions,
        goCommands;                 ///< shown while it is open: facts and buttons, line and replies
    Handle<SceneObject> MAPHUDFPS;  ///< shown with them, if there is one
    Handle<SceneObject> fpsMonitorPrefab;
    Handle<Label> lbShowHide, infoTextView, commandRespStatus;
    Handle<ScrollView> scrollRect;  ///< of the facts
    Handle<TextField> inputTxt;
    Handle<Toggle> toggleSaveMission;
    Handle<DraggableButton> dragShowHide;

    Handle<SceneObject> fpsMonitor;  ///< made from its template by a command
    bool isActiveUICheat = false;    ///< it is open
    std::optional<bool> SaveMissionCheat;
    bool _isAllowLocalLogSourceSink = false;
    int segmentLtvCPIPack = 1, segmentLtvDolphinPack = 4;
    Event<Words> CheatHandler;  ///< hears every line after its command has run

    static Handle<FastPlay> instance();  ///< none outside of developer mode
    /// For the whole run, when this one is a developer's.
    static void Install();
    void ShowHide();
    void InputSubmit() { SubmitCheatCommand(); }
    void SubmitCheatCommand();  ///< what the line says
    /// Answers the reply. Throws when an argument is missing, or isn't the number that it must be.
    static std::string HandleCheatCommand(const Words& words);
    static void ShowReply(const std::string& reply);  ///< of a server, in place of all others
    static void HandleCheat(const Words& words);      ///< the words of the second stage

    // --- For its buttons and commands (console/Actions.cpp) -----------------------------------------------

    static std::string ResetGunId(int gunId, int level);
    static std::string GetPaymentLog();
    static std::string ChangeLanguage(std::string_view code);  ///< empty: the next one
    static std::string AutoPlayClick(bool isOn);
    static std::string GetLocalTestId();
    void ExportData();
    void SaveMissionToggle();
    void SwitchAutoPlay();
    void UpdateSignalGunOverHeatCheat();
    void ClearAllData();
    void SetMission(int mission) { misID() = mission; }
    void ShowRatingGame();  ///< offers to send sample data of a campaign
    static Routine DowndloadStr(std::string url, std::function<void(const std::string&)> callback);

    void started() override;
    void frame() override;

private:
    void ShowFacts();
    static std::string Facts();  ///< console/Facts.cpp

    struct Switches {
        bool isWanted = false;
        bool unhideSkin = false;
        bool localConfig = false;
        int misID = 0;
        bool cheatSkin = false;
        float cheatSkinPercent = 100;
        bool cheatSkillDelay = false;
        float skillDelay = 2;
        bool cheatRaycast = false;
        int segmentLtvCheatType = -1;
        bool cheatDamage = false;
        bool skipsAds = false;
    };
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace engine {
class Label;
class TextField;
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
    static bool& UnhideSkin() { return sessionState<Switches>().unhideSkin; }  ///< in the gun shop
    /// The offer by campaign. -1: as usual, 0: none, 1: check the rules, else: leave it.
    static int& segmentLtvCheatType() { return sessionState<Switches>().segmentLtvCheatType; }
    static void SourceSinkUILogger(std::string_view /*line*/) {}  ///< money gained and spent; no longer shown

    // --- The console --------------------------------------------------------------------------------------

    // Authored.
    Handle<SceneObject> goFunctions;  ///< all that is shown while it is open
    Handle<Label> lbShowHide, infoTextView, commandRespStatus;
    Handle<TextField> inputTxt;
    Handle<DraggableButton> dragShowHide;

    /// For the whole run, when this one is a developer's.
    static void Install();
    void ShowHide();
    void SubmitCheatCommand();  ///< what the line says
    static std::string HandleCheatCommand(const List<std::string>& words);

    void started() override;
    void frame() override;

private:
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
    };
};

}  // namespace QProject

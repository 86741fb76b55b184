#pragma once

#include <cstdint>

#include "core/EmptyOperations.h"
#include "core/Game.h"

namespace engine {
class Pool;
class SceneObject;
}  // namespace engine

namespace QProject {

class TutorialNode;
class TutorialNodeOB;

/// What the older tutorial of nodes shares (`tutorial/nodes/`), and the flags by which the game knows that
/// one is shown. Screens register their nodes, but no flow shows one at present.
class QTutorialManager : public empty::OfQTutorialManager {
public:
    enum class TutorialType : std::int32_t { FirstGameAll = 0, FirstGameOld = 1, FirstGameNew = 2 };
    using Nodes = OrderedMap<int, Handle<TutorialNode>>;  ///< by their step

    // Of the first table, the second, and that of the sniper.
    static Nodes& nodes() { return Running().nodes[0]; }
    static Nodes& nodes2() { return Running().nodes[1]; }
    static Nodes& nodes3() { return Running().nodes[2]; }
    // A node of that table is on the screen.
    static bool& isTutorialPlay() { return Running().plays[0]; }
    static bool& isTutorialPlay2() { return Running().plays[1]; }
    static bool& isTutorialPlay3() { return Running().plays[2]; }
    static bool& isActiveTutorial2() { return Running().second; }
    static bool& isActiveTutorial3() { return Running().third; }

    static bool& isSlowMotion() { return Running().isSlow; }   ///< zombies nearly stand while it explains
    static bool& moveAtStep1() { return Running().isAiming; }  ///< the player drags in the node for the aim
    /// The player's data came from the cloud during the tutorial.
    static bool& callLoadGameFromTutorial() { return Running().loadsGame; }
    /// Controls whose nodes may show although they wait for the narrator.
    static List<int>& stepNPCCanShow() { return Running().released; }
    static Handle<SceneObject> goCurNode() { return Running().overlay; }  ///< the last overlay that was made

    static TutorialType GetTutorialType();
    /// The step of the tutorial that teaches to fire.
    static int FIRE_STEP() { return GetTutorialType() == TutorialType::FirstGameNew ? 4 : 5; }
    static bool IsFirstTableOver();
    static bool IsStopCameraInTutorial();
    static bool IsShowTutorialNode();  ///< that of the present step has finished appearing

    static Handle<TutorialNodeOB> CreateTutorialNodeOB();
    static void FreeTutorialNodeOB(const Handle<TutorialNodeOB>& overlay);
    static void PauseAllRovivu(float rate);
    static void ResumeAllRovivu();

    // Milestones that the screens tell of; nothing depends on them any more.

private:
    struct State {
        Nodes nodes[3];
        bool plays[3] = {};
        bool second = false, third = false, isSlow = false, isAiming = false, loadsGame = false;
        List<int> released;
        Handle<SceneObject> overlay;
    };
    static State& Running();
};

}  // namespace QProject

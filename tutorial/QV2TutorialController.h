#pragma once

#include <array>
#include <cstdint>

#include "core/Game.h"
#include "engine/routine/Routine.h"
#include "engine/ui/Box.h"
#include "tutorial/QV2TutorialNode.h"

namespace QProject {

class QV2TutorialViewNew;

/// States of the screens that a step can wait for.
enum class TutorialTriggerType : std::int32_t {
    WorldMap,
    GunShop,
    UpgradeDone,
    ClickBuyGun,
    BattleInfo,
    SelectSkin,
    PopupReceiveWeapon,
    Count
};

/// One step of the step tutorial.
struct QV2TutorialConfig {
    int step = 0;
    TutorialNodeType nodeType = TutorialNodeType::Mission2;           ///< what it points at
    TutorialTriggerType triggerType = TutorialTriggerType::WorldMap;  ///< what it waits for
    int customId = 0;        ///< that the trigger has to carry; -1: any
    int requiredAmount = 0;  ///< clicks that end it; 0: it shows nothing; below 0: it ends when forced
    bool (*isNeedless)() = nullptr;  ///< done before, or impossible; asked while its screen is open
    std::string desc = {};
    Anchor handAnchor = Anchor::Stretch;  ///< side of hand and tip; Stretch: as in the template
    float maskWidth = 0, maskHeight = 0;  ///< of the hole; 0: the target's
    float handWidth = 0, handHeight = 0;  ///< both 0: the template's
    float delayToTrigger = 0;             ///< seconds without touches, before it points
};

/// Leads from the first battle through the armoury into the second: each step waits for a screen, points at a
/// button there, and waits for its click. Who has been in the armoury before is only shown what is left for
/// him. Nothing of it is saved, nor of the game while it runs.
class QV2TutorialController {
public:
    static constexpr int kAny = -1;
    static constexpr int tutorial_UpgradeGunLevel = 2;
    static constexpr int tutorial_Mission2 = 2, tutorial_Mission3 = 3;  ///< battles whose icons carry a node

    static void StartTutorial();
    static void StopTutorial();  ///< for the rest of the run
    static bool& IsRunning() { return instance().isRunning; }
    static int currentStep() { return instance().currentStep; }  ///< how many are finished
    /// Whose click the present step waits for; none between the steps.
    static Handle<QV2TutorialNode> currentNode() { return instance().currentNode; }
    static bool IsWaitingFor(TutorialNodeType type) {
        return currentNode() && currentNode()->nodeType == type;
    }

    // --- What the screens tell ----------------------------------------------------------------------------

    static void AddNode(const Handle<QV2TutorialNode>& node);  ///< replaces the one of its type
    static void TutorialNodeTypeClick(TutorialNodeType type);  ///< the player has pressed that button
    static void TutorialNodeClick(const Handle<QV2TutorialNode>& node);
    /// It is looked at once a frame, so it has to last one.
    static void SetTrigger(TutorialTriggerType type, int customValue, bool isTrigger);
    static bool IsTrigger(TutorialTriggerType type, int customId);

    static bool IsDoneStep(int requiredAmount);
    static void ForceNextTutorial() { instance().isForceNext = true; }
    static void ResetNodeValue();

    // --- Waits for other flows ----------------------------------------------------------------------------

    static Routine WaitEndBattle(int mission);  ///< its result is shown
    static Routine WaitLoadingMap();            ///< nearly loaded
    static Routine WaitWorldMap();
    static Routine WaitUntilStep(int step);
    static Routine WaitResourceString();
    static int& TutorialTotalStep() { return instance().totalStep; }

    // Real times, for the statistics.
    static double& TimeStartGame() { return instance().startGame; }
    static double& TimeStartLoading() { return instance().startLoading; }

private:
    struct TriggerValue {
        bool isTrigger = false;
        int customValue = kAny;
    };
    struct State {
        OrderedMap<TutorialNodeType, Handle<QV2TutorialNode>> tutorialNodeDic;
        std::array<TriggerValue, std::size_t(TutorialTriggerType::Count)> tutorialTriggerDic;
        List<QV2TutorialConfig> tutorialConfigs;
        bool hasConfigs = false;  ///< they were made, or given up
        bool isRunning = false, isForceNext = false;
        int requiredClick = 0;  ///< counted in this step
        int currentStep = 0, totalStep = 0;
        Handle<QV2TutorialNode> currentNode;
        Handle<QV2TutorialViewNew> tutorialView;
        RoutineHandle _runCo;
        double startGame = 0, startLoading = 0;
    };
    static State& instance();

    static void InitConfigs();
    static Routine RunTutorial();
    static Routine RunStep(QV2TutorialConfig row);
    static bool IsNeedless(const QV2TutorialConfig& row);
    static void EndStep();
};

}  // namespace QProject

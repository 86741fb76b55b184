#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

/// What all tutorials share. It stands beside the game system.
///
/// A new player is sent into the first battle (QCutsceneManager) and learns to aim and fire there
/// (TutorialMission1). The step tutorial (QV2TutorialController) then leads through the armoury into the
/// second battle (TutorialMission2). Only after that is anything saved. Later features introduce themselves
/// through QuickTutorial, consumables through TutorialConsumable.
class Tutorials : public Component {
public:
    /// A setting of the session, made before its first scene. Off, nothing is taught, nothing is held back,
    /// and the game saves from the first battle on: for tests and tools that are about something else.
    static bool& areOn();
    /// They are on, and weren't skipped for good. Then what a lesson hands over is unknown until that lesson,
    /// however many missions are won: players don't win them in the order of their numbers.
    static bool AreToCome();
    /// Takes the tutorial of nodes up again at the check point that was stored.
    static Routine SetupTutorialCheckPoint();
    /// Tells why the back key does nothing now, unless a lesson is seen, which says itself what to do.
    static void RefuseBackKey();

    void created() override;
    void started() override;

private:
    struct State {
        bool areOn = false;
    };
};

}  // namespace QProject

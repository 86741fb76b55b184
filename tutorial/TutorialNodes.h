#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

// What makes a button known to the tutorials, so that they can wait for it to be pressed.

/// Of the first battle: the one that a step asks for.
class TutorialNode : public Component {
public:
    void InitNode();
    void OnClick();
};

/// Of the first battle: leads on to a step of its own.
class TutorialStepCanShow : public Component {
public:
    int idControlNPCNext = 0;  ///< that step
    void OnClick();
};

/// Of the tutorial that goes step by step.
class QV2TutorialNode : public Component {};

}  // namespace QProject

#include "tutorial/Tutorials.h"

#include "core/system/QSystem.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

bool& Tutorials::areOn() {
    return sessionState<State>().areOn;
}

void Tutorials::created() {
    if (!areOn()) object().component<QSystem>()->isShowFirstPlay = false;
}

void Tutorials::started() {
    if (areOn()) QuickTutorial::Instance();  // it answers the back key for the step tutorial, too
}

Routine Tutorials::SetupTutorialCheckPoint() {
    return QSystem::instance()->SetupTutorialCheckPoint();
}

DESCRIBE(Tutorials, Component) {}

}  // namespace QProject

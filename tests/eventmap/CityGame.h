#pragma once

#include "engine/object/SceneObject.h"
#include "meta/shorttime/map/EventShortTimeIconController.h"
#include "meta/shorttime/map/EventShortTimeUIIntroduceController.h"
#include "net/standin/StandIn.h"
#include "tests/shorttime/EventGame.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

/// Begins on the normal map while the event runs, and goes into its city by touches.
class CityGame : public EventGame {
protected:
    void SetUp() override {
        StartInEvent();
        Game().SaveGameLocal();
        ClearTheMap();
    }
    /// The game is killed, and started again at the time that it was.
    void Restart() {
        profile.startDate = StandIn::Now();
        KillAndRestart();
        ClearTheMap();
    }
    static Handle<SceneObject> Icon() { return TheEvent().EventIcon->object(); }

    void EnterCity() {
        Touch(Icon(), 1);
        ASSERT_EQ(TheEvent().CurMyState, MyState::ShowIntroduce);
        Touch(TheEvent().UIIntroduce->object().find("Panel/Go"), 2);
        Touch(TheEvent().EventFirstShow->find("Panel/Go"), 1);
        ClearTheMap();
        ASSERT_TRUE(EventShortTimeController::IsInSpecialSpace());
    }
};

}  // namespace QProject

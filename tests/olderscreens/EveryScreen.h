#pragma once

#include "app/older/OlderScreens.h"
#include "tests/bank/BankGame.h"

namespace QProject {

/// Opens each of the older screens, presses each of its buttons twice, and leaves it. No error is logged, and
/// the map is free afterwards. The rows are those of the gallery, in app/older.
class EveryScreen : public BankGame, public testing::WithParamInterface<OlderScreen> {
protected:
    void Open();
    bool IsOpen() const;
    void PressTwice(const Handle<SceneObject>& button);
    void PressBackKey();
    void BackToMap();  ///< closes it, and whatever it has opened
    void ExpectFreeMap();

    Handle<SceneObject> screen;
};

}  // namespace QProject

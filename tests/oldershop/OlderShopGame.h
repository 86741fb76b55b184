#pragma once

#include <string>

#include "engine/assets/Assets.h"
#include "engine/ui/Canvas.h"
#include "tests/bank/BankGame.h"

namespace QProject {

/// The game on its map, with parts of the older shop on a sheet above it.
class OlderShopGame : public BankGame {
protected:
    static constexpr int kRifle = 10;

    template <class Kind>
    Handle<Kind> Put(const std::string& path) {
        const Handle<SceneObject> sheet = create("Sheet");
        sheet->add<Canvas>()->order = 900;
        const Handle<SceneObject> made = world().copy(load<SceneObject>("Prefab/UI/" + path), sheet);
        made->setActive(true);
        return made->componentBelow<Kind>();
    }
    static void SayYes() { QMessageBox::instance()->OnBtnYes(); }
};

}  // namespace QProject

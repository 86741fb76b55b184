#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Label.h"
#include "meta/daily/DailyGiftPage.h"

namespace QProject {

/// The gifts of the login days, on the newer quest screen.
class DailyLoginPanel : public Component {
public:
    // Set in the template.
    Handle<SceneObject> _giftHolder;
    Handle<Label> _countDaylbl;
    bool _isQuestTab = false;

    void ShowItems();  ///< once

private:
    DailyGiftPage page;
    bool isInit = false;
};

}  // namespace QProject

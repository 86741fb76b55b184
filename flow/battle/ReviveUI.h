#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/session/Session.h"

namespace QProject {

class ReviveRaidbossUI;

/// The older offer of another life. Popup_ReviveView has taken its place, but for the wait in the older raid.
class ReviveUI : public Component {
public:
    /// While it is set, zombies enter the field frozen.
    static bool& isNeedPauseZB() { return engine::sessionState<Pause>().isNeeded; }

    Handle<ReviveRaidbossUI> raidbossUI;  ///< set in the template
    bool isRaidbossPause = false;
    int reviveCounter = 0;  ///< bought in the raid

    void Show() {}
    void Hide() {}
    void OkClick();  ///< comes back at once, for gold
    void SurrenderClick();
    void BackClick() {}

    void started() override;
    void frame() override;

private:
    struct Pause {
        bool isNeeded = false;
    };
};

}  // namespace QProject

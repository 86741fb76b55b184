#pragma once

#include "engine/session/Session.h"
#include "meta/older/OlderController.h"

namespace QProject {

/// The frame in which the older events had their tiles. It only gives the map back when it closes.
class GroupEventGui : public Component {
public:
    enum class GroupEventEnum : std::int32_t {
        CROSSBOW,
        BOSSCHALLENGE,
        TRIALMISSION,
        SUPPLYSTATION_NEWUSER,
        CASHMISSION,
        COMINGSOON
    };
    static constexpr int groupItemW = 200;  ///< width of a tile
    static bool& IsShowing() { return engine::sessionState<Run>().isShowing; }

    void ShowMe(const Parameters&) {}
    void HideMe();
    void Close();

    void enabled() override;

private:
    struct Run {
        bool isShowing = false;
    };
};

class GroupEventController : public OlderDialogController<GroupEventGui> {
public:
    GroupEventController() : OlderDialogController("Older/Modes/GroupEvent") {}
};

}  // namespace QProject

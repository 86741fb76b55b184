/*
 * Finds controls that leave the window by really resizing it, letting the layout follow, and
 * comparing the corners of each control with the window's edges. The session must be able to run
 * frames during the call.
 */
#include "app/Reach.h"

#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/object/SceneObject.h"
#include "engine/session/Session.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "ui/widgets/scroll/Pager.h"

using namespace engine;

namespace {

void resizeTo(Session& session, Vector2 size) {
    constexpr int kFramesToFollow = 3;
    input().inject({.kind = RawInput::Kind::Resized, .position = size});
    // The resize is an injected input, so it takes effect through frames; measuring at once would
    // see the old layout.
    for (int i = 0; i < kFramesToFollow; ++i) session.frame(false);
}

bool liesWithin(const Box& box, Vector2 window) {
    // Allows for rounding: in a window 1280 wide, a corner at 1281 still counts as inside and one
    // at 1282 does not.
    constexpr float kPixelsOver = 1;
    Vector3 corners[4];
    box.worldCorners(corners);
    for (const Vector3& corner : corners) {
        const Vector2 at = canvases().toScreen({corner.x, corner.y});
        if (at.x < -kPixelsOver || at.y < -kPixelsOver || at.x > window.x + kPixelsOver ||
            at.y > window.y + kPixelsOver)
            return false;
    }
    return true;
}

}  // namespace

std::vector<std::string> controlsOutOfReach(Session& session, Handle<SceneObject> screen) {
    constexpr Vector2 kWindows[] = {{1024, 768}, {1280, 720}, {1680, 720}};
    const Vector2 own = input().screenSize();
    std::vector<std::string> outside;
    for (const Vector2 window : kWindows) {
        resizeTo(session, window);
        // The screen may vanish while frames run. Leaving the loop, not the function, still
        // restores the size below.
        if (!screen) break;
        for (const Handle<Control>& control : screen->componentsBelow<Control>()) {
            const SceneObject& widget = control->object();
            if (!widget.box() || widget.componentUpwards<ScrollView>() ||
                widget.componentUpwards<QProject::Pager>() || liesWithin(*widget.box(), window))
                continue;
            // A control is listed once per window it leaves.
            outside.push_back(format("{0} leaves a window of {1}x{2}", widget.name(), window.x, window.y));
        }
    }
    resizeTo(session, own);
    return outside;
}

/*
 * Shows or hides a line on every Explorer. DrawAll records the choice in the session's state and
 * applies it to those present; one enabled later reads the record for itself.
 */
#include "tools/debug/Explorer.h"

#include "core/Game.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {
struct DrawnExplorers {
    bool isOn = false;
};
}  // namespace

void Explorer::DrawAll(bool isDrawn) {
    sessionState<DrawnExplorers>().isOn = isDrawn;
    for (const Handle<Explorer>& explorer : world().all<Explorer>()) explorer->Draw(isDrawn);
}

void Explorer::enabled() {
    Draw(sessionState<DrawnExplorers>().isOn);
}

/// A thick line a metre forward.
void Explorer::Draw(bool isDrawn) {
    Handle<LineRenderer> line = object().component<LineRenderer>();
    if (line) line->setEnabled(isDrawn);
    // The line is made when drawing is first asked for, so an undrawn object never gets one here.
    // Later calls just switch the existing one.
    if (line || !isDrawn) return;
    line = object().add<LineRenderer>();
    // The points are the object's own, so the line moves and turns with it.
    line->inWorld = false;
    line->widthCurve = Curve::linear(0, 0.2f, 1, 0.02f);
    line->setPoints({Vector3(), Vector3::forward()});
    line->setColors(Color::magenta(), Color::magenta());
    line->setMaterial(load<Material>("Materials/Glow"));
}

DESCRIBE(Explorer, Component) {}

}  // namespace QProject

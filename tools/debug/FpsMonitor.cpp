/*
 * Draws a bar chart of frame times, one bar per frame, and names the slowest frame after each full
 * round. started must run first, since it makes the bars that frame fills in.
 */
#include "tools/debug/FpsMonitor.h"

#include <algorithm>
#include <utility>

#include "engine/base/Format.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "tools/HUDFPS.h"

namespace QProject {

void FpsMonitor::started() {
    // Otherwise the first bar would measure the whole running time so far.
    last = clock().runningSeconds();
    const float step = bar->box().width();
    for (int i = 0; i < frames; ++i) {
        // The template itself serves as bar 0; the copies stand beside it, each one bar's width
        // further.
        bars.add(i == 0 ? bar : world().copy(bar->object(), bar->object().parent())->component<Image>());
        bars.last()->box().setAnchoredX(bar->box().anchoredPosition().x + float(i) * step);
    }
}

/// The bars are written from left to right, again and again. Three frames' time fills the height.
void FpsMonitor::frame() {
    constexpr double kFullHeight = 0.05;
    const double now = clock().runningSeconds();
    // Stores the new time while taking the old. The floor of a millisecond keeps the division
    // below from reaching zero.
    const double length = std::max(now - std::exchange(last, now), 0.001);
    const float room = bar->box().parentBox()->height();
    // 25 ms fill half the height; from 50 ms on the bar stays full.
    bars[next]->box().setHeight(room * float(std::min(length / kFullHeight, 1.0)));
    bars[next]->color = HUDFPS::ColorOf(float(1 / length));
    slowest = std::max(slowest, length);
    next = (next + 1) % bars.size();
    // Back at the first bar, the round's slowest is shown in milliseconds and reset to 0.
    if (next == 0) text->setText(format("slowest frame: {0:0.0} ms", std::exchange(slowest, 0) * 1000));
}

DESCRIBE(FpsMonitor, Component) {
    FIELDS(bar, text, frames);
}

}  // namespace QProject

/*
 * Writes the chances under a board and, after a pull, lets them run from the old values to the
 * new. While `before` holds old chances, Show leaves their labels alone; Frame waits until the
 * screen is in view with no popup above, counts once, and then clears `before`.
 */
#include "meta/events/board/RateLabels.h"

#include <utility>

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Label.h"
#include "ui/framework/ViewManager.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

void TellRate(const Handle<Label>& label, float rate) {
    constexpr int kDecimals = 2;
    label->setText(format("{0}%", float(roundEven(rate, kDecimals))));
}

}  // namespace

void RateLabels::Show(const Labels& labels, const Rates& rates) {
    now = rates;
    for (int i = 0; i < labels.size(); ++i) {
        if (!before.contains(rarities[i])) TellRate(labels[i], now.get(rarities[i], 0));
    }
}

void RateLabels::Frame(Component& view, std::string_view screen, const Labels& labels) {
    const auto popups = Wrenkit::UI::ViewManager::GetInstance()->GetViewCount(ViewLayerType::Topmost);
    const bool isSeen = popups == 0 && GUIManager::IsCurrentView(screen);
    if (before.empty() || !counting.isOver()) return;
    // Reached when the counting is over; with `before` empty, Show writes directly again.
    if (std::exchange(hasCounted, false)) return before.clear();
    if (isSeen) Count(view, labels);
}

void RateLabels::Count(Component& view, const Labels& labels) {
    constexpr float kPause = 0.35f, kSeconds = 0.5f, kScale = 1.5f, kSecondsBack = 0.25f;
    // Labels and `rarities` must be in the same order.
    for (int i = 0; i < labels.size(); ++i) {
        const Handle<Label> text = labels[i];
        const float from = before.get(rarities[i], 0), to = now.get(rarities[i], 0);
        // Keeps only the last label's sequence, which suffices: all take 1.1 seconds.
        counting =
            Sequence(&view)
                .wait(kPause)
                .append(tweenBetween(&view, from, to, kSeconds, [text](float rate) { TellRate(text, rate); }))
                .join(tweenScale(text->object(), kScale, kSeconds).ease(Easing::InExpo))
                .append(tweenScale(text->object(), 1, kSecondsBack));
    }
    hasCounted = true;
}

}  // namespace QProject

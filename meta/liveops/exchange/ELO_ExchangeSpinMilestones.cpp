/*
 * Lays the milestones out along a bar and fills the bar by the spins made. Refresh makes enough
 * cells, hands out the records and sets the anchors, while ProgressOf turns the spin count into a
 * share of the bar on the same even spacing.
 */
#include "meta/liveops/exchange/ELO_ExchangeSpinMilestones.h"

#include <algorithm>

#include "config/events/LiveOpsTables.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Box.h"
#include "meta/liveops/LiveOpsData.h"
#include "meta/liveops/exchange/ELOExchangeSpinController.h"
#include "meta/liveops/exchange/ELO_ExchangeSpinMilestoneItem.h"

namespace QProject {

// Finds the last milestone passed and interpolates to the next. With requirements of 10, 20 and
// 50, 35 spins pass index 1 and give (1 + 15 / 30) / 2 = 0.75. A lone milestone gives 1 at any
// count, which also avoids dividing by zero.
float ELO_ExchangeSpinMilestones::ProgressOf(const ConfigELOExchangeSpinMilestones& milestones, int spins) {
    const int last = milestones.count() - 1;
    int passed = 0;
    for (int i = 0; i <= last; ++i) {
        if (milestones.records[i]->SpinRequire < spins) passed = i;
    }
    if (passed >= last) return 1;
    const float from = float(milestones.records[passed]->SpinRequire),
                to = float(milestones.records[passed + 1]->SpinRequire);
    // Before the first milestone the bar is empty.
    return std::max((float(passed) + (float(spins) - from) / (to - from)) / float(last), 0.0f);
}

void ELO_ExchangeSpinMilestones::Refresh(const Shared<ConfigELOExchangeSpinMilestones>& milestones,
                                         const std::function<void()>& onClaim) {
    constexpr float kMiddle = 0.5f;
    const int count = milestones->count();
    while (_items.size() < count) {
        const Handle<SceneObject> first = _items.first()->object();
        _items.add(world().copy(first, first->parent())->component<ELO_ExchangeSpinMilestoneItem>());
    }
    // Holds the milestones and onClaim by value, since the cells keep this function after Refresh
    // has returned.
    const auto claimed = [this, milestones, onClaim] {
        onClaim();
        Refresh(milestones, onClaim);
    };
    for (int i = 0; i < _items.size(); ++i) {
        _items[i]->object().setActive(i < count);
        if (i >= count) continue;
        _items[i]->Refresh(milestones->records[i], claimed);
        // Three cells stand at 0, 0.5 and 1; a lone one stands at the right end.
        const float share = count > 1 ? float(i) / float(count - 1) : 1;
        const Handle<Box> place = _items[i]->object().box();
        place->setAnchorMin({share, kMiddle});
        place->setAnchorMax({share, kMiddle});
    }
    const float progress = ProgressOf(*milestones, ELOExchangeSpinController::Data()->SpinCount);
    _progressImage->setAnchorMax({progress, 1});
}

DESCRIBE(ELO_ExchangeSpinMilestones, Component) {
    FIELDS(_items, _progressImage);
}

}  // namespace QProject

#pragma once

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Label;
}

namespace QProject {

/// The chances of some rarities, each on a label. After a draw they count from the chances before it to those
/// that are left, as soon as the player looks at the screen again.
class RateLabels {
public:
    using Rates = OrderedMap<Rarity, float>;  ///< in per cent
    using Labels = List<Handle<engine::Label>>;

    explicit RateLabels(List<Rarity> rarities) : rarities(std::move(rarities)) {}  ///< in the labels' order

    void Remember(const Rates& rates) { before = rates; }  ///< a draw is about to change them
    void Show(const Labels& labels, const Rates& rates);
    /// In every frame. `screen` is the name of the shell that has to be on top.
    void Frame(Component& view, std::string_view screen, const Labels& labels);

private:
    void Count(Component& view, const Labels& labels);

    const List<Rarity> rarities;
    Rates before, now;
    Tween counting;
    bool hasCounted = false;  ///< or does so now
};

}  // namespace QProject

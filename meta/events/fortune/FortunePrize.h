#pragma once

#include "core/Game.h"
#include "meta/liveops/panels/LiveReward.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigGoldenFortuneDetailRecord;

/// A slot's prize: what the player gets for it, and how it looks on the board and when it is handed over.
struct FortunePrize {
    /// Cash counts by the player's battles when the event began, and cards by the box level.
    static LiveReward Of(const ConfigGoldenFortuneDetailRecord& slot);

    static bool IsTimed(ItemType type);  ///< boosts for some minutes
    static bool IsPair(ItemType type);   ///< several boosts or consumables, so many of each

    static void Show(const LiveReward& prize, float scale, const Handle<engine::Image>& icon,
                     const Handle<engine::Label>& text);
};

}  // namespace QProject

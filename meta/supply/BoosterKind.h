#pragma once

#include "config/rewards/ConfigGiftReward.h"
#include "core/Game.h"
#include "data/BoosterManager.h"

namespace QProject {

/// What the screens and the ads know of a booster.
struct BoosterKind {
    BoosterType type = BoosterType::None;
    eTypeLuckyGift gift = eTypeLuckyGift::None;
    int textDescription = 0, textLevelUp = 10;
    std::string_view sprite = {};

    // The plain one for what is no booster.
    static BoosterKind Of(BoosterType type);
    static BoosterKind Of(eTypeLuckyGift gift);
};

}  // namespace QProject

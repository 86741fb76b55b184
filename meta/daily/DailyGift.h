#pragma once

#include <string_view>

#include "core/Game.h"
#include "core/definitions/GUNID.h"

namespace QProject {

/// What the day cells of the login bonus share: the kinds of gifts, and giving them.
class DailyGift {
public:
    /// Column `type` of the table. Others are boosts.
    enum Kind {
        kCash = 0,
        kGold = 1,
        kDiamond = 2,
        kGrenade = 20,
        kAidKit = 21,
        kSkinPart = 400,
        kReplaced = 10000
    };
    static constexpr int GUNID_CROSSBOW_HARDCODE = GUNID::Crossbow001;  ///< whose skin the parts belong to

    /// Cash, gold or diamonds; answers the name that the statistics have for it, empty for other kinds.
    static std::string_view GiveMoney(int kind, int amount, int day);
    static void Report(std::string_view rewardName, int amount);  ///< nothing without a name
    static void NoteOffered(int day);
};

}  // namespace QProject

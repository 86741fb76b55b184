#pragma once

#include "config/rewards/RewardTypes.h"
#include "core/Game.h"
#include "core/definitions/TradeFeature.h"
#include "engine/math/Vector3.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

/// One thing that a live event gives, exactly as the player gets it: cash is scaled, cards are counted.
struct LiveOpsReward {
    ItemType Type = ItemType::NONE;
    std::string Val;  ///< a gun, a skin's key ("AK47_3"), a CardRarity or a BoxType
    int Amount = 1;

    /// How the statistics name the event that gives it.
    struct Source {
        TradeFeature gold = TradeFeature::Unknown, cash = TradeFeature::Unknown;
        BoxEarnLocation boxes = BoxEarnLocation::EVENTSHORTTIME;
        bool equipsSkin = false;  ///< at once
    };

    /// Other kinds give nothing: refuse them before the player pays. Crystals are the exchange spin's matter.
    static bool CanGrant(ItemType type);
    bool CanGrant() const;  ///< and there is such a thing

    /// Boxes and cards are owed from then on, and come up by themselves. The caller saves.
    void Give(const Source& source) const;
    /// Money will fly from there to the top bar; guns and skins will be presented. See RewardReceivedManager.
    void Show(const Vector3& from) const;
    void Grant(const Source& source, const Vector3& from = {}) const {
        Give(source);
        Show(from);
    }

    /// So much cash for a player who has won so many battles.
    static int CashFor(int amount, int battles);
};

}  // namespace QProject

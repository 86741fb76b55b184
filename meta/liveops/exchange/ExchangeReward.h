#pragma once

#include <functional>
#include <string>

#include "engine/math/Vector3.h"
#include "meta/liveops/panels/LiveReward.h"

namespace engine {
class Image;
}

namespace QProject {

/// What a row of the exchange spin's tables gives, on the board or in the shop, and how it looks.
struct ExchangeReward {
    ItemType Type = ItemType::NONE;
    std::string RewardID;
    std::string SpriteName;
    Vector3 IconScale;
    int RewardAmount = 0;

    /// Of either table.
    template <class Row>
    explicit ExchangeReward(const Row& row)
        : Type(row.Type),
          RewardID(row.RewardID),
          SpriteName(row.SpriteName),
          IconScale{row.IconScaleX, row.IconScaleY, 0},
          RewardAmount(row.RewardAmount) {}

    int Amount() const;              ///< cash grows with the player
    std::string AmountText() const;  ///< empty for skins and boxes
    std::string Title() const;       ///< in capital letters
    bool IsOwned() const;            ///< a gun or skin that the player has

    /// A skin's picture may come later, which `done` tells.
    void ShowPicture(const Handle<engine::Image>& image, const std::function<void()>& done = {}) const;

    /// So many of it, to be granted.
    LiveReward Goods(int times = 1) const {
        return {EventID::EVENT_EXCHANGE_SPIN, Type, RewardID, Amount() * times};
    }
};

}  // namespace QProject

#pragma once

#include <functional>
#include <string>

#include "core/Game.h"

namespace QProject {

struct ConfigCardRecord;
struct ItemConfig;

/// A skin needs its gun: the box that offers that for either of its two prices, and the purchase.
struct GunForSkin {
    Shared<ItemConfig> gun;
    /// The gun is paid and the player's; told of the card that comes with it, if any.
    std::function<void(const Shared<ConfigCardRecord>&)> onBought;
    bool resumes = false;  ///< after an offer of missing money it goes on, or asks again

    void Ask() const;

private:
    void Buy(int price, bool isCash) const;
};

// For screens that present what was won.

/// Puts the gun into empty slots. With two guns already, the player chooses which of them goes.
void EquipNewGun(int gun);
/// Its gun was bought: the skin is now news among the guns that the player owns.
void ShowSkinAsNews(const std::string& picName, int skin);
void ShowCardOfGun(const Shared<ConfigCardRecord>& card);  ///< when nothing else is being presented

}  // namespace QProject

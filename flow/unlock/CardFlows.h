#pragma once

#include "data/Stored.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

/// Shows the cards' icon once the player has come far enough and has seen the raids, and introduces it when
/// the first card can be upgraded.
class CardSystemFlow : public IconFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_card_system", true};

    void UpdateActive() override;
    void RunTutorial();
    void started() override { UpdateActive(); }

private:
    void Check(int opensAt);
    static bool CheckOwnedCard(int cardID);
};

/// Can lead the player through the shop to a box of cards. The shop's icon needs no check.
class GachaCardBoxFlow : public IconFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_gacha_card_box", true};

    /// Waits for the shop, points at its first box until that is touched, and goes on with `next`. Whoever
    /// leaves the shop before is shown it on his next visit.
    static Steps ShowFirstBox(const Steps& next);

    void UpdateActive() override {}
    void RunTutorial();
};

/// The shop is there from the start; only the flag is kept, for the cloud save.
class BankFlow : public IconFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_bank", true};

    void UpdateActive() override {}
};

}  // namespace QProject

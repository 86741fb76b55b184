#pragma once

#include "core/Game.h"
#include "core/definitions/PriceType.h"
#include "engine/math/Vector3.h"
#include "engine/session/Session.h"

namespace QProject {

/// The small floating texts that show what the player has gained or spent.
class TextChangeEff {
public:
    /// Whoever changes an amount leaves the change here, then raises its event: the text takes it from here
    /// and sets it back to 0. A change that shall not be seen leaves nothing.
    struct PendingChanges {
        bool isShowAtPos = false;  ///< else in the usual place
        Vector3 posShow;           ///< in the space of the bar along the top

        int gamemoney = 0, paymoney = 0;
        int estWheelTicket = 0, estCoin = 0, estToken = 0;
        int hijackTicket = 0, raidBossTicket = 0, luckySpinnerTicket = 0;
        int tokenamount = 0;
        int expAmout = 0;
        int skinpartamount = 0, gunid = 0, skinid = 0;
        int boxAmout = 0, boxId = 0;
        int seasonPassScore = 0, energy = 0;
        int itemamount = 0;
        PriceType itemtype = PriceType(-1);  ///< of `itemamount`
    };
    static PendingChanges& Pending() { return sessionState<PendingChanges>(); }
};

}  // namespace QProject

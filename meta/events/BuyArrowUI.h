#pragma once

#include "engine/session/Session.h"

namespace QProject {

/// Offers more arrows to who has shot all at the targets.
class BuyArrowUI {
public:
    static bool& isShowing() { return engine::sessionState<Flags>().isShowing; }

    /// What the player had in clip and stock before the event gave its own arrows.
    static void Keep(int clip, int stock) {
        engine::sessionState<Flags>().tempCurBullet = clip;
        engine::sessionState<Flags>().tempUserBullet = stock;
    }

private:
    struct Flags {
        bool isShowing = false;
        int tempCurBullet = 0, tempUserBullet = 0;
    };
};

}  // namespace QProject

/*
 * Hits the HUD twice within one frame and checks that both splashes are on screen after that frame
 * and gone 1.1 seconds later.
 */
#include "tests/hud/HudBattle.h"

namespace QProject {

/// What sticks to the screen after a hit.
class Splashes : public HudBattle {
protected:
    bool IsThere(std::string_view name) const {
        const Handle<SceneObject> splash = hud->object().findDeep(name);
        // A splash that isn't in the tree and one that is switched off both count as gone.
        return splash && splash->isActive();
    }
};

TEST_F(Splashes, stayForTheirTime) {
    hud->BehitVenom(1);
    hud->BehitWorm(1, 300);
    session.frame();
    EXPECT_TRUE(IsThere("ScreenVenom(Clone)"));
    EXPECT_TRUE(IsThere("AcidBrown(Clone)"));
    Wait(1.1f);
    EXPECT_FALSE(IsThere("ScreenVenom(Clone)"));
    EXPECT_FALSE(IsThere("AcidBrown(Clone)"));
}

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Box;
class ScrollView;
}  // namespace engine

namespace QProject {

class IntroductoryScroll;
class PassRewardUI;
struct PassTier;

/// The tiers of a pass side by side, over a line that shows how far the player has come.
class PassTrack : public Component {
public:
    // Set in the template.
    Handle<SceneObject> rewardPrefab;  ///< a tier
    Handle<ScrollView> scrollView;     ///< its content holds the tiers, and whatever comes after them
    Handle<Box> dash, progressBar;     ///< the line, and the part of it that the player has covered
    Handle<IntroductoryScroll> scrollTutorial;

    List<Handle<PassRewardUI>> rewards;  ///< one for each tier
    bool forceNoScroll = false;          ///< the next time

    void SetTiers(const List<PassTier>& tiers);  ///< in place of the present ones
    /// So many tiers, of which the last may be covered in part: 1 is the middle of the first one.
    void ShowProgress(float tiers);
    /// To the first tier with something to claim, else to the player's own, else to what comes after all.
    void ScrollToClaimableOrCurrentReward(int currentLevel);

private:
    Handle<PassRewardUI> Target(int currentLevel) const;

    bool wasPlaced = false;  ///< it is where the player can have left it
    Tween scrolling;
};

}  // namespace QProject

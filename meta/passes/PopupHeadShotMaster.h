#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Box;
class Image;
class Label;
}  // namespace engine

namespace QProject {

class HeadShotMasterItem;
class SnapToClosestItem;

/// The head-shot master's tiers and what they give. It opens out of its icon on the map, and closes back into
/// it.
class PopupHeadShotMaster : public View {
public:
    // Set in the template.
    Handle<Label> txtRemainingTime, txtTierProgress, txtTier;
    Handle<Image> imgTierBG;                    ///< of the next tier
    std::string spriteTier, spriteTierAchieve;  ///< its pictures; the second: there is no next one
    Handle<Box> imgTierProgress;                ///< grows with the points
    Handle<Box> imgLine, imgLineProgress;       ///< along the tiers, and as far as the player has come
    Handle<HeadShotMasterItem> itemTemplate;    ///< the first tier; the others are copies
    Handle<Box> transItemRoot, transScrollViewContent;
    Handle<SnapToClosestItem> snapSrollRect;

    void OnExitBtnClick();
    void OnInfoClick();

    void Show() override;
    void frame() override;

private:
    void ShowNextTier();
    void InitItems();
    Routine FitToItems();
    static float LineToPlayer();

    bool isInitItems = false;
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigELOWheelOfFortuneDetailRecord;
struct EventLiveOpsWheelOfFortuneData;

/// One of the ten sectors of the wheel of fortune.
class ELO_WheelOfFortuneSlot : public Component {
public:
    // Set in the template.
    Handle<Image> imgFrame, imgHighlight, imgFrameDisable, imgReward;
    Handle<Label> txtAmount, txtRemainTurns;
    Handle<CanvasGroup> border;     ///< the last spin has stopped here
    Handle<CanvasGroup> ownedSkin;  ///< the player has that skin

    Shared<ConfigELOWheelOfFortuneDetailRecord> config;

    void SetReward(const Shared<ConfigELOWheelOfFortuneDetailRecord>& row,
                   const EventLiveOpsWheelOfFortuneData& data);
    void ShowBorder(bool isShown);
    void MarkOwned(bool isOwned);
    void OnTouchIconReward();

private:
    void ShowPicture();
    void ShowTurns(int left);
};

}  // namespace QProject

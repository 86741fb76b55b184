#pragma once

#include "core/Game.h"
#include "engine/math/Rect.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class TweenComponent;
}  // namespace engine

namespace QProject {

enum class BoxType : std::int32_t;
struct ConfigEventShortTimeMilestoneRecord;

/// The card of one milestone: what it gives, what it asks for, and whether the player has it.
class EventShortTimeRewardItem : public Component {
public:
    /// Some boxes' pictures need a place of their own.
    struct BoxTypeIconRewardRect {
        BoxType boxType{};
        Rect rect;
    };

    // Set in the template.
    Handle<Image> Effect;  ///< shines once it was collected
    Handle<Label> Rank, Number, Required, Collected;
    Handle<Image> IconReward, Check;
    Handle<SceneObject> Lock, Dark;
    Handle<TweenComponent> anim;
    Rect IconRewardDefaultRect;
    List<BoxTypeIconRewardRect> rewardTypeIconRewardRects;

    Shared<QProject::ConfigEventShortTimeMilestoneRecord> ConfigEventShortTimeMilestoneRecord;
    bool Unlocked = false;  ///< the milestone is reached

    /// With `checkData` it shows how the player stands; so many rewards were collected.
    void Init(int index, const Shared<QProject::ConfigEventShortTimeMilestoneRecord>& row, bool checkData,
              int eventCollected);
    void PlayAnim();
    bool IsPlaying() const;
    void OnToolTipTouchAreaPointerDown();  ///< tells what is in a box

    /// Cash grows with the battles that the player had won when the event ended.
    static int CashOf(const QProject::ConfigEventShortTimeMilestoneRecord& row);

private:
    void ShowReward();
    void ShowState(int index, bool checkData, int eventCollected);
};

}  // namespace QProject

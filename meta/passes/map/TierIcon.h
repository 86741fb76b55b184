#pragma once

#include "engine/routine/Routine.h"
#include "engine/tween/Tween.h"
#include "meta/passes/TimedEventIcon.h"
#include "meta/passes/TimedPasses.h"

namespace engine {
class Box;
class Image;
}  // namespace engine

namespace QProject {

class ItemDisplay;
class NotificationDot;

/// Of a pass with tiers. The score that battles have brought becomes EXP here, step by step before the
/// player's eyes, or at once when he leaves the map.
class TierIcon : public TimedEventIcon {
public:
    void ResetIconStatus() override;
    void disabled() override;

protected:
    using Step = UserTimedPassData::Step;

    void ShowStanding(bool isPlaying) override;
    bool IsRunAnimExp() const { return isRunAnimExp; }

    virtual UserTimedPassData& Pass() const = 0;
    virtual void ShowTier() = 0;  ///< where the player is now
    virtual void ShowEXP(float exp, int needed) = 0;
    virtual void Take(const Step& step);
    virtual float PauseAfterStep() const = 0;

private:
    Routine AnimIncreaseEXP();
    void EndIncrease();

    int curTier = -1;  ///< the one that is shown; -1: to be shown anew
    bool isRunAnimExp = false;
    Tween _tween;
};

class SeasonPassIcon : public TierIcon {
public:
    // Set in the template.
    Handle<engine::Image> img_tier_progress;
    Handle<NotificationDot> _noti;

    EventID Event() const override { return EventID::BATTLEPASS_SEASONPASS; }
    void created() override;
    void enabled() override { waitingPopup = false; }

protected:
    UserTimedPassData& Pass() const override;
    void ShowStanding(bool isPlaying) override;
    void ShowTier() override;
    void ShowEXP(float exp, int needed) override;
    void Take(const Step& step) override;
    float PauseAfterStep() const override { return 0.2f; }

private:
    bool waitingPopup = false;  ///< that of the full gold chest
};

/// It also gives the free reward of each tier that is reached.
class HeadShotMasterIcon : public TierIcon {
public:
    // Set in the template.
    Handle<Box> img_tier_progress;  ///< grows in width
    Handle<Label> txt_tier_progress, txt_tier;
    Handle<ItemDisplay> itemDisplay;  ///< what the next tier gives
    Handle<SceneObject> goDone;
    float progressValue_Width_Max = 248;

    EventID Event() const override { return EventID::BATTLEPASS_HEADSHOT_MASTER; }

protected:
    bool IsRunning() const override;
    UserTimedPassData& Pass() const override;
    void ShowTier() override;
    void ShowEXP(float exp, int needed) override;
    void Take(const Step& step) override;
    float PauseAfterStep() const override { return 0.7f; }

private:
    bool isComplete = false;  ///< the last tier is reached
};

}  // namespace QProject

#pragma once

#include "meta/passes/TimedEventIcon.h"

namespace engine {
class Image;
}

namespace QProject {

/// How far the streak has come. After each battle its screen opens by itself.
class UltimateStreakIcon : public TimedEventIcon {
public:
    Handle<engine::Image> img_tier_progress;  ///< set in the template

    /// The queue of popups has opened the screen, and waits for it to close.
    bool callViewFromPopupController = false;

    EventID Event() const override { return EventID::ULTIMATE_STREAK; }
    void ResetIconStatus() override;

protected:
    void ShowStanding(bool isPlaying) override;

private:
    void QueueScreen();

    bool updatefillamount = false;  ///< the progress was shown
    bool waitingShowView = false;   ///< the screen is in the queue
};

}  // namespace QProject

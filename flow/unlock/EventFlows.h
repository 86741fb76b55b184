#pragma once

#include "data/Stored.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

/// Introduces the icon of timed events when it first stands on the map. It is on the icon's object, which it
/// neither shows nor hides.
class TimedEventFlow : public IconFlow {
public:
    void UpdateActive() override;
    void created() override { UpdateActive(); }

protected:
    /// One kind of timed events, as the player is told of it.
    struct Introduction {
        int text;
        std::string location;  ///< for the statistics
        TutorialPriority priority;
        Download download;  ///< while bundles are missing the icon is pointed at a second time
    };
    virtual const Stored<bool>& IsNew() const = 0;
    virtual Introduction GetIntroduction() const = 0;
    virtual int MissionUnlock() const = 0;
    virtual bool IsIconShown() const = 0;
    virtual bool IsWaitingForBundle() const = 0;
    virtual Handle<QV2TutorialNode> Node() const;
    virtual void RunTutorial();

private:
    bool IsDue() const;
};

/// The live events.
class EventLiveOpsFlow : public TimedEventFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_elo", true};
    static void EndFocus();  ///< the player has found the list of events alone

protected:
    const Stored<bool>& IsNew() const override { return FirstShow; }
    Introduction GetIntroduction() const override;
    int MissionUnlock() const override;
    bool IsIconShown() const override;
    bool IsWaitingForBundle() const override;
    Handle<QV2TutorialNode> Node() const override;
    void RunTutorial() override;
};

/// The short-time event.
class EventShortTimeFlow : public TimedEventFlow {
public:
    static constexpr Stored<bool> FirstShow{"first_time_unlock_est", true};

protected:
    const Stored<bool>& IsNew() const override { return FirstShow; }
    Introduction GetIntroduction() const override;
    int MissionUnlock() const override;
    bool IsIconShown() const override;
    bool IsWaitingForBundle() const override;
};

}  // namespace QProject

#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Steps.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

/// Decides whether the icon of a feature is on the world map, and introduces the feature the first time.
///
/// Each flow keeps `static constexpr Stored<bool> FirstShow`, and clears it when it queues its tutorial. The
/// map's points add their flows by name: see the table in ControlPointMap2DCtrl.cpp.
class IconFlow : public Component {
public:
    virtual void UpdateActive() = 0;  ///< begins its check anew
    /// The event's own map decides about the icons while it is shown.
    void OnEventShortTimeChangeState(int curMyState);

protected:
    static bool IsOnFreeMap();  ///< the usual map, with nothing over it

    /// Runs in every frame, also while the icon is hidden, in place of the check before.
    void Watch(std::function<void()> check);
    Handle<QV2TutorialNode> MapPointNode() const;  ///< frames the whole of its point

    // --- Blocks of its tutorial ---------------------------------------------------------------------------

    virtual Steps WaitWorldMap();
    /// On the map the narrator says that text, and the hand points at the node.
    Steps Introduce(int text, const Handle<QV2TutorialNode>& node, const std::string& location);

    // --- For features that have to be downloaded ----------------------------------------------------------

    /// What the flow knows of its download.
    struct Download {
        std::function<bool()> isDone;
        std::function<void()> remember;        ///< stores that it was
        std::string waitText;                  ///< for the log
        std::function<bool()> isDropped = {};  ///< the player has found the way alone
        bool endsFocus = false;                ///< that also ends the pointing
    };
    /// Points at the icon again once its files are there.
    void FocusAfterDownload(Download download, const Handle<QV2TutorialNode>& node,
                            const std::string& location, TutorialPriority priority);

    SubscriptionGroup disposables;
};

}  // namespace QProject

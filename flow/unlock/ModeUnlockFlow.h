#pragma once

#include "data/Stored.h"
#include "flow/unlock/IconFlow.h"

namespace QProject {

/// Shows the point of a mode once its mission is won, and introduces it. When files are missing it offers
/// them on the point, and points there again once they have come.
class ModeUnlockFlow : public IconFlow {
public:
    void UpdateActive() override;
    void RunTutorial();
    void RunFocusIcon();
    bool TakesClickForDownload();  ///< files are missing: the click fetches them, and opens nothing

    void created() override { UpdateActive(); }

protected:
    /// What tells one mode from the other.
    struct Mode {
        const char* function;  ///< in the table of icons
        const Stored<bool>& firstShow;
        const Stored<bool>& firstDownload;
        int text;  ///< of the narrator
        const char* location;
        const char* waitText;
        TutorialPriority priority;
    };
    /// Holds for the run.
    struct Focus {
        bool wasOffered = false;  ///< the store is told only when the files are there
        bool isStopped = false;
    };

    virtual Mode GetMode() const = 0;
    virtual Focus& focus() const = 0;
    virtual List<std::string> MissingBundles() const = 0;
    virtual bool& ShownOnMap() const = 0;
    virtual bool IsUnlock() const;
    bool FirstDownload() const { return !focus().wasOffered && GetMode().firstDownload; }

private:
    void Check();
    void WaitFocusIcon(const List<std::string>& missing);
};

}  // namespace QProject

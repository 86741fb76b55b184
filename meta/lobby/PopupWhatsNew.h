#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

class SnapToClosestItem;

/// Introduces the short-time event on pages to turn. Which they are depends on the event's form; the
/// last one keeps what its template says.
class PopupWhatsNew : public View {
public:
    static bool& Zoom();  ///< set by who opens it; closing clears it

    // Set in the template.
    Handle<SceneObject> overlay;
    Handle<Label> txtEventRule;
    Handle<SceneObject> whatsNewPage;      ///< the pattern of the pages
    Handle<SnapToClosestItem> scrollSnap;  ///< begins with one page
    Handle<SceneObject> markers;           ///< its children are toggles, one for each page
    Handle<SceneObject> back, forward;     ///< hidden where no page follows

    void OnButtonCloseClick();
    void TurnPages(int by);

    void created() override;
    void enabled() override;

private:
    void SetUpPages(int count);
    void MarkPage(Handle<SceneObject> page);

    int curForm = 0;  ///< for which the pages were made
    int curPage = 0;
};

}  // namespace QProject

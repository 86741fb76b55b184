#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/ui/Box.h"

namespace QProject {

class QV2TutorialNode;
class QV2TutorialNodeOB;

/// Puts the highlight of the step tutorial, or of a quick one, on a node.
class QV2TutorialViewNew : public Component {
public:
    /// For the whole run; none when its template is missing.
    static Handle<QV2TutorialViewNew> Create(std::string name);
    static bool nodeShowing() { return bool(ShownNode()); }  ///< by any view
    static Handle<QV2TutorialNode> ShownNode();

    Handle<QV2TutorialNode> currentNode;       ///< the last one shown
    Handle<QV2TutorialNodeOB> tutorialNodeUI;  ///< the highlight, while it is there
    int useCount = 0;                          ///< clicks on the view since then

    void Show() { object().setActive(true); }
    void Hide() { object().setActive(false); }
    /// A size of 0 leaves the hole as large as the node, and the hand as in its template.
    void ShowNode(const Handle<QV2TutorialNode>& node, const std::string& tip, Anchor handAnchor,
                  float maskWidth, float maskHeight, float handWidth, float handHeight);
    void HideNode();
    void FadeMaskColor();
    void OnClick() { useCount += 1; }

    void created() override { Hide(); }

private:
    struct Showing {
        Handle<QV2TutorialViewNew> view;
    };
    void FitTo(const Box& target, Vector2 hole);
};

}  // namespace QProject

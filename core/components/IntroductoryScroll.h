#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class ScrollView;
}

namespace QProject {

/// Shows what a long list has to offer: slides to its last item and back.
class IntroductoryScroll : public Component {
public:
    Handle<ScrollView> ScrollRectRef;
    List<Handle<SceneObject>> ListItem;
    bool Moving = false;
    // Shares of the way in each frame.
    float speedScrollForward = 0;
    float speedScrollBack = 0;

    void SetScrollTutorial();

    void disabled() override;

private:
    Routine Show();
    Routine SlideTo(Handle<SceneObject> item, float speed);
    void LetPlayerScroll(bool may);
    void LetPlayerLeave(bool may);  ///< by the buttons above the screen
};

}  // namespace QProject

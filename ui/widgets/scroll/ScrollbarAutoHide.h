#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class ScrollView;
class Slider;
}  // namespace engine

namespace QProject {

/// Shows on a slider how far a view is scrolled. Its knob is seen only for a while after it was asked for.
class ScrollbarAutoHide : public Component {
public:
    // Set in the template.
    Handle<ScrollView> scrollRect;
    Handle<Slider> slider;
    Handle<Image> handle;

    void ShowInSeconds(float t);  ///< for at least that long

    void created() override;
    void frame() override;

private:
    void Fade(float alpha);

    Color cacheColor;    ///< of the shown knob
    float hideTime = 0;  ///< from which on it may fade out
    Tween tweenFade;
};

}  // namespace QProject

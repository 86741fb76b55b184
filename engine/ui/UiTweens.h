#pragma once

#include <string>

#include "engine/math/Color.h"
#include "engine/math/Vector2.h"
#include "engine/tween/Tween.h"

namespace engine {

class Box;
class CanvasGroup;
class Graphic;
class Image;
class Label;
class ProgressBar;
class ScrollView;

// Tweens of widgets, on top of those for every scene object. A part of a goal that is `kSame` is left alone:
// `tweenAnchored(box, {kSame, 0}, 0.3f)` moves along y only.

Tween tweenAnchored(Handle<Box> box, Vector2 position, float seconds);
Tween tweenSize(Handle<Box> box, Vector2 size, float seconds);  ///< whatever the anchors are

Tween tweenColor(Handle<Graphic> graphic, const Color& color, float seconds);
Tween tweenAlpha(Handle<Graphic> graphic, float alpha, float seconds);  ///< of images, pictures and labels
Tween tweenAlpha(Handle<CanvasGroup> group, float alpha, float seconds);
Tween tweenFill(Handle<Image> image, float amount, float seconds);
Tween tweenBar(Handle<ProgressBar> bar, float value, float seconds);  ///< also of sliders

/// To shares of the way, as ScrollView::position has them.
Tween tweenScroll(Handle<ScrollView> view, Vector2 position, float seconds);

/// Letter by letter; marks take effect as a whole.
Tween tweenText(Handle<Label> label, std::string text, float seconds);

}  // namespace engine

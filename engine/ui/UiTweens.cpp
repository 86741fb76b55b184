/*
 * Builds tweens for widgets by handing the generic ones a way to read the present value, a way to
 * write it, a goal and a duration. Where the widget has a getter and a setter these are passed as
 * they are; plain fields get a pair of lambdas.
 */
#include "engine/ui/UiTweens.h"

#include "engine/ui/Bar.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"

namespace engine {

Tween tweenAnchored(Handle<Box> box, Vector2 position, float seconds) {
    return tweenValue(box, &Box::anchoredPosition, &Box::setAnchoredPosition, position, seconds);
}

Tween tweenSize(Handle<Box> box, Vector2 size, float seconds) {
    return tweenValue(box, &Box::size, &Box::setSize, size, seconds);
}

Tween tweenColor(Handle<Graphic> graphic, const Color& color, float seconds) {
    // The lambdas hold a plain pointer, so they may run only while the graphic lives. The handle
    // goes along as the tween's first argument.
    Graphic* shown = graphic.get();
    return tweenValue(
        graphic, [shown] { return shown->color; }, [shown](const Color& now) { shown->color = now; }, color,
        seconds);
}

Tween tweenAlpha(Handle<Graphic> graphic, float alpha, float seconds) {
    return tweenValue(graphic, &Graphic::alpha, &Graphic::setAlpha, alpha, seconds);
}

Tween tweenAlpha(Handle<CanvasGroup> group, float alpha, float seconds) {
    // `alpha` is a field of the group without accessors here, hence the lambdas; the same rule on
    // its lifetime holds.
    CanvasGroup* faded = group.get();
    return tweenValue(
        group, [faded] { return faded->alpha; }, [faded](float now) { faded->alpha = now; }, alpha, seconds);
}

Tween tweenFill(Handle<Image> image, float amount, float seconds) {
    return tweenValue(image, &Image::fillAmount, &Image::setFillAmount, amount, seconds);
}

Tween tweenBar(Handle<ProgressBar> bar, float value, float seconds) {
    return tweenValue(bar, &ProgressBar::value, &ProgressBar::setValue, value, seconds);
}

// The goal is a share, not a distance: {kSame, 1} scrolls to the top and leaves the other axis
// alone.
Tween tweenScroll(Handle<ScrollView> view, Vector2 position, float seconds) {
    return tweenValue(view, &ScrollView::position, &ScrollView::setPosition, position, seconds);
}

Tween tweenText(Handle<Label> label, std::string text, float seconds) {
    Label* typed = label.get();
    // Passing an Owner and a callback picks the general overload, so this doesn't call itself. The
    // callback hands each intermediate text to the label.
    return tweenText(Owner(label), std::move(text), seconds,
                     [typed](const std::string& now) { typed->setText(now); });
}

}  // namespace engine

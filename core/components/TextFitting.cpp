/*
 * Fits texts and their neighbours in three ways: by scaling, by capping a growing box, and by
 * following a text's end. The capping runs anew whenever the watched text changes, and its
 * subscriptions end when the component is disabled.
 */
#include "core/components/TextFitting.h"

#include <algorithm>

#include "engine/object/Describe.h"
#include "engine/routine/Observable.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"

namespace QProject {

void ClarifyText::started() {
    constexpr float kScale = 0.32f;
    Box& box = *object().box();
    // A box of 200 by 50 becomes 400 by 100 and is shown as 128 by 32.
    box.setSize(box.size() * 2);
    object().setLocalScale({kScale, kScale, 1});
}

void ContentSizeFilterLimit::enabled() {
    if (!sizeFilter) sizeFilter = object().component<SizeFitter>();
    if (!txt) txt = object().component<Label>();
    if (!txt) {
        Adapt();
        return;
    }
    subscriptions.add(watch(
        this, [label = txt] { return label ? label->text() : std::string(); },
        [this](const std::string&) {
            if (object().isActive()) Adapt();
        }));
}

void ContentSizeFilterLimit::disabled() {
    subscriptions.dispose();
}

void ContentSizeFilterLimit::Adapt() {
    if (!sizeFilter) return;
    // An earlier run may have switched the fitter off, and the new text needs it to measure again.
    sizeFilter->setEnabled(true);
    // The box has its new size only after the fitter has had a frame to work.
    subscriptions.add(after(this, nextFrame(), [this] {
        Box& box = *object().box();
        if (!sizeFilter || (box.width() <= maxSize.x && box.height() <= maxSize.y)) return;
        // Left on, the fitter would undo the cap. With a limit of 300 by 100, a box of 420 by 60
        // becomes 300 by 60.
        sizeFilter->setEnabled(false);
        box.setSize({std::min(box.width(), maxSize.x), std::min(box.height(), maxSize.y)});
        if (Box* parent = box.parentBox()) parent->layOutNow();
    }));
}

void TextLengthFollower::started() {
    newPos = text->object().localPosition();
}

void TextLengthFollower::frame() {
    constexpr float kGap = 10;
    // A text centred at 50 and 80 wide ends at 90; a follower 20 wide then goes to 110.
    const float end = text->object().localPosition().x + text->preferredWidth() / 2;
    object().setLocalPosition(newPos.withX(end + object().box()->width() / 2 + kGap));
}

DESCRIBE(ClarifyText, Component) {}
DESCRIBE(ContentSizeFilterLimit, Component) {
    FIELDS(sizeFilter, txt, maxSize);
}
DESCRIBE(TextLengthFollower, Component) {
    FIELDS(text);
}

}  // namespace QProject

/*
 * Plays a short tour of a horizontal list: to the last item, back to the first, then a brief rest.
 * Meanwhile the player can neither scroll nor use the top bar's buttons. Both are given back at
 * the end, or by disabled() when the tour is cut short.
 */
#include "core/components/IntroductoryScroll.h"

#include "engine/object/Describe.h"
#include "engine/ui/ScrollView.h"
#include "ui/widgets/topbar/TopPersistentHUD.h"

namespace QProject {

void IntroductoryScroll::SetScrollTutorial() {
    start(Show());
}

Routine IntroductoryScroll::Show() {
    constexpr int kFramesAtEnd = 10;
    Moving = true;
    LetPlayerLeave(false);
    co_await SlideTo(ListItem.last(), speedScrollForward);
    co_await SlideTo(ListItem.first(), speedScrollBack);
    co_await frames(kFramesAtEnd);
    Moving = false;
    LetPlayerLeave(true);
}

Routine IntroductoryScroll::SlideTo(Handle<SceneObject> item, float speed) {
    LetPlayerScroll(false);
    const float place = item->localPosition().x;
    const Box& window = ScrollRectRef->viewport ? *ScrollRectRef->viewport : *ScrollRectRef->object().box();
    const float half = window.width() / 2;
    // Items within half a window of either end cannot be centred, so the slide goes to that end
    // instead. With a window of 800 and content of 2000, places below 400 go to the start and
    // those above 1600 to the end; 1000 moves the content to -1000.
    const bool isNearStart = place < half;
    const bool isNearEnd = place > ScrollRectRef->content->width() - half;
    const float from = ScrollRectRef->horizontalPosition();
    const Vector2 contentFrom = ScrollRectRef->content->anchoredPosition();

    float counter = 0;
    while (counter < 1) {
        co_await nextFrame();
        // The speed must be above 0 or the slide never ends; 0.25 takes 4 frames.
        counter += speed;
        const float share = clamp01(counter);
        if (isNearStart || isNearEnd) {
            ScrollRectRef->setHorizontalPosition(mix(from, isNearStart ? 0.0f : 1.0f, share));
        } else {
            ScrollRectRef->content->setAnchoredPosition(mix(contentFrom, Vector2{-place, 0}, share));
        }
    }
    ScrollRectRef->stopMovement();
    LetPlayerScroll(true);
}

void IntroductoryScroll::LetPlayerScroll(bool may) {
    if (ScrollRectRef) ScrollRectRef->setEnabled(may);
}

void IntroductoryScroll::LetPlayerLeave(bool may) {
    if (const Handle<TopPersistentHUD> bar = TopPersistentHUD::Instance()) bar->SetButtonsInteractable(may);
}

void IntroductoryScroll::disabled() {
    // After a finished tour there is nothing left to give back.
    if (!Moving) return;
    Moving = false;
    LetPlayerScroll(true);
    LetPlayerLeave(true);
}

DESCRIBE(IntroductoryScroll, Component) {
    FIELDS(ScrollRectRef, ListItem, speedScrollForward, speedScrollBack);
}

}  // namespace QProject

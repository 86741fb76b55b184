/*
 * Lists the running events on cards that are reused from one showing to the next. PreRender copies
 * the first card until there are enough, fills one for each event and switches off the rest, then
 * places the advert among them. The advert is placed again whenever its visibility changes.
 */
#include "meta/liveops/EventLiveOpsView.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/unlock/EventFlows.h"
#include "meta/liveops/EventLiveOpsContent.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "services/ads/native/NativeAdsDisplayObject.h"

namespace QProject {

DESCRIBE(EventLiveOpsView, View) {
    FIELDS(ListELOContent, NativeAdsDisplay, NativeAdsContainer);
}

void EventLiveOpsView::created() {
    View::created();
    NativeAdsDisplay->LeaveOutWhileInvisible(*NativeAdsContainer);
    NativeAdsDisplay->IsInvisible.onChange(this, [this](bool) { PlaceAdvert(); });
}

void EventLiveOpsView::PreRender() {
    EventLiveOpsFlow::EndFocus();
    const auto& events = EventLiveOpsController::ListEventLiveOpsActivated();
    const Handle<SceneObject> list = ListELOContent.first()->object().parent();
    // Cards are added but not removed: after five events and then three, the last two stay in the
    // list, switched off. The template has to bring at least one card to copy.
    while (ListELOContent.size() < events.size()) {
        const Handle<SceneObject> card = world().copy(ListELOContent.first()->object(), list);
        ListELOContent.add(card->component<EventLiveOpsContent>());
    }
    for (int i = 0; i < ListELOContent.size(); ++i) {
        if (i < events.size()) {
            ListELOContent[i]->Init(events[i]);
        } else {
            ListELOContent[i]->object().setActive(false);
        }
    }
    PlaceAdvert();
    PlayIntroAnim = [this] { SlideIn(); };
    View::PreRender();
}

void EventLiveOpsView::PlaceAdvert() {
    constexpr int kCardsBefore = 2;
    // One card gives index 1; two or more give index 2, right behind the second card.
    NativeAdsContainer->setSiblingIndex(std::min(ListELOContent.size(), kCardsBefore));
}

void EventLiveOpsView::SlideIn() {
    constexpr float kFirst = 0.2f, kNext = 0.1f;
    float delay = kFirst;
    for (const auto& card : ListELOContent) {
        if (card->object().isActive()) card->PlayAppearAnim(delay);
        // Hidden cards use up a delay too, but they stand at the end, so the visible ones start at
        // 0.2, 0.3, 0.4 seconds without a gap.
        delay += kNext;
    }
}

}  // namespace QProject

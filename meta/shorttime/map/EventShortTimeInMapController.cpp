/*
 * Switches the world map between its normal look and that of the event, with a fade of half a
 * second each way. SetMyState is the way in: it starts EnterSpecialSpace or LeaveSpecialSpace, and
 * frame then fades until the matching resting state is reached. Entering notes which points and
 * parts were shown, and leaving puts them back from those notes. Init may replace the points at
 * any time, so it dresses the new ones again during a visit.
 */
#include "meta/shorttime/map/EventShortTimeInMapController.h"

#include <algorithm>
#include <span>
#include <string_view>

#include "core/definitions/ESTForm.h"
#include "core/definitions/EffectID.h"
#include "core/sound/SoundManager.h"
#include "core/util/QUtil.h"
#include "data/Player.h"
#include "data/UserData.h"
#include "engine/base/Log.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlPointMap2DCtrl.h"
#include "flow/unlock/IconFlow.h"
#include "meta/offers/packs/PromotionIconController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/shorttime/map/EventShortTimeMilestoneMini.h"
#include "meta/shorttime/map/EventShortTimeTag.h"
#include "services/ads/native/NativeAdsDisplayObject.h"
#include "ui/navigation/GUIManager.h"

namespace QProject {

namespace {

/// What the map of an event has; each form adds to the one before.
constexpr std::string_view kEventFeatures[] = {"Payment",   "TimingGift", "CardSystem", "Battle",
                                               "Shop",      "EventRank",  "Buff",       "Quest",
                                               "AFKReward", "EST_Token",  "EST_Coin"};
// Each number is how many names from the start of kEventFeatures a form has. The order of that
// list therefore matters, and a name put in the middle shifts the counts: with 7, Buff is the last
// one in and Quest is out.
constexpr std::size_t kFeaturesOfForm[] = {7, 9, 11};

/// Pictures of the event that stand for those of the normal map.
struct SwappedIcon {
    // Must equal the running form exactly; unlike the features, a picture isn't carried over to
    // later forms.
    int eventForm;
    std::string_view function, sprite;
};
constexpr SwappedIcon kSwappedIcons[] = {{ESTForm::Tokens, "TimingGift", "Map_btn_spin_3"}};

}  // namespace

bool EventShortTimeInMapController::HasFeature(const std::string& function) {
    // The clamp keeps the index inside kFeaturesOfForm: a form below FreeSpins counts as
    // FreeSpins, one above Tokens as Tokens.
    const int form =
        std::clamp(EventShortTimeController::Instance()->EventForm(), ESTForm::FreeSpins, ESTForm::Tokens);
    const auto features = std::span(kEventFeatures).first(kFeaturesOfForm[form - ESTForm::FreeSpins]);
    return std::ranges::find(features, function) != features.end();
}

void EventShortTimeInMapController::created() {
    sessionState<Run>().instance = this;
    for (const Handle<SceneObject>& other : listOtherFuncEventShortTime) other->setActive(false);
}

void EventShortTimeInMapController::Init(const Points& points) {
    ListControlPointMap2DCtrl.clear();
    for (const auto& point : points) {
        if (point && !ListControlPointMap2DCtrl.contains(point)) ListControlPointMap2DCtrl.add(point);
    }
    // Points that arrive during a visit still have their normal look. The full alpha suits a
    // finished fade; in a running one the next Fade sets the right value again.
    if (myState != MyState::FadingSpecialSpace && myState != MyState::InSpecialSpace) return;
    ShowPointsOfEvent();
    SetAlpha(1);
}

Handle<EventShortTimeTag> EventShortTimeInMapController::TagOf(const Handle<ControlPointMap2DCtrl>& point) {
    const Handle<SceneObject> place = point->object();
    const Handle<SceneObject> old = place->find(tag->name());
    if (old) return old->component<EventShortTimeTag>();
    const Handle<SceneObject> made = world().copy(tag, place);
    // The lookup above goes by name, so the copy must bear the tag's name, or each call would add
    // another mark.
    made->setName(tag->name());
    made->moveToFront();  // below the icon
    return made->component<EventShortTimeTag>();
}

// --- In and out -------------------------------------------------------------------------------------------

void EventShortTimeInMapController::SetMyState(MyState state) {
    if (state == myState) return;
    if (state != MyState::None) {
        for (const Handle<NativeAdsDisplayObject>& ad : listNativeAdsInWorldMap) {
            if (ad) ad->ForceRefresh();
        }
    }
    // Both fades are started only from the other side, so a repeated request can't run the entry
    // twice and overwrite the notes with the event's own visibility. Leaving in the middle of the
    // fade in is allowed, and so is the reverse.
    const bool isSpecial = myState == MyState::FadingSpecialSpace || myState == MyState::InSpecialSpace;
    if (state == MyState::FadingSpecialSpace) {
        if (!isSpecial) EnterSpecialSpace();
    } else if (state == MyState::FadingNormalSpace) {
        if (isSpecial) LeaveSpecialSpace();
    } else {
        // The resting states are simply taken over, with no change to the map; Fade does that work
        // before it asks for them.
        myState = state;
    }
}

void EventShortTimeInMapController::EnterSpecialSpace() {
    // The notes must be taken before ShowPointsOfEvent, which changes what is active. Entering
    // again during the fade out works too, because LeaveSpecialSpace has already restored the
    // normal visibility by then.
    ListCacheActive.clear();
    CacheOverrideIcons.clear();
    for (const auto& point : ListControlPointMap2DCtrl) {
        if (point) ListCacheActive.set(point->funcName, point->object().isActive());
    }
    for (const SwappedIcon& icon : kSwappedIcons) {
        const auto event = EventShortTimeController::Instance();
        if (icon.eventForm == event->EventForm())
            CacheOverrideIcons.set(std::string(icon.function), event->GetSpriteRGBA(icon.sprite));
    }
    ShowPointsOfEvent();
    for (const Handle<SceneObject>& other : listOtherFuncEventShortTime)
        other->setActive(HasFeature(other->name()));
    for (const Handle<SceneObject>& part : normalParts) {
        // Parts and points share this one map, so a part's name must differ from every point's
        // funcName.
        ListCacheActive.set(part->name(), part->isActiveSelf());
        // A part that was hidden on the normal map stays hidden even if the event has its feature.
        // Points differ: ShowPointsOfEvent goes by the feature alone.
        part->setActive(part->isActiveSelf() && HasFeature(part->name()));
    }
    BGEvent->setSprite(EventShortTimeController::Instance()->GetSpriteRGB("Event_Map"));
    BGEvent->setEnabled(true);
    EventShortTimeMilestoneController->Init();
    EventShortTimeMilestoneController->SetActive(true);
    ShowCounters();
    PromotionIconController::RefreshShown();
    // Everything is switched on while fully clear, so nothing flashes up before the first step of
    // the fade.
    SetAlpha(0);
    myState = MyState::FadingSpecialSpace;
    counter = 0;
}

void EventShortTimeInMapController::ShowPointsOfEvent() {
    for (const auto& point : ListControlPointMap2DCtrl) {
        if (!point) continue;
        if (const auto flow = point->object().component<IconFlow>())
            flow->OnEventShortTimeChangeState(int(EventShortTimeController::MyState::InSpecialSpaceEvent));
        point->object().setActive(HasFeature(point->funcName));
        TagOf(point)->SetImageEnable(true);
    }
}

void EventShortTimeInMapController::LeaveSpecialSpace() {
    EventShortTimeController::Instance()->BackToWorldMap();
    // The ground, marks and milestone panel stay on here so that they can be seen fading; Fade
    // switches them off at the end. The points and parts change at once.
    BGEvent->setEnabled(true);
    for (const auto& point : ListControlPointMap2DCtrl) {
        if (!point) continue;
        // A point without a note, such as one that first came through Init during the visit, is
        // shown.
        point->object().setActive(ListCacheActive.get(point->funcName, true));
        if (const auto flow = point->object().component<IconFlow>())
            flow->OnEventShortTimeChangeState(int(EventShortTimeController::MyState::InNormalSpaceEvent));
        TagOf(point)->SetImageEnable(true);
    }
    for (const Handle<SceneObject>& other : listOtherFuncEventShortTime) other->setActive(false);
    for (const Handle<SceneObject>& part : normalParts)
        part->setActive(ListCacheActive.get(part->name(), true));
    EventShortTimeMilestoneController->SetActive(true);
    SetAlpha(1);
    myState = MyState::FadingNormalSpace;
    counter = 0;
}

void EventShortTimeInMapController::SetAlpha(float alpha) {
    BGEvent->setAlpha(alpha);
    EventShortTimeMilestoneController->SetAlpha(alpha);
    for (const auto& point : ListControlPointMap2DCtrl) {
        // TagOf makes a missing mark, so this is also safe for a point that has none yet.
        if (point) TagOf(point)->SetAlphaColor(alpha);
    }
}

// --- Every frame ------------------------------------------------------------------------------------------

void EventShortTimeInMapController::frame() {
    // Fade comes first: when it ends the fade in, the counters are refreshed in the same frame.
    // The icons aren't swapped while fading out, which leaves the map free to put its own pictures
    // back.
    if (myState == MyState::FadingSpecialSpace || myState == MyState::FadingNormalSpace) Fade();
    if (myState == MyState::InSpecialSpace) ShowCounters();
    if (myState == MyState::FadingSpecialSpace || myState == MyState::InSpecialSpace) SwapIcons();
}

void EventShortTimeInMapController::Fade() {
    constexpr float kSeconds = 0.5f;
    counter += clock().deltaTime();
    // After 0.125 s the share is 0.25, so the alpha is 0.25 on the way in and 0.75 on the way out.
    // The cap keeps a long frame from going past the end.
    const float share = std::min(counter / kSeconds, 1.f);
    const bool fadesIn = myState == MyState::FadingSpecialSpace;
    SetAlpha(fadesIn ? share : 1 - share);
    if (share < 1) return;
    if (fadesIn) return SetMyState(MyState::InSpecialSpace);
    BGEvent->setEnabled(false);
    for (const auto& point : ListControlPointMap2DCtrl) {
        if (point) TagOf(point)->SetImageEnable(false);
    }
    EventShortTimeMilestoneController->SetActive(false);
    SetMyState(MyState::InNormalSpace);
}

void EventShortTimeInMapController::ShowCounters() {
    currentTokenText->setText(QUtil::GetStringFormatNum(User().EST_currentToken));
    currentCoinText->setText(QUtil::GetStringFormatNum(User().EST_coin));
}

/// The map sets its own pictures again and again.
void EventShortTimeInMapController::SwapIcons() {
    if (CacheOverrideIcons.empty()) return;
    for (const auto& point : ListControlPointMap2DCtrl) {
        const Handle<Sprite>* icon = point ? CacheOverrideIcons.find(point->funcName) : nullptr;
        // Sets the picture only where it differs, as this runs each frame. Features without a
        // swapped picture are left alone.
        if (icon && point->pic->sprite() != *icon) point->pic->setSprite(*icon);
    }
}

// --- The way out ------------------------------------------------------------------------------------------

void EventShortTimeInMapController::ShowPopupExit(const std::function<void()>& actionExit) {
    GUIManager::ShowView("Popup_EST_ExitView",
                         With(actionExit, Handle<SceneObject>(EventShortTimeMilestoneController->object()),
                              MilestoneMiniPanel));
}

void EventShortTimeInMapController::OnBackBtnClick() {
    SoundManager::PlayAudio2D(EffectID::N_Back);
    // The button takes the same path as a touch on the event's icon; outside the special space it
    // only makes its sound.
    if (EventShortTimeController::IsInSpecialSpace())
        EventShortTimeController::Instance()->OnEventIconClick();
}

DESCRIBE(EventShortTimeInMapController, Component) {
    FIELDS(EventShortTimeMilestoneController, MilestoneMiniPanel, BGEvent, tag, normalParts,
           listOtherFuncEventShortTime, listNativeAdsInWorldMap, currentTokenText, currentCoinText);
    OPERATIONS(OnBackBtnClick);
}

}  // namespace QProject

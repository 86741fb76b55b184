/*
 * Puts a native ad into a widget and shows it only while its placement has something to show.
 * ForceRefresh finds the placement's controller, takes its current state and then listens to it;
 * from there on FetchAd runs at each change of the ad. Visibility goes through IsInvisible, whose
 * listener sets the opacity and the touches and reports a hide. The setters fill the widget's
 * parts, and most fall back on a default when the ad lacks one.
 */
#include "services/ads/native/NativeAdsDisplayObject.h"

#include <algorithm>
#include <cmath>

#include "core/texts/LocalizedText_Component.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "services/ads/native/NativeAdsManager.h"
#include "services/ads/native/NativeAdsPlacementController.h"
#include "tutorial/QV2TutorialController.h"
#include "tutorial/QuickTutorial.h"

namespace QProject {

namespace {

void ShowTexture(const Handle<Picture>& slot, const Handle<Texture>& texture, const Handle<Texture>& usual) {
    // A widget may lack the slot; an ad without this texture gets the usual one, so the picture of
    // an earlier ad doesn't stay.
    if (slot) slot->texture = texture ? texture : usual;
}

/// A text of the ad, or the widget's own in its place.
void ShowText(const Handle<Label>& label, const Handle<LocalizedText_Component>& own, const std::string& text,
              int ownText) {
    // The widget's own text is put in upper case. Its localizing component is on only while that
    // text is used, as it could otherwise write over the ad's.
    if (label) label->setText(text.empty() ? toUpper(QUtil::GetString(ownText)) : text);
    if (own) own->setEnabled(text.empty());
}

}  // namespace

void NativeAdsDisplayObject::created() {
    // Kept before an ad can resize the picture. SetImageTexture fits each ad into this size;
    // measuring the current box instead would shrink the picture from ad to ad.
    if (_adImage) _imageOriginalSize = _adImage->box().size();
    IsInvisible.onChange(this, [this](bool isInvisible) {
        if (_canvasGroup) _canvasGroup->alpha = isInvisible ? 0 : 1;
        SetInteractable(!isInvisible);
        // SetInvisible also notifies when the value stays the same, so the controller can get this
        // event more than once in a row.
        if (isInvisible && _controller) _controller->HandleEvent(NativeAdsEvent::PlacementHide);
    });
}

std::string NativeAdsDisplayObject::PlacementName() const {
    // A shared widget named "Shop" looks up "EST_Shop" in the special space and "Shop" elsewhere.
    // One that isn't shared uses its name unchanged.
    const bool isOfEvent = _usedForBothMainAndEST && EventShortTimeController::IsInSpecialSpace();
    return (isOfEvent ? "EST_" : "") + _placementName;
}

bool NativeAdsDisplayObject::IsOnItsSide() const {
    return _usedForBothMainAndEST ||
           contains(_placementName, "EST") == EventShortTimeController::IsInSpecialSpace();
}

/// Tells the listeners even when nothing changes.
void NativeAdsDisplayObject::SetInvisible(bool isInvisible) {
    if (IsInvisible.value() == isInvisible) return IsInvisible.tell();
    IsInvisible.set(isInvisible);
}

// --- Its placement ----------------------------------------------------------------------------------------

void NativeAdsDisplayObject::ForceRefresh() {
    const Handle<NativeAdsManager> manager = NativeAdsManager::Instance();
    // Before the manager is ready a missing controller proves nothing, so the widget is left alone
    // until a later call.
    if (!manager || !manager->IsInitialized) return;
    const auto* controller = manager->Controllers.find(PlacementName());
    // No controller after the start means there is no such placement, and the widget goes for
    // good. On the wrong side it is merely hidden and can return with a later refresh.
    if (!controller || !*controller) return DestroyDisplayObject();
    if (!IsOnItsSide()) return SetInvisible(true);
    // Must come before the new controller is stored, since Unfollow works on the old one.
    // Otherwise the old controller would still call this widget.
    Unfollow();
    _controller = *controller;
    // A locked placement isn't followed, so only another ForceRefresh can bring the widget back.
    if (_controller->Status == NativeAdsStatus::Locked || !_controller->IsPlacementUnlocked())
        return SetInvisible(true);
    FetchAd();
    // FetchAd has just hidden the widget if there is no ad; KeepDisplay shows it all the same.
    if (_controller->KeepDisplay && IsInvisible.value()) SetInvisible(false);
    _controller->HandleEvent(NativeAdsEvent::PlacementShow);
    Follow();
}

void NativeAdsDisplayObject::Follow() {
    _controller->OnAdChange.add(this, &NativeAdsDisplayObject::FetchAd);
    _controller->OnControllerDestroy.add(this, &NativeAdsDisplayObject::DestroyDisplayObject);
}

void NativeAdsDisplayObject::Unfollow() {
    if (!_controller) return;
    _controller->OnAdChange.remove(this, &NativeAdsDisplayObject::FetchAd);
    _controller->OnControllerDestroy.remove(this, &NativeAdsDisplayObject::DestroyDisplayObject);
}

void NativeAdsDisplayObject::disabled() {
    // The controller stays stored after this, so a later refresh still calls Unfollow on it before
    // following anew.
    if (!_controller) return;
    Unfollow();
    _controller->HandleEvent(NativeAdsEvent::PlacementHide);
}

void NativeAdsDisplayObject::FetchAd() {
    const bool hasAd = _controller && _controller->HasAd();
    // Without an ad the widget is hidden and its listeners are told each time. With an ad it is
    // shown if it was hidden; if it was visible already, nothing is sent.
    if (!hasAd || IsInvisible.value()) SetInvisible(!hasAd);
}

void NativeAdsDisplayObject::DestroyDisplayObject() {
    // Hidden first, so that the controller hears of the hide before the object is destroyed.
    SetInvisible(true);
    destroy(Handle<SceneObject>(object()));
}

void NativeAdsDisplayObject::LeaveOutWhileInvisible(SceneObject& holder) {
    const Handle<LayoutElement> room = holder.getOrAdd<LayoutElement>();
    // An invisible holder gives up its place in the layout, so no gap is left where the ad would
    // be.
    IsInvisible.onChange(room, [room](bool isInvisible) { room->setIgnoresLayout(isInvisible); });
}

// --- Touches ----------------------------------------------------------------------------------------------

void NativeAdsDisplayObject::frame() {
    if (!_controller || IsInvisible.value()) return;
    using enum NativeAdsForceInteractable;
    const bool isLesson = QV2TutorialController::IsRunning() || !QuickTutorial::currentStream().empty();
    // The widget's own setting comes first. With None the manager's wishes decide, and a single
    // CannotInteractable among them is enough to block touches. Any other setting ignores those
    // wishes, but a running lesson blocks touches in every case.
    bool isHeld = _forceInteractable == CannotInteractable;
    if (_forceInteractable == None) {
        for (const auto& [source, wish] : NativeAdsManager::Instance()->ForceInteractables)
            isHeld |= wish == CannotInteractable;
    }
    SetInteractable(!isLesson && !isHeld);
}

void NativeAdsDisplayObject::SetInteractable(bool isInteractable) {
    // Both flags change together, so a blocked ad also lets touches through to what lies behind
    // it.
    if (_canvasGroup) _canvasGroup->interactable = _canvasGroup->blocksTouches = isInteractable;
}

// --- What an ad brings ------------------------------------------------------------------------------------

void NativeAdsDisplayObject::SetIconTexture(const Handle<Texture>& texture) {
    ShowTexture(_adIcon, texture, _iconDefault);
}

void NativeAdsDisplayObject::SetAdChoicesIcon(const Handle<Texture>& texture) {
    ShowTexture(_adChoicesIcon, texture, _adChoicesDefault);
}

void NativeAdsDisplayObject::SetImageTexture(const List<Handle<Texture>>& textures) {
    if (!_adImage) return;
    ShowTexture(_adImage, textures.empty() ? nullptr : textures.first(), _imageDefault);
    const Handle<Texture>& shown = _adImage->texture;
    // Without a usable size the box stays as it is; a height of zero would also spoil the division
    // below.
    if (!shown || shown->width() == 0 || shown->height() == 0) return;
    const float ratio = float(shown->width()) / float(shown->height());
    const Vector2 room = _imageOriginalSize;
    // The picture keeps its shape inside the original box. In a box of 200 by 100 a square texture
    // becomes 100 by 100, limited by the height, and one of 400 by 100 becomes 200 by 50, limited
    // by the width.
    const bool isNarrower = room.x / room.y > ratio;
    _adImage->box().setSize(isNarrower ? Vector2(ratio * room.y, room.y) : Vector2(room.x, room.x / ratio));
}

void NativeAdsDisplayObject::SetTitle(const std::string& title) {
    constexpr int kTextAdvert = 102612;
    // The dots come on top of the limit: with a limit of 20 a title of 25 characters keeps 20 and
    // gets three dots. An empty title is never long and brings up the widget's own text.
    const bool isLong = characterCount(title) > _maxTitleLength;
    ShowText(_adTitle, _localizeTextTitle, isLong ? subText(title, 0, _maxTitleLength) + "..." : title,
             kTextAdvert);
}

void NativeAdsDisplayObject::SetCallToActionText(const std::string& text) {
    constexpr int kTextOpen = 102613;
    ShowText(_adCallToActionLabel, _localizeTextButton, text, kTextOpen);
}

void NativeAdsDisplayObject::SetRating(float rating) {
    constexpr float kMost = 5;
    // A rating of zero or less, or of 5 and more, is shown as five full stars, so an ad without a
    // rating doesn't look badly rated.
    const float stars = rating > 0 && rating < kMost ? rating : kMost;
    for (int i = 0; i < _adStars.size(); ++i) {
        _adStars[i]->object().setActive(std::ceil(stars) >= float(i));
        // Each star takes its share of the rating: 3.4 fills three stars, then 0.4 of the fourth
        // and nothing of the fifth.
        _adStars[i]->setFillAmount(std::clamp(stars - float(i), 0.0f, 1.0f));
    }
}

void NativeAdsDisplayObject::SetPrice(const std::string& price) {
    // Price and store have no text of their own to fall back on, so an empty one clears the label
    // of what the last ad wrote.
    if (_adPrice) _adPrice->setText(price);
}

void NativeAdsDisplayObject::SetStore(const std::string& store) {
    if (_adStore) _adStore->setText(store);
}

DESCRIBE(NativeAdsDisplayObject, Component) {
    FIELDS(_placementName, _usedForBothMainAndEST, _adIcon, _adImage, _adChoicesIcon, _adTitle,
           _adCallToActionButtonGO, _adCallToActionLabel, _adStars, _adPrice, _adStore, _maxTitleLength,
           _canvasGroup, _localizeTextTitle, _localizeTextButton, _iconDefault, _imageDefault,
           _adChoicesDefault);
    OPERATIONS(ForceRefresh);
}

}  // namespace QProject

/*
 * Decides by clock and country whether two sales apply, and runs the dialog of one of them.
 * InitDataEvent has to come first: it hides the dialog, sets its texts and finds its tweens, but
 * after the sale's end it stops at hiding. Show and Hide do nothing without twScale, so a dialog
 * that was never set up stays hidden. Show brings the parts in by timers, frame renews the
 * countdown while isShowed is set, and Hide shrinks the dialog and then switches the parts off.
 * The sale's days and texts are session state, shared by the static checks and the dialog.
 */
#include "meta/older/offers/sales/SaleoffEventController.h"

#include <algorithm>

#include "core/system/FeatureState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "core/util/QUtil.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "flow/map/ControlMapHelper.h"
#include "meta/older/PlayBetween.h"
#include "meta/older/offers/sales/StoreSaleoffController.h"

namespace QProject {

bool IsWithin(const Date& start, const Date& end) {
    // The clock is read once, so both comparisons judge the same moment. The start belongs to the
    // span and the end doesn't: at the very moment of the end the sale is over.
    const Date now = clock().now();
    return start <= now && now < end;
}

bool IsPlayerFrom(std::span<const std::string_view> countries) {
    return std::ranges::count(countries, QSystem::instance()->features.countryAutoDetect) > 0;
}

bool StoreSaleoffController::IsValidCountries() {
    // With isUseCheat set, the country isn't looked at. The check of SaleoffEventController has no
    // such way round.
    return QSystem::instance()->state.isUseCheat || IsPlayerFrom(effectCountries);
}

bool StoreSaleoffController::IsValidEventTime() {
    return IsWithin(m_dStartEventTime(), m_dEndEventTime());
}

bool SaleoffEventController::isValidCountries() {
    return IsPlayerFrom(effectCountries);
}

bool SaleoffEventController::IsValidEventTime() {
    return IsWithin(event().m_dStartEventTime, event().m_dEndEventTime);
}

// --- The dialog -------------------------------------------------------------------------------------------

namespace {

constexpr float kSecondsToGrow = 0.3f;

void Play(const Handle<TweenComponent>& tween, const Vector3& from, const Vector3& to, float duration) {
    // A missing tween is passed over, so a template may lack the one of the countdown or of the
    // back button.
    if (!tween) return;
    tween->duration = duration;
    PlayBetween(tween, from, to);
}

void GrowIn(const Handle<TweenComponent>& tween) {
    Play(tween, {}, Vector3::one(), kSecondsToGrow);
}

/// None when the template has none.
Handle<TweenComponent> TweenOn(const SceneObject& object, TweenedProperty property) {
    for (const Handle<TweenComponent>& tween : object.components<TweenComponent>()) {
        // With several tweens for one property, the first one is taken.
        if (tween->property == property) return tween;
    }
    return nullptr;
}

}  // namespace

SaleoffEventController::Event& SaleoffEventController::event() {
    return sessionState<Event>();
}

void SaleoffEventController::SetupEventText() {
    constexpr int kTitle = 5250, kDescription = 5251, kTime = 5252;
    event().m_sTitleEvent = QUtil::GetString(kTitle);
    event().m_sDescEvent = QUtil::GetString(kDescription);
    event().m_sDesctimeEvent = QUtil::GetString(kTime);
}

void SaleoffEventController::InitDataEvent() {
    object().setActive(false);
    if (clock().now() > event().m_dEndEventTime) return;
    SetupEventText();
    eventTitle->setText(toUpper(event().m_sTitleEvent));
    eventDesc->setText(event().m_sDescEvent);
    twScale = TweenOn(object(), TweenedProperty::Scale);
    twScaleLabelTimer = TweenOn(eventEndDesc->object(), TweenedProperty::Scale);
    twScalebtnBack = TweenOn(*btnBack, TweenedProperty::Scale);
    isShowed = false;
}

void SaleoffEventController::Show() {
    if (!twScale) return;
    object().setActive(true);
    GrowIn(twScale);
    isShowed = true;
    ControlMapHelper::ToggleMainMenu(false);
    // All three delays count from Show, not from each other. The pack comes at 0.3 s, just when
    // the dialog has finished growing, the countdown at 0.8 s and the back button at 0.9 s.
    after(this, seconds(0.3f), [this] {
        packageInfo->object().setActive(true);
        packageInfo->Show();
    });
    after(this, seconds(0.8f), [this] {
        eventEndDesc->object().setActive(true);
        GrowIn(twScaleLabelTimer);
    });
    after(this, seconds(0.9f), [this] {
        btnBack->setActive(true);
        GrowIn(twScalebtnBack);
    });
}

void SaleoffEventController::frame() {
    if (!isShowed) return;
    // Worked out anew from the clock in each frame instead of being counted down, so slow or
    // skipped frames don't make it drift.
    const std::int64_t left = (event().m_dEndEventTime - clock().now()).ticks();
    eventEndDesc->setText(format(event().m_sDesctimeEvent, QUtil::TimeToString(left)));
}

void SaleoffEventController::Hide() {
    constexpr float kSecondsToShrink = 0.5f, kSecondsShown = 0.4f;
    if (!twScale) return;
    Play(twScale, Vector3::one(), {0, 0, 1}, kSecondsToShrink);
    if (object().isActive()) {
        // isShowed stays set until this runs, so the countdown goes on while the dialog shrinks.
        // The parts are switched off one by one because Show switches them on again at their own
        // times; left on, they would appear together with the dialog.
        after(this, seconds(kSecondsShown), [this] {
            isShowed = false;
            eventEndDesc->object().setActive(false);
            packageInfo->object().setActive(false);
            btnBack->setActive(false);
            object().setActive(false);
        });
    }
    // The menu comes back at once, without waiting for the dialog to be gone.
    ControlMapHelper::ToggleMainMenu(true);
}

DESCRIBE(SaleoffEventController, Component) {
    FIELDS(eventTitle, eventDesc, eventEndDesc, packageInfo, btnBack);
    OPERATIONS(OnBtnBack);
}

// --- Its pack ---------------------------------------------------------------------------------------------

void EventPackObject::Show() {
    const Handle<TweenComponent> scale = TweenOn(object(), TweenedProperty::Scale);
    const Handle<TweenComponent> turn = TweenOn(object(), TweenedProperty::Rotation);
    // It takes both tweens: if either is missing, the pack stands at full size without any
    // movement.
    if (!scale || !turn) return object().setLocalScale(Vector3::one());
    // Turns from -90 to 0 in the same 0.3 s in which it grows, so both end together.
    Play(turn, {0, 0, -90}, {}, kSecondsToGrow);
    GrowIn(scale);
}

DESCRIBE(EventPackObject, Component) {
    FIELDS(lblPrice, lblResourceAmount, lblSaleoffInfo);
    OPERATIONS(BtnBuyPack);
}

}  // namespace QProject

/*
 * Small widgets read the event controller and adjust a label, a picture or an object to it. The
 * timer looks every frame and the special sprite once when it is enabled, while the widgets built
 * on EventSpaceWidget run Follow() when enabled and on each OnStateChanged(). What the special
 * space means for such a widget is decided in its own Follow().
 */
#include "meta/shorttime/map/EventWidgets.h"

#include "core/util/QUtil.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "meta/liveops/EventLiveOpsController.h"
#include "meta/shorttime/EventShortTimeController.h"
#include "meta/weapons/collection/SkinCollectionController.h"

namespace QProject {

// --- Time -------------------------------------------------------------------------------------------------

void EventShortTimeTimer::enabled() {
    // No remaining time of zero or more equals -1, so the frame() call below writes the text at
    // once.
    shown = -1;
    frame();
}

void EventShortTimeTimer::frame() {
    const auto event = EventShortTimeController::Instance();
    // The exchange stores the new time and returns the old one: 60 against 59 writes the text, and
    // in the next frame 59 against 59 leaves it alone.
    if (event && std::exchange(shown, event->Remainingtime) != event->Remainingtime)
        Text->setText(QUtil::GetFormatClockFromSeconds(event->Remainingtime));
}

// --- Pictures ---------------------------------------------------------------------------------------------

void EventShortTimeSpecialSprite::enabled() {
    const auto event = EventShortTimeController::Instance();
    if (!event) return;
    const std::string& theme = EventShortTimeController::EST_THEME();
    // With the name "coin" and the theme "ice" this asks for "coin_ice"; without checkTheme or
    // without a theme, for "coin".
    const Handle<Sprite> sprite =
        event->GetEventSpecialSprite(checkTheme && !theme.empty() ? spriteName + "_" + theme : spriteName);
    if (spriteRenderer) spriteRenderer->sprite = sprite;
    if (image) image->setSprite(sprite);
}

// --- What follows the space -------------------------------------------------------------------------------

void EventSpaceWidget::created() {
    // An override of created() must call this one, or the widget would miss changes of state that
    // come while it is enabled.
    EventShortTimeController::OnStateChanged().add(this, &EventSpaceWidget::Follow);
}
void EventSpaceWidget::destroyed() {
    EventShortTimeController::OnStateChanged().remove(this, &EventSpaceWidget::Follow);
}

void EventShortTimeImageOverride::created() {
    EventSpaceWidget::created();
    image = object().component<Image>();
    // The atlas picture is set as a plain sprite before its name is cleared, so that cacheSprite
    // below still catches it.
    if (const auto named = image.as<AtlasImage>()) {
        image->setSprite(named->atlas->sprite(named->spriteName));
        named->spriteName.clear();  // it would come before the event's
    }
    if (image) cacheSprite = image->sprite();
}

void EventShortTimeImageOverride::Follow() {
    if (!image || !cacheSprite) return;
    const auto event = EventShortTimeController::Instance();
    const bool isSpecial = EventShortTimeController::IsInSpecialSpace();
    // Asks by the name of the cached sprite, not of the one on show, so following twice looks for
    // the same picture.
    image->setSprite(!isSpecial                    ? cacheSprite
                     : atlasType == AtlasType::RGB ? event->GetSpriteRGB(cacheSprite->name())
                                                   : event->GetSpriteRGBA(cacheSprite->name()));
}

void EventShortTimeOnly::Follow() {
    Dummy->setActive(EventShortTimeController::IsInSpecialSpace());
}

// With None the object stays hidden in both spaces.
void EventShortTimeExcept::Follow() {
    const bool hasFeature = MyTypeVal == MyType::SkinCollection ? SkinCollectionController::IsUnlocked()
                            : MyTypeVal == MyType::EventLiveOps ? EventLiveOpsController::IsUnlocked()
                                                                : false;
    Dummy->setActive(hasFeature && !EventShortTimeController::IsInSpecialSpace());
}

using SpaceAtlas = EventShortTimeImageOverride::AtlasType;
DESCRIBE_ENUM(SpaceAtlas, RGB, RGBA);
using SpaceFeature = EventShortTimeExcept::MyType;
DESCRIBE_ENUM(SpaceFeature, None, SkinCollection, EventLiveOps);

DESCRIBE(EventShortTimeTimer, Component) {
    FIELDS(Text);
}
DESCRIBE(EventShortTimeSpecialSprite, Component) {
    FIELDS(spriteName, checkTheme, spriteRenderer, image);
}
DESCRIBE(EventShortTimeImageOverride, Component) {
    FIELDS(atlasType);
}
DESCRIBE(EventShortTimeOnly, Component) {
    FIELDS(Dummy);
}
DESCRIBE(EventShortTimeExcept, Component) {
    FIELDS(Dummy, MyTypeVal);
}

}  // namespace QProject

/*
 * Builds the tween sequences and flashes for the cards' popups; it keeps no state, so each call
 * works only on the objects passed in.
 */
#include "meta/cards/screens/CardMoves.h"

#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiTweens.h"

namespace QProject {

Sequence CardMoves::Flare(const Handle<SceneObject>& card, float scale, const List<Handle<Image>>& flares,
                          std::function<void()> change, const List<Handle<Graphic>>& news) {
    constexpr float kSwell = 0.2f, kFade = 0.1f;  // seconds
    const Sequence all(card);
    // The swell takes 0.2 seconds each way, and the change falls on its peak.
    all.append(tweenScale(card, scale, kSwell).loops(2, Loop::BackAndForth))
        .callAt(kSwell, std::move(change));
    for (int i = 0; i < flares.size(); ++i) {
        // The first flare brightens from 0 to 0.1 and fades from 0.2 to 0.3; the second runs 0.1
        // later. The news appear from 0.3 to 0.4.
        all.insert(kFade * float(i), tweenAlpha(flares[i], 1, kFade).ease(Easing::InQuart));
        all.insert(kSwell + kFade * float(i), tweenAlpha(flares[i], 0, kFade));
    }
    for (const Handle<Graphic>& each : news) all.insert(kSwell + kFade, tweenAlpha(each, 1, kFade));
    return all;
}

Sequence CardMoves::Shake(const Handle<SceneObject>& panel) {
    return Sequence(panel)
        .append(shakePosition(panel, {50, 50, 0}, 1))
        .join(shakeScale(panel, Vector3::one() * 0.05f, 0.5f, 1, 20))
        .call([panel, rest = panel->localPosition()] {
            panel->setLocalPosition(rest);
            panel->setLocalScale(Vector3::one());
        });
}

Handle<SceneObject> CardMoves::NewFlash(const Handle<SceneObject>& original,
                                        const Handle<SceneObject>& place) {
    const Handle<SceneObject> flash = original ? world().copy(original, place) : nullptr;
    if (flash) flash->setActive(false);
    return flash;
}

void CardMoves::PlayFlash(const Handle<SceneObject>& flash) {
    if (!flash) return;
    // Switching on a flash that is still on would change nothing, so it goes off first.
    flash->setActive(false);
    flash->setActive(true);
}

}  // namespace QProject

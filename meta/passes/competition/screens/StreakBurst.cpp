/*
 * Plays short effects at the place of a player's object, from a pool that the session state keeps
 * for each template path. Play takes an idle burst or copies a new one, lays it over the player
 * and switches it off after the given time, which makes it free again. The public methods then
 * start the particles, and the one for a player who is out also scatters the images below the
 * burst.
 */
#include "meta/passes/competition/screens/StreakBurst.h"

#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/World.h"
#include "engine/routine/Timers.h"
#include "engine/session/Session.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Image.h"

namespace QProject {

namespace {

struct Bursts {
    OrderedMap<std::string, List<Handle<SceneObject>>> byTemplate;
};

/// One that has ended, or a new one.
Handle<SceneObject> FreeBurst(const char* path, const Handle<SceneObject>& parent) {
    auto& all = sessionState<Bursts>().byTemplate;
    if (!all.contains(path)) all.set(path, {});
    List<Handle<SceneObject>>& bursts = all.at(path);
    bursts.removeWhere([](const auto& burst) { return !burst; });  // its screen was closed
    const auto* free = bursts.find([](const auto& burst) { return !burst->isActiveSelf(); });
    return free ? *free : bursts.add(world().copy(load<SceneObject>(path), parent));
}

}  // namespace

Handle<SceneObject> StreakBurst::Play(const char* path, SceneObject& player, float length) {
    const Handle<SceneObject> burst = FreeBurst(path, player.parent());
    // A burst from the pool may still hang where it was last used. Position and scale are local,
    // so they match the player only under the same parent.
    burst->setParent(player.parent());
    burst->setLocalPosition(player.localPosition());
    burst->setLocalScale(player.localScale());
    burst->setActive(true);
    burst->moveToBack();
    after(burst, seconds(length), [burst] { burst->setActive(false); });
    return burst;
}

void StreakBurst::PlayNextStreakEffect(SceneObject& player) {
    constexpr float kSeconds = 1.5f;
    Play("Avatar/AvatarEff", player, kSeconds)->component<ParticleSystem>()->play();
}

void StreakBurst::PlayDiedEffect(SceneObject& player, const Color& frame, const Handle<Sprite>& avatar) {
    constexpr float kSeconds = 3, kFlight = 1.2f, kWay = 150;
    const Handle<SceneObject> burst = Play("Avatar/AvatarDieEff", player, kSeconds);
    const Handle<ParticleSystem> splinters = burst->component<ParticleSystem>();
    splinters->color = frame;
    splinters->play();
    for (const Handle<Image>& piece : burst->componentsBelow<Image>()) {
        const Vector2 way = sharedRandom().insideUnitCircle() * kWay;
        const Handle<SceneObject> object = piece->object();
        piece->setSprite(avatar);
        // An earlier use left the pieces scattered and shrunk to 0, so each starts again from the
        // centre at full size. Their flight of 1.2 seconds ends well before the burst is freed at
        // 3.
        object->setLocalPosition({});
        object->setLocalScale(Vector3::one());
        tweenLocalPosition(object, {way.x, way.y, 0}, kFlight);
        tweenScale(object, 0, kFlight).ease(Easing::InQuad);
    }
}

}  // namespace QProject

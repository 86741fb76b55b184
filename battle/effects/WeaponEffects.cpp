/*
 * Dresses up the shots of guns and bows: colours for sparks and light, the heat of a minigun, and
 * things that leave the weapon for a moment. Both colour setters go through ChooseColor(), which
 * puts the skin's colour before the authored one. The other classes are set off by a call for a
 * shot and then run down in frame() by scaled time, so they slow down with the game.
 */
#include "battle/effects/WeaponEffects.h"

#include "battle/player/PlayerController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/base/Text.h"
#include "engine/drawing/Light.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/EffectPoolManager.h"

namespace QProject {

// --- Colours of a shot ------------------------------------------------------------------------------------

std::optional<Color> ParseSkinColor(std::string_view colorData) {
    const List<std::string> parts = split(colorData, ':');
    // "255:120:0:255" becomes about (1, 0.47, 0, 1). Three or five parts give none, while a part
    // that can't be read as a number counts as 0.
    if (parts.size() != 4) return std::nullopt;
    const auto part = [&](int index) { return parseOr<float>(parts[index], 0) / 255; };
    return Color{part(0), part(1), part(2), part(3)};
}

namespace {

std::optional<Color> ChooseColor(std::string_view colorData, const List<Color>& colors, int index) {
    const std::optional<Color> ofSkin = ParseSkinColor(colorData);
    // An index past the end gives no colour, and callers then leave things as they are. The index
    // must not be negative; that isn't checked.
    return ofSkin || index >= colors.size() ? ofSkin : colors[index];
}

}  // namespace

void EnviromenSplashSetColor::SetColor(std::string_view colorData, int colorIndex) {
    for (const auto& [sparks, colors] : ParticlesColor) {
        const std::optional<Color> color = ChooseColor(colorData, colors, colorIndex);
        if (color && sparks) sparks->color = sparks->color2 = *color;
    }
}

void EnviromenSplashSetColor::SetPosition() {
    const Handle<PlayerController> player = QSystem::instance()->state.player;
    // Only x and z follow the player; the height stays that of this object.
    if (player) object().setPosition(player->object().position().withY(object().position().y));
}

void FlashLightColor::SetColor(std::string_view colorData, int indexColor) {
    const std::optional<Color> color = ChooseColor(colorData, FlashColor, indexColor);
    if (color && FlashLight) FlashLight->color = *color;
}

// --- The minigun ------------------------------------------------------------------------------------------

void MinigunOverHeat::OverHeatAwake() {
    // Set against the cooling of 0.05 per second, ten shots a second just hold the heat. At twenty
    // it rises by 0.05 per second, from cold to full in 20 seconds.
    constexpr float kHeatOfShot = 0.005f;
    heatStatusCount += kHeatOfShot;
}

void MinigunOverHeat::frame() {
    constexpr float kCooling = 0.05f, kSmoke = 30;  // both per second
    // The clamp is here alone, so the count can pass 1 between a shot and the next frame.
    heatStatusCount = clamp01(heatStatusCount - kCooling * TimeScaleManager::ScaleDeltaTime());
    if (smoke_overheat) smoke_overheat->rate = kSmoke * heatStatusCount;
    if (overheatMesh) overheatMesh->values.set("_Cover_BaseCol_Control", heatStatusCount);
}

// --- Things that leave the gun ----------------------------------------------------------------------------

void Eff_BulletBurst_Skin::Init(const Vector3& des) {
    // Needed each time the effect is taken from its pool: with no time left, an active one goes
    // back in its next frame.
    constexpr float kSeconds = 2;
    object().setForward(des - object().position());
    object().setLocalScale(Vector3::one());
    LiveTime = kSeconds;
    Active = true;
}

void Eff_BulletBurst_Skin::frame() {
    if (!Active) return;
    LiveTime -= TimeScaleManager::ScaleDeltaTime();
    Active = LiveTime > 0;
    if (!Active) EffectPoolManager::DeSpawnEff(object());
}

void ArrowFly::created() {
    // Remembered now because SetFly() detaches the arrow, and frame() needs to know where to bring
    // it back.
    parent = object().parent();
    Show(false);
}

void ArrowFly::Show(bool shown) {
    object().setLocalPosition({});
    object().setLocalScale(shown ? Vector3::one() : Vector3::zero());
    if (!trail) return;
    // Without this the trail would draw a streak along the jump to the new place.
    trail->clear();
    trail->setEnabled(shown);
}

void ArrowFly::SetFly() {
    constexpr float kSeconds = 0.03f;
    // Before the parent is dropped, so that the local position of zero still means the place on
    // the bow.
    Show(true);
    object().setParent(nullptr);
    lifetime = kSeconds;
}

void ArrowFly::frame() {
    if (lifetime <= 0) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    object().move({0, 0, speed * delta});
    lifetime -= delta;
    if (lifetime > 0) return;
    if (!parent) return destroy(&object());  // the bow is gone meanwhile
    // Parent first: the turn here and the position in Show() are meant relative to the bow.
    object().setParent(parent);
    object().setLocalRotation(Quaternion::identity());
    Show(false);
}

using SplashColors = EnviromenSplashSetColor::particleColor;
DESCRIBE(SplashColors) {
    FIELDS(SplashParticle, Color1);
}
DESCRIBE(EnviromenSplashSetColor, Component) {
    FIELDS(ParticlesColor);
}
DESCRIBE(FlashLightColor, Component) {
    FIELDS(FlashLight, FlashColor);
}
DESCRIBE(MinigunOverHeat, Component) {
    FIELDS(overheatMesh, smoke_overheat);
}
DESCRIBE(Eff_BulletBurst_Skin, Component) {}
DESCRIBE(ArrowFly, Component) {
    FIELDS(trail);
}

}  // namespace QProject

/*
 * Computes the points of a straight aiming line anew in every frame, from the pitch of the player
 * or of a bot's spine. Enabling hides the line and starts a short delay, after which it becomes
 * visible if it is in use. The switches live in the session's state and are shared by all lines of
 * that session.
 */
#include "battle/player/camera/DirectionLine.h"

#include <cmath>

#include "battle/player/BotController.h"
#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "config/weapons/UpgradeWeaponRecord.h"
#include "core/TimeScaleManager.h"
#include "engine/assets/Assets.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace QProject {

namespace {
struct Shown {
    bool isUsed = false, hasMarks = false;
    float velocity = 1;
};
constexpr float kStep = 0.75f, kReach = 100;
constexpr float kRadiansPerDegree = 0.017453292f;
}  // namespace

bool& DirectionLine::USE_DIRECTION_LINE() {
    return sessionState<Shown>().isUsed;
}
bool& DirectionLine::SHOW_DIRECTION_LINE_NODE() {
    return sessionState<Shown>().hasMarks;
}
float& DirectionLine::VelocityEffectMod() {
    return sessionState<Shown>().velocity;
}

void DirectionLine::created() {
    player = object().componentUpwards<PlayerController>();
}

void DirectionLine::enabled() {
    constexpr float kDelay = 0.1f;  // the gun comes up first
    if (player && player->gun && player->gun->gunConfig) {
        velocity = player->gun->gunConfig->arrowVelocity;
        speedRatio = player->gun->gunConfig->arrowSpeedRatio;
    }
    untilShown = kDelay;
    SetAlpha(0, 0);
}

void DirectionLine::disabled() {
    SetAlpha(0, 0);
}

// Both ends take the start colour and differ only in alpha.
void DirectionLine::SetAlpha(float start, float end) {
    if (lines) lines->setColors(lines->startColor().withAlpha(start), lines->startColor().withAlpha(end));
}

void DirectionLine::frame() {
    if (!player) return;
    if (untilShown > 0) {
        // Unscaled time keeps the delay equally long in slow motion. The switch is read once, at
        // the moment the delay runs out.
        untilShown -= TimeScaleManager::UnScaleDeltaTime();
        if (untilShown <= 0 && USE_DIRECTION_LINE()) SetAlpha(0.5f, 1);
    }
    Aim();
}

void DirectionLine::Aim() {
    if (!player) return;
    const Handle<BotController> bot = player.as<BotController>();
    const Vector3 aim = (bot && bot->RotateSpine ? *bot->RotateSpine : player->object()).eulerAngles();
    // A pitch of -45 degrees means looking up and gives a rise of 1, so the point at x = 30 has y
    // = 30.
    const float rise = std::tan(-aim.x * kRadiansPerDegree);
    points.clear();
    // Adding kStep to the limit carries the line past kReach: the last of the 135 points is at x =
    // 100.5.
    for (float x = 0; x < kReach + kStep; x += kStep) points.add({x, x * rise, 0});
    if (SHOW_DIRECTION_LINE_NODE()) MarkPoints();
    if (lines && USE_DIRECTION_LINE()) lines->setPoints(points);
    if (bot) return bot->RotateObjectToAimDir(object());
    const Vector3 turn = object().localEulerAngles();
    // The points already hold the slope, so the player's pitch is taken back here; otherwise it
    // would count twice.
    object().setLocalEulerAngles({-player->object().localEulerAngles().x, turn.y, turn.z});
}

void DirectionLine::MarkPoints() {
    if (!spheres) return;
    // Marks are only added, never removed: later calls use them again and hide those beyond the
    // last point.
    for (int i = spheres->childCount(); i < points.size(); ++i)
        world().copy(load<SceneObject>("Effects/Sphere"), spheres)->setName("sphereNode");
    for (int i = 0; i < spheres->childCount(); ++i) {
        const Handle<SceneObject> mark = spheres->child(i);
        mark->setActive(i < points.size());
        if (i < points.size()) mark->setLocalPosition(points[i]);
    }
    spheres->setActive(true);
}

DESCRIBE(DirectionLine, Component) {
    FIELDS(lines, spheres);
}

}  // namespace QProject

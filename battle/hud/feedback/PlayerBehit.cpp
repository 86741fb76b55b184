/*
 * Turns a hit into a flash on one side of the screen and a mark taken from a pool.
 * CreateBehitEffect finds the screen in the world and resolves the side; Show then looks up the
 * attack in kMarks, swaps the side's old mark for a new one and places it. The pool and
 * latestMarks must agree on who holds which mark, because marks also return to the pool by
 * themselves when their time is up.
 */
#include "battle/hud/feedback/PlayerBehit.h"

#include <algorithm>
#include <array>

#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/pool/Pool.h"
#include "engine/pool/TimedReturn.h"
#include "engine/tween/TweenComponent.h"
#include "engine/ui/AtlasImage.h"
#include "zombies/RovivuTypes.h"

namespace QProject {

namespace {

constexpr std::string_view kClaw = "hit_claw", kBlow = "hit_blow", kBite = "hit_bite", kCut = "hit_cut";

/// What an attack leaves behind. Those that are missing leave nothing: other effects tell of them.
struct Mark {
    AnimAttackType attack;
    std::string_view sprite;
    float rotation = 0;  ///< in degrees
    float size = 1;
};
// Show takes the first row that matches, so a second row for the same attack would have no effect.
// The angle turns one claw picture into four strokes, and the size is multiplied by ParSize: a
// rush of 2 at 1.2 is drawn at 2.4.
constexpr auto kMarks = std::to_array<Mark>({
    {AnimAttackType::None, kBlow},
    {AnimAttackType::LeftHandDown, kClaw, 0},
    {AnimAttackType::LeftHandUp, kClaw, -90},
    {AnimAttackType::RightHandDown, kClaw, 180},
    {AnimAttackType::RightHandUp, kClaw, 90},
    {AnimAttackType::Head, kBite},
    {AnimAttackType::RightHandStick, kBlow},
    {AnimAttackType::ThrowStone, kBlow},
    {AnimAttackType::RushAttack, kBlow, 0, 2},
    {AnimAttackType::Lighting, "hit_bolt"},
    {AnimAttackType::L_Knife, kCut, 0},
    {AnimAttackType::R_Knife, kCut, 90},
    {AnimAttackType::Piranhas, kBite, 0, 0.6f},
    {AnimAttackType::Deer, kCut, -45},
    {AnimAttackType::Gun, "hit_hole", 0, 0.6f},
    {AnimAttackType::Drill, "hit_hole"},
    {AnimAttackType::Crocodile, kBite, 0, 1.6f},
});

}  // namespace

void PlayerBehit::started() {
    constexpr int kReady = 5;
    // Prepares a few marks in advance, so that the first hits find them ready.
    pool->prepare(load<SceneObject>(mark), kReady);
}

void PlayerBehit::CreateBehitEffect(ePlayerBehit behit, AnimAttackType animAttack) {
    const Handle<PlayerBehit> screen = world().first<PlayerBehit>();
    const Handle<SceneObject> side = screen ? screen->SideOf(behit) : nullptr;
    if (side) screen->Show(side, animAttack);
}

void PlayerBehit::StopAll() {
    if (const Handle<PlayerBehit> screen = world().first<PlayerBehit>()) screen->pool->giveBackAll();
}

void PlayerBehit::CreateCustomFx(const Handle<ParticleSystem>& burst) {
    const Handle<PlayerBehit> screen = world().first<PlayerBehit>();
    if (!screen || !burst) return;
    // The copy is made below the screen and centred there; the burst passed in is left as it was.
    const Handle<SceneObject> copy = world().copy(&burst->object(), &screen->object());
    copy->setLocalPosition({});
    copy->component<ParticleSystem>()->play();
}

Handle<SceneObject> PlayerBehit::SideOf(ePlayerBehit behit) const {
    switch (behit) {
        case ePlayerBehit::Bottom:
            return transBottom;
        case ePlayerBehit::Left:
            return transLeft;
        case ePlayerBehit::Right:
            return transRight;
        case ePlayerBehit::Top:
            return transTop;
        case ePlayerBehit::Center:
            break;
    }
    // Center ends up here, and so would a value outside of the enumeration.
    return transCenter;
}

void PlayerBehit::Show(const Handle<SceneObject>& side, AnimAttackType animAttack) {
    constexpr int kScatter = 50;
    const auto left = std::ranges::find(kMarks, animAttack, &Mark::attack);
    // Read before the early return, so GetBehitDuration is right for attacks without a mark too.
    // The template must therefore carry a TimedReturn.
    duration = load<SceneObject>(mark)->component<TimedReturn>()->lifetime;
    // Such an attack doesn't make the side flash either, and the side's previous mark stays.
    if (left == kMarks.end()) return;
    playTweens(*side);
    pool->giveBack(latestMarks.get(side->id()));
    const Handle<SceneObject> shown = pool->take(mark);
    // A mark that timed out is back in the pool while its side still lists it. Say the left side's
    // old mark is now taken for the right: unless the left forgets it, the next hit on the left
    // would give back the mark that the right is showing.
    for (auto& [other, latest] : latestMarks) {
        if (latest == shown) latest = nullptr;  // it had faded there
    }
    // Must follow the loop, which would otherwise clear this entry as well.
    latestMarks.set(side->id(), shown);
    const Handle<AtlasImage> image = shown ? shown->component<AtlasImage>() : nullptr;
    if (!image) return;
    const bool isRaid = QSystem::instance()->missiontype() == MissionType::RaidBoss;
    // A raid boss replaces the picture only; angle and size still come from the attack's row.
    image->spriteName = isRaid ? kClaw : left->sprite;
    Vector3 place = side->position();
    // A drill or lightning sits exactly on the side's position; other marks scatter by up to 50
    // along each axis.
    if (animAttack != AnimAttackType::Drill && animAttack != AnimAttackType::Lighting) {
        place.x += float(random.range(-kScatter, kScatter));
        place.y += float(random.range(-kScatter, kScatter));
    }
    shown->setPosition(place);
    shown->setLocalEulerAngles({0, 0, left->rotation});
    shown->setLocalScale(Vector3::one() * (left->size * ParSize));
    // Started at every use, since a pooled mark has already played its tweens before.
    playTweens(*shown);
}

DESCRIBE(PlayerBehit, Component) {
    FIELDS(transBottom, transLeft, transRight, transTop, transCenter, pool, mark, ParSize);
}

}  // namespace QProject

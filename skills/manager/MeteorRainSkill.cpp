/*
 * Drops nine stones out of the sky onto spots around the zombie that was hit. CreateSkill spawns a
 * copy of the skill above the target, builds its stones if it has none yet and lets SetupStones
 * give each a start, a landing point, a delay and a speed. Update then carries the stones through
 * waiting, showing up, falling and burning, each on its own clock. Explode deals the damage in the
 * middle of that path, and the copy despawns once no stone is left undone.
 */
#include <algorithm>

#include "battle/player/PlayerController.h"
#include "core/util/QUtil.h"
#include "engine/base/Random.h"
#include "engine/drawing/Renderer.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "skills/SkillManager.h"
#include "skills/frame/BaseSkill.h"
#include "zombies/RovivuBase.h"
#include "zombies/RovivuBehitEvent.h"

namespace QProject {

static const SkillName kMeteorRain("MeteorRain");

/// Stones fall out of gates in the sky, one after another, and burst around the zombie that was hit.
class MeteorRainSkill : public BaseSkill {
public:
    static constexpr int NumOfStone = 9;

    // Authored. A stone's children are its view, its explosion and its gate.
    Handle<SceneObject> stoneRoot, stonePrefab;
    float speed = 17;

    QProject::DamageType DamageType() const override { return kMeteorRain; }
    Handle<BaseSkill> CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) override;

private:
    // The stage is not stored but read from the timers: UpdateStone takes the first one above
    // zero, in the order delay, showupTimer, explosionTimer. With none above zero the stone is
    // falling, so explosionTimer has to stay 0 until Explode sets it.
    struct Stone {
        Handle<SceneObject> transform, viewTF, explosionFx, groundFx, gate;
        Handle<Renderer> view;
        Vector3 dir, landingPos;
        float speed = 0;
        float delay = 0, showupTimer = 0, explosionTimer = 0;  ///< seconds left of each stage
        bool HasDone = false;
    };

    void InitStones();
    void SetupStones(const Vector3& centerOfLandingPos, bool rand);
    void Setup(Stone& stone, const Vector3& from);
    void Update(float deltaTime) override;
    void UpdateStone(Stone& stone, float deltaTime);
    void Fly(Stone& stone, float deltaTime);
    static bool MeetsSomething(const Stone& stone, const Vector3& next, float step);
    void Explode(Stone& stone);

    List<Stone> stones;
};

// Needs a zombie in the event and returns nothing without one; the player is used unchecked. The
// start lies one unit from the head towards the player, measured on the flat, and 11 units up for
// a walker or 8 for others.
Handle<BaseSkill> MeteorRainSkill::CreateSkill(SkillManager& skillManager, const RovivuBehitEvent& evt) {
    constexpr float kOverWalker = 11, kOverOther = 8;
    constexpr float kBefore = 0.25f, kWalkersFeet = 0.2f, kLooksDown = 15;
    if (!evt.rovivu) return nullptr;
    const RovivuBase& target = *evt.rovivu;
    const Vector3 place = target.object().position();
    const Vector3 toPlayer = (evt.player->object().position() - place).withY(0).normalized();
    const Vector3 sky =
        HeadOf(target) + toPlayer + Vector3::up() * (target.IsWalker() ? kOverWalker : kOverOther);
    const Vector3 before = place + toPlayer * kBefore;
    const bool isQueen = target.ROVIVU_TYPE() == RovivuModel::Queen;  // she flies

    const Handle<MeteorRainSkill> copy = SpawnCopy<MeteorRainSkill>(evt.player, sky);
    copy->Init(evt.player, skillManager.GetDmgRate(DamageType()) * evt.damage);
    // The stones belong to the copy, so one that already has them only gets new values from
    // SetupStones.
    if (copy->stones.empty()) copy->InitStones();
    // The queen is aimed at directly and without scatter. For others the centre is the ground
    // under a point 0.25 towards the player, or that point itself when no ground is found.
    copy->SetupStones(
        isQueen ? place
                : GroundBelow(before, target.IsWalker() ? kWalkersFeet : 0, kLooksDown).value_or(before),
        !isQueen);
    return copy;
}

// Relies on the order of the prefab's children: view, explosion, gate. The gate is taken out last,
// after the other two have been looked up by index.
void MeteorRainSkill::InitStones() {
    for (int i = 0; i < NumOfStone; ++i) {
        Stone stone;
        stone.transform = world().copy(stonePrefab, stoneRoot);
        stone.viewTF = stone.transform->child(0);
        stone.view = stone.viewTF->child(0)->component<Renderer>();
        stone.explosionFx = stone.transform->child(1);
        stone.groundFx = stone.explosionFx->child(0)->child(0);
        stone.gate = stone.transform->child(2);
        stone.gate->setParent(stoneRoot);  // it stays where the stone came from
        stones.add(stone);
    }
}

// Starts scatter up to 6 units each way around the skill's own position, landing points up to 5
// around the given centre, both only on the flat.
void MeteorRainSkill::SetupStones(const Vector3& centerOfLandingPos, bool rand) {
    constexpr float kSkySpread = 6, kGroundSpread = 5, kFaster = 3;
    constexpr float kFirstDelay = 1, kEarlier = -0.2f, kLater = 1;
    const auto scattered = [](float spread) {
        return Vector3{gameRandom().range(-spread, spread), 0, gameRandom().range(-spread, spread)};
    };
    float delay = 0;
    for (Stone& stone : stones) {
        const Vector3 from = object().position() + scattered(kSkySpread);
        stone.landingPos = centerOfLandingPos + (rand ? scattered(kGroundSpread) : Vector3());
        // Each delay builds on the one before and is never under 1. The first is exactly 1, since
        // 0 plus at most 1 is raised to 1. Then a draw of 0.5 gives 1.5, and a draw of -0.2 after
        // it gives 1.3, so a later stone may fall before an earlier one.
        stone.delay = delay = std::max(delay + gameRandom().range(kEarlier, kLater), kFirstDelay);
        stone.speed = speed + gameRandom().range(0.0f, kFaster);
        Setup(stone, from);
    }
}

// Puts a stone back to its waiting state, whatever its last run left behind. Its delay and speed
// come from SetupStones, which must also set landingPos first, as the direction is worked out from
// it.
void MeteorRainSkill::Setup(Stone& stone, const Vector3& from) {
    constexpr float kShowsUp = 0.01f;
    stone.dir = (stone.landingPos - from).normalized();
    stone.HasDone = false;
    stone.explosionTimer = 0;
    stone.showupTimer = kShowsUp;
    stone.transform->setPosition(from);
    stone.viewTF->setForward(stone.dir);
    stone.gate->setPosition(from);
    stone.gate->lookAt(player->object().position());
    stone.view->setEnabled(false);
    // The gate is no longer a child of the stone, so it needs its own switch. The explosion is a
    // child, but would show along with the stone if its own flag were left on.
    for (const auto& part : {stone.transform, stone.gate, stone.explosionFx}) part->setActive(false);
}

void MeteorRainSkill::Update(float deltaTime) {
    for (Stone& stone : stones) {
        if (IsActive && !stone.HasDone) UpdateStone(stone, deltaTime);
    }
    // A negative index means that no unfinished stone was found.
    if (stones.findIndex([](const Stone& stone) { return !stone.HasDone; }) < 0) Despawn();
}

void MeteorRainSkill::UpdateStone(Stone& stone, float deltaTime) {
    const auto show = [&stone](bool isShown) {
        stone.transform->setActive(isShown);
        stone.gate->setActive(isShown);
    };
    if (stone.delay > 0) {
        if ((stone.delay -= deltaTime) <= 0) show(true);
    } else if (stone.showupTimer > 0) {
        if ((stone.showupTimer -= deltaTime) <= 0) stone.view->setEnabled(true);
    } else if (stone.explosionTimer > 0) {
        stone.HasDone = (stone.explosionTimer -= deltaTime) <= 0;
        if (stone.HasDone) show(false);
    } else {
        Fly(stone, deltaTime);
    }
}

void MeteorRainSkill::Fly(Stone& stone, float deltaTime) {
    constexpr float kAcceleration = 100;
    // Speed grows before the move. From 17, a frame of 0.02 s gives 19 and a step of 0.38.
    stone.speed += kAcceleration * deltaTime;
    const float step = stone.speed * deltaTime;
    const Vector3 next = stone.transform->position() + stone.dir * step;
    const bool isMet = MeetsSomething(stone, next, step);
    stone.transform->setPosition(isMet ? stone.landingPos : next);
    // A positive dot product means the step has carried the stone past its landing point. The
    // position must be set before Explode, which reads it back as the centre of the burst.
    if (isMet || dot(next - stone.landingPos, stone.dir) > 0) Explode(stone);
}

/// At its landing point, however high it still is.
bool MeteorRainSkill::MeetsSomething(const Stone& stone, const Vector3& next, float step) {
    // Ground is looked for only when the landing point is within 1 unit of the world's origin.
    // Elsewhere a stone that meets no zombie ends by passing its landing point in Fly.
    constexpr float kBeyond = 0.2f, kRadius = 0.5f, kNearOrigin = 1;
    const LayerMask layers = stone.landingPos.length() <= kNearOrigin ? maskOf({kLayerRovivu, kLayerGround})
                                                                      : maskOf({kLayerRovivu});
    // The ray starts at the landing point, not at the stone, and goes on in the direction of the
    // fall; a step of 0.38 makes it 0.58 long.
    const auto hit = physics().ray(stone.landingPos, stone.dir, step + kBeyond, layers);
    if (!hit) return false;
    const Handle<RovivuBase> zombie = hit->collider->object().component<RovivuBase>();
    // A collider without a zombie stops the stone at once, a dead zombie does not, and a living
    // one must also pass the finer test of its parts below.
    if (!zombie) return true;
    if (zombie->isDead()) return false;
    const List<RayHit> along = QUtil::GetRovivuColForGun(stone.landingPos, next, kRadius);
    return !QUtil::GetRovivuPartColForGun(stone.landingPos, next, along, kRadius, 1, false, false, false)
                .empty();
}

void MeteorRainSkill::Explode(Stone& stone) {
    constexpr float kRange = 5.5f, kRagdollForce = 10000, kPush = 2.3f, kBurns = 3;
    constexpr float kAbove = 1.5f, kLooksDown = 2, kOverGround = 0.05f;
    // Kept before the stone is moved onto the ground, so that the damage is measured from where
    // the fall ended.
    const Vector3 place = stone.transform->position();
    for (const Handle<RovivuBase>& zombie : RovivusAround(place, kRange)) {
        BulletDamage hit = SkillHitOn(*zombie, player, damage, DamageType());
        hit.dir -= place;
        hit.skillRagdollForce = kRagdollForce;
        DealSkillHit(*zombie, hit);
        zombie->PushBackV2(kPush);
    }
    // This moves the stone on to its last stage: UpdateStone counts the 3 seconds down, then hides
    // it and marks it done.
    stone.explosionTimer = kBurns;
    const std::optional<Vector3> ground = GroundBelow(place, kAbove, kLooksDown);
    stone.transform->place(ground ? *ground + Vector3::up() * kOverGround : place, Quaternion::identity());
    // With no ground near, the ground effect is shrunk to nothing and the burst stays in the air.
    stone.groundFx->setLocalScale(ground ? Vector3::one() : Vector3::zero());
    stone.groundFx->setPosition(stone.transform->position());
    stone.explosionFx->setActive(true);
    // Only the renderer goes off; the stone's object must stay active because the explosion is its
    // child.
    stone.view->setEnabled(false);
    if (player->IsMain()) player->CameraGrenadesExplose();
}

DESCRIBE(MeteorRainSkill, BaseSkill) {
    FIELDS(stoneRoot, stonePrefab, speed);
}

}  // namespace QProject

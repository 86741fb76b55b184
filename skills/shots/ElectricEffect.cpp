/*
 * Draws two flickering lines over a zombie, from the head through the pelvis to a leg bone, and on
 * its death optionally a third to the muzzle. Show spawns a pooled copy unless the session's set
 * already holds the zombie; Init enters the zombie there and OnDespawn takes it out, so the two
 * must stay paired. Init looks up the bones once through BonesOf, and Update rebuilds the points
 * from their current positions with fresh jitter. Begin must run before the lines or the muzzle
 * are asked for, as these rely on the player and gun.
 */
#include "skills/shots/ElectricEffect.h"

#include <algorithm>
#include <cmath>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "engine/assets/Assets.h"
#include "engine/base/Random.h"
#include "engine/drawing/LineRenderer.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "skills/frame/SkillObject.h"
#include "zombies/RovivuBase.h"
#include "zombies/body/RovivuPartDetectOnHit.h"

namespace QProject {

namespace {

/// The zombies that have one.
struct Electrified {
    RovivuList RovivuMap;
};

/// A way through a skeleton, on which any step may find nothing.
struct BoneWalk {
    Handle<SceneObject> at;

    static BoneWalk Of(const Handle<RovivuPartDetectOnHit>& part) {
        return {part ? Handle<SceneObject>(part->object()) : nullptr};
    }
    BoneWalk Find(std::string_view path) const { return {at ? at->find(path) : nullptr}; }
    // Follows child indices one level at a time. An index past the last child gives null, and the
    // remaining steps then stay null, so callers can chain without checks.
    BoneWalk Down(std::initializer_list<int> children) const {
        Handle<SceneObject> bone = at;
        for (const int child : children)
            bone = bone && child < bone->childCount() ? bone->child(child) : nullptr;
        return {bone};
    }
    // The first child marks the far end of a bone; a bone without children stands for itself.
    BoneWalk Tip() const { return at && at->childCount() > 0 ? Down({0}) : *this; }
    operator Handle<SceneObject>() const { return at; }
};

// Chooses head, pelvis, left and right leg by model, since the skeletons differ in names and child
// order. A null result is allowed: Init replaces a missing head or pelvis, and SetupLine copes
// with a missing leg.
ElectricEffect::Bones BonesOf(const RovivuBase& zombie) {
    using enum RovivuModel;
    const BoneWalk root{zombie.object()}, head = BoneWalk::Of(zombie.headPart),
                                          body = BoneWalk::Of(zombie.bodyPart);
    const BoneWalk pelvis = BoneWalk::Of(zombie.pelvis), hips = root.Find("Bip001/Bip001 Pelvis");
    // Takes the first child of a listed part. Unlike Tip, it gives null if that part has no
    // children.
    const auto listed = [&](int index) {
        return BoneWalk::Of(index < zombie.listParts.size() ? zombie.listParts[index] : nullptr).Down({0});
    };
    // If several parts carry the same tag, the last one in the list wins.
    const auto shin = [&](RovivuPart leg) {
        BoneWalk last;
        for (const Handle<RovivuPartDetectOnHit>& one : zombie.listParts) {
            if (one && one->part == leg) last = BoneWalk::Of(one);
        }
        return last.Tip();
    };
    switch (const RovivuModel kind = zombie.GetRovivuType()) {
        case Hedgehog:
        case Crocodile:
        case Leech:
        case Spider:
        case Worm:
        case Raven:
        case Beetle:
            // Both lines end at the same bone here and differ only by their jitter.
            return {head, pelvis, root.Down({1}), root.Down({1})};
        case Rocky:
        case RockyRaidboss:
            return {head, pelvis, listed(3), listed(5)};
        case Dog:
        case Boomer:
        case Toad:
        case Deer:
            // The right leg hangs under another child for Toad: the path is 0, 2, 0, 0 there and
            // 0, 1, 0, 0 for the other three.
            return {head, hips, hips.Down({0, 0, 0, 0}).Tip(),
                    hips.Down({0, kind == Toad ? 2 : 1, 0, 0}).Tip()};
        case Desmodus: {
            const BoneWalk chest = root.Down({0, 0, 0, 0});
            return {head, body, chest.Find("Bone016").Down({0, 0, 0, 0}),
                    chest.Find("Bone029").Down({0, 0, 0, 0})};
        }
        case Troll: {
            const BoneWalk spine =
                root.Find("Bip001/Bip001 Pelvis_delete/Bip001 Spine_delete/Bip001 Spine1_delete")
                    .Down({0, 0});
            return {root.Find("Bip001/Bip002"), head.at ? head.at->parent() : nullptr, spine.Down({1, 0, 0}),
                    spine.Down({2, 0, 0})};
        }
        case Butcher:
        case ButcherWalk:
            return {head, hips, listed(2), listed(4)};
        case Hazmat:
            return {head, pelvis, pelvis.Down({0, 0, 0}), pelvis.Down({0, 1, 0})};
        case Humvee_1:
            // With one point for all four, the lines shrink to a tangle of jitter around the body.
            return {body, body, body, body};
        case Piranhas:
            return {head, body, body, body};
        case Bat: {
            const BoneWalk chest = root.Find("Bone_ALL/Bone002_Spine/Bone003_Spine1/Bone064_Spine2");
            const BoneWalk neck = chest.Find("Bone065_neck");
            return {neck.Find("Bone066_Head"), chest, neck.Find("Bone016/Bone017/Bone018"),
                    neck.Find("Bone029/Bone030/Bone031")};
        }
        case Snail:
            return {head, pelvis, pelvis.Down({1}), pelvis.Down({2})};
        default:
            return {head, pelvis, shin(RovivuPart::LeftLegBelow), shin(RovivuPart::RightLegBelow)};
    }
}

Vector3 Jitter(float most) {
    Vector3 way;
    for (float* axis : {&way.x, &way.y, &way.z}) *axis = sharedRandom().range(-most, most);
    return way;
}

}  // namespace

bool ElectricEffect::Has(const Handle<RovivuBase>& zombie) {
    return sessionState<Electrified>().RovivuMap.contains(zombie);
}

void ElectricEffect::Show(std::string_view path, const Handle<RovivuBase>& zombie, GunController& gun,
                          bool hasDeadLine) {
    if (!zombie || Has(zombie)) return;
    if (const Handle<SceneObject> arcs = gun.PoolSpawn(load<SceneObject>(path), zombie->object().position()))
        arcs->component<ElectricEffect>()->Init(zombie, gun, hasDeadLine);
}

void ElectricEffect::Init(const Handle<RovivuBase>& zombie, GunController& gun, bool hasDeadLine) {
    constexpr float kFullSizeFrom = 10, kSmallest = 0.5f;
    Begin(gun.playerController, 0);
    rovivu = zombie;
    sessionState<Electrified>().RovivuMap.add(zombie);
    time = ActiveTime;
    showDeadLine = hasDeadLine;
    hasDead = false;
    bones = BonesOf(*zombie);
    // These fallbacks can still be null, in which case SetupLine empties the line.
    if (!bones.headPart) bones.headPart = BoneWalk::Of(zombie->headPart);  // a body with other bones
    if (!bones.pelvis) bones.pelvis = BoneWalk::Of(zombie->bodyPart);
    // Drawn at once, so that the copy has this zombie's points before its first Update.
    SetupLines();
    deadLine->object().setActive(false);
    if (!burstVFX || !bones.pelvis) return;
    // The burst shrinks close to the muzzle: at a distance of 3 the ratio 0.3 is raised to 0.5, at
    // 7 it is 0.7, and from 10 on it is 1.
    const float size =
        std::clamp(distance(Muzzle(), zombie->object().position()) / kFullSizeFrom, kSmallest, 1.0f);
    burstVFX->object().setPosition(bones.pelvis->position());
    burstVFX->object().setLocalScale(Vector3::one() * size);
    burstVFX->play();
}

void ElectricEffect::Update(float deltaTime) {
    constexpr float kAfterDeath = 1, kFarthest = 50;
    // Zombies are pooled too, so a valid handle isn't enough: isDespawned tells that this one has
    // left the field.
    if (time <= 0 || !rovivu || rovivu->isDespawned) return Despawn();
    // In this state the countdown, the position and the lines all stand still.
    if (QSystem::instance()->gameCurState() == GameState::GAME_STATE_IGM) return;
    object().setPosition(rovivu->object().position());
    SetupLines();
    time -= deltaTime;
    if (!hasDead && rovivu->isDead()) {
        // Death can only shorten what is left: 1.2 seconds become 1, while 0.3 stay 0.3. The
        // hasDead flag makes this happen once.
        time = std::min(time, kAfterDeath);
        hasDead = true;
        deadLine->object().setActive(showDeadLine);
    }
    if (!hasDead) return;
    if (showDeadLine) SetupDead();
    // Checked only after death; a living zombie keeps its arcs at any distance.
    if (distance(object().position(), player->object().position()) > kFarthest) Despawn();
}

void ElectricEffect::OnDespawn() {
    // Removing the entry lets the zombie be electrified again. Empty handles are swept out in the
    // same pass.
    sessionState<Electrified>().RovivuMap.removeWhere(
        [this](const Handle<RovivuBase>& one) { return !one || one == rovivu; });
}

void ElectricEffect::SetupLines() {
    SetupLine(*leftLine, bones.lLegPart);
    SetupLine(*rightLine, bones.rLegPart);
}

/// Without a leg it ends above the pelvis.
void ElectricEffect::SetupLine(LineRenderer& line, const Handle<SceneObject>& leg) const {
    constexpr int kPieces = 5;  // of each half
    if (!bones.headPart || !bones.pelvis) return line.setCount(0);
    const Vector3 head = bones.headPart->position(), pelvis = bones.pelvis->position();
    const float stray = randValue * rovivu->GetRadius();
    // With a leg there are 11 points: 0 at the head, 5 at the pelvis, 10 at the leg. Without one
    // there are 5, the last at 4/5 of the way to the pelvis.
    line.setCount(leg ? 2 * kPieces + 1 : kPieces);
    line.setPoint(0, head + headOffset);
    for (int i = 1; i < kPieces; ++i) line.setPoint(i, mix(head, pelvis, float(i) / kPieces) + Jitter(stray));
    if (!leg) return;
    // Starts at i = 0, so the pelvis point is set here, and it strays like the points around it;
    // only the two ends stay fixed.
    for (int i = 0; i < kPieces; ++i)
        line.setPoint(kPieces + i, mix(pelvis, leg->position(), float(i) / kPieces) + Jitter(stray));
    line.setPoint(2 * kPieces, leg->position());
}

/// Its points crowd towards the muzzle, where they are seen best.
void ElectricEffect::SetupDead() const {
    constexpr float kStray = 0.075f;
    const Handle<RovivuPartDetectOnHit> trunk = rovivu->pelvis ? rovivu->pelvis : rovivu->bodyPart;
    const Vector3 start = (trunk ? trunk->object() : rovivu->object()).position(), end = Muzzle();
    // The count is the distance to the power 0.75: 16 units give 2 * 4 = 8 points. The minimum of
    // 3 leaves both ends and one point between them.
    const int points =
        std::max(3, int(std::sqrt(std::sqrt(distance(start, end))) * std::sqrt(distance(start, end))));
    deadLine->setCount(points);
    deadLine->setPoint(0, start);
    for (int i = 1; i < points - 1; ++i)
        deadLine->setPoint(i,
                           mix(start, end, std::sqrt(std::sqrt(float(i) / float(points)))) + Jitter(kStray));
    deadLine->setPoint(points - 1, end);
}

Vector3 ElectricEffect::Muzzle() const {
    const Handle<SceneObject> muzzle = gunController->OBFire();
    // Without a muzzle object, the player's own position serves as the end.
    return muzzle ? muzzle->position() : player->object().position();
}

DESCRIBE(ElectricEffect, SkillObject) {
    FIELDS(leftLine, rightLine, deadLine, headOffset, randValue, burstVFX);
}

}  // namespace QProject

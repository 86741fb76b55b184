/*
 * Builds a battle that goes on for as long as a test needs, puts zombies of the table into it and
 * moves time forward. Time passes in RunUntil, which Run, Kill and SendDecoy all use, so no hit on
 * the player goes uncounted while they wait. Shots are made by hand in Shoot and given straight to
 * the zombie, without a flying bullet. What can't be set up is thrown as an Error, together with
 * what the log says.
 */
#include "tests/zombies/kinds/KindBattle.h"

#include "battle/scene/objects/DynamicObjectManager.h"
#include "battle/weapons/GunController.h"
#include "config/zombies/ConfigRovivu.h"
#include "engine/assets/Assets.h"
#include "engine/object/World.h"
#include "skills/HologramSkill.h"
#include "zombies/pool/RovivuPoolManager.h"

namespace QProject {

KindBattle::KindBattle() : LiveBattle(0) {
    constexpr int kEndless = 100'000;
    // A slot that is never freed keeps the first wave from ending.
    battle().currRovivuActive += 1;
    // Far more than a test will ever kill, so the total isn't reached.
    battle().totalRovivu = kEndless;
    battle().canSpawn_NextWave = false;
    // By value and not by reference, as a death may change the pool's own list while the loop goes
    // through it.
    const List<Handle<RovivuBase>> zombies = QSystem::instance()->RovivuPool()->zombiesSpawned;
    for (const Handle<RovivuBase>& first : zombies) {
        if (first->isStartedAction || first->willStartAction) first->DeadImmediately();
    }

    for (const Handle<DynamicObjectManager>& props : world().all<DynamicObjectManager>())
        props->object().setActive(false);  // nobody bumps into anything

    player()->currentPlayerState = PlayerController::ePlayerState::Nomal;
    // Both values must be equal from the start, because RunUntil takes any gap between them for a
    // hit.
    player()->SetMaxHP(kPlayersHP);
    player()->SetCurHP(kPlayersHP);
    Run(3);  // its body and its sounds are gone
    // Errors reads the whole log, so nothing from the set-up may remain in it.
    log::theLog().clear();
}

Handle<RovivuBase> KindBattle::Spawn(int zombieId, int place, const std::string& script) {
    const Shared<RovivuRecord> row = QSystem::instance()->GetConfigRovivu()->GetRovivuRecord(zombieId);
    if (!row) throw Error("the table has no zombie " + std::to_string(zombieId));
    // The template is loaded once for each id in a battle; later calls go straight to the spawn.
    if (!loaded.contains(zombieId)) QSystem::instance()->RovivuPool()->LoadTemplateOf(*row);
    loaded.add(zombieId);

    const auto next = Shared<RovivuSpawned>::make();
    next->rovivuId = zombieId;
    next->rovivuType = row->rovivuType;
    next->spawnPointIndex = place;
    next->rovivuMoveSpeed = row->rovivuSpeed;
    next->rovivuAction = script;
    next->baseScore = 1;
    battle().SpawnRovivu(next, 0);
    // SpawnRovivu returns its zombie through this field, and an empty one means that none has
    // come.
    if (!next->rovivuBase) throw Error("zombie " + std::to_string(zombieId) + " doesn't come: " + Errors());
    return next->rovivuBase;
}

List<Handle<RovivuBase>> KindBattle::SpawnMixedCrowd() {
    constexpr int kCrowd[] = {101,  3701, 3801, 1701, 3401, 5301, 3501, 5501, 1301, 3351,
                              1451, 4651, 3651, 2251, 1601, 401,  6301, 7001, 5901, 6401};
    List<Handle<RovivuBase>> crowd;
    constexpr int kDoors = 6;  // of the place where the player stands
    // The doors are taken in turn: the seventh zombie, at index 6, gets door 0 again, and of
    // twenty the first two doors get four each.
    for (const int id : kCrowd) crowd.add(Spawn(id, crowd.size() % kDoors));
    return crowd;
}

void KindBattle::Run(float seconds) {
    RunUntil([] { return false; }, seconds);
}

// The condition is asked before each frame and once more after the last, so with 0 seconds it is
// still asked once. The number of frames is cut to a whole one: 0.05 seconds are 3 frames.
bool KindBattle::RunUntil(const std::function<bool()>& done, float seconds) {
    constexpr int kFramesInSecond = 60;
    for (int frame = 0; frame < int(seconds * kFramesInSecond); ++frame) {
        if (done()) return true;
        // A shield would swallow damage that is then missing from the count, as only lost health
        // is looked at.
        player()->SetCurShield(0);
        session.frame();
        const double lost = player()->maxHP() - player()->curHP();
        if (lost <= 0) continue;
        damageTaken += lost;
        // Several blows within one frame count as one hit. The healing below makes the next frame
        // start from full health again.
        ++hitsTaken;
        player()->SetCurHP(player()->maxHP());
    }
    return done();
}

void KindBattle::StrikeDead(RovivuBase& zombie) {
    // The flag is to kill, not the damage, so a boss that ignores the flag loses next to nothing.
    Shoot(zombie, 0.001, RovivuPart::BodyUpper, true);
}

Handle<PlayerController> KindBattle::SendDecoy() {
    constexpr float kForever = 1e6f;
    const auto hologram = world().copy(load<SceneObject>("Effects/EF_Hologram"),
                                       player()->object().position(), Quaternion::identity());
    HologramSkill& skill = *hologram->getOrAdd<HologramSkill>();
    skill.Init(player(), nullptr, 0, kForever, false);
    skill.Activate();
    if (!RunUntil([&] { return skill.IsActivated; }, 3)) throw Error("the decoy never appears: " + Errors());
    // Otherwise its shots could kill the zombie that is being watched.
    skill.bot->gun->damage = 0;
    return skill.bot;
}

void KindBattle::Shoot(RovivuBase& zombie, double damage, RovivuPart part, bool isForcedDead) {
    BulletDamage hit;
    hit.isForcedDead = isForcedDead;
    hit.player = player();
    hit.damage = damage;
    hit.beHitPart = part;
    hit.pointHit = zombie.object().position() + Vector3::up();
    hit.dir = (hit.pointHit - player()->object().position()).normalized();
    hit.gunDmg = true;
    // A shot at an immune zombie is dropped without a word. Callers that need it to land have to
    // wait for the immunity to end.
    if (!zombie.isImmune()) zombie.BeHit(hit);
}

bool KindBattle::Kill(const Handle<RovivuBase>& zombie) {
    constexpr int kMostShots = 150;
    constexpr float kBetweenShots = 0.2f;
    for (int shot = 0; shot < kMostShots && !zombie->isDeadAlready; ++shot) {
        // Four shots are enough when nothing stops them, as 4 * 0.3 is more than the whole. With
        // 150 shots, 0.2 seconds apart, it goes on for 30 seconds through armour and immunity.
        Shoot(*zombie, zombie->totalHP * 0.3);
        Run(kBetweenShots);
    }
    return zombie->isDeadAlready;
}

std::string KindBattle::Errors() {
    std::string errors;
    for (const Log::Line& line : log::theLog().lines()) {
        // A text that is already contained in the collected ones is left out, so an error repeated
        // every frame appears once.
        if (line.level == Log::Level::Error && errors.find(line.text) == errors.npos)
            errors += line.text + "\n";
    }
    // The count can be above zero though no line of that level is left. A sentence is returned
    // then, so that a comparison with an empty text still fails.
    const bool areForgotten = errors.empty() && log::theLog().count(Log::Level::Error) > 0;
    return areForgotten ? "errors that the log no longer holds" : errors;
}

}  // namespace QProject

/*
 * Runs a fruit that lies on the ground until it bursts over the zombies within 5 units. A shot
 * calls DoDamage directly, whereas a touch only sets a flag that frame acts on once the fruit has
 * been there for a second; running out of time leads there too. DoDamage starts the delayed end
 * through Despawn, applies the kind's effect and switches the model to its burst. When the delay
 * is over, DoDespawn reports the slot and hands the object back.
 */
#include "skills/placed/FruitItem.h"

#include <algorithm>

#include "battle/player/PlayerController.h"
#include "battle/weapons/GunController.h"
#include "core/TimeScaleManager.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/physics/Collider.h"
#include "skills/shots/SkinShots.h"
#include "ui/dialogs/GuiManager.h"
#include "zombies/HittableObject.h"
#include "zombies/RovivuBase.h"
#include "zombies/walker/RovivuWalkingBase.h"

namespace QProject {

/// The model of one kind of fruit: it grows, lies there, bursts, and is pulp.
class FruitItem4Phase : public Component {
public:
    // The order matters: SetActive compares phases with <= and >= to choose the parts to show.
    enum class Fruit4Phase { Start, Loop, Exp, Destroy };
    static constexpr float START_DUR = 1, DESTROY_DUR = 0.1f;

    Handle<SceneObject> Core, StartObj, LoopObj, ExplodeObj, DestroyObj;  ///< authored

    void Init() { SetActive(Fruit4Phase::Start, START_DUR); }
    void DoExplode() { SetActive(Fruit4Phase::Exp, DESTROY_DUR); }

    void frame() override {
        // A timer of 0 holds the phase. Start lasts 1 s and turns into Loop, which stays until
        // DoExplode; Exp lasts 0.1 s and turns into Destroy, which stays as well.
        if (timer <= 0 || (timer -= TimeScaleManager::ScaleDeltaTime()) > 0) return;
        SetActive(phase == Fruit4Phase::Start ? Fruit4Phase::Loop : Fruit4Phase::Destroy, 0);
    }

private:
    void SetActive(Fruit4Phase next, float lasts) {
        using enum Fruit4Phase;
        phase = next;
        timer = lasts;
        Core->setActive(phase <= Loop);
        StartObj->setActive(phase == Start);
        LoopObj->setActive(phase == Loop);
        ExplodeObj->setActive(phase >= Exp);
        DestroyObj->setActive(phase == Destroy);
    }

    Fruit4Phase phase = Fruit4Phase::Start;
    float timer = 0;  ///< seconds to the next phase; 0: it stays
};

void FruitItem::created() {
    col = object().component<Collider>();
}

void FruitItem::Init(double baseDmg, float existDuration, const Handle<PlayerController>& owner, int slot,
                     Kind kind, std::function<void(int)> onFruitDisable) {
    constexpr float MIN_SCALE = 2, MAX_SCALE = 5, MIN_DISTANCE_SCALE = 5, MAX_DISTANCE_SCALE = 15;
    player = owner;
    index = slot;
    skillType = kind;
    OnFruitDisable = std::move(onFruitDisable);
    dmg = double(owner->gun->skin.FruitXDamageRate) * baseDmg;
    affectedTime = owner->gun->skin.FruitAffectedTime;
    duration = SkinShots::Now() + existDuration;
    // The list goes by kind: only the chosen model is switched on, and its phases then start from
    // the beginning.
    for (int i = 0; i < item4Phase.size(); ++i) item4Phase[i]->object().setActive(i == int(kind));
    item4Phase[int(kind)]->Init();
    countAppear = MIN_APPEAR;
    countDelay = 0;
    doExplode = isDespawn = false;
    // DoDamage turns the collider off, so a fruit that is set up again needs it back on.
    col->setEnabled(true);
    const float beyond = distance(owner->object().position(), object().position()) - MIN_DISTANCE_SCALE;
    // Grows with the distance from the player: 5 units or less give 2, 15 give 2 + 10 * 3 / 15 =
    // 4, and 20 or more give 5.
    const float scale = MIN_SCALE + beyond * (MAX_SCALE - MIN_SCALE) / MAX_DISTANCE_SCALE;
    object().setLocalScale(Vector3::one() * std::clamp(scale, MIN_SCALE, MAX_SCALE));
}

void FruitItem::triggerEntered(Collider& other) {
    if (SkinShots::ZombieOf(other)) doExplode = true;
}

void FruitItem::frame() {
    if (!player) return destroy(Handle<SceneObject>(object()));
    const float delta = TimeScaleManager::ScaleDeltaTime();
    // Ends the fruit without a burst, as DoDamage returns early once isDespawn is set. If a burst
    // has already begun, this call changes nothing and the delay runs on.
    if (QSystem::instance()->IsGameEnd()) Despawn(0);
    countAppear -= delta;
    if ((doExplode && countAppear <= 0) || SkinShots::Now() > duration) DoDamage();
    if (countDelay > 0 && (countDelay -= delta) <= 0) DoDespawn();
}

void FruitItem::DoDamage() {
    if (isDespawn) return;
    // Comes before the hits, because it sets isDespawn: a further BeHit during the loop then
    // returns at once.
    Despawn(DELAY_DESPAWN);
    for (const Handle<RovivuBase>& zombie : RovivusWithin(object().position(), EFFECT_RADIUS)) {
        if (IsAlive(zombie)) Affect(zombie);
    }
    col->setEnabled(false);
    player->CameraGrenadesExplose();
    item4Phase[int(skillType)]->DoExplode();
    SkinShots::ShowName(DamageType::Fruit);
}

void FruitItem::Affect(const Handle<RovivuBase>& zombie) const {
    constexpr float kFear = 2;  // seconds
    // The orange one deals a blast and shows its number here; the other kinds share the hit below
    // and then add their own effect.
    if (skillType == Kind::Watermelon_Orange) {
        zombie->BeHitSkill(SkinShots::BlastFrom(object().position(), *zombie, player, dmg));
        return GuiManager::ShowDamage(dmg, DamageType::Fruit, HeadOf(*zombie), false, false, zombie);
    }
    BulletDamage hit = SkillHitOn(*zombie, player, dmg, DamageType::Fruit);
    hit.dir = hit.pointHit - player->object().position();
    DealSkillHit(*zombie, hit);
    if (skillType == Kind::Coconu_Blue) return zombie->DoFreezeSkill(player, affectedTime);
    if (skillType == Kind::PipeApple_Violet)
        return zombie->LockRovivuInDuration(affectedTime, {}, true, nullptr);
    const auto walker = zombie.as<RovivuWalkingBase>();
    // What remains is the fear kind, which works only on walkers that are no bosses. Death is
    // checked here because the hit above may have killed the zombie.
    if (!walker || zombie->IsBoss() || zombie->isDead()) return;
    walker->SetFear(kFear);
    QUtil::InstantiateFireFxOnZb(fearFx, player->gun, zombie, true);
}

void FruitItem::Despawn(float delay) {
    // The first call wins, and later ones cannot shorten or restart the delay.
    if (std::exchange(isDespawn, true)) return;
    countDelay = delay;
    // With no delay the end comes at once, and countDelay stays at 0 or less, so frame does not
    // end the fruit a second time.
    if (delay <= 0) DoDespawn();
}

void FruitItem::DoDespawn() {
    OnFruitDisable(index);
    if (object().isActive()) player->gun->Despawn(object(), true);
}

DESCRIBE(FruitItem4Phase, Component) {
    FIELDS(Core, StartObj, LoopObj, ExplodeObj, DestroyObj);
}
DESCRIBE(FruitItem, HittableObject) {
    FIELDS(fearFx, item4Phase);
}

}  // namespace QProject

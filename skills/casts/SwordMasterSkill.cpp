/*
 * Sends a fixed set of swords at random living zombies for a limited time. ActiveSkill makes the
 * missing swords, gives each a place in the row and a target, and starts the clock; Update calls
 * them home when it runs out. Chasing and slashing are left to the swords. They are kept between
 * starts, so a new start redirects those still in flight.
 */
#include "battle/player/PlayerController.h"
#include "core/CDebug.h"
#include "core/util/QUtil.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "skills/SkillManager.h"
#include "skills/casts/CastTools.h"
#include "skills/casts/SwordItem.h"

namespace QProject {

static const SkillName kSwordMaster("SwordMaster");

/// A row of swords behind the player. Each start sends the same swords after the zombies for a while.
class SwordMasterSkill : public Casts::SkillWithoutRows {
public:
    static constexpr int ACTIVE_TIME_VAR = 3;

    // Authored.
    int numberSword = 4;
    Handle<SwordItem> _baseItem;

    QProject::DamageType DamageType() const override { return kSwordMaster; }
    int GetOtherValueCount() const override { return 1; }
    void enabled() override { CDebug::LogO("enable " + object().name()); }

private:
    static Handle<RovivuBase> GetTarget() { return Casts::RandomLivingRovivu(); }
    // With no living zombie the skill doesn't start at all.
    bool CanStart(const RovivuBehitEvent&) override { return bool(GetTarget()); }

    void ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent&, int) override {
        damage *= skillManager.GetDmgRate(DamageType());
        // Copies only what is missing: the first start makes 4 with the default, and the next one
        // none.
        while (_items.size() < numberSword)
            _items.add(world().copy(_baseItem->object(), object())->component<SwordItem>());
        // True on the first start after a despawn only. The swords then appear in their row;
        // otherwise they set off from where they are.
        const bool firstTime = !std::exchange(haveAppeared, true);
        // The target is drawn for each sword separately, so they may spread out or share one.
        for (int i = 0; i < numberSword; ++i)
            _items[i]->Init(player, GetAppearPos(i), GetTarget(), damage, firstTime);
        _timer = skillManager.GetOtherValue(DamageType(), ACTIVE_TIME_VAR);
    }

    Vector3 GetAppearPos(int index) const {
        constexpr float kBehind = 4, kAbove = 4, kApart = 0.5f;
        const SceneObject& owner = player->object();
        const Vector3 anchor =
            QUtil::PointBehindPlayer(owner.position(), owner.forward(), kBehind, 0, kAbove);
        // The whole row is worked out and one place taken, so the index must be below numberSword.
        return QUtil::PositionWithSameDistance(anchor, owner.position() - anchor, numberSword, kApart)[index];
    }

    void Update(float deltaTime) override {
        // A timer at or below 0 is not running. The step that takes it from above 0 to 0 or less
        // gets through, so the order to fly home is given once per start.
        if (_timer <= 0 || (_timer -= deltaTime) > 0) return;
        for (const Handle<SwordItem>& sword : _items) sword->Idle();
    }

    void OnDespawn() override { haveAppeared = false; }

    List<Handle<SwordItem>> _items;
    float _timer = 0;  ///< seconds until they fly home
    bool haveAppeared = false;
};

DESCRIBE(SwordMasterSkill, SpawnedSkill) {
    FIELDS(numberSword, _baseItem);
}

}  // namespace QProject

#pragma once

#include "skills/casts/CastTools.h"

namespace QProject {

class ExplosiveTouchItem;

/// Time almost stands while the view sweeps over all zombies in sight and the gun fires by itself, doing no
/// harm. Then each of them carries a mark, which explodes and finishes off the weak.
class ExplosiveTouchSkill : public Casts::SkillWithoutRows {
public:
    static constexpr int KILL_HEALTH_RATE_VAR = 3;
    static constexpr float TIME_EXPLOSE = 1.25f;  ///< seconds from mark to explosion

    // Authored.
    Handle<ExplosiveTouchItem> _itemTemplate;
    Handle<SceneObject> _exploseTemplate;

    static bool IsActiveSkill(const PlayerController& player);  ///< that player's sweep runs

    QProject::DamageType DamageType() const override { return QProject::DamageType::ExplosiveTouch; }
    int GetOtherValueCount() const override { return 1; }

private:
    bool CanStart(const RovivuBehitEvent& evt) override;
    void ActiveSkill(SkillManager& skillManager, const RovivuBehitEvent& evt, int row) override;
    Routine RunActiveSkill(Handle<PlayerController> sweeper, int row);
    static void BeginSweep(const Handle<PlayerController>& sweeper);
    static void TurnTo(PlayerController& sweeper, const RovivuBase& zombie, float seconds);
    static void EndSweep(const Handle<PlayerController>& sweeper);
    void AddEffectOnRovivu(const Handle<RovivuBase>& zombie, int row);
    void ExplosiveItem(const Handle<ExplosiveTouchItem>& mark, const Handle<RovivuBase>& zombie);
    void Update(float deltaTime) override;
    void OnDespawn() override;

    double damageRate = 0;
    float killHealthRate = 0;  ///< share of its health below which a zombie is finished off
    List<Handle<ExplosiveTouchItem>> marks;
};

}  // namespace QProject

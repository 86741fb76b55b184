#pragma once

#include "core/StateMachine.h"
#include "skills/frame/Cooldown.h"
#include "skills/frame/SpawnedSkill.h"

namespace QProject {

/// What a skill puts into the scene: a ring, a barrel, a spirit. The steps of the physics drive its states,
/// and `Despawn` ends it. Several may live at once, each with its own copy of the row.
template <class Skill, class Row>
class SkillItem : public SkillObject {
public:
    Handle<Material> _incendiaryAmmoMat;  ///< authored: what the zombies that it slows wear

    /// Enters state 0.
    void Init(Skill& skill, const Vector3& startPos, float hitRange, const Row& skillSet) {
        Begin(skill.player, skill.damage);
        _skillBase = &skill;
        _startPos = startPos;
        _hitRange = hitRange;
        _skillSet = skillSet;
        if (!_sm) {
            _sm = Shared<StateMachine>::make(this);
            RegisterStates();
        }
        _sm->SwitchState(-1);  // its last life may have ended in state 0
        _sm->SwitchState(0);
    }

protected:
    virtual void RegisterStates() = 0;
    /// `update` gets the seconds of the step; either may be missing.
    template <class State>
    void Register(State state, std::function<void()> enter, std::function<void(float)> update = {}) {
        _sm->RegisterState(int(state), [enter, update](StateMachine& sm, Phase phase) {
            if (phase == Phase::Enter && enter) enter();
            if (phase == Phase::Update && update) update(sm.deltaTime);
        });
    }
    template <class State>
    void SwitchTo(State state) {
        if (IsActive) _sm->SwitchState(int(state));
    }
    void FixedUpdate(float deltaTime) override { _sm->Update(deltaTime); }
    RovivuList InReach() const { return RovivusAround(object().position(), _hitRange); }

    Handle<Skill> _skillBase;  ///< the live copy
    Row _skillSet{};
    Vector3 _startPos;
    float _hitRange = 0;
    Shared<StateMachine> _sm;
};

}  // namespace QProject

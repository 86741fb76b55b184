#pragma once

#include <initializer_list>

#include "zombies/animation/managers/RovivuStateManager.h"
#include "zombies/animation/tables/AnimConst.h"

namespace QProject {

/// Names of states that mean the same to a state manager.
class StateNames {
public:
    using Words = std::initializer_list<const char*>;

    StateNames() = default;
    StateNames(Words names) : StateNames("", names) {}
    StateNames(const std::string& prefix, Words words);
    /// The prefix before each of the eleven parts of a body, before Fire, Ice and Lightning, and before
    /// `more`.
    static StateNames ByCause(const std::string& prefix, Words more = {});

    StateNames operator+(const StateNames& others) const;
    bool Has(const AnimationInfo& state) const { return names_.contains(state.stateName); }

private:
    List<std::string> names_;
};

/// What the states of a family's tables are called.
struct StateFamily {
    StateManagerID id;
    AnimGlobalState dataSet;
    StateNames idle = {}, move = {}, attack = {}, throwing = {}, buff = {}, hit = {}, death = {};
    StateNames appear = {};        ///< recorded when they are entered
    StateNames appeared = {};      ///< the idle after these frees the lock of the appearance
    StateNames obstacleJump = {};  ///< carry the body over a fence
    /// Further states, which are only recorded.
    List<std::pair<std::string, RovivuState>> others = {};
    bool waitsForAppearance = false;  ///< takes no other request until it has appeared
    bool keepsEquipment = false;      ///< when it dies
    bool losesParasite = false;       ///< when it dies, even one that has taken over and counts as no hat
};

}  // namespace QProject

#pragma once

#include "core/EventManager.h"

namespace QProject {

/// A battle begins, halts or ends. Travels on the bus of QSystem.
struct BattleEvent : IEvent {
public:
    enum class BattleState : std::int32_t { Start = 0, Pause = 1, End = 2 };
    explicit BattleEvent(BattleState state) : BattleStateEvt(state) {}
    BattleState BattleStateEvt;
};

/// The data of a battle are complete. Travels there too.
struct BattleInitEvent : IEvent {};

}  // namespace QProject

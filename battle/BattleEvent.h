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

/// A player is ready for the battle. Travels there too.
struct OnAvatarInitCompleteEvent : IEvent {};

// The end of a battle, in this order and on the same bus. `BattleEvent` End follows the first at once.

/// The battle is decided and has been stopped.
struct GameEndEvent : IEvent {};

/// Slow motion or banner are over and the result is about to be shown: what still runs shall end.
struct OnBattleEndEvent : IEvent {};

/// The result is shown.
struct ShowResultEvent : IEvent {
    explicit ShowResultEvent(bool isWin) : IsWin(isWin) {}
    bool IsWin;
};

}  // namespace QProject

#pragma once

#include <functional>
#include <string_view>

#include "core/Game.h"

namespace QProject {

// What the screens of the live events have in common.

/// Before gold is spent on the current event: leads to the shop when there is too little; else asks, unless
/// the player wants no more questions in this event. `spend` pays, and has to look at the balance again.
void AskToSpendGold(int price, std::function<void()> spend);

/// The current event has ended, also while one of its screens is open.
bool IsEventOver();
/// The player has touched an event that ended meanwhile.
void TellThatEventIsOver();

/// The player looks at that screen: no popup lies over it, and no box of cards is about to.
bool IsFreeScreen(std::string_view screen);

}  // namespace QProject

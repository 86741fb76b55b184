#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "core/Game.h"
#include "data/quests/QuestTypes.h"

namespace QProject {

class Hand;

/// Something that a player does in a day. It begins on the bare map, and whoever does it is led back there;
/// or it comes by itself, with a screen that greets the player on his way.
struct Doing {
    std::string_view name;
    int from = 0;                         ///< missions won, from which the game offers it
    int everyDays = 1;                    ///< he does it every so many days; 0: after each mission
    int comesWithin = 1;                  ///< days in which there must be something to do for him once
    std::function<bool(Hand& hand)> use;  ///< by touches. False when there was nothing
    std::string_view greeting = {};       ///< the screen with which it comes
    DailyQuestType order = {};            ///< a daily order of that kind makes him do it at once
};

const std::vector<Doing>& Doings();

}  // namespace QProject

#pragma once

#include <string>

#include "core/EventManager.h"

namespace QProject {

/// What a battle can bring. A new one is a line here and a `Tell` where it takes effect; when the tables or
/// the scene say which battles have it, also a row in `app/Happenings.cpp`, which tells what the bot has met.
enum class HappeningKind {
    // Of the battle.
    Entrance,  ///< somebody comes in, in this way
    InSight,   ///< somebody was there when it began
    Goal,      ///< won by another one than to clear the field
    Rule,      ///< a special rule did something
    Summon,    ///< a boss called, and somebody came
    Script,    ///< somebody reached a place that his wave's row names
    Ride,      ///< the player arrived at another place
    Portal,    ///< swallowed somebody and let him out
    Weather,
    CutScene,
    // Of what stands and flies about.
    Obstacle,  ///< broken down
    Prop,      ///< fell because somebody walked into it
    Tank,      ///< burst, and hurt somebody
    Gift,      ///< shot open and paid
    Crate,     ///< of special ammunition, taken and loaded
    Egg,       ///< hatched
    Thrown,    ///< shot down before it struck
    // Of the player.
    Gun,         ///< hurt somebody
    Skill,       ///< of the gun's skin: went off
    Ability,     ///< a blast, from whatever, reached somebody
    OwnAbility,  ///< used by its button
    Armour,      ///< took its part of a hit
    Harm,        ///< done by anything but a plain shot
    Drone,       ///< hurt somebody
    Zoom,
    Rage,
    Hologram,
    Boost,
    Item
};

/// It had its effect: a door lies there, a zombie is hurt. Travels on the bus of QSystem.
struct Happening : IEvent {
    Happening(HappeningKind kind, std::string which) : kind(kind), which(std::move(which)) {}

    /// `which` of its kind, in a word: the name of the door, of the rule, of the skill.
    static void Tell(HappeningKind kind, const std::string& which = {});

    HappeningKind kind;
    std::string which;
};

}  // namespace QProject

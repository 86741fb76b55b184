#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/object/Handle.h"

namespace engine {

class AnimationClip;
class AnimatorController;
class Json;

/// Where a controller's file finds what it names: by default among the loaded content.
class ControllerContent {
public:
    virtual ~ControllerContent() = default;
    virtual Handle<AnimationClip> clip(std::string_view path) const;
    virtual Handle<AnimatorController> controller(std::string_view path) const;
};

/// Reads a controller as `.animator.json` files hold it. A list of states with their clips is enough:
///
///     {
///         "folder": "Zombies/Walker/",
///         "bools": ["InBlockStep"],
///         "triggers": ["Attack"],
///         "floats": {"MoveSpeed": 1},
///         "states": {
///             "Idle": "Idle",
///             "Walk": {"clip": "Walk", "speedBy": "MoveSpeed"},
///             "Attack": {"clip": "Bite", "when": "Attack", "then": "Idle",
///                        "events": [[0.4, "OnHit"], [0.9, "AttackDone"]], "ends": "AttackDone"}
///         },
///         "transitions": [
///             {"from": "Idle", "to": "Walk", "when": "MoveSpeed > 0.1, !InBlockStep", "fade": 0.2}
///         ]
///     }
///
/// "folder" stands in front of every clip's path. Parameters are "bools", "ints", "floats" and "triggers",
/// as lists of names or with their first values. It starts in the first state, or the one named by "entry".
///
/// What a state can say:
///  - "clip", or "clips": [[0, "Left"], [1, "Right"]] with "blendBy", a float parameter that mixes them;
///  - "speed": a factor, and "speedBy": a float parameter that multiplies it;
///  - "events": as in a clip, but at shares of a pass, 0 to 1;
///  - "ends": the event by which the state's action ends;
///  - "handlers": {"OnAttackFirst": {"normalizedTime": 0.4}}, classes of state handlers with their fields;
///  - "when": makes a transition to it from any state;
///  - "then": makes one to the named state when it has been played through;
///  - "fade": seconds for these two; else the file's own "fade" counts, else 0.15.
///
/// A transition without "from" leaves any state. "after" is the share of a pass that must have been played;
/// up to 1, each pass of a looping state counts anew. Conditions are joined by commas and must all hold.
///
/// "layers" holds a list of {"name", "weight", "entry", "states", "transitions"} in place of one set.
///
/// Many kinds share one set of states with clips of their own:
///
///     {"like": "Zombies/Walker", "clips": {"Idle": "Zombies/Nurse/Stand", "Bite": "Zombies/Nurse/Scratch"}}
///
/// Throws FormatError, which names the place. Missing clips and handler classes are error lines only.
std::unique_ptr<AnimatorController> readController(const Json& file, std::string name,
                                                   const ControllerContent& content = {});

}  // namespace engine

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

enum class HoleType : std::int32_t { None = 0, Down = 1, Up = 2 };

/// A hole that zombies go through; authored.
class QHole : public Component {
public:
    HoleType holeType = HoleType::None;
    int curRovivuuuid = 0;  ///< of the zombie that uses it
};

/// The holes of a scene, below its object.
class HoleManager : public Component {
public:
    static Handle<HoleManager> instance();  ///< none in scenes without holes
    static void Init();                     ///< when the battle loads

    List<Handle<QHole>> holesDown, holesUp;

    // Any of them, or none.
    Handle<QHole> getHoleDown() const;
    Handle<QHole> getHoleUp() const;
};

}  // namespace QProject

#pragma once

#include <cstdint>

namespace QProject {

/// Layers of scene objects by the game's names; the numbers are those of engine/object/Layers.h.
enum class QLayer : std::int32_t {
    Default = 0,
    Water = 4,
    UI = 8,
    StaticObject = 9,
    DynamicObject = 10,
    Fence = 11,
    Rovivu = 12,
    Bullet = 13,
    Ground = 14,
    Equipment = 15,
    Bip = 16,
    RovivuPart = 17,
    Consumable = 18,
    Window = 25,
    Player = 29,
    UILoading = 31
};

}  // namespace QProject

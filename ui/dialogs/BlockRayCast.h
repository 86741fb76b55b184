#pragma once

namespace QProject {

/// Keeps touches from all screens for a while.
class BlockRayCast {
public:
    /// In real seconds; the longest request counts. New players are never kept waiting.
    static void Block(float seconds);
    /// For what opens while the player may still be clicking at something else, be it the battle or the first
    /// half of a double click: it takes touches once it can have been read. New players need that too.
    static void BlockUntilRead();
};

}  // namespace QProject

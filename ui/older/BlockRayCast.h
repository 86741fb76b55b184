#pragma once

namespace QProject {

/// Keeps touches from all screens for a while.
class BlockRayCast {
public:
    /// In real seconds; the longest request counts. New players are never kept waiting.
    static void Block(float seconds);
};

}  // namespace QProject

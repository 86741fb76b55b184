#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/Vector3.h"

namespace engine {

/// The ground that one agent type can stand on, as it is kept in a file: a grid of small cells, cut into
/// square tiles. Where floors lie above each other a tile has several levels.
struct NavGround {
    struct Level {
        int tileX = 0;
        int tileZ = 0;
        int number = 0;    ///< among the levels of its tile
        float bottom = 0;  ///< height that the cells count from

        // One byte for each cell, row by row along x.
        std::vector<std::uint8_t> heights;
        std::vector<std::uint8_t> areas;  ///< 0: no ground, else the number of the area + 1
        /// Ways to the cells at -x, +z, +x and -z, one bit each; the high bits lead to another level or tile.
        std::vector<std::uint8_t> ways;
    };

    static constexpr int kTileCells = 64;  ///< along each side
    static constexpr int kMostTiles = 4096;

    int agentType = 0;
    Vector3 corner;  ///< where x and z are lowest
    float cellSize = 0.15f;
    float cellHeight = 0.05f;
    std::vector<Level> levels;

    float tileSize() const { return cellSize * kTileCells; }

    std::vector<std::uint8_t> write() const;
    /// Trusts nothing that the bytes say; throws FormatError.
    static NavGround read(const std::vector<std::uint8_t>& bytes);
};

}  // namespace engine

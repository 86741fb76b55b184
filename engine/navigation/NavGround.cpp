/*
 * Turns a NavGround into bytes and back again. Both directions go through the same fields in the
 * same order: mark, agent type, corner and cell sizes, then the levels, each with three grids
 * packed as runs. Whatever changes in write() has to change in read() at the same place. Reading
 * checks values as they come in and throws FormatError at the first that doesn't fit, so a caller
 * gets either a whole ground or none.
 */
#include "engine/navigation/NavGround.h"

#include <algorithm>
#include <cmath>

#include "engine/base/ByteBuffer.h"
#include "engine/base/Error.h"
#include "engine/navigation/AgentTypes.h"

namespace engine {

namespace {

constexpr std::uint32_t kMark = 0x31564e51;  // "QNV1"
constexpr std::size_t kCells = std::size_t(NavGround::kTileCells) * NavGround::kTileCells;

void require(bool holds, const char* what) {
    if (!holds) throw FormatError(std::string("walkable mesh: ") + what);
}

/// Ground is even for the most part: a run of equal cells is kept as its length and its value.
void writeCells(ByteWriter& out, const std::vector<std::uint8_t>& cells) {
    for (std::size_t i = 0; i < cells.size();) {
        // The length has to fit one byte, so a run stops at 255: a tile of 4096 equal cells
        // becomes sixteen runs of 255 and one of 16, 34 bytes in all.
        std::size_t end = i + 1;
        while (end < cells.size() && cells[end] == cells[i] && end - i < 255) ++end;
        out.write(static_cast<std::uint8_t>(end - i));
        out.write(cells[i]);
        i = end;
    }
}

std::vector<std::uint8_t> readCells(ByteReader& in) {
    std::vector<std::uint8_t> cells;
    cells.reserve(kCells);
    while (cells.size() < kCells) {
        const auto length = in.read<std::uint8_t>();
        const auto value = in.read<std::uint8_t>();
        // A length of 0 would add nothing, and a run may not go past the grid: with 4090 cells
        // read, at most 6 more fit. So the result holds exactly kCells.
        require(length > 0 && length <= kCells - cells.size(), "a run of cells has a wrong length");
        cells.insert(cells.end(), length, value);
    }
    return cells;
}

/// The ways are followed without another look, so none may lead off the tile.
bool staysInside(const std::vector<std::uint8_t>& ways) {
    constexpr int kLast = NavGround::kTileCells - 1;
    enum { ToLowX = 1, ToHighZ = 2, ToHighX = 4, ToLowZ = 8 };
    const auto way = [&](int x, int z) {
        return ways[std::size_t(z) * NavGround::kTileCells + std::size_t(x)];
    };
    // One pass walks all four edges: i is z along the columns x = 0 and x = 63, and x along the
    // rows z = 0 and z = 63. The high bits aren't looked at, since they may lead to another tile.
    for (int i = 0; i <= kLast; ++i) {
        if ((way(0, i) & ToLowX) || (way(kLast, i) & ToHighX) || (way(i, 0) & ToLowZ) ||
            (way(i, kLast) & ToHighZ)) {
            return false;
        }
    }
    return true;
}

}  // namespace

std::vector<std::uint8_t> NavGround::write() const {
    ByteWriter out;
    out.write(kMark);
    out.write(static_cast<std::int32_t>(agentType));
    for (const float value : {corner.x, corner.y, corner.z, cellSize, cellHeight}) out.write(value);
    out.write(static_cast<std::uint32_t>(levels.size()));
    for (const Level& level : levels) {
        out.write(static_cast<std::int16_t>(level.tileX));
        out.write(static_cast<std::int16_t>(level.tileZ));
        out.write(static_cast<std::uint8_t>(level.number));
        out.write(level.bottom);
        for (const auto* cells : {&level.heights, &level.areas, &level.ways}) writeCells(out, *cells);
    }
    return out.bytes();
}

NavGround NavGround::read(const std::vector<std::uint8_t>& bytes) {
    ByteReader in(bytes);
    const auto readNumber = [&](float largest) {
        const float value = in.read<float>();
        // NaN fails this comparison too, and infinity is larger than any limit.
        require(std::abs(value) <= largest, "a place or size is out of range");
        return value;
    };
    constexpr float kFarthest = 100'000;

    NavGround ground;
    require(in.read<std::uint32_t>() == kMark, "this is none");
    ground.agentType = in.read<std::int32_t>();
    require(ground.agentType >= 0 && std::size_t(ground.agentType) < agentTypes().size(),
            "unknown agent type");
    ground.corner.x = readNumber(kFarthest);
    ground.corner.y = readNumber(kFarthest);
    ground.corner.z = readNumber(kFarthest);
    ground.cellSize = readNumber(10);
    ground.cellHeight = readNumber(10);
    // readNumber lets negative sizes pass, as it looks at the amount alone; they end here. Cell
    // sizes are divided by later.
    require(ground.cellSize >= 0.01f && ground.cellHeight >= 0.01f, "cells without a size");
    const auto count = in.read<std::uint32_t>();
    require(count <= kMostTiles, "too many tiles");
    for (std::uint32_t i = 0; i < count; ++i) {
        Level level;
        level.tileX = in.read<std::int16_t>();
        level.tileZ = in.read<std::int16_t>();
        level.number = in.read<std::uint8_t>();
        level.bottom = readNumber(kFarthest);
        require(level.tileX >= 0 && level.tileZ >= 0, "a tile outside the ground");
        // Tile and number together are a level's place in Detour's mesh, which holds one piece for
        // each place.
        require(std::ranges::none_of(ground.levels,
                                     [&](const Level& other) {
                                         return other.tileX == level.tileX && other.tileZ == level.tileZ &&
                                                other.number == level.number;
                                     }),
                "a tile comes twice");
        level.heights = readCells(in);
        level.areas = readCells(in);
        level.ways = readCells(in);
        require(std::ranges::all_of(level.areas, [](std::uint8_t area) { return area <= kLastArea + 1; }),
                "unknown area");
        require(staysInside(level.ways), "a way leads off its tile");
        ground.levels.push_back(std::move(level));
    }
    require(in.atEnd(), "there is more than it holds");
    return ground;
}

}  // namespace engine

#pragma once

#include <cstdint>

/// A number that stands for everything simulated: names, places and flags of all objects, clocks and random
/// numbers. Two runs that are alike have the same one.
std::uint64_t stateSum();

int objectCount();

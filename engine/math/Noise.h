#pragma once

namespace engine {

/// A smooth random landscape, 0 to 1 and 0.5 on average. The same place always has the same height. Each
/// whole x is a row of its own, so callers that need several values at a time take x 0, 1, 2 and let y grow.
float smoothNoise(double x, double y);

}  // namespace engine

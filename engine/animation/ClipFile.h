#pragma once

#include <memory>
#include <string>

namespace engine {

class AnimationClip;
class Json;

/// Reads a clip as `.clip.json` files hold it. Times are in seconds.
///
///     {
///         "length": 1.2,
///         "wrap": "Loop",
///         "smooth": true,
///         "events": [[0.5, "OnHit"], [1.1, "OnEnd", 4]],
///         "ends": "OnEnd",
///         "travel": {"position": [[0, [0, 0, 0]], [1.2, [0, 0, 0.9]]]},
///         "curves": {
///             "Bip001/Spine": {"rotation": [[0, [0, 0, 0]], [0.5, [10, 0, 0]]]},
///             "Glow": {"active": [[0, false], [0.5, true]], "Light.color": [[0, "#FF8000"]]}
///         }
///     }
///
/// Every member may be missing. See ClipBuilder and AnimationClip for what they mean. Rotations are angles in
/// degrees, or four numbers for a quaternion. Throws FormatError, which names the place.
std::unique_ptr<AnimationClip> readClip(const Json& file, std::string name);

/// The same form, from which an equal clip can be read.
Json writeClip(const AnimationClip& clip);

}  // namespace engine

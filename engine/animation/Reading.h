#pragma once

#include <string>
#include <string_view>

#include "engine/animation/AnimationClip.h"
#include "engine/base/Error.h"
#include "engine/base/Json.h"

// What the readers of clips and controllers share. Included by their source files.

namespace engine {

/// Reads one part of a file; a problem in it then names the part.
template <class Read>
void readPart(std::string_view part, Read&& read) {
    try {
        read();
    } catch (const Error& problem) {
        throw FormatError(std::string(part) + ": " + problem.what());
    }
}

inline float readNumber(const Json& json) {
    float number = 0;
    if (!json.isNumber() || !json.read(number)) throw FormatError("a number is needed, not " + json.asJson());
    return number;
}

inline std::string readName(const Json& json) {
    if (!json.isText() || json.asText().empty()) throw FormatError("a name is needed, not " + json.asJson());
    return json.asText();
}

/// `[0.5, "OnHit"]` or `[0.5, "OnHit", 2]`
ClipEvent readEvent(const Json& json);
/// `"AttackDone"` or `["AttackDone", 2]`; the time is left at 0.
ClipEvent readCall(const Json& json);

}  // namespace engine

#pragma once

#include <functional>

#include "engine/base/Json.h"

namespace QProject {

/// Does the work in a process of its own, so nothing but files outlasts it. What it answers; absent when the
/// process was killed. Throws when it failed, or logged an error where that isn't expected.
engine::Json InOwnProcess(const std::function<engine::Json()>& work, bool mayLogErrors = false);

/// Does pieces of work in several processes at once. False when one answered so or ended in another way.
bool ShareOut(int pieces, const std::function<bool(int piece)>& work);

}  // namespace QProject

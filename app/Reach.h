#pragma once

#include <string>
#include <vector>

#include "engine/object/Handle.h"

namespace engine {
class SceneObject;
class Session;
}  // namespace engine

/// Tries a screen in windows from 4:3 to 21:9, and names each control that then lies outside. Those in lists
/// that scroll are left out. The window has its own size again afterwards.
std::vector<std::string> controlsOutOfReach(engine::Session& session,
                                            engine::Handle<engine::SceneObject> screen);

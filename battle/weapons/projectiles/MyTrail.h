#pragma once

#include "engine/object/Component.h"

namespace QProject {

/// A bullet that finds its own way to the target, and its trail.
class MyTrail : public engine::Component {};

}  // namespace QProject

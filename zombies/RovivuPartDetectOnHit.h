#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "zombies/RovivuPart.h"

namespace QProject {

class RovivuBase;

/// Stands on the collider of a body part and takes its hits.
class RovivuPartDetectOnHit : public Component {
public:
    RovivuPart part = RovivuPart::None;
    Handle<RovivuBase> rovivuBase;  ///< whose part it is
};

}  // namespace QProject

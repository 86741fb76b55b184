#pragma once

#include "core/Game.h"
#include "engine/math/Vector3.h"
#include "engine/object/Component.h"

namespace QProject {

/// Stands beside a collider with the tag "RovivuObjectBlocker" and stops what zombies throw.
class RovivuObjectBlocker : public Component {
public:
    enum class BlockerType : std::int32_t { Destroy = 0 };

    Handle<Component> target;  ///< authored; decides, if it is an `IRovivuObjectBlocker`
    BlockerType Type = BlockerType::Destroy;

    bool IsHit(const Vector3& pos) const;
};

}  // namespace QProject

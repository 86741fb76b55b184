#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"

namespace QProject {

class RovivuNormalNew;

/// All that a zombie of the second generation wears.
class RovivuEquipmentNew : public Component {
public:
    Handle<RovivuNormalNew> rovivuNormalNew;  ///< who wears it
};

/// One piece of that.
class EquipmentNew : public Component {
public:
    Handle<RovivuEquipmentNew> rovivuEquipmentNew;

    bool IsLive() const {
        UNBUILT("EquipmentNew.IsLive");
        return false;
    }
};

}  // namespace QProject

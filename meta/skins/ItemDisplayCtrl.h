#pragma once

#include <limits>

#include "core/assets/ObjectToPool.h"

namespace QProject {

/// Base of the cells that show one item of the inventory.
class ItemDisplayCtrl : public ObjectToPool {
public:
    static constexpr int kNoTooltip = std::numeric_limits<int>::min();

    Handle<SceneObject> _bg;

    virtual int GetTooltipId() const { return kNoTooltip; }
    virtual void SetItem(int itemid, int itemvalue, int amount, const std::string& name, bool bgvisible);
};

}  // namespace QProject

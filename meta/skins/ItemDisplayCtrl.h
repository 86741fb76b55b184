#pragma once

#include <limits>
#include <string>

#include "core/Game.h"
#include "core/assets/ObjectToPool.h"
#include "engine/ui/Control.h"
#include "engine/ui/Image.h"

namespace QProject {

/// Base of the pooled cells that show one reward.
class ItemDisplayCtrl : public ObjectToPool {
public:
    static constexpr int kNoTooltip = std::numeric_limits<int>::min();

    Handle<SceneObject> _bg;
    Handle<Image> _icon;
    Handle<engine::Button> tooltipBtn;  ///< none: the icon becomes one

    virtual std::string GetTooltipName() const { return {}; }
    virtual int GetLevel() const { return kNoTooltip; }
    virtual int GetTooltipId() const { return kNoTooltip; }
    /// `itemvalue` is the skin of a gun; an empty name leaves the present one.
    virtual void SetItem(int itemid, int itemvalue, int amount, const std::string& name, bool bgvisible);

    // For a bare icon.
    virtual void SetupIcon();          ///< fills the cell with it
    virtual void DisableItemInfo() {}  ///< hides the texts

    void started() override;
};

}  // namespace QProject

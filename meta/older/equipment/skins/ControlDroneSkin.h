#pragma once

#include "meta/older/equipment/skins/ControlBaseSkin.h"

namespace QProject {

/// The skins of a drone. The player wears those that he has; none are sold.
class ControlDroneSkin : public ControlBaseSkin {
protected:
    SkinData& Record() override;
    List<Shared<ISkinRecord>> SkinsOfItem() const override;
    bool IsComplete(int skin) override;
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct WeaponSkinRecord;

/// A line that says what a skin adds to its gun.
class WeaponSkinStat : public Component {
public:
    /// Named after the columns of the skins' table.
    enum class MyType : std::int32_t {
        clipSizeExt = 0,
        criticalRateBonus = 1,
        headShotRate = 2,
        fireRateBonus = 3,
        accuracyRateBonus = 4,
        iceBulletRate = 5,
        penetrateBonus = 6,
        damageBonus = 7,
        reloadBonus = 8
    };

    Handle<engine::Label> Des, Val;
    MyType myType = MyType::clipSizeExt;

    void Init(MyType type, float val);

    /// Gives each bonus of the skin a line, from copies of the first where there are too few, and hides the
    /// others. False: it has none.
    static bool ShowAll(List<Handle<WeaponSkinStat>>& lines, const Shared<WeaponSkinRecord>& skin);
};

}  // namespace QProject

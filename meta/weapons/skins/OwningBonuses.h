#pragma once

#include "core/Game.h"

namespace engine {
class Label;
}

namespace QProject {

struct WeaponSkinRecord;

/// Three rows that tell what a gun or skin gives to whom owns it, worn or not: damage, cash, and gold from
/// daily quests. Instead of the last two a gun has its buff.
class OwningBonuses {
public:
    using Labels = List<Handle<engine::Label>>;

    /// Hides the rows, the labels' parents, that have nothing to tell. Without a skin: of the gun.
    static void Show(const Labels& names, const Labels& values, int gunId,
                     const Shared<WeaponSkinRecord>& skin);
};

}  // namespace QProject

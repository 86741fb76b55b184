#pragma once

#include "core/Game.h"

namespace QProject {

/// The shop for modules and techs.
struct PromoteSystemShopData {
    enum class Tab : std::int32_t { MODULE_SHOP = 0, MODULE_BOX = 1, TECH_SHOP = 2, TECH_BOX = 3 };
    Tab curTab = Tab::MODULE_SHOP;
};

}  // namespace QProject

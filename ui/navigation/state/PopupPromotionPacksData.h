#pragma once

#include "core/Game.h"

namespace QProject {

/// A pack on offer.
struct PopupPromotionPacksData {
    std::string sku;  ///< store product
};

}  // namespace QProject

#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace QProject {

/// The shop for cash and gold.
class ShopBankView {
public:
    static void Refresh() { UNBUILT("ShopBankView.Refresh"); }
    static void SetHideCategories(std::string_view /*categories*/) {
        UNBUILT("ShopBankView.SetHideCategories");
    }
};

}  // namespace QProject

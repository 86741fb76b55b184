#pragma once

#include <cstdint>
#include <string_view>

#include "config/shop/ShopBankCategoryType.h"
#include "engine/base/Log.h"
#include "engine/session/Session.h"

namespace QProject {

/// The shop for cash and gold.
class ShopBankView {
public:
    /// The page that it opens with.
    static ShopBankCategoryType& select_ShopBankType() { return engine::sessionState<Opening>().page; }
    static void Refresh() { UNBUILT("ShopBankView.Refresh"); }
    static bool IsOpen() {
        UNBUILT("ShopBankView.Instance");
        return false;
    }
    /// The open shop has a button for the category.
    static bool HasCategory(ShopBankCategoryType /*category*/) {
        UNBUILT("ShopBankView.lst_ShopBankButtonCategory");
        return false;
    }
    /// All pictures of the category are on the device.
    static bool IsBundleAvailable(ShopBankCategoryType /*category*/) {
        UNBUILT("ShopBankView.IsBundleAvailable");
        return false;
    }
    static void SetHideCategories(std::string_view /*categories*/) {
        UNBUILT("ShopBankView.SetHideCategories");
    }

private:
    struct Opening {
        ShopBankCategoryType page = ShopBankCategoryType::NONE;
    };
};

}  // namespace QProject

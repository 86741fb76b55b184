#pragma once

#include "engine/base/Log.h"

namespace QProject {

/// The shop for cash and gold.
class ShopBankView {
public:
    static void Refresh() { UNBUILT("ShopBankView.Refresh"); }
};

}  // namespace QProject

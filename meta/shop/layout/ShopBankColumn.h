#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Column;
}

namespace QProject {

struct ShopBankColumnData {
    float spacing = 0;  ///< between the cells
};

/// A column of cells in a row of the shop.
class ShopBankColumn : public Component {
public:
    Handle<Column> verticalLayoutGroup;  ///< set in the template

    void Init(const ShopBankColumnData& columnData);
};

}  // namespace QProject

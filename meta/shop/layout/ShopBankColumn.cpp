/*
 * Passes the spacing from its data on to the layout that stacks the column's cells.
 */
#include "meta/shop/layout/ShopBankColumn.h"

#include "engine/object/Describe.h"
#include "engine/ui/Layout.h"

namespace QProject {

void ShopBankColumn::Init(const ShopBankColumnData& columnData) {
    verticalLayoutGroup->setSpacing(columnData.spacing);
}

DESCRIBE(ShopBankColumn, Component) {
    FIELDS(verticalLayoutGroup);
}

}  // namespace QProject

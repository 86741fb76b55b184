/*
 * Lays out a row of the shop from its view record, keeps the place to which the player pulled it,
 * and makes it transparent while it is off the screen. Init has to come first, since the title and
 * the layout need the record; SetupScrollRect then makes the row scroll. After that late corrects
 * the position in each frame before it checks what is in sight.
 */
#include "meta/shop/layout/ShopBankRow.h"

#include <algorithm>

#include "config/shop/ConfigShopBank.h"
#include "core/util/QUtil.h"
#include "engine/base/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Describe.h"
#include "engine/object/SceneObject.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "meta/shop/ShopBankView.h"
#include "meta/shop/layout/ShopBankNestedScrollRect.h"

namespace QProject {

void ShopBankRow::Init(const ShopBankRowData& data, bool isFirst) {
    rowData = data;
    const ConfigShopBankViewRecord& record = *data.shopBankViewRecord;
    Row& layout = *horizontalLayoutGroup;
    layout.setSpacing(data.spacing);
    layout.setSizesWidth(record.controlChildSize_Width);
    layout.setSizesHeight(record.controlChildSize_Height);
    layout.setCountsWidthScale(record.useChildScale_Width);
    layout.setCountsHeightScale(record.useChildScale_Height);
    layout.setFillsWidth(record.childForceExpand_Width);
    layout.setFillsHeight(record.childForceExpand_Height);
    if (isFirst) layout.setMargins({0, 0, float(record.rowPaddingTop), float(record.rowPaddingBot)});
    row_ContentSizeFitter->setWidth(FitTo(record.horizontalFit));
    row_ContentSizeFitter->setHeight(FitTo(record.verticalFit));
    txt_Title->object().setActive(isFirst);
    // The title's own place is read before a pull moves it. StayWhereItWasPulled works out each
    // later place from this one, so the shifts don't add up.
    titleX = txt_Title->object().box()->anchoredPosition().x;
    WriteTitle();
}

void ShopBankRow::enabled() {
    pulledX = 0;
    if (!rowData.shopBankViewRecord) return;
    WriteTitle();
    // A row that its record doesn't show by default stays on only while HideCategory gives true.
    if (!ShopBankView::HideCategory() && !rowData.shopBankViewRecord->defaultShow) object().setActive(false);
}

void ShopBankRow::WriteTitle() {
    txt_Title->setText(toUpper(QUtil::GetString(parseOr(rowData.shopBankViewRecord->categoryName, 0))));
}

void ShopBankRow::SetupScrollRect(Handle<Box> viewport, Handle<Box> content) {
    if (!row_ScrollRect || !content) return;
    row_ScrollRect->viewport = viewport;
    row_ScrollRect->content = content;
    row_ScrollRect->setEnabled(true);
}

bool ShopBankRow::hasActiveChild() const {
    // Without such children the answer is false.
    return std::ranges::any_of(lst_GoChildren, [](const auto& child) { return child->isActiveSelf(); });
}

void ShopBankRow::late() {
    StayWhereItWasPulled();
    CheckRowInScreen();
}

/// Each new layout of the shop puts it back to its beginning. Its title stays in sight.
void ShopBankRow::StayWhereItWasPulled() {
    Box& box = *object().box();
    // An x of exactly 0 after a pull beyond -1, with the wheel at rest, is taken for a new layout
    // and not for the player's doing.
    const bool isPutBack =
        box.anchoredPosition().x == 0 && pulledX < -1 && input().wheelMovement() == Vector2();
    // A view that is still moving may have come to 0 by itself, so it is left alone.
    if (isPutBack && row_ScrollRect && !row_ScrollRect->isMoving()) box.setAnchoredX(pulledX);
    pulledX = box.anchoredPosition().x;
    // The title moves against the row: with titleX 20 and the row at -120 it goes to 140, which
    // cancels the shift.
    txt_Title->object().box()->setAnchoredX(titleX - pulledX);
}

void ShopBankRow::CheckRowInScreen() {
    Vector3 corners[4];
    object().box()->worldCorners(corners);
    const float bottom = canvases().toScreen({corners[0].x, corners[0].y}).y;
    const float top = canvases().toScreen({corners[1].x, corners[1].y}).y;
    // The world's origin is taken as the middle of the screen, so an origin at 960 means a height
    // of 1920.
    const float screenHeight = 2 * canvases().toScreen({}).y;
    // Only the alpha changes. The object stays active, so late keeps running and can bring the row
    // back; a row that just touches an edge is still drawn.
    row_CanvasGroup->alpha = top >= 0 && bottom <= screenHeight ? 1 : 0;
}

DESCRIBE(ShopBankRow, Component) {
    FIELDS(horizontalLayoutGroup, row_ContentSizeFitter, row_ScrollRect, row_CanvasGroup, txt_Title);
}

}  // namespace QProject

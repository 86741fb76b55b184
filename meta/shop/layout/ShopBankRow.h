#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
class CanvasGroup;
class Label;
class Row;
class SizeFitter;
}  // namespace engine

namespace QProject {

class ShopBankNestedScrollRect;
struct ConfigShopBankViewRecord;

struct ShopBankRowData {
    float spacing = 0;  ///< between the columns
    Shared<ConfigShopBankViewRecord> shopBankViewRecord;
};

/// A row of one of the shop's sections. It can scroll sideways, and isn't drawn while it is out of sight.
class ShopBankRow : public Component {
public:
    // Set in the template.
    Handle<Row> horizontalLayoutGroup;
    Handle<SizeFitter> row_ContentSizeFitter;
    Handle<ShopBankNestedScrollRect> row_ScrollRect;  ///< may be none
    Handle<CanvasGroup> row_CanvasGroup;
    Handle<Label> txt_Title;

    List<Handle<SceneObject>> lst_GoChildren;  ///< what stands in it outside of columns

    /// The first row of a section has its title and its paddings.
    void Init(const ShopBankRowData& data, bool isFirst);
    void SetupScrollRect(Handle<Box> viewport, Handle<Box> content);  ///< without content it stays still
    bool hasActiveChild() const;
    void CheckRowInScreen();

    void enabled() override;
    void late() override;

private:
    void WriteTitle();
    void StayWhereItWasPulled();

    ShopBankRowData rowData;
    float titleX = 0;
    float pulledX = 0;  ///< sideways, by the player
};

}  // namespace QProject

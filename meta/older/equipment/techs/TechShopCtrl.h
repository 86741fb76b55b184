#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class TechItemDisplayUGUI;
struct TechShopRecord;

/// A tech that can be had for tokens.
class TechShopItem : public Component {
public:
    // Set in the template.
    Handle<TechItemDisplayUGUI> _techdisplay;
    Handle<Label> _lbPrice;
    Handle<Button> _btnBuy;

    void Init(const Shared<TechShopRecord>& row);
    void Buy();  ///< tells the exchange what it is about

    void started() override;

private:
    Shared<TechShopRecord> _record;
};

/// All of them.
class TechShopCtrl : public Component {
public:
    List<Handle<TechShopItem>> items;  ///< copied from the first

    void InitItems();  ///< once

private:
    bool isInit = false;
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigTGItemData;

/// A cell on a reel of the timing gift.
class ControlTimingGiftItem : public Component {
public:
    // Set in the template.
    Handle<Label> amount;
    Handle<Image> icon, border;

    void SetDataView(const ConfigTGItemData& configItem);
    void OnGettingItem();      ///< it was won: its border grows
    void FinishGettingItem();  ///< and shrinks again

    void started() override;

protected:
    virtual Vector3 Hover() const;
    Vector3 mScale = Vector3::one();  ///< of the border, as authored
};

/// The same on the supply depot, where all borders grow to one size.
class SupplyDepotItemCtrl : public ControlTimingGiftItem {
protected:
    Vector3 Hover() const override;
};

}  // namespace QProject

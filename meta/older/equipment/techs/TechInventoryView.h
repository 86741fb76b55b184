#pragma once

#include <string>

#include "meta/older/equipment/MapPanelView.h"
#include "meta/older/equipment/techs/TechCells.h"
#include "ui/navigation/state/TechInventoryData.h"

namespace QProject {

/// The techs for one place of a gun. Players have none: who opens it says what it lists.
class TechInventoryView : public MapPanelView {
public:
    static constexpr SubMapState MAP_STATE_TECH_INVENTORY{29};
    static constexpr int rareNames = 10460;  ///< text number of the first rarity; the others follow

    // Set in the template.
    Handle<Label> _lbTittle, _lbTechName, _lbFusionPrice;
    List<Handle<TechInventoryItem>> _items;  ///< copied from the first
    List<Handle<TechSlotDisplay>> _slots;
    List<Handle<SceneObject>> _slotSelects;
    Handle<SceneObject> _goTechInfo;
    Handle<Button> _btnFuse;
    Handle<TechPropertyCtrl> _techPropertyCurLevel, _techPropertyNextLevel;
    Handle<TechFuseEffectCtrl> _fuseEffect;

    TechInventoryView() : MapPanelView(MAP_STATE_TECH_INVENTORY) {}

    static std::string ConvertTechNameFull(const std::string& name, int rare);

    void ShowTechs(const List<TechStack>& stacks);
    /// -1 selects none. Of two stacks, the one of `lastFuseTechCode` that can be fused goes first.
    void SetSelectedTech(int techId, int lastFuseTechCode = -1);
    void RefreshSlotSelect(int slotId);
    void FuseBtnClick();
    void FuseTechs();  ///< the selected one and its partner have become one

    void PreRender() override;
    std::string GetBackWarning() const override;
    void started() override;

private:
    void InitSlots();
    void Select(const Handle<TechInventoryItem>& item);

    TechInventoryData _data;
    Handle<TechInventoryItem> _lastItemSelect;
};

}  // namespace QProject

#pragma once

#include "meta/older/shop/dealer/DiamondDealerActionEvent.h"
#include "ui/navigation/View.h"

namespace engine {
class Label;
}

namespace QProject {

class PackCard;

/// The dealer's tabs.
enum class DiamonDealerPackType : std::int32_t { None, SuperBundle, UltraBundle, UltimateBundle };

/// The diamond dealer: three tabs, each with a pack to buy and free ones behind it.
class PopupDiamondDealer : public View {
public:
    // Set in the template.
    Handle<PackCard> card;
    Handle<SceneObject> packsPos;
    List<Handle<SceneObject>> lstGOToggleImg;  ///< mark the open tab
    Handle<Label> lbEventTime, lbExtraValues;

    void PreRender() override { InitPack(); }
    void GetPackActionEvent(const DiamondDealerActionEvent& event);

    // Its buttons.
    void OnSwitchTabSuperBundle() { SwitchTo(DiamonDealerPackType::SuperBundle); }
    void OnSwitchTabUltraBundle() { SwitchTo(DiamonDealerPackType::UltraBundle); }
    void OnSwitchTabUltimateBundle() { SwitchTo(DiamonDealerPackType::UltimateBundle); }
    void OnCloseClick();

    void created() override;
    void destroyed() override;
    void frame() override { UpdateEventTime(); }

private:
    void SwitchTo(DiamonDealerPackType type);
    void InitPack();
    void UpdateEventTime();

    DiamonDealerPackType curType = DiamonDealerPackType::SuperBundle;
};

}  // namespace QProject

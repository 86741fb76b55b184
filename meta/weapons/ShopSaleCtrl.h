#pragma once

#include <string>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class CanvasGroup;
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The badge of the gun that is on sale: how much is off, the regular price, and the time that is left.
class ShopSaleCtrl : public Component {
public:
    /// `saleEndTime` counts seconds as QUtil::GetNumberOfSecondsFromMilestone does. When it has passed, the
    /// badge goes and the weapon shop is told to refresh.
    void ShowSale(const std::string& iconName, float percent, int regularPrice, int saleEndTime);
    void HideSale();

    // Set in the template.
    Handle<engine::Image> _icon;
    Handle<engine::Label> _regularPrice, _salePercent, _countDown;
    Handle<engine::CanvasGroup> _group;

private:
    Routine StartCountDown(int saleEndTime);
};

}  // namespace QProject

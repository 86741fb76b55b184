#pragma once

#include "config/quests/ConfigQuest.h"
#include "core/Game.h"
#include "meta/inventory/FadingPopup.h"
#include "ui/navigation/View.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class UIState;

/// Tells which gift a login day has brought.
class PopupConfirmReceiveGift : public FadingPopup {
public:
    // Set in the template.
    Handle<Label> _amount, _description;
    Handle<Image> _icon;

    void ShowGift(const DailyBonusConfig& reward);  ///< and saves

    using View::Render;
    void Render(const Shared<UIState>& state) override;
};

}  // namespace QProject

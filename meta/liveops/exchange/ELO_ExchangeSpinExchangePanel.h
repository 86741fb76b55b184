#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
class Slider;
}  // namespace engine

namespace QProject {

struct ConfigELOExchangeSpinExchangeRewardRecord;

/// Asks before crystals are spent, and how often the offer is wanted.
class ELO_ExchangeSpinExchangePanel : public Component {
public:
    // Set in the template.
    Handle<engine::Label> _totalCost, _totalReceived, _description;
    Handle<engine::Image> _weaponSkinIcon, _boxIcon, _resourceIcon;  ///< one is shown
    Handle<SceneObject> _exchangeTimesGroup;
    Handle<engine::Slider> _exchangeTimesSlider;

    void Show(Shared<ConfigELOExchangeSpinExchangeRewardRecord> offer, std::function<void()> onExchange);
    void Refresh();
    void Close();

    // The buttons.
    void OnExchangeTimesSliderValueChanged(float value);
    void OnClickAdd();
    void OnClickMinus();
    void OnClickConfirm();
    void OnClickClose();

private:
    void Exchange();
    void SetTimes(int times);

    Shared<ConfigELOExchangeSpinExchangeRewardRecord> _rewardRecord;
    std::function<void()> _onExchange;
    int _currentExchangeTimes = 1, _maxExchangeTimes = 1;
};

}  // namespace QProject

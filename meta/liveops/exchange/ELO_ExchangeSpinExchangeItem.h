#pragma once

#include <functional>

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigELOExchangeSpinExchangeRewardRecord;

/// An offer of the crystal shop.
class ELO_ExchangeSpinExchangeItem : public Component {
public:
    using Chosen = std::function<void(int id)>;

    // Set in the template.
    Handle<engine::Image> _icon;
    Handle<engine::Label> _amount, _cost;
    Handle<SceneObject> _oneExchangeGroup, _limitedExchangeGroup, _unlimitedExchangeGroup;  ///< one is shown
    Handle<engine::Label> _remainingExchange;
    Handle<SceneObject> _inactiveBG;  ///< the player lacks the crystals
    Handle<SceneObject> _received;    ///< covers the buttons: it is sold out
    Color _redLabelColor = Color::white();

    void Init(Shared<ConfigELOExchangeSpinExchangeRewardRecord> offer, Chosen onContain, Chosen onExchange);
    void Refresh();

    // The buttons.
    void OnClickContain();
    void OnClickExchange();

private:
    Shared<ConfigELOExchangeSpinExchangeRewardRecord> _rewardRecord;
    Chosen _onClickContain, _onClickExchange;
};

}  // namespace QProject

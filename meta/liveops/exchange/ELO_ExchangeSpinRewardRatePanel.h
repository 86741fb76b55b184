#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class ELO_ExchangeSpinRewardItem;
struct ExchangeReward;

/// A reward with its chance.
class ELO_ExchangeSpinRewardRateItem : public Component {
public:
    // Set in the template.
    Handle<ELO_ExchangeSpinRewardItem> _item;
    Handle<engine::Label> _title, _rate;

    void Init(const ExchangeReward& reward, float chance);  ///< 0 to 1
    static std::string FormatRate(float value);             ///< three decimals
};

/// The chances of all rewards while each can still be won.
class ELO_ExchangeSpinRewardRatePanel : public Component {
public:
    // Set in the template.
    List<Handle<ELO_ExchangeSpinRewardRateItem>>
        _rewards;  ///< at least one, which the others are copied from

    void Init();
    void OnClickClose();
};

}  // namespace QProject

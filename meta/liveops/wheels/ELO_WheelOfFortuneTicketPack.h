#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

struct ConfigELOEventTicketPackRecord;

/// A pack of tickets that the store sells.
class ELO_WheelOfFortuneTicketPack : public Component {
public:
    Handle<engine::Label> txtPackName, txtValue, txtPrice;  ///< set in the template

    void InitPackData(const Shared<ConfigELOEventTicketPackRecord>& pack);
    void OnButtonBuy();

private:
    Shared<ConfigELOEventTicketPackRecord> config;
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigELOEventTicketPackRecord;

/// A pack of tickets that the store sells.
class ELO_WheelOfFortuneTicketPack : public Component {
public:
    Handle<engine::Label> txtPackName, txtValue, txtPrice;  ///< set in the template
    Handle<engine::Button> btnBuy;                          ///< the same

    void created() override;
    void InitPackData(const Shared<ConfigELOEventTicketPackRecord>& pack);
    void OnButtonBuy();

private:
    void ShowButton();

    Shared<ConfigELOEventTicketPackRecord> config;
};

}  // namespace QProject

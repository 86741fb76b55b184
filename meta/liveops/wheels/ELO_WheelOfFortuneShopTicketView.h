#pragma once

#include "core/Game.h"
#include "ui/navigation/View.h"

namespace QProject {

class ELO_WheelOfFortuneTicketPack;

/// Packs of tickets for the wheel of fortune, from the store.
class ELO_WheelOfFortuneShopTicketView : public View {
public:
    List<Handle<ELO_WheelOfFortuneTicketPack>> packs;  ///< set in the template

    void InitTicketPack();
    void OnButtonClose();

    void PreRender() override;
};

}  // namespace QProject

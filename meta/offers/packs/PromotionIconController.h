#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace QProject {

class PromotionIconUI;
struct ConfigPromotionPacksRecord;

/// The icons of the running offers on the world map: the golden fortune, then the best pack of each group.
class PromotionIconController : public Component {
public:
    static Handle<PromotionIconController> Instance();  ///< none before the map was shown
    static void RefreshShown();                         ///< if there is one

    List<Handle<PromotionIconUI>> iconList;  ///< the slots; set in the template

    void Refresh();
    void enabled() override;

private:
    static List<Shared<ConfigPromotionPacksRecord>> BestOfEachGroup();
};

}  // namespace QProject

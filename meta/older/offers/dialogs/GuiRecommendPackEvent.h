#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/offers/recommended/RecommendPackMng.h"
#include "meta/older/OlderController.h"

namespace QProject {

class PromoPackObject;

/// The packs that are recommended to the player, in a row that scrolls. Without any it closes itself.
class GuiRecommendPackEvent : public Component {
public:
    // Set in the template.
    Handle<SceneObject> Container;              ///< of the cards
    Handle<PromoPackObject> PromoPackTemplate;  ///< a card

    void Show();
    void Hide();
    void OnBtnExitClick();
    void ShowPacks(const RecommendPackMng::Packs& offers);  ///< in place of those that are there

protected:
    void started() override;
};

class GuiRecommendPackController : public OlderDialogController<GuiRecommendPackEvent> {
public:
    GuiRecommendPackController() : OlderDialogController("Older/Offers/RecommendPacks") {}
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "meta/offers/recommended/RecommendPackMng.h"

namespace engine {
class Label;
}

namespace QProject {

class PackCard;

/// The packs that an older bank recommends. No player gets any now; developers can go through them all.
class RecommendedPacks : public Component {
public:
    // Set in the template.
    Handle<PackCard> PromoPackTemplate;
    Handle<SceneObject> packs;  ///< the cards
    Handle<SceneObject> basic;  ///< the packs that are always there
    Handle<Label> lbNoPack;

    void InitRecommendPack();
    void InitPack(RecommendPackMng::TYPE type, int packID);  ///< adds the cards of an offer
    /// Those of an offer. None of kinds that the bank doesn't list, nor of offers that aren't for the player.
    static RecommendPackMng::PackRows PacksOf(RecommendPackMng::TYPE type, int packID);

private:
    void ShowWhetherEmpty();
};

}  // namespace QProject

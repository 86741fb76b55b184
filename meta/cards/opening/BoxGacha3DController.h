#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"
#include "engine/object/Component.h"
#include "engine/ui/Image.h"
#include "meta/cards/opening/GachaItemCardUI.h"
#include "meta/gifts/BoxItemData.h"

namespace QProject {

/// Stages the opening of a box or pack of cards.
class BoxGacha3DController : public Component {
public:
    static Handle<BoxGacha3DController> Instance() {
        UNBUILT("BoxGacha3DController.Instance");
        return nullptr;
    }

    Handle<Texture> renderTexture;

    void Play(const BoxItemData& /*box*/) {}
    void Play(CardRarity /*rarity*/) {}
    void OpenBox() {}
    void SetCard(int /*index*/, const GachaItemCardUI& /*cell*/) {}
    bool IsCardPlaying() const { return false; }
    void EndCardAnim() {}
    void ShowAllCard() {}
    void Hide() {}
};

}  // namespace QProject

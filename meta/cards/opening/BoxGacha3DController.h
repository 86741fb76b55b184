#pragma once

#include "config/boxes/ConfigBoxDetail.h"
#include "config/cards/ConfigCardRarity.h"
#include "engine/math/Color.h"
#include "meta/cards/opening/GachaStage.h"

namespace engine {
class ClipPlayer;
class Material;
class SpriteRenderer;
}  // namespace engine

namespace QProject {

class Card3D;
class CardGacha3D;
class GachaItemCardUI;
struct BoxItemData;

/// The model of a kind of box.
struct BoxMap {
    BoxType boxType{};
    Handle<ClipPlayer> animation;
};

/// The wrapper of a pack of cards.
struct CardMap {
    CardRarity cardRarity{};
    Handle<Texture> texture;
};

/// The air and light in which boxes open.
struct MyLightingData {
    Handle<Material> SkyBoxMat;
    bool IsFog = false;
    float ambientIntensity = 1;
};

/// Stages the opening of a box or pack of cards: it drops, it opens, and one card after the other flies out.
/// The popup shows `renderTexture` and calls Play, OpenBox, SetCard for each card, ShowAllCard and Hide.
class BoxGacha3DController : public GachaStage {
public:
    enum class MyType : std::int32_t { Box, Card };
    enum class MyState : std::int32_t { None, Reset, Open, End };

    /// None until the cards' bundles are open.
    static Handle<BoxGacha3DController> Instance();

    // Set in the template.
    MyLightingData myLightingData;
    List<BoxMap> boxMaps;
    Handle<CardGacha3D> cardGacha3D;
    List<CardMap> cardMaps;
    Handle<ClipPlayer> cardAnim;  ///< the flight of a card
    Handle<Card3D> card3D;
    Handle<SpriteRenderer> BGLegendary;

    // To try it out: `Reset` stages this box or pack, `Open` opens it.
    bool Reset = false, Open = false;
    BoxType boxType{};
    CardRarity cardRarity{};

    MyType myType = MyType::Box;
    MyState myState = MyState::None;
    BoxMap boxMap;  ///< that is staged

    void Play(const BoxItemData& box);
    void Play(BoxType type);
    void Play(CardRarity rarity);
    void OpenBox();
    void SetCard(int index, const GachaItemCardUI& cell);  ///< the first one flies when the box has opened
    void PlayCardAnim();
    bool IsCardPlaying() const;
    void EndCardAnim();
    void EndBoxAnim();
    void ShowAllCard();
    void Hide() { object().setActive(false); }
    void ResetMapLighting();

    // Called by the clips.
    void SetBoxState(MyState state);
    void OnHitGround();

    void created() override;
    void enabled() override;
    void frame() override;

private:
    struct Staged {
        Handle<BoxGacha3DController> instance;
    };

    void Begin(MyType type);
    bool IsLegendary() const;
};

}  // namespace QProject

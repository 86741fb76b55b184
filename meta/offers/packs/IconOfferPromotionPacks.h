#pragma once

#include "config/offers/ConfigPromotionPacks.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class SceneObject;
class Sprite;
}  // namespace engine

namespace QProject {

class PromotionPacksContentItem;

/// Stands for the neighbouring page of the packs' popup: small copies of that card's guns, or one picture.
class IconOfferPromotionPacks : public Component {
public:
    // Set in the template.
    Handle<Image> baseIcon;
    Handle<SceneObject> iconGunDeal, iconSkinDeal, iconDestructionPack, iconExclusiveSkinDeal;
    List<Handle<Image>> imgGunDeal, imgSkinDeal, imgDestructionPack;
    Handle<Image> imgExclusiveSkinDeal;

    void SetIcon(Handle<PromotionPacksContentItem> item);
    void frame() override;  ///< the card's pictures may come later

private:
    void Mirror(const Handle<SceneObject>& group, const List<Handle<Image>>& images, int count);
    static Handle<Sprite> PictureOf(PromotionPackFormat layout);

    Handle<PromotionPacksContentItem> ContentItem;  ///< whose guns it shows; none for a single picture
    List<Handle<Image>> mirrors;
};

}  // namespace QProject

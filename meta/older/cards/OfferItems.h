#pragma once

#include "core/Game.h"

namespace engine {
class Sprite;
}

namespace QProject {

struct RecommendPackItemRecord;

/// Items of a pack may stand for what suits the player: "BestOffer" and the like. Puts that into the row,
/// where it stays until the table is read again. Answers whether the item has got another picture.
bool ResolveOfferItem(RecommendPackItemRecord& item);

/// A picture of an item: of a gun or skin, else from the atlases of icons. None when it must be downloaded.
Handle<Sprite> PictureOfOffer(std::string_view name);

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigCardRecord;

/// A card, as a tip on the way back from a battle shows it.
class LoadingCard : public Component {
public:
    // Set in the template.
    Handle<Image> CardImage, CardBorder, CardBG, LightBG;
    List<Handle<Image>> Lights;
    List<Handle<Label>> CardName;
    // By rarity. The sprites are names in the atlas of the loading screen; an empty one hides its images.
    List<Color> CardBorderColors, LightBGColors;
    List<std::string> CardBGSprites, LightsSprites;

    void Init(const ConfigCardRecord& card);
};

}  // namespace QProject

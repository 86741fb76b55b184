#pragma once

#include <string>

#include "battle/weapons/ammunition/HandleKey.h"
#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The picture of a tech, framed in the colour of its rarity, with a star for each level.
class TechItemDisplayUGUI : public Component {
public:
    // Set in the template.
    Handle<Image> picture, border;
    Handle<Label> slotMark, count;  ///< may be missing
    List<Handle<SceneObject>> stars;

    static Color rarityColorGlow(int rarity);  ///< from 1 to 5

    /// A slot below 1 and an amount of 0 are not shown.
    void SetItem(const std::string& icon, int rarity, int slot, int amount, int level);
};

}  // namespace QProject

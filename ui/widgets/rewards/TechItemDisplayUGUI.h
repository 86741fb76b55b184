#pragma once

#include <array>
#include <string>
#include <string_view>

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
class TechItemDisplay : public Component {
public:
    using Colors = std::array<std::string_view, 5>;
    static constexpr Colors rareColors = {"#999999", "#86B286", "#6699CC", "#903AE6", "#FFAA00"};
    static constexpr Colors rareColorsLight = {"#BFBFBF", "#BFFFBF", "#BFDFFF", "#DFBFFF", "#FFF0C0"};
    static constexpr Colors rareColorsSaturated = {"#808080", "#40FF40", "#40A0FF", "#A040FF", "#FFBF40"};
    static std::string_view ColorOf(const Colors& colors, int rarity);  ///< from 1 to 5

    // Set in the template.
    Handle<Image> picture, border;
    Handle<Label> slotMark, count;  ///< may be missing
    List<Handle<SceneObject>> stars;

    /// A slot below 1 and an amount of 0 are not shown.
    virtual void SetItem(const std::string& icon, int rarity, int slot, int amount, int level);
    void SetItem(const std::string& icon, int rarity) { SetItem(icon, rarity, 0, 0, 0); }
};

/// One that shines, and tells the screens which tech was touched.
class TechItemDisplayUGUI : public TechItemDisplay {
public:
    List<Handle<Image>> _glint;
    List<Handle<SceneObject>> _flare;  ///< one for each rarity, or none at all

    static Color rarityColorGlow(int rarity);  ///< from 1 to 5

    using TechItemDisplay::SetItem;
    void SetItem(const std::string& icon, int rarity, int slot, int amount, int level) override;
    void OnItemClick();

private:
    std::string _techIcon;
    int _techRare = 0;
};

}  // namespace QProject

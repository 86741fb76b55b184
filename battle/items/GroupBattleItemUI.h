#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct ConfigPromotionPacksItemsRecord;

/// Shows the boosts and consumables of a pack: its combination, and the single ones.
class GroupBattleItemUI : public Component {
public:
    using Rows = List<Shared<ConfigPromotionPacksItemsRecord>>;

    // Set in the template.
    Handle<SceneObject> combo;
    Handle<Image> combo_icon;
    Handle<Label> combo_quantity, combo_time;
    Handle<SceneObject> single;
    // One of each for a slot.
    List<Handle<SceneObject>> single_items;
    List<Handle<Image>> single_icon;
    List<Handle<Label>> single_quantity, single_time;

    void Init(const Rows& rows);

private:
    void ShowCombo(const Rows& rows);
    void ShowSingles(const Rows& rows);
};

}  // namespace QProject

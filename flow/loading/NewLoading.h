#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Sprite;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

class LoadInBattle;
class LoadOutBattle;

/// The panels of the loading screen: one before a battle, one on the way back. The first way to the map has
/// none.
class NewLoading : public Component {
public:
    static Handle<NewLoading> instance();

    // Set in the template.
    Handle<QProject::LoadInBattle> loadInBattle;
    Handle<QProject::LoadOutBattle> loadOutBattle;
    Handle<SpriteAtlas> Atlas;  ///< its pictures

    Handle<Sprite> GetSprite(std::string_view name) const;  ///< none without the atlas

    void LoadInBattle();
    void LoadOutBattle() { ForcedLoadOutBattle(0); }
    /// The row of the table of tips; 0: one that fits the battle.
    void ForcedLoadOutBattle(int forcedConfigAfterLoading);
    void Hide();
};

}  // namespace QProject

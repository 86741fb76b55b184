#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/routine/Routine.h"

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
    static constexpr const char* LOADING_BUNDLE = "LoadingScreen";

    static Handle<NewLoading> instance();

    // Set in the template.
    Handle<QProject::LoadInBattle> loadInBattle;
    Handle<QProject::LoadOutBattle> loadOutBattle;
    Handle<SpriteAtlas> Atlas;  ///< its pictures

    int missionStartDownload = 20;  ///< from that battle on newer pictures are fetched

    Handle<Sprite> GetSprite(std::string_view name) const;  ///< none without the atlas
    /// Newer pictures in place of those that the game ships with, if the server has some.
    static Routine SetBundleLoading(Handle<NewLoading> screen);

    void LoadInBattle();
    void LoadOutBattle() { ForcedLoadOutBattle(0); }
    /// The row of the table of tips; 0: one that fits the battle.
    void ForcedLoadOutBattle(int forcedConfigAfterLoading);
    void Hide();

    void created() override;
};

}  // namespace QProject

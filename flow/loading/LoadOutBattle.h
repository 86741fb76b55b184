#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class LoadingCard;
enum class LoadOutBattleType : std::int32_t;
struct ConfigAfterLoadingRecord;
struct ItemConfig;

/// What is seen beside the text of a kind of hint.
struct LoadOutTypeGameobject {
    LoadOutBattleType loadOutType{};
    Handle<SceneObject> gameobject;
};

/// What the player sees on the way back to the map: a hint, or a gun or skin that he doesn't have yet. What
/// was shown comes again after all others.
class LoadOutBattle : public Component {
public:
    static constexpr int MaxNumberScan = 5;  ///< guns among which one is suggested

    // Set in the template.
    List<LoadOutTypeGameobject> loadOutTypeGameobjects;  ///< the first one also stands for kinds without any
    Handle<Label> description;
    Handle<Image> gunPic;
    Handle<Label> gunName;
    Handle<LoadingCard> loadingCard;

    /// That row of the table, or with 0 one that fits the battle, which is over with it.
    void Show(int forcedConfigAfterLoading);
    void Hide() { object().setActive(false); }

private:
    void CheckMissionType();
    void HideAll();
    const LoadOutTypeGameobject& GetLoadOutTypeGameobject(LoadOutBattleType type) const;
    bool MyShow(const ConfigAfterLoadingRecord& row);
    bool ShowGun(const ItemConfig& gun);
    bool SuggestGun();
    bool ShowCard(int id);
    bool ShowSkin(const std::string& picName, int skin);
    bool SuggestSkin(bool isGold);
    void ShowPicture(const std::string& name, const std::string& sprite);

    List<int> listBattleInfoIDQueue;  ///< rows, the next one first
    int cacheMissionType = -1;
};

}  // namespace QProject

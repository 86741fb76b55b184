#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/tween/Tween.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

struct BattleConfig;

/// The gift of a floor: a gun, "MP5", or a skin, "AK47_3".
struct TowerGift {
    int nameId = 0;
    std::string picture;  ///< empty: the tables don't know it
    std::string gun;
    int skin = 0;

    static TowerGift Read(const std::string& text);
    /// The text of a floor's gift. None on a floor to come, when the player has got that gun elsewhere.
    static std::string Of(const BattleConfig& floor);
};

/// One floor on the tower's strip: its number, its state and its reward.
class TowerNode : public Component {
public:
    // Set in the template.
    Handle<Label> txtLevel;
    Handle<SceneObject> imgLock, imgTick, imgPassed, imgSelected;
    Handle<Image> imgReward;
    Handle<SceneObject> divisionPos;  ///< where the marker line stands
    std::string sprGold = "Icon_Gold1", sprCash = "Icon_Money1";

    void FillButton(int level, int reached);
    void SetPicGift(const std::string& text);
    void ShowPressed();
    void OnClick();

    void frame() override;

private:
    int floor = 0;
    bool showsMoney = true;
    Tween shrinking;
};

/// A page of the strip.
class TowerMapBG : public Component {
public:
    List<Handle<TowerNode>> btnTowers;  ///< from left to right; set in the template

    void FillButton(int from, int reached);
};

}  // namespace QProject

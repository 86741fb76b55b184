#pragma once

#include "core/Game.h"
#include "engine/math/Color.h"
#include "engine/object/Component.h"

namespace engine {
class Box;
class Image;
class Label;
class SceneObject;
}  // namespace engine

namespace QProject {

struct ConfigPiggyBankRecord;

/// The piggy bank on the result screen: each mission puts gold into it, and the player can buy it out.
class PiggyBankEndBattle : public Component {
public:
    // Set in the template.
    Handle<SceneObject> go_GroupMain;
    Handle<Image> img_PiggyBank, img_ProgressFill;
    Handle<Label> txt_PiggyBank_Progress, txt_RewardAmount;
    Handle<SceneObject> goldPos;  ///< where the coins fly to
    List<Handle<SceneObject>> lst_TransGoldIcons;
    Color ColorFullPiggy = Color::white();
    Handle<SceneObject> trans_GoldDrop;  ///< how far they fall from a full pig
    Handle<Box> flareRange;
    Handle<SceneObject> progressFlare;  ///< rides on the end of the bar

    void CheckPiggyBank();  ///< once after each battle; counts a step
    void OnClickBuyPiggy();
    static bool RefusesToSell();  ///< it holds too little, which the player is told

    void frame() override;

private:
    void CountStep();
    void ShowGrowth();
    void ShowFull();
    void FlyCoin(const Handle<SceneObject>& coin, int index);
    void LandCoin(const Handle<SceneObject>& coin);

    int PreGoldNum = 0, CurGoldNum = 0;  ///< before and after the step
    Shared<ConfigPiggyBankRecord> cf_PiggyBank;
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

class WeaponSkinStat;
struct ItemConfig;
struct WeaponSkinRecord;

/// Tells what a gun or skin does when it is worn, and when it is owned.
class ELO_GeneralSkinInfo : public Component {
public:
    // Set in the template.
    Handle<Image> Icon;
    Handle<Label> Name, Des;
    List<Handle<WeaponSkinStat>> ListWeaponSkinStat;  ///< more are made when they are needed
    Handle<SceneObject> BtnVideo;
    List<Handle<Label>> SkinBonusAtt, SkinBonusValue;  ///< see OwningBonuses

    std::string SkinId;  ///< "AK47_3"; of a gun "AK47_0"

    void Init(const std::string& gunOrSkin);  ///< "AK47" or "AK47_3"

    // The buttons.
    void OnBtnVideoClick();
    void OnBtnEquipEffectQuestionClick();
    void OnBtnOwnEffectQuestionClick();

    static void ShowVideo(const std::string& skinId);  ///< the film of that skin, on a screen of its own

private:
    void ShowGunInfo(const ItemConfig& gun);
    void ShowSkinInfo(const Shared<WeaponSkinRecord>& skin);
};

}  // namespace QProject

#pragma once

#include "config/weapons/ConfigWeapon.h"
#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Label;
}

namespace QProject {

class QImage;

/// A gun with its name, and its level as stars.
class GunStarItem : public Component {
public:
    static constexpr const char* starenable = "IconStarAvailable";
    static constexpr const char* stardisable = "IconStarInvisible";

    // Set in the template.
    Handle<QImage> image, star1Obj, star2Obj, star3Obj;
    Handle<Label> nameLbl, numOfStarLbl;
    float gunscale = 0.35f;

    bool IsIconAvailable = false;
    bool HasDoneDownload = false;  ///< also when it has failed

    void SetWeapon(int gunId, int level, int skinIndex, float failedIconScale);

private:
    void LoadPicture(const ItemConfig& gun, int skinIndex, float failedIconScale);
    void FitPicture();
    void ShowStars(int level);
};

}  // namespace QProject

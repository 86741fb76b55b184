#pragma once

#include <array>

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class AtlasImage;
class Image;
class Label;
class Material;
}  // namespace engine

namespace QProject {

class SetUIEffectUV;
struct ConfigGoldenFortuneDetailRecord;

/// One slot of the golden fortune's board.
class GoldenFortuneContent : public Component {
public:
    // Set in the template.
    Handle<AtlasImage> bg;
    Handle<Image> icon;
    Handle<Label> des;
    Handle<SceneObject> mythicalEffect;
    Handle<SceneObject> obtained;
    Handle<QProject::SetUIEffectUV> setUIEffectUV;
    std::string sprBG_slotcommon, sprBG_slotuncommon, sprBG_slotrare, sprBG_slotlegend, sprBG_slotinactive;

    int ID = 0;
    Shared<QProject::ConfigGoldenFortuneDetailRecord> ConfigGoldenFortuneDetailRecord;  ///< none: it is empty

    /// Answers whether it can still be won.
    bool Init(const Shared<QProject::ConfigGoldenFortuneDetailRecord>& row);
    void OnClickMe();

private:
    void ShowBackground(bool isWon);
};

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace QProject {

class IItemConfig;
class ISkinRecord;
class QImage;

/// A look of a gun or drone in the row below the large one.
class ItemSkin : public Component {
public:
    // Set in the template.
    Handle<Label> Name;
    Handle<QImage> Image;
    Handle<SceneObject> Blur, Lock;      ///< cover a skin that the player hasn't
    Handle<SceneObject> BtnUse, BtnGet;  ///< say whether it can be worn
    Handle<Button> button;

    Shared<IItemConfig> ItemConfig;
    Shared<ISkinRecord> SkinRecord;  ///< none for its own look
    int SkinIndex = 0;

    void SetData(const Shared<IItemConfig>& item, const Shared<ISkinRecord>& skin, bool isComplete,
                 bool isWorn);
    Shared<ISkinRecord> GetSkinRecord() const { return SkinRecord; }
};

}  // namespace QProject

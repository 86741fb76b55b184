#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace QProject {

/// The button that makes battles go faster, for players who may choose.
class BattleSpeedUI : public Component {
public:
    Handle<SceneObject> _root;
    Handle<Label> _xSpeedLbl;
    Handle<Image> _bg;

    void Init();
    void SetActive(bool isActive);
    void UpdateUI();
    void Click();
    void UpdatePosition(bool nearProgressBar);  ///< makes room for it

    void started() override;
};

}  // namespace QProject

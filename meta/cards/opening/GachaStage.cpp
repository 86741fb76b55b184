/*
 * Renders the box scene into a texture of the screen's size, which lives from created to
 * destroyed. FitToScreen writes into that texture, so it must exist first.
 */
#include "meta/cards/opening/GachaStage.h"

#include "core/util/QUtil.h"
#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/device/Device.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Texture.h"
#include "engine/object/Describe.h"
#include "engine/object/Layers.h"
#include "engine/object/SceneObject.h"

namespace QProject {

void GachaStage::created() {
    renderTexture = static_cast<Texture*>(&assets().keep(std::make_unique<Texture>(), "GachaStage"));
    renderTexture->hasMipMaps = renderTexture->repeats = false;
    myCamera->picture = renderTexture;
    // The camera draws one layer, so the whole scene is moved to it below.
    myCamera->layers = maskOf({kLayerUi});
    object().setLayerOfAll(kLayerUi);
    FitToScreen();
    object().setActive(false);
}

void GachaStage::destroyed() {
    assets().unload(renderTexture);
}

void GachaStage::FitToScreen() {
    const Vector2 screen = {float(device().screenWidth()), float(device().screenHeight())};
    renderTexture->setBlank(int(screen.x), int(screen.y));
    // FoVMaps needs two entries; a screen shape beyond either one gets that entry's field of view.
    myCamera->fieldOfView =
        QUtil::RemapClamp(screen.x / screen.y, FoVMaps[0].x, FoVMaps[1].x, FoVMaps[0].y, FoVMaps[1].y);
}

DESCRIBE(GachaStage, Component) {
    FIELDS(animator, myCamera, FoVMaps);
}

}  // namespace QProject

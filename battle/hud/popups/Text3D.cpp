/*
 * Shows a word with an optional icon at a place in the world, lifts it a little each frame and
 * fades it out. Init starts a life of one second and sets all that frame works from. Once the time
 * is spent, frame gives the object back through gift, if it has one.
 */
#include "battle/hud/popups/Text3D.h"

#include "battle/gifts/Gift.h"
#include "battle/hud/Shown.h"
#include "core/TimeScaleManager.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/ui/AtlasImage.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void Text3D::Init(const std::string& text, const Vector3& pos, const Color& color, int index) {
    constexpr int kEndlessBullets = 5;
    label->setText(text);
    labelColor = color;
    posWorld = pos;
    timeUp = 1;
    object().setPosition(GuiManager::GetHPUIPosition(posWorld));
    SetShown(icon, index >= 0);
    if (index < 0) return;
    // An index past the last name falls back to the first: with 4 names, index 6 shows icons[0].
    SetSprite(icons[index < icons.size() ? index : 0]);
    icon->box().setAnchoredPosition(index == kEndlessBullets ? Vector2{26, 7} : Vector2{45, 0});
}

void Text3D::SetSprite(const std::string& sprite) {
    icon->spriteName = sprite;
}

void Text3D::frame() {
    constexpr float kRise = 0.9f;  // metres per second
    if (timeUp <= 0 || QSystem::instance()->gameCurState() == GameState::GAME_STATE_IGM) return;
    const float delta = TimeScaleManager::ScaleDeltaTime();
    timeUp -= delta;
    posWorld.y += kRise * delta;
    object().setPosition(GuiManager::GetHPUIPosition(posWorld));
    label->color = labelColor.withAlpha(timeUp);
    // This can run only once for each Init, because the check at the top turns away later frames.
    if (timeUp <= 0 && gift) gift->Despawn(&object());
}

DESCRIBE(Text3D, Component) {
    FIELDS(label, icon, icons);
}

}  // namespace QProject

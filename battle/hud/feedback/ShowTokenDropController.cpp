/*
 * Shows dropped tokens as a picture with a count that rises from the place of the drop and returns
 * to its pool. ShowTokenDrop finds the controller or makes it from its template, takes a copy and
 * calls Init; from then on the copy's own frame drives it and gives it back. DespawnAll doesn't
 * make a controller if there is none.
 */
#include "battle/hud/feedback/ShowTokenDropController.h"

#include "core/TimeScaleManager.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/GuiManager.h"

namespace QProject {

void ShowTokenDropController::started() {
    constexpr int kReady = 10;
    _pool->prepare(load<SceneObject>(_tokenDropPrefab), kReady);
}

void ShowTokenDropController::ShowTokenDrop(int amount, const Handle<Sprite>& sprite,
                                            const Vector3& position) {
    Handle<ShowTokenDropController> controller = world().first<ShowTokenDropController>();
    if (!controller) {
        const Handle<SceneObject> drops =
            world().copy(load<SceneObject>("Prefab/UI/Battle/TokenDrops"), GuiManager::Instance()->_UIcamera);
        if (drops) controller = drops->component<ShowTokenDropController>();
    }
    if (!controller) return;
    // Taken without a position, since Init places it by calling frame.
    const Handle<SceneObject> token = controller->_pool->take(controller->_tokenDropPrefab);
    if (token) token->component<QProject::ShowTokenDrop>()->Init(amount, sprite, position);
}

void ShowTokenDropController::DespawnAll() {
    if (const auto controller = world().first<ShowTokenDropController>()) controller->_pool->giveBackAll();
}

// --- One of them ------------------------------------------------------------------------------------------

void ShowTokenDrop::Init(int amount, const Handle<Sprite>& sprite, const Vector3& position) {
    _text->setText("x" + std::to_string(amount));
    _icon->setSprite(sprite);
    origin = position;
    // Copies are reused, so the time has to start over, or a used one would be given back at once.
    _counter = 0;
    frame();
}

void ShowTokenDrop::frame() {
    const float share = _counter / _timeHideMultiplier;
    if (share >= 1) {
        // Nothing may touch the copy after this, as it belongs to the pool again.
        pool->giveBack(object());
        return;
    }
    _counter += TimeScaleManager::ScaleDeltaTime();
    object().setLocalScale(Vector3::one() * (_scaleCurve.evaluate(share) * _scaleMultiplier));
    _text->setAlpha(_alphaCurve.evaluate(share));
    // Projected anew each time, so it keeps to its point as the view turns. With the defaults, 0.6
    // of 1.2 seconds is a share of 0.5, and a curve value of 0.5 there lifts it by 60.
    object().setPosition(GuiManager::GetHPUIPosition(origin) +
                         Vector3::up() * (moveYVecCurve.evaluate(share) * _moveYMultiplier));
}

DESCRIBE(ShowTokenDropController, Component) {
    FIELDS(_pool, _tokenDropPrefab);
}
DESCRIBE(ShowTokenDrop, Component) {
    FIELDS(_text, _icon, _scaleCurve, _alphaCurve, moveYVecCurve, _timeHideMultiplier, _moveYMultiplier,
           _scaleMultiplier);
}

}  // namespace QProject

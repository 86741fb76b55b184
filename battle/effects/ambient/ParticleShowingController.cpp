/*
 * Files effects by how many panels hold the back key and switches their objects on or off for one
 * such depth at a time. The public calls only record what is wanted and start a routine if none of
 * that kind is waiting. The routine takes the recorded value at the frame's end and resets it,
 * which lets the next call start a new one.
 */
#include "battle/effects/ambient/ParticleShowingController.h"

#include "core/system/QSystem.h"
#include "core/system/SystemState.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<ParticleShowingController> ParticleShowingController::Instance() {
    const Handle<ParticleShowingController> present = world().first<ParticleShowingController>();
    return present ? present : create("ParticleShowingController")->add<ParticleShowingController>();
}

void ParticleShowingController::started() {
    world().keepAcrossScenes(object());
}

void ParticleShowingController::AddEffect(const Handle<ParticleEffectItem>& item) {
    if (listtemp.contains(item)) return;
    listtemp.add(item);
    if (listtemp.size() == 1) start(FileNewItems());
}

// The stored depth is also the sign that a routine is waiting. RemoveEffect(2) and RemoveEffect(3)
// in one frame start one routine, which clears depth 3 alone.
void ParticleShowingController::RemoveEffect(int depth) {
    if (std::exchange(removekey, depth) == kNone) start(Forget());
}

void ParticleShowingController::EnableEffects(int depth) {
    if (std::exchange(enablekey, depth) == kNone) start(Show());
}

void ParticleShowingController::DisableEfffect(int depth) {
    if (std::exchange(disablekey, depth) == kNone) start(Hide());
}

Routine ParticleShowingController::FileNewItems() {
    co_await endOfFrame();
    // The depth is read only now, so everything added in this frame lands under the same one, even
    // if a panel opened after AddEffect.
    const int depth = QSystem::instance()->state.listBtnBack.size();
    if (!items.contains(depth)) items.add(depth, {});
    items.at(depth).addRange(std::exchange(listtemp, {}));
}

Routine ParticleShowingController::Forget() {
    co_await endOfFrame();
    if (auto* effects = items.find(std::exchange(removekey, kNone))) effects->clear();
}

Routine ParticleShowingController::Show() {
    co_await endOfFrame();
    SetShown(std::exchange(enablekey, kNone), true);
}

// Waiting for a second frame's end lets a Show() or FileNewItems() begun in the same frame finish
// first.
Routine ParticleShowingController::Hide() {
    co_await endOfFrame();
    co_await endOfFrame();
    SetShown(std::exchange(disablekey, kNone), false);
}

void ParticleShowingController::SetShown(int depth, bool isShown) {
    for (const Handle<ParticleEffectItem>& item : items.get(depth)) {
        // Lists keep their handles until Forget() empties them, so an effect may be gone by now.
        if (item) item->object().setActive(isShown);
    }
}

DESCRIBE(ParticleEffectItem, Component) {}
DESCRIBE(ParticleShowingController, Component) {}

}  // namespace QProject

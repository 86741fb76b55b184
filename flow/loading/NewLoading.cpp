#include "flow/loading/NewLoading.h"

#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"
#include "flow/loading/LoadInBattle.h"
#include "flow/loading/LoadOutBattle.h"

namespace QProject {

Handle<NewLoading> NewLoading::instance() {
    const auto all = world().all<NewLoading>(Include::Inactive);
    return all.empty() ? nullptr : all.first();
}

void NewLoading::LoadInBattle() {
    loadOutBattle->Hide();
    if (const int instead = loadInBattle->Show()) ForcedLoadOutBattle(instead);
}

void NewLoading::ForcedLoadOutBattle(int forcedConfigAfterLoading) {
    loadInBattle->Hide();
    loadOutBattle->Show(forcedConfigAfterLoading);
}

void NewLoading::Hide() {
    loadInBattle->Hide();
    loadOutBattle->Hide();
}

Handle<Sprite> NewLoading::GetSprite(std::string_view name) const {
    return Atlas ? Atlas->sprite(name) : nullptr;
}

DESCRIBE(NewLoading, Component) {
    FIELDS(loadInBattle, loadOutBattle, Atlas);
}

}  // namespace QProject

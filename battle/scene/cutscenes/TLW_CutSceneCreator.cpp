/*
 * Mutes or unmutes each sound source below its object once, at the start, by the user's background
 * sound setting; inactive sources count too, as they may wake later.
 */
#include "battle/scene/cutscenes/TLW_CutSceneCreator.h"

#include "core/system/QSystem.h"
#include "data/UserData.h"
#include "engine/object/Describe.h"
#include "engine/sound/SoundSource.h"

namespace QProject {

void TLW_CutSceneCreator::started() {
    const Handle<QSystem> system = QSystem::instance();
    if (!system) return;
    for (const Handle<SoundSource>& source : object().componentsBelow<SoundSource>(Include::Inactive))
        source->isMuted = !system->userData.isEnableSoundBG();
}

DESCRIBE(TLW_CutSceneCreator, Component) {}

}  // namespace QProject

#pragma once

#include "core/Game.h"
#include "engine/base/Log.h"

namespace QProject {

class RovivuBase;
enum class TechEffectType : std::int32_t;

/// Icons over the heads of zombies.
class IngameNotification {
public:
    static void ShowIconTech(const Handle<RovivuBase>& /*zombie*/, TechEffectType, int /*techid*/,
                             int /*techrare*/, bool /*effect*/, float /*duration*/) {
        UNBUILT("IngameNotification.ShowIconTech");
    }
    static void HideIconTech(TechEffectType, const Handle<RovivuBase>& /*zombie*/) {
        UNBUILT("IngameNotification.HideIconTech");
    }
};

}  // namespace QProject

#pragma once

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "engine/object/Component.h"
#include "engine/object/World.h"

namespace QProject {

/// Stood for a service that shared moments of the game. The moments still come here, and nothing is done with
/// them; the login to the social network counts only while the component is in the scene.
class GetSocialManager : public Component, public empty::OfGetSocialManager {
public:
    static Handle<GetSocialManager> Instance() { return world().first<GetSocialManager>(); }
};

}  // namespace QProject

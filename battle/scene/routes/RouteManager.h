#pragma once

#include "battle/scene/routes/QRoute.h"
#include "core/Game.h"
#include "engine/object/World.h"

namespace QProject {

/// The ways of one kind of traveller through a scene: the routes below its object.
class RouteRegistry : public Component {
public:
    List<Handle<QRoute>> routes;

    Handle<QRoute> GetRoute(int index) const;  ///< beyond the last one the first; none without routes
    const List<Handle<QRoute>>& GetRoutes() const { return routes; }
    void Collect();            ///< when the battle loads, and all routes are there
    void CalculateSegments();  ///< of all routes, anew
};

template <class Self>
class RouteManager : public RouteRegistry {
public:
    static Handle<Self> instance() { return world().first<Self>(); }  ///< none in scenes without such ways
    static void Init() {
        if (const Handle<Self> registry = instance()) registry->Collect();
    }
};

}  // namespace QProject

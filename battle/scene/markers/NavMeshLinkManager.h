#pragma once

#include "core/Game.h"
#include "engine/object/Component.h"

namespace engine {
class NavLink;
}

namespace QProject {

/// The ways between pieces of ground: the scene's own, and those of the level design.
class NavMeshLinkManager : public Component {
public:
    static Handle<NavMeshLinkManager> Instance();  ///< none when nobody needs links

    List<Handle<NavLink>> myNavMeshLinksDefault;  ///< the scene's own
    List<Handle<NavLink>> myNavMeshLinks;

    void ActiveNavMeshLinksDefault(bool isActive);
    void Init(const List<Handle<NavLink>>& links);  ///< in place of the earlier ones
    void ClearNavMeshLinks();                       ///< they stay, closed
    void DestroyNavMeshLinks();

    void created() override;
};

}  // namespace QProject

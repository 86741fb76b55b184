/*
 * Opens and closes two separate sets of links: those found below its object at creation, and those
 * handed to Init.
 */
#include "battle/scene/markers/NavMeshLinkManager.h"

#include "engine/navigation/NavLink.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace QProject {

Handle<NavMeshLinkManager> NavMeshLinkManager::Instance() {
    return world().first<NavMeshLinkManager>();
}

void NavMeshLinkManager::created() {
    // Links on inactive objects count too, so they can be switched later.
    myNavMeshLinksDefault = object().componentsBelow<NavLink>(Include::Inactive);
}

void NavMeshLinkManager::ActiveNavMeshLinksDefault(bool isActive) {
    for (const Handle<NavLink>& link : myNavMeshLinksDefault) {
        if (link) link->setEnabled(isActive);
    }
}

void NavMeshLinkManager::Init(const List<Handle<NavLink>>& links) {
    // Closes the earlier links while the list still names them; once replaced, they could no
    // longer be reached from here.
    ClearNavMeshLinks();
    myNavMeshLinks = links;
    for (const Handle<NavLink>& link : links) link->object().setActive(true);
}

void NavMeshLinkManager::ClearNavMeshLinks() {
    for (const Handle<NavLink>& link : myNavMeshLinks) {
        if (link) link->setEnabled(false);
    }
    // The objects remain but are forgotten, so DestroyNavMeshLinks must come instead of this call,
    // not after it.
    myNavMeshLinks.clear();
}

void NavMeshLinkManager::DestroyNavMeshLinks() {
    for (const Handle<NavLink>& link : myNavMeshLinks) {
        if (link) destroy(&link->object());
    }
    myNavMeshLinks.clear();
}

DESCRIBE(NavMeshLinkManager, Component) {}

}  // namespace QProject

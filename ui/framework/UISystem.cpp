/*
 * Gives game code one place to reach the services of the user interface, and implements two of
 * them: Session, which holds named values, and Utilities, which holds image lists by name.
 * UISystem keeps no service itself but asks each class for its instance. An image list is loaded
 * under a name, found by that name and unloaded by it.
 */
#include "ui/framework/UISystem.h"

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/Describe.h"
#include "engine/session/Session.h"
#include "ui/framework/EventManager.h"
#include "ui/framework/Session.h"
#include "ui/framework/Utilities.h"
#include "ui/framework/ViewManager.h"
#include "ui/framework/script/Action.h"

namespace Wrenkit::UI {

// --- Where the services are --------------------------------------------------------------------------------

UISystem& UISystem::Instance() {
    return engine::sessionState<UISystem>();
}

Utilities& UISystem::GetUtilities() const {
    return Utilities::GetInstance();
}

engine::Handle<ViewManager> UISystem::GetViewManager() const {
    return ViewManager::GetInstance();
}

Session& UISystem::GetSession() const {
    return Session::GetInstance();
}

EventManager& UISystem::GetEventManager() const {
    return EventManager::GetInstance();
}

Action::Action& UISystem::GetAction() const {
    return Action::Action::GetInstance();
}

// --- Values between screens --------------------------------------------------------------------------------

Session& Session::GetInstance() {
    return engine::sessionState<Session>();
}

void Session::SetSession(const std::string& name, std::any value) {
    session.set(name, std::move(value));
}

std::any Session::GetSession(const std::string& name) const {
    const std::any* value = session.find(name);
    // Gives a copy, so changing it doesn't change the stored value. HaveSession tells an empty
    // value from a missing one.
    return value ? *value : std::any();
}

bool Session::HaveSession(const std::string& name) const {
    return session.contains(name);
}

void Session::ClearSession(const std::string& name) {
    session.remove(name);
}

void Session::ClearAllSession() {
    session.clear();
}

// --- Pictures ----------------------------------------------------------------------------------------------

int ImageData::GetWidth() const {
    // The fraction is cut off: 63.9 becomes 63.
    return Sprite ? int(Sprite->size().x) : 0;
}

int ImageData::GetHeight() const {
    return Sprite ? int(Sprite->size().y) : 0;
}

const ImageData* ImageList::GetImage(std::string_view name) const {
    // The first image of that name counts. The result points into Images and is valid only as long
    // as that entry is.
    for (const ImageData& image : Images) {
        if (image.Name == name) return &image;
    }
    return nullptr;
}

Utilities& Utilities::GetInstance() {
    return engine::sessionState<Utilities>();
}

engine::Handle<ImageList> Utilities::LoadImageList(const std::string& name, std::string_view path) {
    const engine::Handle<ImageList> list = engine::load<ImageList>(path);
    // A failed load leaves a list stored earlier under this name in place.
    if (list) imageList.set(name, list);
    return list;
}

engine::Handle<ImageList> Utilities::GetImageList(const std::string& name) const {
    const engine::Handle<ImageList>* list = imageList.find(name);
    // Only a name without an entry is warned about; an unloaded list gives null silently, because
    // its entry stays.
    if (!list) engine::log::warning("Utilities.GetImageList: " + name + " is NULL");
    return list ? *list : nullptr;
}

void Utilities::UnloadImageList(const std::string& name) {
    engine::Handle<ImageList>* list = imageList.find(name);
    // Nothing to do for an unknown name or a list that was unloaded before.
    if (!list || !*list) return;
    engine::assets().unload(*list);
    *list = nullptr;
}

DESCRIBE(ImageData) {
    FIELDS(Name, Sprite);
}
DESCRIBE(ImageList, engine::DataAsset) {
    FIELDS(Images);
}

}  // namespace Wrenkit::UI

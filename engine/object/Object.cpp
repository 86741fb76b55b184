#include "engine/object/Object.h"

#include "engine/base/Error.h"
#include "engine/object/Handle.h"
#include "engine/object/World.h"
#include "engine/session/Session.h"

namespace engine {

ObjectId LifeTable::begin() {
    const ObjectId id = next_++;
    const std::size_t page = id >> kPageBits;
    if (page >= pages_.size()) pages_.resize(page + 1);
    if (!pages_[page]) pages_[page] = std::make_unique<Page>();
    ++pages_[page]->present;
    pages_[page]->lives[id & (kPageSize - 1)] = Life::Alive;
    return id;
}

void LifeTable::set(ObjectId id, Life life) {
    std::unique_ptr<Page>& page = pages_[id >> kPageBits];
    page->lives[id & (kPageSize - 1)] = life;
    if (life != Life::Gone || --page->present > 0) return;
    // The newest page stays, since more numbers of it will be given.
    if (page != pages_.back()) page.reset();
}

Object::Object() : id_(LifeTable::begin()) {}

Object::~Object() {
    LifeTable::set(id_, Life::Gone);
}

void Object::markDestroyed() {
    if (isAlive()) LifeTable::set(id_, Life::Dying);
}

int Object::number() const {
    return static_cast<int>(Session::exists() ? id_ - Session::current().firstObject() : id_);
}

void throwMissingReference(const char* type) {
    throw MissingReference(std::string("a missing ") + type + " was used");
}

}  // namespace engine

/*
 * Manages which materials a renderer shows and which of them are copies of its own. ownMaterial
 * swaps the shared material in a slot for a private copy and records it in ownCopies_; setMaterial
 * may take that copy out of its slot again, but the record stays for later use. destroyed settles
 * every record, by handing it on or unloading the copy. Between enabled and disabled the renderer
 * is listed with drawing().
 */
#include "engine/drawing/Renderer.h"

#include <algorithm>
#include <array>

#include "engine/assets/Assets.h"
#include "engine/drawing/Drawing.h"
#include "engine/object/Describe.h"
#include "engine/object/World.h"

namespace engine {

DESCRIBE(Renderer, Component) {
    property("materials", &Self::sharedMaterials, &Self::setMaterials);
    FIELDS(sortingLayer, sortingOrder, castsShadows);
}

void Renderer::enabled() {
    drawing().renderers().add(*this);
}
void Renderer::disabled() {
    drawing().renderers().remove(*this);
}

Handle<Material> Renderer::sharedMaterial(int slot) const {
    return slot >= 0 && slot < materials_.size() ? materials_[slot] : nullptr;
}

Handle<Material> Renderer::ownMaterial(int slot) {
    const Handle<Material> present = sharedMaterial(slot);
    if (!present) return nullptr;
    const auto isMade = [&](const OwnCopy& copy) { return copy.material == present; };
    // A copy made earlier is returned as it is, so repeated calls don't make copies of copies.
    if (std::ranges::any_of(ownCopies_, isMade)) return present;

    // Effects put the same materials on and take them back over and over: a copy that lies idle serves again.
    for (const OwnCopy& copy : ownCopies_) {
        // A copy still shown in another slot is passed over: two slots with the same material each
        // get their own.
        if (copy.original != present.id() || !copy.material || materials_.contains(copy.material)) continue;
        // Wipes what was changed on the copy during its last use, so it starts from the original's
        // present look.
        copy.material->lookLike(*present);
        return materials_[slot] = copy.material;
    }
    const Handle<Material> copy = copyOf(present);
    copy->setName(present->name() + " (Instance)");
    ownCopies_.push_back({present.id(), copy});
    return materials_[slot] = copy;
}

List<Handle<Material>> Renderer::ownMaterials() {
    List<Handle<Material>> all;
    for (int slot = 0; slot < materials_.size(); ++slot) all.add(ownMaterial(slot));
    return all;
}

void Renderer::setMaterial(Handle<Material> material, int slot) {
    // Makes room for the first material of a renderer that has none; any other slot that doesn't
    // exist is ignored.
    if (slot == 0 && materials_.empty()) materials_.add(nullptr);
    if (slot >= 0 && slot < materials_.size()) materials_[slot] = material;
}

/// Its copies end with it, save those that another renderer shows by now: torn-off limbs take them along.
void Renderer::destroyed() {
    for (const OwnCopy& copy : ownCopies_) {
        Renderer* heir = nullptr;
        for (const Handle<Renderer>& other : world().all<Renderer>(Include::Inactive)) {
            if (other.get() != this && other->materials_.contains(copy.material)) heir = other.get();
        }
        if (heir) {
            // With the record the heir takes over the duty to unload, and its ownMaterial treats
            // the copy as its own.
            heir->ownCopies_.push_back(copy);
        } else {
            assets().unload(copy.material);
        }
    }
    ownCopies_.clear();
}

int sortingLayerIndex(std::string_view name) {
    constexpr std::array<std::string_view, 3> kBehind = {"Sky", "Background", "Ground"};
    constexpr std::array<std::string_view, 3> kInFront = {"Par", "Foreground", "UI"};
    const auto behind = std::ranges::find(kBehind, name);
    // Counting from the end gives Sky -3, Background -2 and Ground -1; those in front get 1 to 3,
    // which leaves 0 for the rest.
    if (behind != kBehind.end()) return int(behind - kBehind.end());
    const auto inFront = std::ranges::find(kInFront, name);
    return inFront != kInFront.end() ? int(inFront - kInFront.begin()) + 1 : 0;
}

}  // namespace engine

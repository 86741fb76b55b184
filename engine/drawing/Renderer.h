#pragma once

#include <string>
#include <vector>

#include "engine/drawing/Material.h"
#include "engine/object/Component.h"

namespace engine {

/// Base of everything that is drawn in the scene. Its enabled flag hides it without touching its object.
class Renderer : public Component {
public:
    // --- Materials ----------------------------------------------------------------------------------------
    // One for each part of the mesh, in order. A shared one is seen by all who hold it. The first call for
    // the own one makes a copy for this renderer alone, called "<name> (Instance)".

    Handle<Material> sharedMaterial(int slot = 0) const;  ///< none when there is no such slot
    Handle<Material> ownMaterial(int slot = 0);
    const List<Handle<Material>>& sharedMaterials() const { return materials_; }
    List<Handle<Material>> ownMaterials();
    void setMaterial(Handle<Material> material, int slot = 0);  ///< as it is, without a copy
    void setMaterials(List<Handle<Material>> materials) { materials_ = std::move(materials); }

    /// Values for this renderer alone, on top of its materials. No copy is made for them.
    MaterialValues values;

    // --- Order --------------------------------------------------------------------------------------------
    // Among things that are seen through: by sorting layer, then by order, then from back to front.

    std::string sortingLayer = "Default";
    int sortingOrder = 0;

    bool castsShadows = true;

    void enabled() override;
    void disabled() override;
    void destroyed() override;

private:
    struct OwnCopy {
        ObjectId original;
        Handle<Material> material;
    };
    List<Handle<Material>> materials_;
    std::vector<OwnCopy> ownCopies_;
};

/// Place of a sorting layer in the drawing order; an unknown one counts as "Default", which is 0.
int sortingLayerIndex(std::string_view name);

}  // namespace engine

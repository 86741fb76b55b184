#pragma once

#include <OgreMaterial.h>
#include <OgreMovableObject.h>
#include <OgreRenderOperation.h>
#include <OgreRenderable.h>

#include <array>
#include <vector>

#include "engine/math/Vector4.h"

namespace display {

/// Numbers of the values that an item hands to its program.
enum ProgramValues : std::size_t { kSceneValues, kItemValues, kBoneValues };

/// What all items of a picture share; the names stand in content/Shaders/Common.glsl.
using SceneValues = std::array<engine::Vector4, 24>;

/// One thing to be drawn: triangles, a program, and the values that the program reads.
class DrawItem : public Ogre::Renderable {
public:
    Ogre::RenderOperation operation;
    Ogre::MaterialPtr material;
    const SceneValues* scene = nullptr;
    std::array<engine::Vector4, 49> values;               ///< the last stays zero
    const std::vector<engine::Vector4>* bones = nullptr;  ///< three rows of a matrix for each
    bool isMirrored = false;                              ///< its scale turns it inside out
    bool isBlended = false;
    int turn = 0;  ///< lower ones are drawn first

    const Ogre::MaterialPtr& getMaterial() const override { return material; }
    void getRenderOperation(Ogre::RenderOperation& to) override { to = operation; }
    void getWorldTransforms(Ogre::Matrix4* to) const override;
    Ogre::Real getSquaredViewDepth(const Ogre::Camera*) const override { return Ogre::Real(-turn); }
    const Ogre::LightList& getLights() const override { return noLights_; }
    void _updateCustomGpuParameter(const Ogre::GpuProgramParameters::AutoConstantEntry& entry,
                                   Ogre::GpuProgramParameters* to) const override;

private:
    Ogre::LightList noLights_;
};

/// Hands a list of items to Ogre, whatever its camera looks at: what is in view was found out before.
class ItemList : public Ogre::MovableObject {
public:
    std::vector<DrawItem*> items;

    const Ogre::String& getMovableType() const override;
    const Ogre::AxisAlignedBox& getBoundingBox() const override;
    Ogre::Real getBoundingRadius() const override { return 0; }
    void _updateRenderQueue(Ogre::RenderQueue* queue) override;
    void visitRenderables(Ogre::Renderable::Visitor*, bool) override {}
};

}  // namespace display

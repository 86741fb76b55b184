#include "display/DrawItem.h"

#include <OgreRenderQueue.h>

namespace display {

void DrawItem::getWorldTransforms(Ogre::Matrix4* to) const {
    // Ogre only looks at the sign, to know which side of the triangles is the front.
    *to = Ogre::Matrix4::IDENTITY;
    if (isMirrored) (*to)[0][0] = -1;
}

void DrawItem::_updateCustomGpuParameter(const Ogre::GpuProgramParameters::AutoConstantEntry& entry,
                                         Ogre::GpuProgramParameters* to) const {
    const auto write = [&](const engine::Vector4* from, std::size_t count) {
        to->_writeRawConstants(entry.physicalIndex, &from->x, count * 4);
    };
    switch (entry.data) {
        case kSceneValues:
            return write(scene->data(), scene->size());
        case kItemValues:
            return write(values.data(), values.size());
        case kBoneValues:
            if (bones) write(bones->data(), bones->size());
            return;
        default:
            return;
    }
}

const Ogre::String& ItemList::getMovableType() const {
    static const Ogre::String kType = "ItemList";
    return kType;
}

const Ogre::AxisAlignedBox& ItemList::getBoundingBox() const {
    return Ogre::AxisAlignedBox::BOX_INFINITE;
}

void ItemList::_updateRenderQueue(Ogre::RenderQueue* queue) {
    // Solid things are ordered by their turn alone; among those seen through each has its own.
    for (DrawItem* item : items) {
        queue->addRenderable(item, item->isBlended ? Ogre::RENDER_QUEUE_8 : Ogre::RENDER_QUEUE_MAIN,
                             item->isBlended ? 0 : Ogre::ushort(item->turn));
    }
}

}  // namespace display

/*
 * Keeps one vertex buffer on the card and cuts it into indexed triangle lists, either as quads
 * with a shared index pattern or with the caller's own indices. `setLayout` comes first, then
 * `fill`, and `fillIndices` before `triangles`. The operations point into this object, so they
 * last no longer than it does, and a new `setLayout` makes them void.
 */
#include "display/QuadBuffer.h"

#include <OgreHardwareBufferManager.h>

#include <algorithm>

namespace display {

namespace {

constexpr std::size_t kFewest = 4096;

/// Room for what is asked, and some more, so that buffers seldom grow.
std::size_t grown(std::size_t wanted) {
    // 3000 wanted gives 4500, while 1000 gives the least, 4096.
    return std::max(kFewest, wanted + wanted / 2);
}

Ogre::HardwareIndexBufferSharedPtr newIndices(std::size_t count, Ogre::HardwareBuffer::Usage usage) {
    return Ogre::HardwareBufferManager::getSingleton().createIndexBuffer(Ogre::HardwareIndexBuffer::IT_32BIT,
                                                                         count, usage);
}

}  // namespace

QuadBuffer::~QuadBuffer() = default;

void QuadBuffer::setLayout(std::initializer_list<Element> elements, std::size_t cornerSize) {
    vertices_ = std::make_unique<Ogre::VertexData>();
    cornerSize_ = cornerSize;
    // The new vertex data has no buffer yet, so the next `fill` must make one.
    capacity_ = 0;
    for (const Element& element : elements) {
        vertices_->vertexDeclaration->addElement(0, element.offset, element.type, element.meaning,
                                                 element.index);
    }
}

void QuadBuffer::fill(const void* corners, std::size_t count) {
    clear();
    vertices_->vertexCount = count;
    if (count == 0) return;
    if (count > capacity_) {
        capacity_ = grown(count);
        vertices_->vertexBufferBinding->setBinding(
            0, Ogre::HardwareBufferManager::getSingleton().createVertexBuffer(
                   cornerSize_, capacity_, Ogre::HardwareBuffer::HBU_DYNAMIC_WRITE_ONLY_DISCARDABLE));
    }
    // Discarding the old contents lets the driver hand out fresh memory instead of waiting until
    // the card has read them.
    vertices_->vertexBufferBinding->getBuffer(0)->writeData(0, count * cornerSize_, corners, true);
}

Ogre::RenderOperation QuadBuffer::operation(const Ogre::HardwareIndexBufferSharedPtr& indices,
                                            std::size_t first, std::size_t count) {
    // Render operations hold bare pointers to their range, so each range has its own allocation
    // and stays put when the vector grows.
    if (used_ == ranges_.size()) ranges_.push_back(std::make_unique<Ogre::IndexData>());
    Ogre::IndexData& range = *ranges_[used_++];
    range.indexBuffer = indices;
    range.indexStart = first;
    range.indexCount = count;
    Ogre::RenderOperation operation;
    operation.vertexData = vertices_.get();
    operation.indexData = &range;
    operation.useIndexes = true;
    operation.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
    return operation;
}

Ogre::RenderOperation QuadBuffer::quads(std::size_t firstCorner, std::size_t cornerCount) {
    // Four corners make a quad and six indices, so both numbers should be multiples of four.
    // Corners 8 to 19 need room for 5 quads and become 18 indices from 12 on.
    const std::size_t needed = (firstCorner + cornerCount) / 4;
    if (needed > quadCapacity_) {
        quadCapacity_ = grown(needed);
        std::vector<std::uint32_t> indices;
        for (std::uint32_t quad = 0; quad < quadCapacity_; ++quad) {
            for (const std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) indices.push_back(quad * 4 + corner);
        }
        quadIndices_ = newIndices(indices.size(), Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
        quadIndices_->writeData(0, quadIndices_->getSizeInBytes(), indices.data(), true);
        // Ranges given out before change to the larger buffer, which begins with the same pattern;
        // otherwise they would keep the old one alive.
        for (const auto& range : ranges_) range->indexBuffer = quadIndices_;
    }
    return operation(quadIndices_, firstCorner / 4 * 6, cornerCount / 4 * 6);
}

void QuadBuffer::fillIndices(const std::uint32_t* indices, std::size_t count) {
    if (count == 0) return;
    if (!ownIndices_ || count > ownIndices_->getNumIndexes()) {
        ownIndices_ = newIndices(grown(count), Ogre::HardwareBuffer::HBU_DYNAMIC_WRITE_ONLY_DISCARDABLE);
    }
    ownIndices_->writeData(0, count * sizeof(std::uint32_t), indices, true);
}

Ogre::RenderOperation QuadBuffer::triangles(std::size_t firstIndex, std::size_t indexCount) {
    return operation(ownIndices_, firstIndex, indexCount);
}

}  // namespace display

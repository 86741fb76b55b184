#pragma once

#include <OgreRenderOperation.h>

#include <cstddef>
#include <memory>
#include <vector>

namespace display {

/// Corners of flat shapes that are made anew for each picture.
class QuadBuffer {
public:
    /// What one corner holds.
    struct Element {
        std::size_t offset;
        Ogre::VertexElementType type;
        Ogre::VertexElementSemantic meaning;
        unsigned short index = 0;
    };

    ~QuadBuffer();
    void setLayout(std::initializer_list<Element> elements, std::size_t cornerSize);
    void fill(const void* corners, std::size_t count);

    /// Quads from one corner to another, each of four corners in a row.
    Ogre::RenderOperation quads(std::size_t firstCorner, std::size_t cornerCount);
    /// Or triangles by own indices.
    void fillIndices(const std::uint32_t* indices, std::size_t count);
    Ogre::RenderOperation triangles(std::size_t firstIndex, std::size_t indexCount);
    void clear() { used_ = 0; }

private:
    Ogre::RenderOperation operation(const Ogre::HardwareIndexBufferSharedPtr& indices, std::size_t first,
                                    std::size_t count);

    std::unique_ptr<Ogre::VertexData> vertices_;
    std::size_t cornerSize_ = 0;
    std::size_t capacity_ = 0;
    Ogre::HardwareIndexBufferSharedPtr quadIndices_, ownIndices_;
    std::size_t quadCapacity_ = 0;
    std::vector<std::unique_ptr<Ogre::IndexData>> ranges_;
    std::size_t used_ = 0;
};

}  // namespace display

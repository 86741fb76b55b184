#pragma once

#include <OgreGpuProgram.h>
#include <OgreMaterial.h>
#include <OgreRenderOperation.h>
#include <OgreTexture.h>

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "display/DrawStyle.h"
#include "engine/object/Object.h"

namespace engine {
class Mesh;
class Texture;
}  // namespace engine

namespace display {

struct GpuTexture {
    Ogre::TexturePtr texture;
    bool repeats = true;  ///< beyond its edges
};

/// The copies of meshes, textures and materials that lie on the graphics card. Each is made when it is first
/// drawn, renewed when its original changes, and dropped with it.
class Gpu {
public:
    explicit Gpu(std::string shaderFolder);

    using Textures = std::array<GpuTexture, 4>;  ///< in the order of the style's samplers
    const Ogre::MaterialPtr& material(const DrawStyle& style, const Textures& textures);
    GpuTexture texture(const engine::Texture* texture);  ///< null is plain white
    /// The copy of a picture that a camera draws into.
    const Ogre::TexturePtr& drawnPicture(const engine::Texture& texture);
    const GpuTexture& grain() const { return grain_; }

    /// One operation for each part of the mesh.
    const std::vector<Ogre::RenderOperation>& mesh(const engine::Mesh& mesh);

    void drop(const Ogre::TexturePtr& texture);
    void dropUnused();  ///< what belongs to assets that were unloaded

private:
    struct TextureCopy {
        Ogre::TexturePtr texture;
        std::uint32_t version = 0;
    };
    struct MeshCopy {
        std::unique_ptr<Ogre::VertexData> vertices;
        std::vector<std::unique_ptr<Ogre::IndexData>> indices;
        std::vector<Ogre::RenderOperation> parts;
        std::uint32_t version = 0;
    };
    using MaterialKey = std::pair<const DrawStyle*, std::array<Ogre::Texture*, 4>>;

    std::string programSource(const char* file, const char* ending) const;
    Ogre::GpuProgramPtr program(const char* file, const DrawStyle& style, Ogre::GpuProgramType type);
    void upload(const engine::Texture& from, Ogre::TexturePtr& to);
    static void upload(const engine::Mesh& from, MeshCopy& to);

    std::string shaderFolder_;
    std::unordered_map<engine::ObjectId, TextureCopy> textures_;
    std::unordered_map<engine::ObjectId, MeshCopy> meshes_;
    std::map<MaterialKey, Ogre::MaterialPtr> materials_;
    GpuTexture grain_, white_;
    int nextName_ = 0;
};

}  // namespace display

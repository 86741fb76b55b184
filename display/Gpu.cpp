/*
 * Turns the engine's meshes, textures and draw styles into Ogre objects and keeps them for reuse.
 * Meshes and textures are found by object id and uploaded again when their version changes, while
 * materials are found by style and textures. material() builds a pass from a DrawStyle and gets
 * its programs from program(), which compiles each combination of file and switches once.
 * Materials refer to textures, so a texture is always taken away through drop(), together with the
 * materials that show it. dropUnused() releases the copies of objects that are gone.
 */
#include "display/Gpu.h"

#include <OgreHardwareBufferManager.h>
#include <OgreHardwarePixelBuffer.h>
#include <OgreHighLevelGpuProgram.h>
#include <OgreHighLevelGpuProgramManager.h>
#include <OgreMaterialManager.h>
#include <OgreTechnique.h>
#include <OgreTextureManager.h>

#include <algorithm>

#include "display/DrawItem.h"
#include "engine/base/Error.h"
#include "engine/base/Files.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/Pattern.h"
#include "engine/drawing/Pictures.h"

namespace display {

namespace {

// Everything is created and looked up in this one group, so that getByName finds what
// createProgram made.
const std::string kGroup = "General";

void setBlend(Ogre::Pass& pass, Blend blend) {
    switch (blend) {
        case Blend::None:
            // A new pass already replaces what lies behind it.
            return;
        case Blend::Alpha:
            return pass.setSceneBlending(Ogre::SBT_TRANSPARENT_ALPHA);
        case Blend::Add:
            return pass.setSceneBlending(Ogre::SBT_ADD);
        case Blend::Multiply:
            return pass.setSceneBlending(Ogre::SBT_MODULATE);
    }
}

}  // namespace

// Ogre's texture manager must be running by now, since upload() creates textures through it. The
// white picture is what texture() hands out when there is none to show.
Gpu::Gpu(std::string shaderFolder) : shaderFolder_(std::move(shaderFolder)) {
    constexpr int kGrainSize = 512;
    upload(*engine::makeGrain(kGrainSize), grain_.texture);
    upload(engine::Texture(1, 1, {engine::Color32(255, 255, 255)}), white_.texture);
}

// --- Programs and materials -------------------------------------------------------------------------------

std::string Gpu::programSource(const char* file, const char* ending) const {
    return engine::readText(shaderFolder_ + "/" + file + ending);
}

Ogre::GpuProgramPtr Gpu::program(const char* file, const DrawStyle& style, Ogre::GpuProgramType type) {
    const bool isVertex = type == Ogre::GPT_VERTEX_PROGRAM;
    // The name works as the cache key, for example Surface.frag[DISSOLVES]. Styles that differ
    // only in blending or depth settings therefore share a program.
    const std::string name = std::string(file) + (isVertex ? ".vert" : ".frag") + "[" + style.switches + "]";
    auto& programs = Ogre::HighLevelGpuProgramManager::getSingleton();
    if (const auto present = programs.getByName(name, kGroup)) return present;

    // GLSL wants the version before anything else, so the defines can only follow it.
    std::string source = "#version 330 core\n";
    std::string switches = style.switches;
    // Cuts the list at its commas. For "SIMPLE,SKINNED" the first round takes 0 to 6, the second
    // starts at 7 and finds no comma, so it ends at the size, 14. An empty text gives no defines.
    for (std::size_t start = 0; start < switches.size();) {
        const std::size_t end = std::min(switches.find(',', start), switches.size());
        source += "#define " + switches.substr(start, end - start) + "\n";
        start = end + 1;
    }
    // Common comes after the defines, so the switches hold in it too, and before the file that
    // uses its names.
    source += programSource("Common", ".glsl") + programSource(file, isVertex ? ".vert" : ".frag");
    const Ogre::HighLevelGpuProgramPtr program = programs.createProgram(name, kGroup, "glsl", type);
    program->setSource(source);
    program->load();
    // Ogre notes a compile error on the program instead of throwing, so it has to be asked for.
    if (program->hasCompileError()) throw engine::Error("the graphics program " + name + " does not compile");
    return program;
}

const Ogre::MaterialPtr& Gpu::material(const DrawStyle& style, const Textures& textures) {
    // The key holds bare addresses. That works because drop() removes the materials of a texture
    // before the texture goes; otherwise a new one at the same address could find an old material.
    MaterialKey key{&style, {}};
    for (std::size_t i = 0; i < textures.size(); ++i) key.second[i] = textures[i].texture.get();
    Ogre::MaterialPtr& material = materials_[key];
    if (material) return material;

    material = Ogre::MaterialManager::getSingleton().create("material" + std::to_string(nextName_++), kGroup);
    // A material fresh from Ogre has one technique with one pass, which is filled in here.
    Ogre::Pass& pass = *material->getTechnique(0)->getPass(0);
    pass.setVertexProgram(program(style.vertexFile, style, Ogre::GPT_VERTEX_PROGRAM)->getName());
    pass.setFragmentProgram(program(style.pixelFile, style, Ogre::GPT_FRAGMENT_PROGRAM)->getName());
    for (const auto& values : {pass.getVertexProgramParameters(), pass.getFragmentProgramParameters()}) {
        // Not every program reads all three arrays, bones for instance only when skinned. Without
        // this Ogre would throw for a missing name.
        values->setIgnoreMissingParams(true);
        // The last number comes back as entry.data in DrawItem::_updateCustomGpuParameter, which
        // writes the matching values for each item drawn.
        values->setNamedAutoConstant("scene", Ogre::GpuProgramParameters::ACT_CUSTOM, kSceneValues);
        values->setNamedAutoConstant("item", Ogre::GpuProgramParameters::ACT_CUSTOM, kItemValues);
        values->setNamedAutoConstant("bones", Ogre::GpuProgramParameters::ACT_CUSTOM, kBoneValues);
    }
    setBlend(pass, style.blend);
    pass.setDepthCheckEnabled(style.testsDepth);
    pass.setDepthWriteEnabled(style.writesDepth);
    pass.setColourWriteEnabled(style.writesColor);
    // Passes where the stored depth is nearer, so whatever covers the thing must have been drawn
    // before it.
    if (style.onlyHidden) pass.setDepthFunction(Ogre::CMPF_GREATER);
    // The view mirrors the left-handed world, which turns all triangles round.
    pass.setCullingMode(style.sides == Sides::Both    ? Ogre::CULL_NONE
                        : style.sides == Sides::Front ? Ogre::CULL_ANTICLOCKWISE
                                                      : Ogre::CULL_CLOCKWISE);
    for (int i = 0; i < int(textures.size()); ++i) {
        const auto& [texture, repeats] = textures[std::size_t(i)];
        const char* sampler = style.samplers[std::size_t(i)];
        // Samplers are filled from the front, and the first empty name ends the list: a flat style
        // takes one texture and ignores the others.
        if (!sampler) break;
        Ogre::TextureUnitState& unit = *pass.createTextureUnitState();
        unit.setTexture(texture);
        unit.setTextureAddressingMode(repeats ? Ogre::TextureUnitState::TAM_WRAP
                                              : Ogre::TextureUnitState::TAM_CLAMP);
        unit.setTextureFiltering(Ogre::TFO_BILINEAR);
        if (texture->getFormat() == Ogre::PF_DEPTH16) {  // shadows: the card compares instead of reading
            unit.setTextureCompareEnabled(true);
            unit.setTextureCompareFunction(Ogre::CMPF_LESS_EQUAL);
        }
        // Units are created in order, so the number i is also the unit that the sampler has to
        // read.
        pass.getFragmentProgramParameters()->setNamedConstant(sampler, i);
    }
    material->load();
    // Ogre doesn't throw when a material can't be used, it only leaves the list of supported
    // techniques empty.
    if (material->getSupportedTechniques().empty()) {
        throw engine::Error("the graphics card refuses " + std::string(style.pixelFile) + ": " +
                            material->getUnsupportedTechniquesExplanation());
    }
    return material;
}

// --- Textures ---------------------------------------------------------------------------------------------

GpuTexture Gpu::texture(const engine::Texture* texture) {
    if (!texture || texture->width() == 0 || texture->height() == 0) return white_;
    TextureCopy& copy = textures_[texture->id()];
    // Pixels go to the card only when the version has moved on, so asking for a texture each frame
    // costs little.
    if (copy.version != texture->version()) {
        upload(*texture, copy.texture);
        copy.version = texture->version();
    }
    return {copy.texture, texture->repeats};
}

const Ogre::TexturePtr& Gpu::drawnPicture(const engine::Texture& texture) {
    TextureCopy& copy = textures_[texture.id()];
    // A copy that upload() made can't be drawn into and has to be replaced. One of the right kind
    // stays until the version changes.
    const bool isDrawn = copy.texture && copy.texture->getUsage() & Ogre::TU_RENDERTARGET;
    if (!isDrawn || copy.version != texture.version()) {
        if (copy.texture) drop(copy.texture);
        copy.texture = Ogre::TextureManager::getSingleton().createManual(
            "picture" + std::to_string(nextName_++), kGroup, Ogre::TEX_TYPE_2D, Ogre::uint32(texture.width()),
            Ogre::uint32(texture.height()), 0, Ogre::PF_BYTE_RGBA, Ogre::TU_RENDERTARGET);
        // texture() looks at the same entry. With the version noted it hands out the drawn picture
        // instead of writing the engine's pixels over it.
        copy.version = texture.version();
    }
    return copy.texture;
}

void Gpu::upload(const engine::Texture& from, Ogre::TexturePtr& to) {
    // Only pictures with mip maps are made smaller: with 2 halvings, 1024 x 2 becomes 256 x 1, as
    // no side goes below 1.
    const int halvings = from.hasMipMaps ? engine::pictures().textureHalvings : 0;
    const auto width = Ogre::uint32(std::max(from.width() >> halvings, 1));
    const auto height = Ogre::uint32(std::max(from.height() >> halvings, 1));
    // With the size unchanged the texture is filled again in place, and its materials stay valid.
    // Otherwise drop() takes those materials away too, and material() builds them anew.
    if (!to || to->getWidth() != width || to->getHeight() != height) {
        if (to) drop(to);
        const int usage = from.hasMipMaps ? Ogre::TU_STATIC | Ogre::TU_AUTOMIPMAP : Ogre::TU_DYNAMIC;
        to = Ogre::TextureManager::getSingleton().createManual(
            "texture" + std::to_string(nextName_++), kGroup, Ogre::TEX_TYPE_2D, width, height,
            from.hasMipMaps ? Ogre::MIP_UNLIMITED : 0, Ogre::PF_BYTE_RGBA, usage);
    }
    // Ogre never writes through the pointer, and scales to the texture's size.
    auto* pixels = const_cast<engine::Color32*>(from.pixels().data());
    to->getBuffer()->blitFromMemory(Ogre::PixelBox(Ogre::uint32(from.width()), Ogre::uint32(from.height()), 1,
                                                   Ogre::PF_BYTE_RGBA, pixels));
}

// --- Meshes -----------------------------------------------------------------------------------------------

const std::vector<Ogre::RenderOperation>& Gpu::mesh(const engine::Mesh& mesh) {
    MeshCopy& copy = meshes_[mesh.id()];
    if (copy.version != mesh.version()) {
        // Empties the copy first, since upload() appends parts. This also frees the old vertex and
        // index data, so operations fetched earlier must not be used after a version change.
        copy = {};
        upload(mesh, copy);
        copy.version = mesh.version();
    }
    return copy.parts;
}

void Gpu::upload(const engine::Mesh& from, MeshCopy& to) {
    using engine::MeshVertex;
    const engine::MeshShape& shape = from.shape();
    // An empty mesh gets no buffers and no parts, so there is nothing to draw. Its version is
    // still noted by the caller.
    if (shape.vertices.empty() || shape.indices.empty()) return;
    to.vertices = std::make_unique<Ogre::VertexData>();
    to.vertices->vertexCount = shape.vertices.size();
    Ogre::VertexDeclaration& layout = *to.vertices->vertexDeclaration;
    // The offsets tell the card where to find each value in the vertices, which are copied as they
    // are. A change to MeshVertex has to be followed here.
    layout.addElement(0, offsetof(MeshVertex, position), Ogre::VET_FLOAT3, Ogre::VES_POSITION);
    layout.addElement(0, offsetof(MeshVertex, normal), Ogre::VET_FLOAT3, Ogre::VES_NORMAL);
    layout.addElement(0, offsetof(MeshVertex, picture), Ogre::VET_FLOAT2, Ogre::VES_TEXTURE_COORDINATES, 0);
    layout.addElement(0, offsetof(MeshVertex, color), Ogre::VET_UBYTE4_NORM, Ogre::VES_DIFFUSE);
    layout.addElement(0, offsetof(MeshVertex, openness), Ogre::VET_UBYTE4_NORM, Ogre::VES_TEXTURE_COORDINATES,
                      1);
    layout.addElement(0, offsetof(MeshVertex, grain), Ogre::VET_UBYTE4_NORM, Ogre::VES_TEXTURE_COORDINATES,
                      2);
    // Bone numbers must arrive as whole numbers, while the types ending in NORM turn bytes into
    // parts of one: 255 becomes 1 and 51 becomes 0.2.
    layout.addElement(0, offsetof(MeshVertex, bones), Ogre::VET_UBYTE4, Ogre::VES_BLEND_INDICES);
    layout.addElement(0, offsetof(MeshVertex, weights), Ogre::VET_UBYTE4_NORM, Ogre::VES_BLEND_WEIGHTS);

    auto& buffers = Ogre::HardwareBufferManager::getSingleton();
    const auto vertices = buffers.createVertexBuffer(sizeof(MeshVertex), shape.vertices.size(),
                                                     Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    vertices->writeData(0, vertices->getSizeInBytes(), shape.vertices.data(), true);
    to.vertices->vertexBufferBinding->setBinding(0, vertices);
    // The indices are copied byte for byte, so those in the shape must be 32 bits wide as well.
    const auto indices = buffers.createIndexBuffer(Ogre::HardwareIndexBuffer::IT_32BIT, shape.indices.size(),
                                                   Ogre::HardwareBuffer::HBU_STATIC_WRITE_ONLY);
    indices->writeData(0, indices->getSizeInBytes(), shape.indices.data(), true);

    for (const engine::MeshPart& part : shape.parts) {
        // All parts share both buffers and differ in their range of indices: a count of 12 draws 4
        // triangles. Each IndexData is allocated by itself, so the pointer in the operation stays
        // valid when the list grows.
        auto& data = to.indices.emplace_back(std::make_unique<Ogre::IndexData>());
        data->indexBuffer = indices;
        data->indexStart = std::size_t(part.firstIndex);
        data->indexCount = std::size_t(part.indexCount);
        Ogre::RenderOperation operation;
        operation.vertexData = to.vertices.get();
        operation.indexData = data.get();
        operation.useIndexes = true;
        operation.operationType = Ogre::RenderOperation::OT_TRIANGLE_LIST;
        to.parts.push_back(operation);
    }
}

void Gpu::dropUnused() {
    const auto isGone = [](engine::ObjectId id) { return engine::LifeTable::of(id) == engine::Life::Gone; };
    std::erase_if(meshes_, [&](const auto& entry) { return isGone(entry.first); });
    std::erase_if(textures_, [&](const auto& entry) {
        // Ogre's manager and the materials hold the texture too, so erasing the entry alone would
        // not free it. drop() changes only materials_, which leaves the running walk through
        // textures_ undisturbed.
        if (isGone(entry.first)) drop(entry.second.texture);
        return isGone(entry.first);
    });
}

/// The texture with all materials that show it.
void Gpu::drop(const Ogre::TexturePtr& texture) {
    std::erase_if(materials_, [&](const auto& entry) {
        const auto& shown = entry.first.second;
        if (std::ranges::find(shown, texture.get()) == shown.end()) return false;
        // Ogre's manager keeps its own pointer to the material, so it has to go from there as well
        // as from materials_.
        Ogre::MaterialManager::getSingleton().remove(entry.second);
        return true;
    });
    Ogre::TextureManager::getSingleton().remove(texture);
}

}  // namespace display

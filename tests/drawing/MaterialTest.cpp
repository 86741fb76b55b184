/*
 * Checks materials, textures and sprites from their files up to the surface that is drawn. The
 * fixture writes its files, starts a session on that folder, loads one material and gives it to a
 * renderer. Tests then change values on the shared material, on a renderer's own copy or in the
 * renderer's value block, and see which of them are affected. The later cases pack small pictures
 * in memory and read them back, whole and cut short.
 */
#include "engine/drawing/Material.h"

#include <gtest/gtest.h>
#include <turbojpeg.h>

#include "engine/assets/Assets.h"
#include "engine/base/Log.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Jpeg.h"
#include "engine/drawing/MeshRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/object/World.h"
#include "tests/assets/ContentFolder.h"

namespace {

using namespace engine;

class MaterialTest : public testing::Test {
protected:
    MaterialTest() {
        content.write("Materials/Cloth.material.json",
                      R"({"shader": "Bumped Specular - ClothColor", "queue": 2050,
            "values": {"_Color": "#FF0000", "_Shininess": 0.25, "_MainTex": {"texture": "Textures/Noise", "scale": [2, 2]}}})");
        // This file combines a shader name that is not known, a colour above one and a texture
        // that does not exist; loading must survive all of it.
        content.write("Materials/Odd.material.json", R"({"shader": "Own/Odd", "look": "Additive",
            "values": {"_Strange": 3, "_Color": [2, 0, 0, 1], "_MainTex": "Textures/Missing"}})");
        content.write("Textures/Noise.texture.json", R"({"pattern": "Cloud", "size": 8})");
        session.emplace(content.profile());
        cloth = load<Material>("Materials/Cloth");
        renderer = create("Body")->add<MeshRenderer>();
        renderer->setMaterials({cloth});
    }

    ContentFolder content;
    // Optional because the files have to be written before the session starts. Being declared
    // after the folder, it is also destroyed before it.
    std::optional<Session> session;
    Handle<Material> cloth;
    Handle<MeshRenderer> renderer;
};

TEST_F(MaterialTest, valuesAreFoundByNameOrNumber) {
    const PropertyId color = "_Color";
    EXPECT_EQ(cloth->color(color), Color::red());
    // A PropertyId made from a name carries a number, and both must lead to the same value.
    EXPECT_EQ(cloth->color(color.value), Color::red());
    EXPECT_FLOAT_EQ(cloth->number("_Shininess"), 0.25f);
    EXPECT_EQ(cloth->color("_ColorCloth"), Color::white());  // what the file leaves out
    EXPECT_EQ(cloth->textureScale("_MainTex"), (Vector2{2, 2}));
    EXPECT_EQ(cloth->mainTexture()->width(), 8);
    EXPECT_EQ(cloth->queue(), 2050);

    // Writing to a name the shader does not have is ignored: the material does not gain the
    // property, and reading it gives 0.
    cloth->set("_Nobody", 1.0f);
    cloth->setTextureOffset("_Nobody", {1, 1});
    EXPECT_FALSE(cloth->has("_Nobody"));
    EXPECT_EQ(cloth->number("_Nobody"), 0);
    cloth->set("_Color", Color{4, 1, 1});
    EXPECT_FLOAT_EQ(cloth->color().r, 4);  // never cut
}

TEST_F(MaterialTest, aShaderIsExchangedWithoutLosingValues) {
    EXPECT_FALSE(drawing().shaders().find("Nobody's"));
    // Values whose names the new shader shares are kept, such as the red colour; _ColorCloth is
    // gone because the new shader has no such property.
    cloth->setShader(drawing().shaders().find("Mobile/Diffuse"));
    EXPECT_EQ(cloth->shader()->name(), "Mobile/Diffuse");
    EXPECT_EQ(cloth->color(), Color::red());
    EXPECT_FALSE(cloth->has("_ColorCloth"));
    EXPECT_EQ(surfaceOf(*cloth).look, Look::Lit);
}

TEST_F(MaterialTest, anUnknownShaderReadsWhatTheFileNames) {
    // The log is shared, so it is emptied to make sure the message comes from this load.
    log::theLog().clear();
    const Handle<Material> odd = load<Material>("Materials/Odd");
    ASSERT_TRUE(odd);
    EXPECT_TRUE(log::theLog().contains("Textures/Missing"));  // and the rest was read
    EXPECT_FLOAT_EQ(odd->number("_Strange"), 3);
    EXPECT_EQ(surfaceOf(*odd).look, Look::Additive);
    // Loading has entered the unknown shader under its name, so a later search finds the very same
    // one.
    EXPECT_EQ(drawing().shaders().find("Own/Odd"), odd->shader());
}

TEST_F(MaterialTest, theOwnMaterialIsACopyForOneRenderer) {
    const Handle<MeshRenderer> other = create("Other")->add<MeshRenderer>();
    other->setMaterials({cloth});
    // The first call puts a copy into the renderer's slot and later calls return that copy. This
    // is why the shared material of this renderer becomes the copy while the other renderer still
    // shows red.
    renderer->ownMaterial()->setColor(Color::blue());
    EXPECT_EQ(renderer->ownMaterial()->name(), "Cloth (Instance)");
    EXPECT_EQ(renderer->sharedMaterial(), renderer->ownMaterial());
    EXPECT_EQ(other->sharedMaterial()->color(), Color::red());

    // An effect comes and goes; the kept body material is put back as it is.
    const Handle<Material> body = renderer->ownMaterial();
    const Handle<Material> odd = load<Material>("Materials/Odd");
    // Setting the loaded material drops the former copy, so the next copy starts again at 3 and
    // not at the 7 of the round before. The body material is already this renderer's own and must
    // come back as the same object, without a further copy.
    for (int i = 0; i < 3; ++i) {
        renderer->setMaterial(odd);
        EXPECT_FLOAT_EQ(renderer->ownMaterial()->number("_Strange"), 3);
        renderer->ownMaterial()->set("_Strange", 7.0f);
        renderer->setMaterial(body);
        EXPECT_EQ(renderer->ownMaterial(), body);
    }
    EXPECT_EQ(body->color(), Color::blue());
    EXPECT_FLOAT_EQ(odd->number("_Strange"), 3);

    // A slot beyond the list gives an empty handle, and setting one does not lengthen the list.
    EXPECT_FALSE(renderer->ownMaterial(5));
    renderer->setMaterial(odd, 5);  // no such slot
    EXPECT_EQ(renderer->sharedMaterials().size(), 1);
}

TEST_F(MaterialTest, anOwnMaterialLivesOnWhereItIsStillShown) {
    const Handle<Material> own = renderer->ownMaterial();
    const Handle<SceneObject> limb = create("Limb");
    // A second renderer shows the copy, so it must outlive the renderer that made it and go when
    // the last one showing it is gone. The loaded material stays in either case.
    limb->add<MeshRenderer>()->setMaterials({own});
    destroy(renderer->object());
    session->frame();
    EXPECT_TRUE(own);
    destroy(limb);
    session->frame();
    EXPECT_FALSE(own);
    EXPECT_TRUE(cloth);
}

TEST_F(MaterialTest, valuesOfTheRendererWinWithoutACopy) {
    renderer->values.set("_Color", Color::green());
    renderer->values.set("_DissolveThreshold", 0.5f);
    // The value block is laid over the material for this one reading: tint and dissolve come from
    // the block, the texture scale still from the material, and the material itself stays red.
    const Surface surface = surfaceOf(*renderer->sharedMaterial(), &renderer->values);
    EXPECT_EQ(surface.tint, Color::green());
    EXPECT_FLOAT_EQ(surface.dissolve, 0.5f);
    EXPECT_EQ(surface.textureScale, (Vector2{2, 2}));
    EXPECT_EQ(cloth->color(), Color::red());
    renderer->values.clear();
    EXPECT_EQ(surfaceOf(*cloth, &renderer->values).tint, Color::red());
}

// --- Textures and atlases ---------------------------------------------------------------------------------

TEST_F(MaterialTest, picturesAreReadWithTheirRowsFromBelow) {
    // The red values count from 1 to 6 and the last pixel has its own alpha, so swapped rows,
    // swapped columns or a lost alpha would show.
    const Color32 pixels[6] = {{1, 0, 0}, {2, 0, 0}, {3, 0, 0}, {4, 0, 0}, {5, 0, 0}, {6, 0, 0, 7}};
    Texture texture;
    texture.setPng(packPng(2, 3, pixels));
    EXPECT_EQ(texture.width(), 2);
    EXPECT_EQ(texture.height(), 3);
    EXPECT_TRUE(std::ranges::equal(texture.pixels(), pixels));

    // Bytes that are no picture at all throw, whereas a picture that merely breaks off keeps its
    // size and is reported in the log.
    EXPECT_THROW(texture.setPng({1, 2, 3}), FormatError);
    std::vector<std::uint8_t> cut = packPng(2, 3, pixels);
    cut.resize(cut.size() - 30);
    texture.setPng(cut);
    EXPECT_EQ(texture.pixels().size(), 6u);  // still a picture, and an error in the log
    EXPECT_TRUE(log::theLog().contains("damaged"));
}

TEST_F(MaterialTest, photosAreReadLikePictures) {
    constexpr int kSide = 16;
    std::vector<Color32> pixels(kSide * kSide, {250, 10, 10});  // red below, blue above
    std::fill(pixels.begin() + pixels.size() / 2, pixels.end(), Color32(10, 10, 250));
    unsigned char* file = nullptr;
    unsigned long size = 0;
    const tjhandle writer = tjInitCompress();
    // The bottom-up flag says that the first row in memory is the lowest, as in the pixel list.
    // Starting with a null buffer lets the library allocate the file, so it is copied into a
    // string and then released with tjFree.
    tjCompress2(writer, reinterpret_cast<unsigned char*>(pixels.data()), kSide, 0, kSide, TJPF_RGBA, &file,
                &size, TJSAMP_444, 95, TJFLAG_BOTTOMUP);
    const std::string photo(reinterpret_cast<char*>(file), size);
    tjFree(file);
    tjDestroy(writer);

    ASSERT_TRUE(isJpeg(photo));
    Texture texture;
    setJpeg(texture, photo);
    ASSERT_EQ(texture.width(), kSide);
    // JPEG loses detail, so the corners are compared with a threshold and not for equality.
    EXPECT_GT(texture.pixels().front().r, 200);
    EXPECT_GT(texture.pixels().back().b, 200);
    // Unlike the shortened PNG, half a photo throws. The texture must keep its former picture,
    // which the width at the end confirms.
    EXPECT_THROW(setJpeg(texture, std::string_view(photo).substr(0, size / 2)), FormatError);
    EXPECT_THROW(setJpeg(texture, "\xFF\xD8\xFFnothing"), FormatError);
    EXPECT_EQ(texture.width(), kSide);
}

TEST_F(MaterialTest, anAtlasGivesSpritesByExactName) {
    const std::vector<Color32> pixels(64);
    const std::vector<std::uint8_t> file = packPng(8, 8, pixels.data());
    content.write("UI/Icons.png", std::string(file.begin(), file.end()));
    content.write("UI/Main.atlas.json", R"({"texture": "UI/Icons", "sprites": {
        "Gold": {"x": 1, "y": 2, "width": 3, "height": 4, "borders": [1, 2, 0, 0], "pivot": [0, 1]}}})");
    const Handle<SpriteAtlas> atlas = load<SpriteAtlas>("UI/Main");
    ASSERT_TRUE(atlas);
    const Handle<Sprite> gold = atlas->sprite("Gold");
    ASSERT_TRUE(gold);
    // Asking twice must give the same sprite object, not a second one with equal values.
    EXPECT_EQ(gold, atlas->sprite("Gold"));
    EXPECT_EQ(gold->area, (Rect{1, 2, 3, 4}));  // two rows from the top leave two below
    // The second number of the borders in the file is the lower edge.
    EXPECT_EQ(gold->borders.bottom, 2);
    EXPECT_FALSE(atlas->sprite("gold"));

    // A picture can also be loaded directly as a sprite; it then covers the full 8 by 8 area and
    // shares the loaded texture.
    const Handle<Sprite> whole = load<Sprite>("UI/Icons");
    ASSERT_TRUE(whole);
    EXPECT_EQ(whole->size(), (Vector2{8, 8}));
    EXPECT_EQ(whole->texture, load<Texture>("UI/Icons"));
}

}  // namespace

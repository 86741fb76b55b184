#pragma once

#include <functional>
#include <string_view>

#include "core/Game.h"
#include "engine/math/Color.h"

namespace engine {
class Material;
class SkinnedRenderer;
class Texture;
}  // namespace engine

namespace QProject {

class RovivuBase;

/// How the body of a zombie is painted: its material and texture, the tint of an effect, and the end, in
/// which it dissolves. What belongs to one zombie alone is written into the values of its renderers, on top
/// of the material that all of its kind share.
class RovivuMaterials {
public:
    explicit RovivuMaterials(RovivuBase& of) : zombie(of) {}

    List<Handle<SkinnedRenderer>> replaceSkinMesh;  ///< whose material it looks after
    bool canBeChangeTexture = true, hasFxSkin = false;
    float TimeDissolve = 0.35f, countDissolve = 0;
    bool isDissolve = false;
    float defaultShininess = 0;
    Handle<Texture> defaultTex;
    Handle<Material> defaultMat;
    Color currentCol = {1, 1, 1, 1};
    float colorTimer = 0, texTimer = 0;
    bool isBackToNormalColor = true, isBackToNormalTex = true;
    std::function<void(const Handle<RovivuBase>&)> backToNormalTexHandler;

    void SetMat(const Handle<Material>& mat, const Handle<Texture>& tex);
    void SetMatProperty(std::string_view matProp, float value);
    void SetShininess(float value);
    void UpdateMaterial(const Handle<Material>& mat, std::string_view mainTexName, bool useDefaultColor);
    void ResetMaterials();
    void DissolveMesh();
    void SetDissolve(float value);  ///< 1: all of the body can be seen
    void UpdateDissolve();
    void ResetDissolve();
    void SetColor(const Color& color);
    void SetColor(const Color& color, float timeBackToNormal);
    void SetTexture(const Handle<Texture>& tex, float shininess, float timeBackToNormal);
    void UpdateBackToNormalColor();
    void UpdateBackToNormalTex();
    void SetHighlightColor(const std::string& color);  ///< empty: no outline

private:
    RovivuBase& zombie;
};

}  // namespace QProject

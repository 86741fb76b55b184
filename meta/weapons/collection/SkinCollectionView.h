#pragma once

#include "ui/navigation/View.h"

namespace engine {
class Box;
class Image;
class Label;
class ParticleSystem;
class ScrollView;
}  // namespace engine

namespace QProject {

class NativeAdsDisplayObject;
class SkinCollectionItem;
struct ConfigSkinCollectionRecord;

/// The collections of skins, the most complete first, and on a second tab those that were activated.
class SkinCollectionView : public View {
public:
    enum class MyState : std::int32_t {
        None,
        FadeToSkinCombo,
        SkinCombo,
        FadeToActivatedCombo,
        ActivatedCombo
    };

    static Handle<SkinCollectionView> Instance();  ///< none while the screen doesn't exist

    void SetMyState(MyState state);
    void OnBtnSkinComboClick();
    void OnBtnActivatedCombo();
    /// The player leaves for a skin: the next time the screen opens on this tab, at that collection.
    void CachePosition(int id);
    void ResetCachePosition();
    void ListSkinActivatedChange();  ///< draws the totals anew
    void PlayClaimEffectOn(SceneObject& cell);

    void Show() override;
    void created() override;
    void frame() override;

    MyState myState = MyState::None;
    List<Handle<QProject::SkinCollectionItem>> ListSkinCombo;  ///< all cells that were ever made
    int CountListSkinCombo = 0;                                ///< the first so many are in use

    // Set in the template.
    Handle<engine::Label> TotalVal, TxtActivatedNumber;
    Handle<SceneObject> AnimBtnSkinCombo, AnimBtnActivatedCombo;  ///< mark the tab that is open
    Handle<SceneObject> SkinCollectionItem;                       ///< template of a cell
    Handle<engine::ScrollView> ScrollSkinCombo;
    Handle<engine::Box> RectScrollSkinCombo;           ///< its window
    Handle<SceneObject> Top, Bot;                      ///< cells between them are seen
    Handle<engine::ParticleSystem> fxClaimCollection;  ///< bursts below a cell
    Handle<SceneObject> NoCombo;
    Handle<engine::Image> Fade;
    Handle<NativeAdsDisplayObject> NativeAdsDisplay;  ///< heads the list; goes with its placement

private:
    using Rows = List<Shared<ConfigSkinCollectionRecord>>;

    static bool IsActivatedTab(MyState state);
    void OpenTab(MyState fading);
    void Fill(const Rows& rows, bool isSorted);
    void ScrollToCached();

    float counter = 0;  ///< how black the screen still is
};

}  // namespace QProject

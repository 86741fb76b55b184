#pragma once

#include "core/Game.h"
#include "engine/base/List.h"
#include "engine/base/Shared.h"
#include "engine/object/Component.h"
#include "engine/routine/Task.h"

namespace engine {
class Grid;
class Image;
class Label;
class Pool;
class ScrollView;
class SizeFitter;
}  // namespace engine

namespace QProject {

class CardUpgradeInfo;
struct ConfigCardRecord;

/// Raises all cards as far as their copies go, in one save, and then shows it.
class UpgradeAllCardPanel : public Component {
public:
    using Cards = List<Shared<ConfigCardRecord>>;

    // Set in the template.
    Handle<SizeFitter> containerCSF;
    Handle<Grid> containerGLG;
    Handle<ScrollView> scroller;
    Handle<Pool> cardsUIPool, lightingEffectPool;
    Handle<SceneObject> cardPrefab, lightningEffectPrefab, lightningEffectEndPoint;
    Handle<Label> txtFromPower, txtToPower;
    Handle<Image> imgArrow;

    List<Handle<CardUpgradeInfo>> cardsUI;

    void SetUpgrade(const Cards& cards);  ///< none hides the panel
    void OnStartUpgrade(Cards cards);
    int GetCardColumnCount() const;
    void ShakeScreen();  ///< once, however many awaken

private:
    void ClearTiles();
    // They go on while another popup covers this one.
    Task<> StrikeLightning(int awakening);
    Task<> ShowNewPower();

    bool shookScreenThisTime = false;
};

}  // namespace QProject

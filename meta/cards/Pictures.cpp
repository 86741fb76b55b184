/*
 * Loads the two card bundles and hands out the pictures in them. `created` starts `LoadBundles`,
 * which waits for the map and the unlocking, then opens the bundles one after the other and fills
 * the controller's atlases and effect templates. The getters read those atlases and give none
 * while they are missing, so a view can ask at any time. The frames of awakened cards come from an
 * atlas set in the scene instead. `SetCardImage` joins these parts for a card the player owns.
 */
#include "config/cards/ConfigCard.h"
#include "core/definitions/GameState.h"
#include "core/system/QSystem.h"
#include "core/util/QUtil.h"
#include "engine/assets/Bundle.h"
#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/drawing/Sprite.h"
#include "engine/object/SceneObject.h"
#include "engine/object/World.h"
#include "engine/ui/Image.h"
#include "meta/cards/CardSystemController.h"
#include "meta/cards/hud/CardImage.h"
#include "meta/cards/screens/CardUpgradeInfo.h"
#include "meta/cards/screens/Upgrade1CardPanel.h"
#include "net/bundles/AtlasLoader.h"
#include "net/bundles/DownloadManager.h"
#include "services/analytics/FirebaseManager.h"

namespace QProject {

namespace {

/// How its sprites end; empty for what is no rarity of a card.
std::string_view SpriteEndingOf(CardRarity rarity) {
    constexpr std::string_view kEndings[] = {"common", "uncommon", "rare", "legend"};
    // The order of the endings must follow the values of `CardRarity`. A negative value turns into
    // a huge one in the cast and fails the test too.
    return std::size_t(rarity) < std::size(kEndings) ? kEndings[std::size_t(rarity)] : "";
}

Handle<Sprite> CardSpriteIn(const Handle<SpriteAtlas>& atlas, std::string_view name) {
    return atlas ? atlas->sprite(name) : nullptr;
}

}  // namespace

// --- Loading ----------------------------------------------------------------------------------------------

Routine CardSystemController::WaitForBundle(std::string file) {
    while (!DownloadManager::IsBundleCached(file)) co_await nextFrame();
    // Reached only once the bundle is cached; until then the routine looks again each frame,
    // without a limit. `file` is held by value, so the name outlasts the waits.
    co_await DownloadManager::WaitDownload(file);
}

Routine CardSystemController::LoadBundles() {
    Wrenkit::Vendors::FirebaseManager::CrashlyticsLog("tq9r: card system load bundle");
    co_await until([] {
        const GameState state = QSystem::instance()->gameCurState();
        return state == GameState::GAME_STATE_LOADING_MAP || state == GameState::GAME_STATE_MAP;
    });
    // Asked again until it is true, so a call of `Unlock` lets the loading go on as well.
    co_await until(Unlocked);

    co_await WaitForBundle(BUNDLECARDSYSTEM);
    const Handle<Bundle> cards = cardSystemAssetBundle = DownloadManager::GetWWW(BUNDLECARDSYSTEM);
    // Without the bundle the routine ends here, and the getters that read its atlases go on giving
    // none.
    if (!cards) co_return;
    RGB_Atlas = cards->load<SpriteAtlas>("RGB_Atlas");
    RGBA_Atlas = cards->load<SpriteAtlas>("RGBA_Atlas");
    cardAtlas = cards->load<SpriteAtlas>("Card_Atlas");
    AtlasLoader::CacheAtlasCDN(RGB_Atlas);
    AtlasLoader::CacheAtlasCDN(RGBA_Atlas);
    AtlasLoader::CacheAtlasCDN(cardAtlas);

    co_await WaitForBundle(BUNDLECARDAWAKENSYSTEM);
    cardAwakenSystemAssetBundle = DownloadManager::GetWWW(BUNDLECARDAWAKENSYSTEM);
    if (!cardAwakenSystemAssetBundle) co_return;
    // These templates are in the first bundle, but are taken only when the second is open too. If
    // the second fails, the pictures work and both lists of effects stay unset.
    cardActivityScriptableObject = cards->load<CardActivityScriptableObject>("CardActivityScriptableObject");
    cardAwakenActivityScriptableObject =
        cardAwakenSystemAssetBundle->load<CardAwakenActivityScriptableObject>(
            "CardAwakenActivityScriptableObject");
    constexpr float kStageDepth = -50;
    world()
        .copy(cards->load<SceneObject>("BoxGacha3DController"), QSystem::instance()->object())
        ->setPosition({0, kStageDepth, 0});
    CardUpgradeInfo::FXFlarePrefab() = cards->load<SceneObject>("FXFlare");
    Upgrade1CardPanel::FXPushAwayPrefab() = cards->load<SceneObject>("FX_Push_Away");
}

// --- Sprites ----------------------------------------------------------------------------------------------

Handle<SpriteAtlas> CardSystemController::CardAtlas() {
    return Instance() ? Instance()->cardAtlas : nullptr;
}

bool CardSystemController::IsRGBAAtlasLoaded() {
    return Instance() && Instance()->RGBA_Atlas;
}

Handle<Sprite> CardSystemController::GetSpriteCard(std::string_view image) {
    // The row's name is turned to lower case, so sprites must be named that way in the atlas. An
    // unknown name falls back to one fixed picture; without the atlas the result is still none.
    const Handle<Sprite> own = CardSpriteIn(CardAtlas(), toLower(image));
    return own ? own : CardSpriteIn(CardAtlas(), "body shield");
}

Handle<Sprite> CardSystemController::GetSpriteRGB(std::string_view name) {
    return Instance() ? CardSpriteIn(Instance()->RGB_Atlas, name) : nullptr;
}

Handle<Sprite> CardSystemController::GetSpriteRGBA(std::string_view name) {
    return Instance() ? CardSpriteIn(Instance()->RGBA_Atlas, name) : nullptr;
}

Handle<Sprite> CardSystemController::GetSpriteFrame(std::string_view name) {
    // `frameSprites` is set in the scene, so frames don't wait for the bundles.
    return Instance() ? CardSpriteIn(Instance()->frameSprites, name) : nullptr;
}

Handle<Sprite> CardSystemController::GetSpriteBGCard(CardRarity rarity) {
    // A rarity of 2 asks for `card_bg_rare`.
    return GetSpriteRGBA(format("card_bg_{0}", SpriteEndingOf(rarity)));
}

Handle<Sprite> CardSystemController::GetSpriteTagCard(CardRarity rarity) {
    return GetSpriteRGBA(format("card_tag_{0}", SpriteEndingOf(rarity)));
}

std::string CardSystemController::GetCardRarity_Localized(CardRarity rarity) {
    constexpr int kTextCommon = 101721;  // the others follow
    // The texts must be numbered in the order of the rarities: 2 gives 101723.
    return SpriteEndingOf(rarity).empty() ? "" : QUtil::GetString(kTextCommon + int(rarity));
}

bool CardSystemController::ShowFrame(Image& frame, int awakenLevel, const List<Handle<Material>>& materials) {
    constexpr int kFirstShining = 4, kHighest = 5;
    const bool hasFrame = awakenLevel >= 1 && awakenLevel <= kHighest;
    frame.object().setActive(hasFrame);
    if (!hasFrame) return false;
    frame.setSprite(GetSpriteFrame(format("img_frame_lv0{0}", awakenLevel)));
    // Steps 4 and 5 take materials 0 and 1, so the list needs two. Lower steps set none, which
    // clears what a higher step left on a reused image.
    frame.material = awakenLevel >= kFirstShining ? materials[awakenLevel - kFirstShining] : nullptr;
    return true;
}

void CardSystemController::SetCardImage(CardStat stat, bool isAwaken, CardImage& view) {
    // If several owned cards share the kind, the last one stays in the view. With none the view is
    // left as it was. A row also proves that there is an instance, which is used below without a
    // check.
    for (const Row& card : OwnedRows(stat)) {
        view.Icon->setSprite(GetSpriteCard(card->Image));
        // The plain form passes step 0, which has no frame, so the border shows in its place.
        const bool hasFrame =
            ShowFrame(*view.Frame, isAwaken ? AwakenLevel(card->ID) : 0, Instance()->matFrame);
        view.Border->object().setActive(!hasFrame);
    }
}

}  // namespace QProject

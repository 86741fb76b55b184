#pragma once

#include "core/Game.h"
#include "data/weapons/CardInfo.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Shared.h"
#include "engine/routine/Routine.h"
#include "meta/cards/CardActivity.h"

namespace engine {
class Bundle;
class Image;
class Material;
class Pool;
class Sprite;
class SpriteAtlas;
}  // namespace engine

namespace QProject {

class CardImage;
struct ConfigCardRecord;
struct RovivuHurtEvent;
enum class CardRarity : std::int32_t;

/// The player's cards: what he owns, what they do in a battle, and their pictures. It stands in the first
/// scene. Until the cards are unlocked nothing is granted, spent or activated.
class CardSystemController : public Component {
public:
    using Cards = OrderedMap<int, CardInfo>;  ///< by their numbers
    using Row = Shared<ConfigCardRecord>;

    static constexpr const char* BUNDLECARDSYSTEM = "CardSystem.qvobj";
    static constexpr const char* BUNDLECARDAWAKENSYSTEM = "CardAwakenSystem.qvobj";
    static constexpr std::string_view PREF_KEY = "dic_active_card", EST_PREF_KEY = "EST_dic_active_card";

    // Set in the scene.
    Handle<engine::Pool> Pool;         ///< of the effects
    Handle<SpriteAtlas> frameSprites;  ///< of awakened cards
    List<Handle<Material>> matFrame;   ///< for the two highest frames

    // For developers.
    bool IsCheat = false;  ///< every chance is `CheatPercent`
    float CheatPercent = 100;
    static bool& CheatUnlockAllCards();  ///< no card waits for its mission

    static Handle<CardSystemController> Instance();
    static bool
    Unlocked();  ///< the campaign has reached the mission of the cards' icon, or `Unlock` was called
    static void Unlock();  ///< before that, for the rest of the run

    // --- Owning cards (Ownership.cpp) ---------------------------------------------------------------------

    /// Those of the space that the player is in. Who changes them calls `SaveData`.
    static Cards& DicActiveCard();
    static Cards& GetDicActiveCard();      ///< of the normal game
    static Cards& GetEST_DicActiveCard();  ///< of the short-time event
    static void SetDicActiveCard(Cards cards);
    static void SetEST_DicActiveCard(std::optional<Cards> cards);  ///< none forgets them
    static void SaveData();

    static void GetNewCard(int cardID, int count);
    static void SelectNewCard(int cardID);           ///< it is no longer marked as new
    static bool ConsumeCard(int cardID, int count);  ///< spends copies, and doesn't save
    static void UpgradeCard(int cardID);             ///< one level up; the caller spends the copies first
    static bool CanUpgrade(int cardID);
    /// The card as it would be after one upgrade, or all, that its copies pay for.
    static CardInfo Upgraded(const Row& card, bool upgradeAll);
    static void RemoveCard(int cardID);
    static void RemoveAllCard();
    static bool ContainCard(CardStat stat);
    static CardInfo GetCardInfoByID(int cardID);  ///< all zero when it isn't owned
    static List<int> GunsOfCard(CardStat stat);   ///< those that it makes stronger, of which it needs one
    /// Why the player can't have the card yet; empty when it is unlocked.
    static std::string IsUnlocked(const Row& card);

    /// What cards add to the player's power: 0.1 for a tenth.
    static float CalculateCardPowerBonusPercent(const Cards& cards, bool forceGetBase);
    static float CardPowerBonusPercent() { return CalculateCardPowerBonusPercent(DicActiveCard(), false); }
    /// The steps of awakening after the upgrade. Counts the power of the new levels in.
    static int NextUpgradeAwakenLevel(const Row& card, bool upgradeAll);
    static bool WillChangeAwakenLevelNextUpgrade(const Row& card, bool upgradeAll);
    static int AwakenLevel(int cardID);  ///< steps reached now

    // --- In the battle (Activation.cpp) -------------------------------------------------------------------
    // Each call starts an effect, also one that only asks for a value: none is for every frame.

    /// The effect of the player's card of that kind on a value; 0 without one.
    static double ActiveCard(CardStat stat, double value);
    /// Starts the player's card of that kind, when it is its turn; none otherwise.
    static Handle<CardActivity> ActiveCard(CardStat stat, const Handle<PlayerController>& player,
                                           const Handle<RovivuBase>& zombie = nullptr);
    static Handle<CardActivity> ActiveCard(const Row& card, int level, const Handle<PlayerController>& player,
                                           const Handle<RovivuBase>& zombie);
    /// Without chance or cooldown; at level 1 when the card isn't owned.
    static Handle<CardActivity> ActiveCardImmediate(CardStat stat, const Handle<PlayerController>& player,
                                                    const Handle<RovivuBase>& zombie = nullptr);
    static Handle<CardActivity> ActiveCardImmediate(const Row& card, int level,
                                                    const Handle<PlayerController>& player,
                                                    const Handle<RovivuBase>& zombie);
    // The same for the awakened form.
    static double ActiveCardAwaken(CardStat stat);
    static Handle<CardAwakenActivity> ActiveCardAwaken(CardStat stat, const Handle<PlayerController>& player,
                                                       const Handle<RovivuBase>& zombie = nullptr);
    static Handle<CardAwakenActivity> ActiceCardAwaken(int cardID, int level,
                                                       const Handle<PlayerController>& player,
                                                       const Handle<RovivuBase>& zombie);
    static double GetDamageMultiply();            ///< the damage of cards, by the player's power
    static bool GetCardActivated(CardStat stat);  ///< an effect of that kind runs
    static void PoolObjectInBattle();
    static void DespawnAll();

    List<Handle<CardActivity>> CardActivated;  ///< running, the oldest first
    List<Handle<CardAwakenActivity>> CardAwakenActivited;
    OrderedMap<CardStat, float> dicCardLockTime, dicCardAwakenLockTime;  ///< seconds of cooldown left

    // --- Pictures (Pictures.cpp): none until the bundles are open, which waits for the cards' mission
    // -------

    static Handle<SpriteAtlas> CardAtlas();
    static bool IsRGBAAtlasLoaded();
    static Handle<Sprite> GetSpriteCard(std::string_view image);  ///< by a row's `Image`
    static Handle<Sprite> GetSpriteRGB(std::string_view name);
    static Handle<Sprite> GetSpriteRGBA(std::string_view name);
    static Handle<Sprite> GetSpriteFrame(std::string_view name);
    static Handle<Sprite> GetSpriteBGCard(CardRarity rarity);
    static Handle<Sprite> GetSpriteTagCard(CardRarity rarity);
    static std::string GetCardRarity_Localized(CardRarity rarity);
    static void SetCardImage(CardStat stat, bool isAwaken, CardImage& view);
    /// Shows the frame of the first to fifth step of awakening; hides the image, with false, for others.
    static bool ShowFrame(Image& frame, int awakenLevel, const List<Handle<Material>>& materials);

    void created() override;
    void destroyed() override;
    void frame() override;

private:
    struct State {
        Handle<CardSystemController> instance;
        bool unlocksAllCards = false;
    };

    void OnRovivuHurt(const RovivuHurtEvent& event);
    static bool HasReachedCards();
    static List<Row> OwnedRows(CardStat stat);
    Routine LoadBundles();
    static Routine WaitForBundle(std::string file);
    bool Rolls(float percent) const;
    Handle<CardActivity> SpawnCardActivityObject(CardStat stat);
    Handle<CardAwakenActivity> SpawnCardAwakenActivityObject(CardStat stat);
    template <class Effect>
    void Advance(List<Handle<Effect>>& running, OrderedMap<CardStat, float>& cooldowns, bool isAwaken);
    template <class Effect>
    void End(List<Handle<Effect>>& running, int index);

    bool isUnlockedEarly = false;
    Handle<Bundle> cardSystemAssetBundle, cardAwakenSystemAssetBundle;
    Handle<SpriteAtlas> cardAtlas, RGB_Atlas, RGBA_Atlas;
    Handle<CardActivityScriptableObject> cardActivityScriptableObject;
    Handle<CardAwakenActivityScriptableObject> cardAwakenActivityScriptableObject;
};

}  // namespace QProject

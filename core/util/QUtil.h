#pragma once

#include <functional>
#include <optional>

#include "core/EmptyOperations.h"
#include "core/Game.h"
#include "engine/base/Date.h"
#include "engine/base/Format.h"
#include "engine/math/Vector3.h"
#include "engine/object/Layers.h"
#include "engine/routine/Routine.h"

namespace engine {
class Bundle;
class Image;
class Json;
class Label;
class Material;
class Mesh;
class Pool;
class Renderer;
class SceneObject;
class Texture;
struct Color;
struct NameId;
struct RayHit;
struct Vector4;
struct ViewRay;
}  // namespace engine

namespace QProject {

class FastCollider;
class GunController;
class PlayerController;
class RovivuBase;
enum class GiftRewardType : std::uint8_t;
enum class PrimitiveType : std::int32_t;
enum class QLayer : std::int32_t;
enum class CardRarity : std::int32_t;
enum class CountryUseLanguages : std::int32_t;
enum class DamageType : std::int32_t;
enum class EffectID : std::int32_t;
enum class PermissionLanguage : std::int32_t;
enum class Skill_Type : std::int32_t;
struct BulletHit;
struct ItemConfig;

/// A body part that a line meets.
struct FastColliderHit {
    Handle<FastCollider> collider;
    Vector3 point;
};

/// Helpers that every part of the game calls. One section and one source file for each theme.
class QUtil : public empty::OfQUtil {
public:
    // --- Numbers as texts (util/NumberTexts.cpp) ----------------------------------------------------------

    static std::string GetStringFormatNum(int number);
    static std::string GetStringFormatNum(std::int64_t number);
    static std::string GetStringFormatNum(float number);
    static std::string FormatNumberWithComma(double number);
    static std::string FormatNumberWithUnit(double number);
    static std::string GetRaidbossPointFormat(double value);  ///< 1.23M, 1.5K
    static int RoundNumber(int x);                            ///< down to whole hundreds or thousands
    static std::string FormatScoreWithUnit(float num);
    static std::string GetStringDamage(double damage);      ///< from 10,000 on in thousands: 12k
    static std::string ConvertFloatToString(float number);  ///< always two decimals
    static float FloatParse(std::string_view src);
    static bool IsNumber(std::string_view str);

    // --- Times as texts (util/TimeTexts.cpp) --------------------------------------------------------------

    static std::string TimeToDayString(std::int64_t inTime);   ///< ticks: 01 : 05 : 03 : 09
    static std::string TimeToStringFull(std::int64_t inTime);  ///< ticks: 2d 5h, or 05:03:09
    static std::string TimeToStringFull(int timeinseconds);    ///< 1d 05:03:09, or 05 : 03 : 09
    static std::string TimeToString(std::int64_t inTime);      ///< ticks: 05 : 03 : 09, or 03 : 09
    static std::string TimeToString(int inTime, const std::string& defaultStr);  ///< the same of seconds
    static std::string TimeToStringDHM(std::int64_t tick, int maxdigit);         ///< 2d5h
    static std::string SecondToShortString(int timeinsecond);                    ///< 62 : 05
    static std::string GetFormatClockFromSeconds(std::int64_t sec);  ///< 2d 05h:03m, or 05h:03m:09s
    static std::string GetTimePassed(const Date& time);              ///< Today, Yesterday, 2 days ago

    // --- Colours and sprite digits (util/RichTexts.cpp) ---------------------------------------------------

    static Color HexToColor(std::string_view hex);  ///< RRGGBB, always opaque
    static std::string GetColorText(std::string_view content, std::string_view color);
    /// Colour codes of the older widgets, [FF0000]red[-], as rich text.
    static std::string GetColorTextFromUGUI(std::string_view content);
    /// The sprite of one character in the font of a damage, or the character itself.
    static std::string ReplaceWithText(char c, DamageType dmgType);
    static void MapText(Handle<Label> label, std::string_view text, DamageType dmgType);
    /// With one raised sprite in front.
    static void MapTextWithPrefix(Handle<Label> label, std::string_view text, char prefix, float prefixOffset,
                                  DamageType dmgType);

    // --- Dates and clocks (util/Dates.cpp). Stored counts begin at 2011-01-01 00:00, local time -----------

    static std::int64_t GetUnixTimeStamp();
    static int GetNumberOfDayFromMilestoneFMaster(const Date& serverDatetime);  ///< -1 for a date not set
    static int GetNumberOfDayFromMilestone();
    /// Counts years as 365.24 days. Stored numbers rely on it, jumps at the new year included.
    static int GetNumberOfDayFromMilestone(int curDayOfYear);
    static std::int64_t GetNumberOfSecondsFromMilestone();
    static std::int64_t GetNumberOfMiliSecondsFromMilestone();
    static std::int64_t GetNumberOfMinutesFromMilestone();
    static std::int64_t HourToMilliseconds(int hours) { return std::int64_t(hours) * 3'600'000; }
    static std::int64_t TickToMilliseconds(std::int64_t ticks) { return ticks / Span::kPerMillisecond; }
    static int DiffMonth(Date from, Date to);
    static int GetToday();  ///< month * 100 + day: stamps what holds for today only
    static bool CanShowAdsToday(int skipAdsDate);
    static std::optional<Date> LoadDateTimeInTick_Nullable(const std::string& dataKey);
    static Date LoadDateTimeInTick(const std::string& dataKey, bool isUtc);
    static Date TickStringToDateTime(std::string_view tickString, bool isUtc);
    static void CheckFirstSession();

    // Later, on the game system: it lives for the whole run.
    static void DelayAction(std::function<void()> action, int frameCount);
    static void DelayAction(std::function<void()> action, float seconds);
    static void DelayAction(std::function<void()> action, std::function<bool()> condition);
    static Wait GetWaitForSeconds(float time) { return seconds(time); }

    // --- Points, paths and walls (util/Geometry.cpp) ------------------------------------------------------

    static Vector3 CalculateCubicBezierPoint(float t, const Vector3& p0, const Vector3& p1, const Vector3& p2,
                                             const Vector3& p3);
    static Vector3 CalculateQuadraticBezierPoint(float t, const Vector3& p0, const Vector3& p1,
                                                 const Vector3& p2);
    // Beside the middle of a path, where a curve is drawn to.
    static Vector3 CalMidPointRight(const Vector3& origin, const Vector3& endPoint, float height);
    static Vector3 CalMidPointLeft(const Vector3& origin, const Vector3& endPoint, float height);
    static Vector3 CalMidPoint(const Vector3& origin, const Vector3& endPoint, const Vector3& normal,
                               float height);  ///< on a random side

    /// Left and right of the player's view.
    static List<Vector3> TwoPosAppearInfrontPlayer(const Vector3& originPos, const Vector3& playerForwardVec,
                                                   float distance, float angleFromPlayerForward,
                                                   float height);
    static Vector3 PointBehindPlayer(const Vector3& originPos, const Vector3& playerForwardVec,
                                     float distance, float angleFromPlayerForward, float height);
    /// A row across the direction, with its middle at the place.
    static List<Vector3> PositionWithSameDistance(const Vector3& beginPos, const Vector3& dir, int numberItem,
                                                  float distancePerObject);

    static Vector3 GetRotatedVectorByAxis(const Vector3& source, const Vector3& axis, float angle);
    /// Up to 1 long, and at most `coneAngle` degrees away from the direction.
    static Vector3 RandomVectorInCone(const Vector3& coneDirection, float coneAngle);
    /// A place that drifts smoothly as time goes by; the same for equal seeds.
    static Vector3 RandomPosition(int seed, float frequency, float amplitude);

    static bool WallBlockDir(const Vector3& origin, const Vector3& dir, float dist);
    /// More than `mincast` things lie between the points.
    static bool IsBlockDir(const Vector3& from, const Vector3& to, LayerMask mask, int mincast);
    /// Where a ray first meets the mesh, from either side, as it stands at the object.
    static std::optional<Vector3> MeshRaycast(const ViewRay& ray, const Handle<Mesh>& mesh,
                                              const Handle<SceneObject>& transform);

    struct AnimInfo {
        Vector3 fromPoint;  ///< the player's eye
        Vector3 tranDir;    ///< the direction in the world
        Vector3 offset;     ///< that way, as far as the scene asks for
    };
    static AnimInfo GetAnimInfo(const Handle<PlayerController>& player, const Vector3& localDir);

    static float Remap(float s, float a1, float a2, float b1, float b2) {
        return (s - a1) * (b2 - b1) / (a2 - a1) + b1;
    }
    static float RemapClamp(float s, float a1, float a2, float b1, float b2);
    /// On a whole pixel of the screen, for the UI camera.
    static Vector3 GetPosPixelPerfect(const Vector3& curpos);
    /// Marks a place for whoever develops; see CDebug.
    static void DebugPoint(const Vector3& pos, const std::string& name, PrimitiveType typePri);

    // --- What a shot hits (util/GunHits.cpp) --------------------------------------------------------------

    /// Everything along the line, the nearest first. From a radius of 0.2 on the shot is thick, and the
    /// layers are its own.
    static List<RayHit> GetRovivuColForGun(const Vector3& lineStart, const Vector3& lineEnd, float radius,
                                           LayerMask mask = maskOf({kLayerDynamic, kLayerRovivu, kLayerGround,
                                                                    kLayerEquipment, kLayerWall}));
    /// Turns those hits into hits on body parts and scenery, up to where the shot ends. The first zombie
    /// hit gets the effects of the player's boosts. `counts`: as hits of the battle, also for orders and
    /// cards.
    static List<BulletHit> GetRovivuPartColForGun(const Vector3& lineStart, const Vector3& lineEnd,
                                                  List<RayHit> raycastHits, float radius, int penetrateLimit,
                                                  bool isArmorPiercing, bool isWallPiercing = false,
                                                  bool counts = true);

    // What a shot would hit, without any effect: first the zombies and what they carry, in no order, then
    // their body parts.
    static List<RayHit> SimulateGetRovivuColForGun(const Vector3& lineStart, const Vector3& lineEnd,
                                                   float radius);
    static List<FastColliderHit> SimulateGetRovivuPartColForGun(const Vector3& lineStart,
                                                                const Vector3& lineEnd,
                                                                const List<RayHit>& rovivuColliders,
                                                                float radius);

    // Body parts by their fast colliders; those whose object is gone are left out.
    static List<FastColliderHit> GetColForGun(const Vector3& lineStart, const Vector3& lineEnd,
                                              const List<Handle<FastCollider>>& fastColliders, float radius);
    /// A random one for each pellet, as long as there are any within `angle` degrees of the line.
    static List<FastColliderHit> GetColForShotGun(const Vector3& lineStart, const Vector3& lineEnd,
                                                  const List<Handle<FastCollider>>& fastColliders,
                                                  float radius, float angle, int countBullet);
    /// The one met nearest to `currentPos`; its collider is none when there is none.
    static FastColliderHit GetFirstCollider(const Vector3& currentPos, const Vector3& lineStart,
                                            const Vector3& lineEnd,
                                            const List<Handle<FastCollider>>& fastColliders) {
        return GetFirstColForSkill(currentPos, lineStart, lineEnd, fastColliders, 0);
    }
    static FastColliderHit GetFirstColForSkill(const Vector3& currentPos, const Vector3& lineStart,
                                               const Vector3& lineEnd,
                                               const List<Handle<FastCollider>>& fastColliders, float radius);

    // --- Scene objects, pools and materials (util/SceneObjects.cpp) ---------------------------------------

    static QLayer GetDLayer(const Handle<SceneObject>& object);
    static void SetLayerTree(const Handle<SceneObject>& trans, int layer);
    /// All below the object, each before its own children.
    static List<Handle<SceneObject>> GetAllChildren(const Handle<SceneObject>& parent);
    static int count_children(const Handle<SceneObject>& go) { return GetAllChildren(go).size(); }

    static Handle<SceneObject> PoolSpawn(const Handle<Pool>& pool, const Handle<SceneObject>& baseObj,
                                         const Vector3& position);
    /// Back to its pool, and under it unless `assignParent` is off. What the pool never made is destroyed.
    static void Despawn(const Handle<Pool>& pool, const Handle<SceneObject>& obj, bool assignParent);
    /// Flames that stick to a zombie.
    static Handle<SceneObject> InstantiateFireFxOnZb(const Handle<SceneObject>& effect,
                                                     const Handle<GunController>& gun,
                                                     const Handle<RovivuBase>& zombie, bool scale);

    // A value of many materials. Renderers get copies of their own first.
    static void SetMatPropertyValueFloat(const List<Handle<Renderer>>& renderers, NameId str, float value);
    static void SetMatPropertyValueFloat(const List<Handle<Material>>& materials, NameId str, float value);
    static void SetMatPropertyValueColor(const List<Handle<Renderer>>& renderers, NameId str,
                                         const Color& value);
    static void SetMatPropertyValueColor(const List<Handle<Material>>& materials, NameId str,
                                         const Color& value);
    static void SetMatPropertyValueVector(const List<Handle<Renderer>>& renderers, NameId str,
                                          const Vector4& value);
    static void SetMatPropertyValueVector(const List<Handle<Material>>& materials, NameId str,
                                          const Vector4& value);

    /// Downloaded particles use the game's own shaders, which the weather reaches.
    static void ReplaceShaderForWeather(const Handle<Bundle>& assetBundle);
    static void ReplaceWeatherShaders(const Handle<Material>& mat);

    /// A copy of a built-in template, in the middle of the parent.
    static Handle<SceneObject> CreateSimpleObject(std::string_view path, const Handle<SceneObject>& parent);
    /// The particles of the gun's skin in place of `target`.
    static void CreateParticle(const Handle<SceneObject>& target, const Shared<ItemConfig>& item,
                               const Handle<SceneObject>& parent);
    static void DisableUIParticle(const Handle<SceneObject>& target);

    // --- Texts and names (util/GameData.cpp) --------------------------------------------------------------

    /// A text in the player's language. A missing one shows as E: and its number; before any language is
    /// loaded all are empty.
    static std::string GetString(int idString);
    /// Texts without a number are the same in every language.
    static std::string GetString(const std::string& str, bool /*forceLang*/ = false) { return str; }
    static std::string GetLogString(int idString);  ///< as it is written; also from the downloaded table
    static std::string GetLocalizedText(int id);    ///< as it is written; empty when missing
    /// The text with its places filled.
    template <class... Values>
    static std::string ParseString(int strId, const Values&... myParams) {
        return format(GetString(strId), myParams...);
    }
    static std::string GetNameAchievement(int idName, int achievementId, int skull);
    static std::string GetBattlePassEventName() { return GetString(100006); }
    static std::string GetBossChallengeEventName() { return GetString(100062); }
    static const char* GetBossChallengeSpriteName() { return "event_frank"; }
    static const char* getMissionDifficulty(int id);
    static const char* GetCardInfoImage(CardRarity rarity);  ///< the frame of a card
    static const char* GetFBTrackingItemGroup(int itemID);
    static std::string GetFBTrackingItemName(int itemID, const std::string& itemName, int itemAmout);

    // Skins are named gun_index.
    static std::string ConvertSkinNameToEffectName(const std::string& skinName);
    static List<std::string> ConvertSkinNameToMaterialName(const std::string& skinNameWithoutSpace);
    static List<std::string> ConvertDroneSkinNameToMaterialName(const std::string& name) {
        return {"Diff" + name};
    }
    static List<std::string> ConvertHandSkinNameToMaterialName(const std::string& /*name*/) { return {}; }
    // Sprites of skins are always downloaded.
    static constexpr bool CheckAtlatHaveSprite(const auto& /*sprite*/, bool /*isSkipAPKSkin*/) {
        return false;
    }
    static constexpr bool CheckAtlasGloveHaveSprite(const auto& /*sprite*/) { return false; }

    // --- Ids and kinds (util/GameData.cpp) ----------------------------------------------------------------

    static std::string GetPathEffByID(EffectID effectID);  ///< of the effect or sound; empty when none
    static bool IsBossBattle(int battleId) { return GetBossInBattle(battleId) > 0; }
    static int GetBossInBattle(int battleId);  ///< -1 without such a battle
    static bool IsCrateId(int id);
    static bool IsEggId(int id);
    static bool IsGrenade(Skill_Type type);
    static bool IsNormalDamageType(DamageType type);  ///< from the gun itself
    /// The damages of skin skills by name.
    static OrderedMap<std::string, DamageType> GetNewSkillNames();
    // All guns and drones share the player's one level.
    static int GetGunLevel(int idItem);
    static int GetLevelDrone(int idItem) { return GetGunLevel(idItem); }
    static int GetEventMoneyDaily();

    // --- Skills of skins (util/GameData.cpp) --------------------------------------------------------------

    /// Values by damage; places in them are QDefine::SkillRateVar and its like.
    using SkillRates = OrderedMap<DamageType, List<float>>;
    static void SetSkillValue(SkillRates& rates, DamageType skillType, float value, int elementType,
                              int elementCount);
    static float GetSkillValue(const SkillRates& rates, DamageType skillType, int elementType);
    /// Rolls whether a skill comes now: `rate` in percent, and not before `counter`, which a success moves
    /// on.
    static bool HasSkill(float rate, float delayMin, float& counter);

    // --- Languages, versions, store products and gifts (util/DeviceHelpers.cpp) ---------------------------

    static const char* GetCountryCodeByPhoneLang(PermissionLanguage lang);
    static const char* GetNameCountryByCode(std::string_view ctCode);  ///< of its language
    static CountryUseLanguages GetLangCountryByCode(std::string_view ctCode);
    static const char* GetUniqueCountryCode(int ctCode);  ///< end of the names of a country's own banners

    /// Comparable; 0 unless there are three numbers.
    static std::int64_t VersionToLong(std::string_view versionS);
    static std::int64_t CurrentVersion();
    static bool IsExcludeThisVersion(std::string_view versions);  ///< separated by "|"
    static const char* CurrentPlatformToString() { return "ANDROID"; }

    static std::string makePurchaseSkuSimple(const std::string& sku);
    static std::string TrimAppleStorePurchaseId(const std::string& purchaseId);
    static std::string TrimEventLowPricePurchaseId(const std::string& purchaseId);

    // Pictures of the social network.
    static std::string GetPictureURL(const std::string& facebookID, std::optional<int> width = {},
                                     std::optional<int> height = {}, const std::string& type = {});
    static std::string DeserializePictureURLString(const std::string& response);
    static std::string DeserializePictureURLObject(const Json& pictureObj);
    static std::string ParseUniqueIdFromAvatarUrlFB(std::string_view url);

    // --- Cash and gold as gifts (util/Gifts.cpp). Other kinds have no such icon, and nothing is given
    // -------

    struct RewardInfo {
        std::string Name, SpriteName;  ///< empty for other kinds
        int Number = 0;
        std::string NumberStr;  ///< in the short form
    };
    static RewardInfo GetRewardInfo(GiftRewardType giftType, int number);
    static void SetGiftIcon(const Handle<Image>& icon, const Handle<Label>& name,
                            const Handle<Label>& numberLabel, GiftRewardType giftType, int number);
    static void SetIcon(GiftRewardType rewardType,
                        const Handle<Image>& image);  ///< from the downloaded atlas
    static void ReciveGift(GiftRewardType giftType, int number, bool isInvisible);

    // --- Files, and pictures to share (util/Sharing.cpp) --------------------------------------------------

    static void SaveLogs(const std::string& filename, const std::string& logs);  ///< beside the saved game
    // Among the notes on versions that ship with the game; none when missing.
    static std::optional<std::string> LoadFile(const std::string& filename, const std::string& extension);
    static void SaveFile(const std::string& filename, const std::string& content,
                         const std::string& extension);
    static std::string GetBase64Encode(std::string_view text);
    static std::string GetBase64Decode(std::string_view text);  ///< throws FormatError

    /// Hands a picture of the screen to the social network's application, or offers that one's store page.
    /// From `number` 1 on it bears the game's hashtag, with 2 also the game's page.
    static Routine ShareScreenshotByNativeApp(int number);
    static bool CheckPackageAppIsPresent(const std::string& package);
    /// In that width and the screen's proportions; none for an empty picture.
    static Handle<Texture> ScaleTexture(const Handle<Texture>& source, int targetWidth);
    static int GetScreenHeightWithRatio(int targetWidth);
    static std::string MyEscapeURL(const std::string& url);

    // --- Curves, weights, stored lists (util/Collections.cpp) ---------------------------------------------

    // p is a progress from 0 to 1.
    static float SineEaseIn(float p);
    static float SineEaseOut(float p);
    static float easeInCubic(float p) { return p * p * p; }
    static float ElasticEaseOut(float p);
    static float easeInOutQuadPingPong(float t);
    // Time t of duration d, from b by c.
    static float easeInQuad(float t, float b, float c, float d);
    static float easeOutQuad(float t, float b, float c, float d);
    static float easeInOutQuad(float t, float b, float c, float d);
    static float easeOutInQuad(float t, float b, float c, float d);
    static float easeInExpo(float t, float b, float c, float d);
    static float easeInCubic(float t, float b, float c, float d);
    static float easeOutCubic(float t, float b, float c, float d);
    static float easeInOutSinePingPong(float t, float b, float c, float d);

    static int GetRandomWeight(const List<float>& probs);         ///< -1 for an empty list
    static List<float> GetRateScale(const List<float>& lstRate);  ///< running totals

    // Lists as stored: every element followed by ";".
    static std::string List2String(const List<std::string>& list);
    static List<std::string> String2List(std::string_view text);
    static std::string ListInt2String(const List<int>& list);
    static List<int> String2ListInt(std::string_view text);  ///< throws when a piece is no number

    static void AddValueToDic(OrderedMap<int, int>& map, int key, int value);
    static std::string AntiSpace(std::string_view filename);
    static std::string StringReplace(std::string_view str);  ///< without quotes
    static std::string ToStringJNode(const Json& node);
    static List<std::uint8_t> IntToBytes(int num);  ///< four, most significant first
};

}  // namespace QProject

// Which skins have effects of their own, and in whose bundle such an effect lies.

#include "battle/weapons/GunController.h"
#include "config/ConfigManager.h"
#include "config/skins/ConfigHandSkin.h"
#include "config/skins/ConfigWeaponSkin.h"
#include "core/system/QSystem.h"
#include "core/system/SkinDownloads.h"
#include "engine/assets/Assets.h"
#include "engine/assets/Bundle.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Format.h"
#include "engine/base/Json.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"
#include "meta/events/EventStatics.h"
#include "net/bundles/BundleUtil.h"

namespace QProject {

namespace {

using SkinsOfGuns = OrderedMap<std::string, List<int>>;
using PathsOfGuns = OrderedMap<std::string, List<std::string>>;  ///< by skin; the first is of the plain gun

// The asset has this name in the first bundle and in an event's bundle alike; the shipped copy is
// loaded by its path under DataEvents instead.
constexpr std::string_view kEffectList = "eventAffectResource";

// The upper maps only list the numbers of the skins that have such an asset, the lower ones hold a
// path for each skin at the index of its number. Being a plain aggregate, it is emptied by `= {}`,
// which doesn't bring back the paths that SkinEffects starts with.
struct EffectMaps {
    SkinsOfGuns material, flame, trail, cube, cifi, ring;
    PathsOfGuns light, body, bullet, attachment;
};

// `maps` leads from a gun and a skin to the effect, `skinOfAsset` back from an asset's name to the
// skin. A list that is read replaces the maps as a whole, while the names of earlier lists still
// lead to their skins.
struct SkinEffects {
    EffectMaps maps;
    OrderedMap<std::string, std::string> skinOfAsset;  ///< only grows

    /// Until a list is read.
    SkinEffects() {
        // The index is the number of the skin: 1 is the Halloween effect, 8 the Poker one.
        maps.body.set("Blaster", {"", "DataEvents/PS_Halloween_SteamPunk", "DataEvents/PS_Eternal_Steampunk",
                                  "DataEvents/PS_Headshot_Steampunk", "DataEvents/PS_Tornado_Steampunk",
                                  "DataEvents/PS_Xmas_Steampunk", "DataEvents/PS_NewDawn_Steampunk",
                                  "DataEvents/PS_Ninja_Steampunk", "DataEvents/PS_Poker_Steampunk"});
        // For these guns only skin 1 has a body effect at first. The path needs the name of the
        // gun's folder, so the picName is translated.
        for (const auto& [gun, effect] :
             {std::pair("MGL", "EF_Noel_MGL"), std::pair("AC12", "EF_AC12_Halloween"),
              std::pair("Sound Breaker", "EF_Noel_SoundBreaker")}) {
            maps.body.set(gun, {"", format("Guns/{0}/Skins/BodyEffects/{1}",
                                           GunController::PicNameToFolderName(gun), effect)});
        }
        for (const char* gun : {"MGL", "Sound Breaker", "Blaster"}) {
            // Two empty places bring the path to index 2, for skin 2. Asset names have no spaces,
            // so "Sound Breaker" gives "Effects/EF_Bullet_SoundBreaker_Skin_2".
            maps.bullet.set(gun, {"", "", format("Effects/EF_Bullet_{0}_Skin_2", replaceAll(gun, " ", ""))});
        }
    }

    /// `name` tells an asset's name by the number of its skin.
    void Register(const std::string& gun, const List<int>& skins, std::string_view name) {
        // With "EF_Flame_{0}" and skin 3 of the FlameThrower, "EF_Flame_3" leads to the key of
        // that skin.
        for (const int skin : skins) skinOfAsset.set(format(name, skin), SkinKey(gun, skin));
    }
    void Register(const SkinsOfGuns& guns, std::string_view name) {
        for (const auto& [gun, skins] : guns) Register(gun, skins, name);
    }
    void Register(const PathsOfGuns& guns, bool hasColor) {
        for (const auto& [gun, paths] : guns) {
            // Starts at 1, because index 0 belongs to the plain gun, which is no skin.
            for (int skin = 1; skin < paths.size(); ++skin) {
                // "DataEvents/PS_Xmas_Steampunk" gives "PS_Xmas_Steampunk". Without a slash, rfind
                // returns npos, which wraps to 0 when one is added, so the whole text is kept.
                std::string name = paths[skin].substr(paths[skin].rfind('/') + 1);
                if (hasColor) name = name.substr(0, name.find(';'));
                // Skins without an effect have an empty path; registered, the empty name would
                // lead to one of them.
                if (!name.empty()) skinOfAsset.set(name, SkinKey(gun, skin));
            }
        }
    }
    // Reads the maps, so it has to run after they are filled. The patterns must match the names of
    // the assets exactly, since skinEffectDataInfo looks up the whole name.
    void RegisterAll() {
        // Skin 6 has three trail assets: "MyTrail_AC12_6", "MyTrail_AC12_6b" and
        // "MyTrail_AC12_6c".
        constexpr int kThreeTrails = 6;
        // The flame list serves several guns whose assets are named differently, so each of them
        // is registered with its own pattern rather than the whole map with one.
        Register("FlameThrower", maps.flame.get("FlameThrower"), "EF_Flame_{0}");
        Register("Sound Breaker", maps.flame.get("Sound Breaker"), "EF_ShockWave_{0}");
        Register("Blasster", maps.flame.get("Blasster"), "EF_Blaster_{0}");  // as the lists spell it
        for (const auto& [gun, skins] : maps.trail) {
            Register(gun, skins, "MyTrail_AC12_{0}");
            if (!skins.contains(kThreeTrails)) continue;
            for (const char* name : {"MyTrail_AC12_{0}b", "MyTrail_AC12_{0}c"})
                Register(gun, {kThreeTrails}, name);
        }
        Register(maps.cube, "Mat_EF_AC13_{0}");
        // These assets are named by the bare number: "4" for skin 4.
        Register(maps.cifi, "{0}");
        Register(maps.ring, "IceFog 2_{0}");
        Register(maps.light, true);
        for (const PathsOfGuns* paths : {&maps.body, &maps.bullet, &maps.attachment}) Register(*paths, false);
    }
};

// Gives a reference, so assigning to it swaps the maps for the whole session but leaves
// `skinOfAsset` as it is.
EffectMaps& KnownEffects() {
    return sessionState<SkinEffects>().maps;
}

// A gun that the map doesn't have counts as one without such skins.
bool ListsSkin(const SkinsOfGuns& guns, std::string_view gun, int skin) {
    const List<int>* skins = guns.find(gun);
    return skins && skins->contains(skin);
}

// Lists may be shorter than the gun's number of skins, so a skin past the end has no path: of the
// nine Blaster entries set at the start, skin 8 finds the last and skin 9 gets an empty text.
std::string PathOfSkin(const PathsOfGuns& guns, std::string_view gun, int skin) {
    const List<std::string>* paths = guns.find(gun);
    return paths && skin >= 0 && skin < paths->size() ? (*paths)[skin] : "";
}

// Null when there is no bundle or it lacks the asset; callers test for that to fall back or to
// leave things as they are.
Handle<TextAsset> TextInBundle(const Handle<Bundle>& bundle, std::string_view name) {
    return bundle && bundle->contains(name) ? bundle->load<TextAsset>(name) : nullptr;
}

}  // namespace

// --- Asking -----------------------------------------------------------------------------------------------

bool EventStatics::MaterialPathInfo(std::string_view picName, int skin) {
    return ListsSkin(KnownEffects().material, picName, skin);
}
bool EventStatics::FlameBulletInfo(std::string_view picName, int skin) {
    return ListsSkin(KnownEffects().flame, picName, skin);
}
bool EventStatics::TrailBulletInfo(std::string_view picName, int skin) {
    return ListsSkin(KnownEffects().trail, picName, skin);
}
bool EventStatics::CubeBulletInfo(std::string_view picName, int skin) {
    return ListsSkin(KnownEffects().cube, picName, skin);
}
bool EventStatics::CifiEffectInfo(std::string_view picName, int skin) {
    return ListsSkin(KnownEffects().cifi, picName, skin);
}
bool EventStatics::RingMaterialInfo(std::string_view picName, int skin) {
    return ListsSkin(KnownEffects().ring, picName, skin);
}
std::string EventStatics::SoundBreakerLightInfo(std::string_view picName, int skin) {
    return PathOfSkin(KnownEffects().light, picName, skin);
}
std::string EventStatics::BodyEffectInfo(std::string_view picName, int skin) {
    return PathOfSkin(KnownEffects().body, picName, skin);
}
std::string EventStatics::BulletEffectInfo(std::string_view picName, int skin) {
    return PathOfSkin(KnownEffects().bullet, picName, skin);
}
std::string EventStatics::SkinAttachmentInfo(std::string_view picName, int skin) {
    return PathOfSkin(KnownEffects().attachment, picName, skin);
}

// Finds names only once a list has been read, because RegisterAll runs at the end of that; the
// paths set at the start are not registered by themselves.
std::string EventStatics::skinEffectDataInfo(std::string_view assetName) {
    return sessionState<SkinEffects>().skinOfAsset.get(assetName);
}

// --- Reading ----------------------------------------------------------------------------------------------

std::string EventStatics::FilterStringByMyRule(const std::string& text) {
    // The word holds the place of a skin without an effect, so that the paths after it keep the
    // index of their skin.
    if (text == "empty") return {};
    const List<std::string> parts = split(text, '&');
    // "Guns/{0}&MGL" is split at the "&", and the folder name of MGL takes the place of {0}. Text
    // without exactly one "&" is taken as it stands.
    return parts.size() == 2 ? format(parts[0], GunController::PicNameToFolderName(parts[1])) : text;
}

SkinsOfGuns EventStatics::ConvertStringToDictionaryStringListInt(const Json& section) {
    SkinsOfGuns guns;
    for (const Json& entry : section.elements()) {
        List<int> skins;
        for (const Json& skin : entry["value"].elements()) skins.add(parse<int>(skin.asText()));
        guns.set(entry["key"].asText(), skins);
    }
    return guns;
}

PathsOfGuns EventStatics::ConvertStringToDictionaryStringArrayString(const Json& section) {
    PathsOfGuns guns;
    for (const Json& entry : section.elements()) {
        List<std::string> paths;
        // Empty results are added too, and the order is kept, because the index is the skin's
        // number.
        for (const Json& path : entry["value"].elements()) paths.add(FilterStringByMyRule(path.asText()));
        guns.set(entry["key"].asText(), paths);
    }
    return guns;
}

/// A list that doesn't read throws, and changes nothing.
void EventStatics::DoLoadAffectResourceConfig(std::string_view rawJson) {
    const Json list = Json::parse(rawJson);
    const auto skins = [&](std::string_view section) {
        // `at` is for sections that a list must have. The two that may be missing are tested with
        // `[]` below.
        return ConvertStringToDictionaryStringListInt(list.at(section));
    };
    const auto paths = [&](std::string_view section) {
        return ConvertStringToDictionaryStringArrayString(list.at(section));
    };
    // The new maps are complete before they are assigned, so a section that throws leaves the old
    // ones in place. For the same reason the lights and attachments can still be taken from the
    // old maps when the list has none.
    KnownEffects() = {
        .material = skins("MATERIAL_PATHINFOS"),
        .flame = skins("FLAME_BULLET_INFOS"),
        .trail = skins("TRAIL_BULLET_INFOS"),
        .cube = skins("CUBE_BULLET_INFOS"),
        .cifi = skins("CIFI_EFFECT_INFOS"),
        .ring = skins("RING_MATERIAL_INFOS"),
        .light = list["SOUNDBREAKER_LIGHT"].isAbsent() ? KnownEffects().light : paths("SOUNDBREAKER_LIGHT"),
        .body = paths("BODY_EFFECT_INFOS"),
        .bullet = paths("BULLET_EFFECT_INFOS"),
        .attachment =
            list["GUN_ACCESORY_INFOS"].size() == 0 ? KnownEffects().attachment : paths("GUN_ACCESORY_INFOS")};
    // Comes after the assignment, as it registers what the maps now hold.
    sessionState<SkinEffects>().RegisterAll();
}

void EventStatics::LoadEffectList() {
    Handle<TextAsset> list = TextInBundle(BundleUtil::firstBundle(), kEffectList);
    // Taken when the first bundle isn't there or has no such list.
    if (!list) list = load<TextAsset>("DataEvents/eventAffectResource");
    if (list && !list->text().empty())
        guarded(kEffectList, [&] { DoLoadAffectResourceConfig(list->text()); });
}

void EventStatics::LoadSomethingPrerequisites() {
    LoadEffectList();
    BundleUtil::LoadSkinConfig(true);
    Tables().Empty("_configResourceString_CDN");
}

void EventStatics::LoadConfigResourceAffects(const Handle<Bundle>& bundle) {
    const Handle<TextAsset> list = TextInBundle(bundle, kEffectList);
    if (!list) return;
    // Emptied first, so that lights and attachments which the event's list leaves out don't stay
    // from the list before. If reading then throws, the maps remain empty.
    KnownEffects() = {};
    guarded(kEffectList, [&] { DoLoadAffectResourceConfig(list->text()); });
}

void EventStatics::LoadCDNGuns() {
    const Handle<TextAsset> list = TextInBundle(BundleUtil::firstBundle(), "cdnGuns");
    // Without the bundle or the list, nothing is sent for and the tables below aren't asked for
    // either.
    if (!list) return;
    // They say which bundles of skills a skin needs.
    Tables().configItemSkinExtend();
    Tables().configHandSkinExtend();
    const Json wanted = Json::tryParse(list->text());
    for (const Json& skin : wanted["CDN_GUNS"].elements()) {
        // Quotes that are part of the text are taken out, so "AK47_4" is asked for without them.
        QSystem::instance()->skinDownloads.RequestDownloadSkinFromCDN(replaceAll(skin.asText(), "\"", ""), {},
                                                                      {}, true);
    }
}

}  // namespace QProject

"""Which gun each skill's skin is for, how it is had, and the tables that say so. skin_looks.py paints it."""

import json
import shutil
import sys
from pathlib import Path

import skin_looks

sys.path.append(str(Path(__file__).resolve().parents[1] / "Config"))
import live_event_products
import pass_skins

# By the skills' keys. A skin's number is its place here, from 2 on; saved games hold it, so new ones come last.
GUNS = {
    "M1911": "excellentdamage toxic burningdamage survivaldamage rose FrostNova pawdamage commerationbuff",
    "P90": "lightingdamage betty spear pumpkindmg SwordMaster shuriken heartdrop PoisonIvy",
    "MP5": "flamedamage naval fireworkdamage royal RockStar chainlink trick Sandstorm",
    "XM1014": "boostdamageonzombiefreeze mortisdamage snowman trapper heatwave deerdamage AncestorSpirit brutalbeast permafrost",
    "Magnum": "virusdamage sunshine shadow voidcall bloodseeker Necromancer FinalJudgement Muertos",
    "AK47": "MeteorRain spartan bomb lava ghostdmg tornado holo ExplosiveTouch phoenix",
    "Sniper_AWM": "decimatordamage zeusdamage ascended lunisolar HolySanctuary ApolloDescent prism deathtimer",
    "M249": "howlreduce aristocratdamage cybernetikdamage Bus incendiary windWall TempestWrath AtomicStrike uavfirescout",
    "Minigun": "sndamage god hadesdamage Exterminatus ExterminatusPremium PulseCannon PlasmaFlare whirlingsaw SpaceControl",
    "MGL": "cherrybomb wildlotusdamage beerdmg boatdmg boucingBubble octopus whirlpool BeerRushRework GravitonSurge",
    "Crossbow001": "mysticdamage arrow hellbeckons crystal fruit AncientCurses SweetEmbrace PlagueChain",
    "AC12": "firefly",
    "Sound Breaker": "bass",
    "Blaster": "neon",
}
# The one of each gun that is had for kills with it, and wears a charm.
EARNED = {"commerationbuff", "PoisonIvy", "Sandstorm", "brutalbeast", "Muertos", "phoenix", "deathtimer", "uavfirescout", "SpaceControl",
          "GravitonSurge", "PlagueChain"}
EARNED_CASH = 0.02  # more from battles, for owning one of them
TOWER_GOLD = 1      # more for a day's orders, for owning one of the tower pass
# What a gun in a skin has besides the skill: the column, how much, and the skins. Any other deals more damage.
BONUSES = [
    ("criticalRateBonus", 0.1, "excellentdamage survivaldamage commerationbuff shuriken heartdrop SwordMaster royal trick sunshine shadow "
                               "bloodseeker FinalJudgement ghostdmg holo lunisolar HolySanctuary deathtimer cybernetikdamage god crystal "
                               "fruit SweetEmbrace"),
    ("fireRateBonus", 0.04, "lightingdamage flamedamage fireworkdamage RockStar Sandstorm heatwave deerdamage brutalbeast tornado phoenix "
                            "zeusdamage howlreduce aristocratdamage windWall TempestWrath uavfirescout PulseCannon PlasmaFlare whirlingsaw "
                            "SpaceControl boucingBubble octopus whirlpool"),
    ("penetrateBonus", 1, "spear spartan ascended prism arrow"),
    ("damageBonus", 0.1, "firefly bass neon cherrybomb")]  # they have no skill
DAMAGE = ("damageBonus", 0.03)
TEXTS = "Shipped/ResourceString.qvobj/ConfigResourceString_EN.txt"
FIRST_SKIN = 2
FIRST_TEXT, LAST_TEXT = 62000, 62999  # two for each skin; each gun has forty
COLLECTION_TEXT = 38                  # among those
FIRST_COLLECTION, LARGEST_COLLECTION = 101, 8
OWNED_BONUS, COLLECTION_BONUS = 0.01, 0.05  # on the power of all guns
TOWER_SKINS = {key for keys in pass_skins.TOWER_PASS.values() for key in keys}
FREE = {"FrostNova": 15}              # for an ad, once that mission is won
FREE_TEXT = 7053
GOLD, FOR_AN_AD, KILLS = 1, 4, 7      # price types
ELSEWHERE = pass_skins.SALES | live_event_products.SALES  # group and price type of skins that passes and events give


def sale(gun, index, skill):
    """Those that are neither free nor earned cost gold: more for later guns, and further down the list."""
    rank, place = list(GUNS).index(gun), index - FIRST_SKIN
    if skill.key in FREE:
        price, way = 0, FOR_AN_AD
    elif skill.key in EARNED:
        price, way = 500 + 100 * rank, KILLS
    else:
        price, way = 60 + 10 * rank + 20 * place, GOLD
    if f"{gun}_{index}" in ELSEWHERE:
        assert way == GOLD, f"{gun}_{index} is had in another way already"
    group, way = ELSEWHERE.get(f"{gun}_{index}", ("A", way))
    return dict(picName=gun, skinIndex=index, price=price, pricesaleoff=price, group=group, pricetype=way)


def bonus_of(skill):
    """(column, value)"""
    return next((bonus for *bonus, keys in BONUSES if skill.key in keys.split()), DAMAGE)


def shades(color):
    """As the skins' table has colours. Shots flash in two shades of the skin's, and leave a trail in the first."""
    plain = [int(color[i:i + 2], 16) for i in (1, 3, 5)]
    return [":".join(map(str, [*shade, 255])) for shade in (plain, [(part + 255) // 2 for part in plain])]


def skin_row(gun, index, text, skill):
    column, value = bonus_of(skill)
    return dict(picName=gun, index=index, indexInShop=index, nameID=text, hintID=text + 1, numOfPart=1, bonusDPSPercentage=OWNED_BONUS,
                detailID=f"{skill.color[1:]}:{text + 1}", bulletTrailColor=shades(skill.color)[0],
                flashEffectColor="|".join(shades(skill.color)), **{column: value},
                **({"cashBonus": EARNED_CASH} if skill.key in EARNED else {}),
                **({"goldBonusDailyQuest": TOWER_GOLD} if f"{gun}_{index}" in TOWER_SKINS else {}),
                **({"iceBulletRate": 0.1, "freezeTime": 3} if skill.key == "permafrost" else {}))


def gun_names(content):
    """As the player reads them."""
    def rows(path):
        return [line.split("\t") for line in (content / path).read_text(encoding="utf-8").splitlines()]
    texts = {row[0]: row[-1] for row in rows(TEXTS)}
    numbers = {row[0]: row[3] for row in rows("Config/AllItem/ConfigWeaponSkin.txt") if row[1:2] == ["0"]}
    for gun in GUNS:
        assert gun in numbers, f"{gun} has no row 0 in Config/AllItem/ConfigWeaponSkin.txt"
        assert numbers[gun] in texts, f"{gun} has no name, {numbers[gun]}, in {TEXTS}"
    return {gun: texts[numbers[gun]] for gun in GUNS}


def collections(skins, names):
    """(row, name) for each gun. Skins that are free or had elsewhere are left out: they would hide the collection until their time."""
    for number, gun in enumerate(GUNS):
        keys = [f"{gun}_{index}" for of, index, _, skill in skins
                if of == gun and skill.key not in FREE and f"{of}_{index}" not in ELSEWHERE][:LARGEST_COLLECTION]
        if len(keys) > 1:
            yield (dict(ID=FIRST_COLLECTION + number, Bonus=COLLECTION_BONUS, NameLocalize=FIRST_TEXT + 40 * number + COLLECTION_TEXT,
                        **{f"Skin{i + 1}": key for i, key in enumerate(keys)}), names[gun] + " collection")


def placed(skills):
    """(gun, number of the skin, number of its first text, skill) for each skill that there is."""
    by_key = {skill.key: skill for skill in skills}
    unknown = set(by_key) - {key for keys in GUNS.values() for key in keys.split()}
    assert not unknown, f"No gun has {unknown}"
    return [(gun, FIRST_SKIN + place, FIRST_TEXT + 40 * number + 2 * place, by_key[key])
            for number, (gun, keys) in enumerate(GUNS.items()) for place, key in enumerate(keys.split()) if key in by_key]


def replace_rows(path, is_ours, rows):
    """The table's other rows are written by hand, and stay."""
    head, *lines = path.read_text(encoding="utf-8").splitlines()
    columns = head.split("\t")
    kept = [line for line in lines if line and not is_ours(line.split("\t"))]
    made = ["\t".join(str(row.get(column, "")) for column in columns) for row in rows]
    path.write_text("\n".join([head, *made, *kept]) + "\n", encoding="utf-8", newline="\n")


def texts(content, skills):
    """(number, words) of all; content/Config/make_texts.py writes them."""
    skins = placed(skills)
    yield from ((text + i, words) for _, _, text, skill in skins for i, words in enumerate((skill.name, skill.text)))
    yield from ((row["NameLocalize"], name) for row, name in collections(skins, gun_names(content)))


def write_sparkles(folder, skins):
    """The skins that are earned sparkle in their colour wherever their picture is shown large."""
    shutil.rmtree(folder, ignore_errors=True)
    folder.mkdir()
    for skin, color in skins:
        skin = skin.replace("Sniper_AWM", "Sniper")  # as the game calls what belongs to that gun
        made = {"name": skin + "_par", "template": "Prefab/UI/Skins/Sparkle", "ParticleSystem": {"color": color, "color2": "#FFFFFF"}}
        (folder / f"{skin}_par.template.json").write_text(json.dumps(made) + "\n", encoding="utf-8")


def write_tables(content, skills):
    skins = placed(skills)

    def is_skin(cells):
        return int(cells[1]) >= FIRST_SKIN
    items = content / "Config/AllItem"
    replace_rows(items / "ConfigWeaponSkin.txt", is_skin, [skin_row(*skin) for skin in skins])
    replace_rows(items / "ConfigWeaponSkinExtend.txt", is_skin,
                 [dict(picName=gun, index=index, extend=skill.extend) for gun, index, _, skill in skins])
    replace_rows(items / "ConfigSkinForSale.txt", is_skin, [sale(gun, index, skill) for gun, index, _, skill in skins])
    replace_rows(items / "ConfigFreeSkin.txt", lambda cells: True, [
        dict(Mission=FREE[skill.key], PicName=f"{gun}_{index}", TutorialDesc=FREE_TEXT) for gun, index, _, skill in skins if skill.key in FREE])
    replace_rows(content / "Config/SkinCollection/ConfigSkinCollection.txt", lambda cells: int(cells[0]) >= FIRST_COLLECTION,
                 [row for row, _ in collections(skins, gun_names(content))])
    write_sparkles(content / "Prefab/UI/Skins/Sparkles", [
        (f"{gun}_{index}", skill.color) for gun, index, _, skill in skins if skill.key in EARNED])
    skin_looks.write_all(content, GUNS, [(gun, index, skill.color) for gun, index, _, skill in skins],
                         {gun: (index, skill.color) for gun, index, _, skill in skins if skill.key in EARNED})

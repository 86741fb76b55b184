"""Which gun each skill's skin is for, and the tables that say so."""

# By the skills' keys. A skin's number is its place here, from 2 on; saved games hold it, so new ones come last.
GUNS = {
    "M1911": "excellentdamage toxic burningdamage survivaldamage rose FrostNova pawdamage commerationbuff",
    "P90": "lightingdamage betty spear pumpkindmg SwordMaster shuriken heartdrop PoisonIvy",
    "MP5": "flamedamage naval fireworkdamage royal RockStar chainlink trick Sandstorm",
    "XM1014": "boostdamageonzombiefreeze mortisdamage snowman trapper heatwave deerdamage AncestorSpirit brutalbeast",
    "Magnum": "virusdamage sunshine shadow voidcall bloodseeker Necromancer FinalJudgement Muertos",
    "AK47": "MeteorRain spartan bomb lava ghostdmg tornado holo ExplosiveTouch phoenix",
    "Sniper_AWM": "decimatordamage zeusdamage ascended lunisolar HolySanctuary ApolloDescent prism deathtimer",
    "M249": "howlreduce aristocratdamage cybernetikdamage Bus incendiary windWall TempestWrath AtomicStrike uavfirescout",
    "Minigun": "sndamage god hadesdamage Exterminatus ExterminatusPremium PulseCannon PlasmaFlare whirlingsaw SpaceControl",
    "MGL": "wildlotusdamage beerdmg boatdmg boucingBubble octopus whirlpool BeerRushRework GravitonSurge",
    "Crossbow001": "mysticdamage arrow hellbeckons crystal fruit AncientCurses SweetEmbrace PlagueChain",
}
FIRST_SKIN = 2
FIRST_TEXT, LAST_TEXT = 62000, 62999  # two for each skin; each gun has forty
PRICE = 150                           # gold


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


def write_tables(content, skills):
    skins = placed(skills)

    def is_skin(cells):
        return int(cells[1]) >= FIRST_SKIN
    items = content / "Config/AllItem"
    replace_rows(items / "ConfigWeaponSkin.txt", is_skin, [
        dict(picName=gun, index=index, indexInShop=index, nameID=text, hintID=text + 1, numOfPart=1,
             detailID=f"{skill.color[1:]}:{text + 1}") for gun, index, text, skill in skins])
    replace_rows(items / "ConfigWeaponSkinExtend.txt", is_skin,
                 [dict(picName=gun, index=index, extend=skill.extend) for gun, index, _, skill in skins])
    replace_rows(items / "ConfigSkinForSale.txt", is_skin, [
        dict(picName=gun, skinIndex=index, price=PRICE, pricesaleoff=PRICE, group="A", pricetype=1) for gun, index, _, _ in skins])
    replace_rows(content / "Shipped/ResourceString.qvobj/ConfigResourceString_EN.txt",
                 lambda cells: cells[0].isdigit() and FIRST_TEXT <= int(cells[0]) <= LAST_TEXT,
                 [dict(id=text + i, Val=words) for _, _, text, skill in skins for i, words in enumerate((skill.name, skill.text))])

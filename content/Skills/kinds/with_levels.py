"""The skills that grow with their set: what they plant, drop, roll and call, and their three levels."""

import math

from skill_kit import (Skill, boom, burst, chime, model, noise, passing, ring, rows, shake, sound, stream, wave, whoosh,
                       zap)

SPIRIT, SUN, RED_SUN, ATOM, BEER, GOLD = "#9cf0e8", "#ffb030", "#ff4020", "#d8f040", "#e8a020", "#ffe490"
MARIGOLD, DEATH, PLAGUE, VOID, SAND, IVY = "#ff9020", "#50e0a0", "#a0c820", "#9060ff", "#d8b070", "#48b038"

SKILLS = [
    Skill("AncestorSpirit", "Ancestor Spirit", "AncestorSpirit:15:1:14",
          "{0}% chance of a spirit deer whose leap and hail deal {1} times a hit's damage. Hail freezes for {2} seconds.", SPIRIT),
    Skill("ApolloDescent", "Apollo's Descent", "ApolloDescent:25:1:9",
          "{0}% chance of a falling sun that deals {1}% damage. The ground then burns for {2}% again and again.", SUN),
    Skill("AtomicStrike", "Atomic Strike", "AtomicStrike:8:1:12",
          "{0}% chance of a great blast that deals {1}% damage and stuns for {2} seconds.", ATOM),
    Skill("BeerRushRework", "Last Barrel", "BeerRushRework:30:1:8",
          "{0}% chance of a barrel that bursts for {1}% damage, and throws two small ones. Those it drenches go on suffering.", BEER),
    Skill("FinalJudgement", "Final Judgement", "FinalJudgement:25:1:8",
          "{0}% chance of a falling glass: the judge's deals {1}% damage, the executioner's {2}%, death's {3}%. The last two stun.",
          "#c8d0e0"),
    Skill("Muertos", "Muertos", "Muertos:25:1:12",
          "{0}% chance of {2} spirits that bite for {1}% damage, then burst into fire, frost, acid or sparks.", MARIGOLD),
    Skill("Necromancer", "Necromancer", "Necromancer:25:1:10",
          "{0}% chance of a curse that slows and withers for more than {1}% damage, then takes those who are nearly dead.", DEATH),
    Skill("HolySanctuary", "Holy Sanctuary", "HolySanctuary:30:1:14",
          "{0}% chance of an angel who lays holy ground on two zombies. Its three widening pulses each deal {1}% damage and stun.", GOLD),
    Skill("PlagueChain", "Plague Chain", "PlagueChain:30:1:9",
          "{0}% chance of a ball of plague that slows, then bursts for {1}% damage and leaves acid on its victims.", PLAGUE),
    Skill("GravitonSurge", "Graviton Surge", "GravitonSurge:30:1:10",
          "{0}% chance of a growing well of gravity that holds zombies, then explodes for {1}% damage.", VOID),
    Skill("Sandstorm", "Sandstorm", "Sandstorm:12:1:10",
          "{0}% chance of {2} whirls of sand that chase, slow and burst, each for up to {1}% damage.", SAND),
    Skill("PoisonIvy", "Poison Ivy", "PoisonIvy:12:1:8", "{0}% chance of ivy that slows, lashes and bursts for {1}% damage in all.", IVY)]

ALL_LAYERS, ZOMBIES, GROUND, NO_RAYS = 0xFFFFFFFF, 1 << 12, 1 << 14, 2
FLAT = {"shape": "Circle", "shapeRotation": [90, 0, 0]}


# --- What they share ------------------------------------------------------------------------------------------------

def trigger(radius, minds, height=0):
    """A volume that shots pass through."""
    return {"layer": NO_RAYS, "Body": {"isKinematic": True, "usesGravity": False}, "SphereCollider": {
        "isTrigger": True, "radius": radius, "center": [0, height, 0], "overlookedLayers": ALL_LAYERS & ~minds}}


def source(name, clip):
    """A sound that the skill plays."""
    return {"name": name, "SoundSource": {"clip": "Sounds/Skills/" + clip}}


def moved_by(name):
    return {"Animator": {"controller": "Animations/Skills/" + name}}


def motion(name, length, curves, **more):
    """The files of a clip that plays whenever its object is shown."""
    return {f"Animations/Skills/{name}Clip.clip": {"length": length, "curves": curves, **more},
            f"Animations/Skills/{name}.animator": {"states": {name: f"Animations/Skills/{name}Clip"}}}


def sizes(*keys):
    return {"scale": [[time, [size] * 3] for time, size in keys]}


def heights(*keys):
    return {"position": [[time, [0, height, 0]] for time, height in keys]}


def turning(seconds, turns):
    return {"rotation": [[round(seconds * i / (4 * turns), 3), [0, 90 * i % 360, 0]] for i in range(4 * turns + 1)]}


def mesh(name, *shapes, **look):
    return {f"Meshes/Skills/{name}.mesh": {**look, "shapes": list(shapes)}}


def tint(name, color, glow):
    """What zombies wear while a skill holds them."""
    return {f"Materials/Skills/{name}.material": {"shader": "Surface", "values": {"_Color": color, "_EmissionColor": glow}}}


def during(seconds, delay=0):
    return {"loops": False, "duration": seconds, "startDelay": delay}


def around(radius, angle, height=0):
    return [round(radius * math.cos(angle), 2), round(height, 2), round(radius * math.sin(angle), 2)]


def inwards(name, color, radius, **values):
    """Streaks that run over the ground to the middle."""
    return ring(name, color, radius, **{"speed": -radius / 0.7, "lifetime": 0.7, "rate": 60, "stretch": 0.1, **values})


SHAKES = {"shakeCameraData": shake(0.02), "shakeCameraDataFinal": shake(0.05)}


# --- The skills -----------------------------------------------------------------------------------------------------

def ancestor_spirit():
    def level(deer):
        return dict(AreaDamageMultiplier=0.3, AreaLifetime=3 + 2 * deer, AreaSlowMultiplier=0.5, DeerAttackDamageMultiplier=2,
                    DeerAttackCount=deer, IceStoneDropRate=2, IceStoneDamageMultiplier=0.5, IceStoneFreezeTime=1.5)
    antler = [{"tube": points, "mirror": True, "segments": 5} for points in (
        [[0.06, 1.8, 0.7, 0.03], [0.3, 2.1, 0.6, 0.025], [0.36, 2.5, 0.65, 0.01]],
        [[0.2, 2, 0.63, 0.025], [0.14, 2.3, 0.8, 0.01]], [[0.3, 2.1, 0.6, 0.025], [0.56, 2.28, 0.55, 0.01]])]
    legs = [{"tube": [[0.16, 0.95, z, 0.09], [0.16, 0.5, z + knee, 0.045], [0.16, 0, z, 0.03]], "mirror": True, "segments": 6}
            for z, knee in ((0.42, 0.08), (-0.45, -0.14))]
    deer = model("Body", "SpiritDeer", "Skills/SpiritDeer")
    return {
        "Skills/AncestorSpirit.template": {"AncestorSpiritSkill": {"_skillItem": "Run"}, "children": [
            {"name": "Run", "active": False, "children": [{"name": "Zones"}], "AncestorSpiritItem": {
                "_freezeZoneVfxTemplate": "@Skills/AncestorZone", "_vfxContainer": "Zones", "_deerTemplate": "@Skills/AncestorDeer",
                "_shakeCameraData": shake(0.05)}}]},
        "Skills/AncestorDeer.template": {
            "AncestorSpiritDeer": {
                "_deerMesh": "Deer/Body", "_deerVfxs": ["Deer/Trail"], "_deerAnimator": "Deer", "_deerMoveTransform": "Deer",
                "_midlandedVfx": "Mark", "_landedVfx": "Landing", "_deerAttackSfx": "Sounds/Skills/AncestorDeer",
                "_deerSfxSources": ["Hooves"], "_deerJumpStartDistance": 4, "_deerJumpPowerScale": 0.3},
            "children": [
                {"name": "Deer", **moved_by("SpiritDeer"), "children": [deer, stream("Trail", SPIRIT, at=(0, 1, 0), rate=50)]},
                ring("Mark", SPIRIT, 1, **during(2.2)), wave("Landing", SPIRIT, 3, playsOnEnable=False),
                source("Hooves", "AncestorDeer"), noise("AncestorSpirit")]},
        "Animations/Skills/SpiritDeerStand.clip": {"length": 1, "curves": {"Body": {"rotation": [[0, [0, 0, 0]]]}}},
        "Animations/Skills/SpiritDeerJump.clip": {"length": 1.833, "smooth": True, "curves": {"Body": {
            "rotation": [[0, [0, 0, 0]], [0.4, [-25, 0, 0]], [1.5, [30, 0, 0]], [1.833, [0, 0, 0]]]}}},
        "Animations/Skills/SpiritDeer.animator": {
            "folder": "Animations/Skills/SpiritDeer", "triggers": ["Jump"], "floats": {"JumpMul": 1},
            "states": {"Stand": "Stand", "Jump": {"clip": "Jump", "when": "Jump", "speedBy": "JumpMul", "then": "Stand"}}},
        "Materials/Skills/SpiritDeer.material": {"shader": "Light", "values": {"_Color": SPIRIT}},
        **mesh("SpiritDeer", {"sphere": [0.27, 0.3, 0.68], "at": [0, 1.08, 0]},
               {"tube": [[0, 1.15, 0.45, 0.17], [0, 1.7, 0.72, 0.1]]}, {"sphere": [0.11, 0.12, 0.24], "at": [0, 1.72, 0.85]},
               *legs, *antler, color="#ffffff"),
        "Skills/AncestorZone.template": {
            **trigger(2.2, ZOMBIES), "AncestorSpiritFreezeZone": {
                "_freezingMat": "Materials/Skills/Frost", "_iceStoneTemplate": "@Skills/AncestorStone", "_stonesContainer": "Stones",
                "_iceStoneFallSpeed": 14, "_stoneStartOffset": [1.5, 8, 0], "_stoneHitVfx": "Splinters", "_zoneVfx": "Edge",
                "_sfxSource": "Wind"},
            "children": [{"name": "Stones"}, ring("Edge", SPIRIT, 2.2), source("Wind", "AncestorZone"),
                         burst("Splinters", "#e0f8ff", 14, playsOnEnable=False, gravity=1)]},
        "Skills/AncestorStone.template": {**trigger(0.15, GROUND), "ColliderEventListener": {}, "children": [
            model("Ice", "Hailstone"), stream("Tail", SPIRIT, lifetime=0.2, rate=60)]},
        **mesh("Hailstone", {"lathe": [[0.01, -0.2], [0.14, 0], [0.01, 0.45]], "segments": 5, "turn": [90, 0, 0]},
               color="#c0ecff", stuff="light", glow=0.5),
        **rows("AncestorSpirit", level(1), level(2), level(3))}


def apollo_descent():
    appears, falls, burns = 0.6, 0.8, 2
    lands = appears + falls

    def fireball(color):
        ball = {"name": "Ball", "children": [model("Core", "ApolloSun"), stream(
            "Flames", color, "Fire", rate=70, size=[0.4, 0.7], lifetime=0.3, shapeScale=[0.35] * 3)]}
        return {"ApolloDescentFireBall": {"_fxToScale": ["Fall/Ball"]}, **moved_by("ApolloFall"), "children": [
            {"name": "Fall", "position": [0, 6.5, 0], "children": [ball]}, ring("Target", color, 1.5, **during(lands)),
            wave("Wave", color, 4, lands), noise("ApolloDescent"),
            *[ring(f"Fire {r}", color, r, "Fire", size=[0.3, 0.6], wind=[0, 3, 0], rate=20 * r, **during(burns - 0.5, lands))
              for r in (1, 2, 3)]]}

    def level(hit, growth, red=False):
        return dict(useRedFX=red, fireBallDamageRate=hit, burningDamageRate=0.1, fireBallMaxScaleRate=growth, isShakeCamera=True)
    return {
        "Skills/ApolloDescent.template": {"ApolloDescentSkill": {
            "_skillFXTemplate": "@Skills/ApolloSun", "_redSkillFXTemplate": "@Skills/ApolloRedSun", "_baseFireBallRange": 2.5,
            "_burningRangeRate": 1.1, "_appearTime": appears, "_descentTime": falls, "_burningTime": burns,
            "shakeCameraData": shake(0.05)}},
        "Skills/ApolloSun.template": fireball(SUN), "Skills/ApolloRedSun.template": fireball(RED_SUN),
        **motion("ApolloFall", lands + 0.2, {"Fall": {**heights((appears, 6.5), (lands, 0)),
                                                      **sizes((0, 0), (appears, 1), (lands, 1), (lands + 0.2, 0))}}),
        **mesh("ApolloSun", {"sphere": 0.4}, color="#ffc040", stuff="light", glow=1),
        **rows("ApolloDescent", level(2.5, 1.2), level(3, 1.5), level(4, 1.8, True))}


def atomic_strike():
    delay = 0.5

    def level(hit, reach, strong=False):
        return dict(damageMultiplier=hit, rangeMultiplier=reach, haveRadiationRing=reach > 1, rovivuStunTime=2, burnRovivu=strong)
    return {
        "Skills/AtomicStrike.template": {"AtomicStrikeSkill": {
            "_baseRange": 6, "_explosionTemplate": "@Skills/AtomicCloud", "_explosionEffectLifeTime": 3, "_damageDelay": delay,
            "initialShakeCameraData": shake(0.08, 0.7), "afterMathShakeCameraData": shake(0.02, 1)}},
        "Skills/AtomicCloud.template": {"AtomicStrikeExplosion": {"_radiationRingEffects": ["Radiation"], "_baseScale": 1}, "children": [
            inwards("Gathers", ATOM, 3, **during(0.2)), wave("Wave", "#fff0c0", 6, delay), wave("Second wave", SUN, 6, delay + 0.2),
            burst("Flash", "#fff0c0", 3, at=(0, 1, 0), delay=delay, size=4, lifetime=0.2, speed=0),
            stream("Stem", SUN, "Fire", shape="Cone", shapeAngle=3, shapeRotation=[-90, 0, 0], speed=4.5, lifetime=0.7, rate=50,
                   size=[0.4, 0.6], **during(1, delay)),
            stream("Cap", "#ff8030", "Fire", (0, 3.1, 0), **FLAT, speed=[0.4, 1.5], size=[0.8, 1.2], lifetime=1, rate=50,
                   **during(0.9, delay + 0.4)),
            ring("Radiation", ATOM, 6, **during(1.6, delay)), noise("AtomicStrike")]},
        **rows("AtomicStrike", level(6, 1.1), level(7, 1.2), level(8, 1.4, True))}


def beer_rush():
    rolls, seeks = 1, 2

    def level(children, child_move, generation=1):
        return dict(level=generation, moveType=rolls, childAmount=children, childMoveType=child_move, size=1, behitDamageMultiplier=1.5,
                    drunkTime=2, drunkDamageMultiplier=0.2)
    barrel = {"name": "Barrel", "position": [0, -0.35, 0], **moved_by("BarrelRoll"),
              "children": [model("Cask", "BeerBarrel"), stream("Foam", "#fff4d0", gravity=0.5, size=[0.04, 0.1])]}
    return {
        "Skills/BeerRushRework.template": {"BeerRushReworkSkill": {"_skillItem": "@Skills/BeerBarrel", **SHAKES}},
        "Skills/BeerBarrel.template": {**trigger(0.5, ALL_LAYERS & ~GROUND, -0.2), "children": [barrel, noise("BeerBarrel")],
                                       "BeerRushReworkItem": {"_exfDrunkTemplate": "@Skills/BeerDrunk", "_goEfx": "Barrel"}},
        "Skills/BeerDrunk.template": {"children": [stream("Bubbles", BEER, shapeScale=[0.3] * 3, wind=[0, 2, 0], rate=16)]},
        **motion("BarrelRoll", 0.8, {"Cask": {"rotation": [[i / 5, [-90 * i, 0, 0]] for i in range(5)]}}, wrap="Loop"),
        **mesh("BeerBarrel", {"turn": [0, 0, 90], "group": [
            {"lathe": [[0, -0.3], [0.18, -0.3], [0.24, -0.1], [0.24, 0.1], [0.18, 0.3], [0, 0.3]], "color": "#b07838", "stuff": "wood"},
            *[{"cylinder": [0.228, 0.04], "at": [0, y, 0], "color": "#484848", "stuff": "metal"} for y in (-0.18, 0.18)]]}, glow=0.2),
        **rows("BeerRushRework", level(2, seeks, 2), level(2, rolls), level(2, seeks))}


def final_judgement():
    strikes = 0.8
    glasses = {"Judge": (1, "#e8c050"), "Executioner": (2, "#e03828"), "Death": (3, "#8050e0")}

    def glass(name, kind, color):
        posts = [{"cylinder": [0.03, 1.3], "at": around(0.42, i * 2.09 + 0.5, 0.7)} for i in range(3)]
        return {
            f"Skills/{name}Glass.template": {
                "FinalJudgementGlass": {"GlassType": kind, "_destroyDelay": 1, "_range": 4, "_attackAnimation": "Fall"},
                "children": [
                    {"name": "Fall", **moved_by("GlassFall"), "FinalJudgementAttackAnimation": {},
                     "children": [model("Glass", name + "Glass", position=[0, 3, 0])]},
                    ring("Edge", color, 4, **during(strikes)), wave("Wave", color, 4, strikes),
                    burst("Shards", color, 30, at=(0, 0.6, 0), delay=strikes, gravity=1), noise("FinalJudgement")]},
            **mesh(name + "Glass", {"lathe": [[0.36, 0.08], [0.3, 0.35], [0.04, 0.7], [0.3, 1.05], [0.36, 1.32]], "color": color,
                                    "stuff": "light", "glow": 0.7},
                   *[{"cylinder": [0.48, 0.08], "at": [0, y, 0]} for y in (0.04, 1.36)], *posts, color="#a89878", stuff="metal", glow=0.2)}

    def level(*weights):
        return dict(zip(("judgeWeight", "executionerWeight", "deathWeight"), weights),
                    judgeDamageRate=2, executionerDamageRate=3, deathDamageRate=6)
    return {
        "Skills/FinalJudgement.template": {"FinalJudgementSkill": {
            **{f"_{name.lower()}GlassTemplate": f"@Skills/{name}Glass" for name in glasses}, "shakeCameraData": shake(0.05)}},
        **{place: content for name, look in glasses.items() for place, content in glass(name, *look).items()},
        **motion("GlassFall", 1.3, {"Glass": {**heights((0, 2.4), (0.6, 2.8), (strikes, 0)), **sizes((0, 0), (0.2, 1), (1.1, 1), (1.3, 0))}},
                 events=[[strikes, "OnGlassHitGround"]]),
        **rows("FinalJudgement", level(6, 3, 1), level(3, 5, 2), level(0, 0, 5))}


def muertos():
    kinds = {"None": MARIGOLD, "Incendiary": "#ff4820", "Cryo": "#70c8ff", "Corrosive": "#80e030", "Electric": "#f0e850", "All": "#ff60d0"}
    ammunition = list(kinds)[1:5]

    def level(amount, hit=0.2, **other):
        return {**dict(amount=amount, sizeMul=1, lifeTime=3, bulletType="None", damageMultiplier=hit, hitDelay=0.6, moveSpeed=8,
                       isExplose=True, exploseRange=2), **other}

    def spirit(color):
        return {"MuertosItem": {"_spawnSound": "Call", "_exploseSound": "Burst"}, "children": [
            model("Skull", "SugarSkull", position=[0, -0.2, 0], rotation=[0, 180, 0]),
            stream("Flame", color, at=(0, -0.2, 0), rate=40, lifetime=0.35, shapeScale=[0.1] * 3),
            source("Call", "MuertosCall"), source("Burst", "MuertosBurst")]}

    def data(kind):
        return {"name": kind, "SpecialBulletData": {
            "fxList": [f"@Effects/Ammo/{name}" for name in (kind, kind + "Burst", "Puddle")], "zbSkinMat": f"Effects/Ammo/{kind}Skin"}}
    return {
        "Skills/Muertos.template": {"children": [data(kind) for kind in ammunition], "MuertosSkill": {
            "_specialBulletDatas": ammunition, "exploseTemplate": "@Skills/MuertosPetals", "shakeCameraData": shake(0.02),
            "itemRefs": [{"bulletType": kind, "item": "@Skills/MuertosSpirit" + kind} for kind in kinds]}},
        **{f"Skills/MuertosSpirit{kind}.template": spirit(color) for kind, color in kinds.items()},
        "Skills/MuertosPetals.template": passing(1, burst("Petals", MARIGOLD, 30, gravity=0.4)),
        **mesh("SugarSkull", {"sphere": 0.11}, {"box": [0.12, 0.08, 0.1], "bevel": 0.02, "at": [0, -0.09, 0.03]},
               {"sphere": 0.035, "at": [0.045, 0, 0.085], "mirror": True, "color": "#301040", "glow": 0},
               {"sphere": 0.03, "at": [0, 0.075, 0.07], "color": MARIGOLD}, color="#f8f0e0", stuff="bone", glow=0.5),
        **rows("Muertos", level(5), level(7), level(10), level(5, 0.4, sizeMul=1.5, bulletType="All", exploseRange=3))}


def charging_ball(name, color, radius, charges, burst_radius):
    """Swells over a circle on the ground, and bursts."""
    return {**moved_by(name), "children": [
        model("Ball", name), ring("Edge", color, radius, **during(charges - 0.4)), inwards("Draws", color, radius, **during(charges - 0.7)),
        wave("Wave", color, burst_radius, charges), burst("Drops", color, 40, at=(0, 1, 0), delay=charges, gravity=0.8), noise(name)]}


def swelling(name, height, charges):
    return motion(name, charges + 0.1, {"Ball": {**heights((0, height)), **turning(charges, 2),
                                                 **sizes((0, 0), (0.3, 0.6), (charges - 0.1, 1), (charges, 1.5), (charges + 0.1, 0))}})


def necromancer():
    def level(reach, blast):
        return dict(affectRangeRate=reach, slowRate=0.6, explosionDamageRate=blast, acidDamageRate=0.1, isDamageRovivuOverTime=True,
                    isSlow=True, isSkill30PercentHpRemain=True)
    return {
        "Skills/Necromancer.template": {"NecromancerSkill": {
            "_efxTemplate": "@Skills/NecromancerBall", "_iconTemplate": "@Skills/NecromancerMark", "shakeCameraData": shake(0.03)}},
        "Skills/NecromancerBall.template": charging_ball("NecromancerBall", DEATH, 3.5, 4.7, 3.5),
        **swelling("NecromancerBall", 2.8, 4.7),
        **mesh("NecromancerBall", {"sphere": 0.4}, {"box": [0.42, 0.3, 0.36], "bevel": 0.06, "at": [0, -0.33, 0.1]},
               {"sphere": 0.12, "at": [0.16, 0, 0.31], "mirror": True, "color": "#041810", "glow": 0}, color=DEATH, stuff="bone", glow=0.6),
        "Skills/NecromancerMark.template": {
            "ExplosiveTouchItem": {"_tickCurve": [[0, 0], [0.7, 0.35], [1, 1]], "_trfTickHolder": "Holder", "_goTick": "Holder/Tick"},
            "children": [{"name": "Holder", "children": [model("Tick", "NecromancerMark")]}]},
        **mesh("NecromancerMark", {"box": [0.05, 0.36, 0.05]}, {"box": [0.22, 0.05, 0.05], "at": [0, 0.06, 0]},
               color=DEATH, stuff="light", glow=1),
        **rows("Necromancer", level(1, 1.5), level(1.2, 2), level(1.5, 3))}


def holy_sanctuary():
    def level(hit, amount=3, stun=0, angel=False):
        return dict(behitDamageMultiplier=hit, behitAmount=amount, isStun=stun > 0, stunTime=stun, exloseDamageMultiplier=0,
                    isSpawnAngel=angel)
    wing = {"sheet": [[0.1, 0.5], [0.5, 1], [1.3, 1.2], [1, 0.7], [0.9, 0.35], [0.5, 0.1]], "at": [0, 0, -0.1], "mirror": True}
    return {
        "Skills/HolySanctuary.template": {"HolySanctuarySkill": {
            "_skillItems": ["@Skills/HolyGround"] * 3, "_skillAngelItem": "@Skills/HolyAngel", "shakeCameraAngelData": shake(0.01),
            **SHAKES}},
        "Skills/HolyGround.template": {"HolySanctuaryItem": {"audioEfx": "Bell"}, "children": [
            ring("Edge", GOLD, 5, **during(1.2)), source("Bell", "HolyPulse"),
            ring("Rays", GOLD, 2, wind=[0, 14, 0], stretch=0.25, size=[0.08, 0.16], **during(1.1)),
            *[wave(f"Wave {i}", GOLD, 5 + 1.25 * i, delay) for i, delay in enumerate((0, 0.36, 0.9))]]},
        "Skills/HolyAngel.template": {"HolySanctuaryAngelItem": {"model": "Angel", "efx": "Feathers", "audioEfx": "Choir"}, "children": [
            {"name": "Angel", "children": [model("Figure", "HolyAngel", position=[0, -0.7, 0]), stream("Light", GOLD, shapeScale=[0.8] * 3, gravity=0.1)]},
            burst("Feathers", "#ffffff", 40, playsOnEnable=False, gravity=0.2), source("Choir", "HolyAngel")]},
        **mesh("HolyAngel", {"lathe": [[0, -0.8], [0.4, -0.8], [0.17, 0.3], [0.24, 0.6], [0.05, 0.72]]}, {"sphere": 0.13, "at": [0, 0.85, 0]},
               {"cylinder": [0.18, 0.02], "at": [0, 1.08, 0], "color": "#ffc830"}, wing, color="#fff4d8", stuff="light", glow=0.7),
        # The angel lays the ground of the first row with the strength of the last, which also says how often.
        **rows("HolySanctuary", level(0.6, stun=1, angel=True), level(1.2, stun=1.5), level(1, angel=True), level(0.6, 2))}


def plague_chain():
    def level(reach, blast):
        return dict(affectRangeRate=reach, slowRate=0.5, explosionDamageRate=blast, isDamageRovivuOverTime=True, isUsingBetterFX=True)
    ball = charging_ball("PlagueBall", PLAGUE, 4, 2.6, 7.2)
    fumes = [ring(f"Fumes {r}", PLAGUE, r, wind=[0, 2, 0], rate=8 * r, **during(3, 2.6)) for r in (2, 4, 6)]
    return {
        "Skills/PlagueChain.template": {"PlagueChainSkill": {
            "_efxTemplate": "@Skills/PlagueBall", "_betterEfxTemplate": "@Skills/PlagueBall", "_acidDamageRate": 0.05,
            "_incendiaryAmmoMat": "Materials/Skills/Plague", "shakeCameraData": shake(0.04)}},
        "Skills/PlagueBall.template": {**ball, "children": ball["children"] + fumes},
        **swelling("PlagueBall", 0.5, 2.6), **tint("Plague", "#d0f080", "#182800"),
        **mesh("PlagueBall", {"sphere": 0.42, "dents": 0.05, "dentSize": 0.2},
               *[{"sphere": 0.13, "segments": 7, "at": around(0.38, i * 2.4, 0.06 * i - 0.2), "color": "#e0e050"} for i in range(9)],
               color="#709818", stuff="flesh", glow=0.4),
        **rows("PlagueChain", level(0.8, 2), level(1, 3), level(1.2, 3))}


def graviton_surge():
    growth, delay = 0.5, 0.6

    def well(steps):
        end = steps * growth + delay
        reach = [2.5 + i for i in range(steps + 1)]
        return {f"Skills/GravitonWell{steps}.template": {**moved_by(f"GravitonWell{steps}"), "children": [
            model("Ball", "GravitonCore"), wave("Wave", VOID, reach[-1], end), noise("GravitonSurge"),
            burst("Sparks", VOID, 40, at=(0, 0.7, 0), delay=end, speed=[4, 9], stretch=0.08),
            *[inwards(f"Draws {i}", VOID, r, rate=120, **during(growth - 0.1, i * growth)) for i, r in enumerate(reach)]]},
            **swelling(f"GravitonWell{steps}", 0.7, round(end, 2))}

    def level(blast, steps):
        return dict(explosionDamageMultiplier=blast, increaseSizeTime=[growth] * steps, explodeDelay=delay, isStun=True, sizeEfx=1)
    return {
        "Skills/GravitonSurge.template": {"GravitonSurgeSkill": {
            "_skillFXTemplates": [f"@Skills/GravitonWell{steps}" for steps in (2, 3, 4)], "_baseRange": 2.5,
            "_increaseSizeMultiplier": 0.4, "_destroyDelay": 1, "shakeCameraData": shake(0.06)}},
        **well(2), **well(3), **well(4),
        **mesh("GravitonCore", {"sphere": 0.36, "color": "#080410", "stuff": "rubber"},
               {"cylinder": [0.7, 0.02], "segments": 20, "turn": [25, 0, 0], "color": VOID, "stuff": "light", "glow": 1}),
        **rows("GravitonSurge", level(2.5, 2), level(3, 3), level(4, 4))}


def sandstorm():
    def level(amount, size, blast):
        return dict(amount=amount, sizeMul=size, range=6, lifeTime=4, damageMultiplier=blast, hitDelay=0, moveSpeed=2,
                    isExplose=True, exploseRange=3, dotDamageMultiplier=0.3, dotAttackDuration=0.25)
    gusts = [stream(f"Gust {i}", "#c0904880", at=around(0.25 + 0.17 * i, i * 2.4, 0.15 + 0.38 * i), rate=70, speed=0, lifetime=0.35,
                    shapeScale=[0.05] * 3, size=[0.15, 0.3]) for i in range(7)]
    return {
        "Skills/Sandstorm.template": {"SandstormSkill": {
            "_skillItems": ["@Skills/SandWhirl"] * 3, "exploseTemplate": "@Skills/SandBlast", **SHAKES}},
        "Skills/SandWhirl.template": {
            **trigger(1.3, ZOMBIES, 1), **moved_by("SandWhirl"),
            "SandstormItem": {"_spawnSound": "Wind", "_exploseSound": "Blast", "_incendiaryAmmoMat": "Materials/Skills/Sand"},
            "children": [{"name": "Funnel", "children": gusts}, source("Wind", "Sandstorm"), source("Blast", "SandBlast"),
                         ring("Dust", SAND + "70", 0.7, "Mist", speed=0.8, size=[0.5, 0.8], rate=14)]},
        "Skills/SandBlast.template": passing(1, wave("Wave", SAND, 3), burst("Grains", SAND, 30, at=(0, 1, 0), gravity=1)),
        **motion("SandWhirl", 0.5, {"Funnel": turning(0.5, 1)}, wrap="Loop"), **tint("Sand", "#f0d8a0", "#281c08"),
        **rows("Sandstorm", level(2, 1, 1.5), level(3, 1.2, 2), level(3, 1.4, 3))}


def poison_ivy():
    def level(strikes, blast=0):
        return dict(behitDamageMultiplier=1.2, behitAmount=strikes, isSlow=True, slowTime=3 + blast / 2, slowMultiplier=0.6,
                    isExplose=blast > 0, exloseDamageMultiplier=blast)

    def vine(i):
        leaves = [{"sphere": [0.14, 0.03, 0.08], "segments": 6, "at": [x, y, 0], "turn": [40, 0, 25], "color": "#70d040"}
                  for x, y in ((0.24, 0.3), (-0.2, 0.6), (0.2, 0.85))]
        return {"at": around(0.8 + 4 * i / 23, i * 2.4), "turn": [0, i * 70, 0], "group": [
            {"tube": [[0, 0, 0, 0.05], [0.12, 0.3, 0, 0.04], [-0.08, 0.6, 0.05, 0.03], [0.1, 0.95, 0, 0.01]], "segments": 5}, *leaves]}

    def ivy(*more):
        return {"PoisonIvyItem": {"_incendiaryAmmoMat": "Materials/Skills/Ivy"}, **moved_by("IvyGrows"),
                "children": [model("Vines", "IvyVines"), ring("Edge", IVY, 5, **during(3.3)), noise("PoisonIvy"), *more]}
    lashes = [[round(0.35 + 0.375 * i, 3), [1, 0.7 if i % 2 else 1.1, 1]] for i in range(9)]
    return {
        "Skills/PoisonIvy.template": {"PoisonIvySkill": {
            "_skillItems": ["@Skills/IvyBloom"] * 3, **SHAKES}},
        "Skills/IvyBloom.template": ivy(wave("Spores", PLAGUE, 5, 3.35)),
        **motion("IvyGrows", 4.3, {"Vines": {"scale": [[0, [1, 0.01, 1]], *lashes, [4.2, [1, 0.01, 1]], [4.3, [0, 0, 0]]]}}),
        **mesh("IvyVines", *[vine(i) for i in range(24)], color="#307828", stuff="leaves", glow=0.25),
        **tint("Ivy", "#b0f0a0", "#082008"), **rows("PoisonIvy", level(3, 1.5), level(6, 2), level(6, 4))}


def files():
    skills = (ancestor_spirit, apollo_descent, atomic_strike, beer_rush, final_judgement, muertos, necromancer, holy_sanctuary,
              plague_chain, graviton_surge, sandstorm, poison_ivy)
    return {place: content for skill in skills for place, content in skill().items()}


def sounds():
    together = sound.together

    def drone(seconds, start, end):
        return sound.louder(sound.shaped(sound.tone(seconds, lambda t: start + (end - start) * t / seconds), sound.swell), 0.4)
    return {
        "AncestorSpirit": together(drone(0.9, 330, 520), (0.2, chime(1320, 1760))),
        "AncestorDeer": together(sound.thud(0.3, 90), (0.08, sound.thud(0.3, 70)), (0.1, chime(2400, 3000))),
        "AncestorZone": whoosh(711, 2500, 4000, 0.9),
        "ApolloDescent": together(chime(520, 780), (0.5, whoosh(712, 1500, 300, 0.9)), (1.4, boom(713, 65))),
        "AtomicStrike": together(drone(0.5, 1800, 700), (0.5, boom(714, 35, 1.6))),
        "BeerBarrel": together(sound.click(715, 500, 0.02), *[(0.1 + i / 8, sound.thud(0.12, 130 - 8 * i)) for i in range(5)]),
        "FinalJudgement": together(sound.bell(196, 0.8, 0.25), (0.8, boom(716, 80, 0.4)), (0.8, chime(3400, 4300, 2900, every=0.04))),
        "MuertosCall": drone(0.3, 600, 950), "MuertosBurst": together(boom(717, 110, 0.3), chime(1050, 1320)),
        "NecromancerBall": together(drone(1.5, 110, 82), drone(1.5, 116, 87), (4.7, boom(718, 48, 0.6))),
        "HolyPulse": chime(784, 988, 1175, every=0.01), "HolyAngel": together(*[drone(1.2, pitch, pitch) for pitch in (523, 659, 784)]),
        "PlagueBall": together(*[(i * 0.3, sound.wet(720 + i, 0.2)) for i in range(8)], (2.6, boom(719, 75, 0.5))),
        "GravitonSurge": together(drone(1.6, 50, 240), (1.6, zap(730)), (1.6, boom(731, 45, 0.6))),
        "Sandstorm": whoosh(732, 500, 1600, 1.4), "SandBlast": boom(733, 85, 0.5),
        "PoisonIvy": together(sound.slide(734, 0.35), *[(1.1 + 0.75 * i, whoosh(735 + i, 2400, 700, 0.15)) for i in range(4)])}

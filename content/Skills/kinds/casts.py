"""Skills that are cast from the player: a sphere, music, storms, swords, a prism, beasts, thorns, a beam, marks, a curse
and plasma."""

import math

from skill_kit import Skill, boom, burst, chime, model, noise, ring, rows, shake, sound, stream, wave, whoosh, zap

SPACE, STORM, STEEL, PRISM, BEAST = "#7890ff", "#a0d8ff", "#c8f0ff", "#ff90f0", "#ffa030"
BLOOD, PULSE, MARK, CURSE, PLASMA = "#e02848", "#40ffd8", "#ff5030", "#d8c040", "#c060ff"
SHEETS = {"Red": "#ff4838", "Yellow": "#ffe040", "Purple": "#b060ff"}
SPHERE_OPENS, SPHERE_RADIUS = 10, 6
STABS = [1, 2, 3]

SKILLS = [
    Skill("SpaceControl", "Space Control", "SpaceControl:5:1:120",
          f"A hit may call a sphere that opens around you within {SPHERE_OPENS} seconds, sooner with each kill. It hurts and slows "
          "all that enter, and saves you from death once.", SPACE),
    Skill("RockStar", "Rock Star", "RockStar:15:1.5:8",
          "{0}% chance of five notes that burst for {1}% damage each, and burn, stun or frighten. Their colours strengthen the gun.",
          SHEETS["Red"]),
    Skill("TempestWrath", "Tempest Wrath", "TempestWrath:10:1:10:5:2:3",
          "{0}% chance of a storm that strikes and stuns {3} zombies for {1}% damage during {2} seconds, and bursts for {4}%.", STORM),
    Skill("SwordMaster", "Sword Master", "SwordMaster:10:1:14:4",
          "{0}% chance of four swords that hunt for {3} seconds. Each slash deals {1}% damage, all four {2}%.", STEEL),
    Skill("prism", "Prism", "prism:1:30:2.5:2",
          "A hit raises a prism whose beams deal {0} damage ten times a second to {2} zombies. It rests for {1} seconds.", PRISM),
    Skill("brutalbeast", "Brutal Beast", "brutalbeast:1:2:2:17",
          "A hit looses beasts that deal {0}% damage and stun for {2} seconds, then {1}% more. Once in {3} seconds.", BEAST),
    Skill("SweetEmbrace", "Sweet Embrace", "SweetEmbrace:25:1:14",
          "A hit may raise thorns that stab three times, for " + ", ".join(f"{100 * stab}%" for stab in STABS) +
          " damage. The blood that they draw heals you.", BLOOD),
    Skill("PulseCannon", "Pulse Cannon", "PulseCannon:8:1:8",
          "{0}% chance of a beam that deals {1}% damage every {4} seconds: {2}% in {3} seconds. Those that you hit in it are slow "
          "afterwards.", PULSE),
    Skill("ExplosiveTouch", "Explosive Touch", "ExplosiveTouch:8:3:25:0.2",
          "{0}% chance to mark all zombies in sight. The marks deal {1}% damage and kill those below {2}% of their health.", MARK),
    Skill("AncientCurses", "Ancient Curses", "AncientCurses:25:1:12:1.5",
          "{0}% chance of a gliding curse that deals {1}% damage, stuns for {2} seconds, poisons and slows.", CURSE),
    Skill("PlasmaFlare", "Plasma Flare", "PlasmaFlare:8:1:12:5:1.5:1.5",
          "{0}% chance of plasma bolts: {1}% damage each, up to {2}% to one zombie, and {4}% as they explode {3} seconds later. "
          "Their kills shield you.", PLASMA)]

ROVIVU, GROUND, STATIC, DYNAMIC, FENCE, WALL = 12, 14, 9, 10, 11, 25
ARC = [[0, 0], [0.5, 1], [1, 0]]


def feeler(shape, *minds, **size):
    """A trigger that no shot meets, and that looks only for zombies and the given layers."""
    seen = sum(1 << layer for layer in (ROVIVU, *minds))
    return {"layer": "Ignore Rays", "Body": {"isKinematic": True},
            shape: {"isTrigger": True, "overlookedLayers": ~seen & 0xFFFFFFFF, **size}}


def group(name, *children, **more):
    return {"name": name, "children": list(children), **more}


def effect(*children):
    return {"children": list(children)}


def lit(color, glow=0.6):
    return {"color": color, "stuff": "light", "glow": glow}


def trail(color, width, time):
    return {"TrailRenderer": {"time": time, "width": width, "widthCurve": [[0, 1], [1, 0]], "pointDistance": 0.2, "castsShadows": False,
                              "gradient": [[0, color + "ff"], [1, color + "00"]], "materials": ["Effects/Shots/Line"]}}


def hoop(radius, height, thick=0.03):
    return {"lathe": [[radius, height - thick], [radius + thick, height], [radius, height + thick], [radius - thick, height],
                      [radius, height - thick]], "segments": 32}


def skin(color):
    return {"shader": "Bumped Specular - ClothColor", "values": {"_EmissionColor": color}}


def space_control():
    stats = [dict(ActivateCountDown=SPHERE_OPENS, SlowRate=0.5, SlowDuration=4, Damage=3 + level / 2, ImmortalDuration=3,
                  CountDownReduceOnKill=1) for level in range(11)]
    hoops = [hoop(round(math.sqrt(SPHERE_RADIUS ** 2 - y * y), 2), y, 0.025) for y in (-1.3, 1.2, 2.4)]
    return {
        "Skills/SpaceControl.template": {
            "SpaceControlSkill": {"_spaceControlItem": "Sphere", "_spaceControlSkillStat_Potential": stats, "_go_Effect_SpaceControl": "View"},
            "children": [{"name": "Sphere", **feeler("SphereCollider", radius=SPHERE_RADIUS), "SpaceControlItem": {"_sphereCollider": "."}},
                         group("View", model("Hoops", "SpaceHoops"), noise("SpaceControl"),
                               stream("Stars", SPACE, shapeScale=[SPHERE_RADIUS] * 3, speed=0, rate=90, size=[0.05, 0.12]), active=False)]},
        "Meshes/Skills/SpaceHoops.mesh": {**lit(SPACE), "shapes": hoops}}


def rock_star():
    files = {"Skills/RockStar.template": {"RockStarSkill": {
        "fewestSheets": 5,
        "sheetPrefabs": [f"@Skills/RockStarSheet{name}" for name in SHEETS], "buffUIPrefabs": [f"@Skills/RockStarBuff{name}" for name in SHEETS]}}}
    for place, (name, color) in enumerate(SHEETS.items()):
        burning = name == "Red"
        files |= {
            f"Skills/RockStarSheet{name}.template": {
                **feeler("BoxCollider", size=[0.7, 0.7, 0.7]),
                "RockStarSheet": {"explosionFx": "Burst", "sheetFx": "Sheet", "fxOnZbPrefab": f"@Skills/RockStarOn{name}", "boxCollider": ".",
                                  "explosionSplash": "Burst/Far", "explosionNearSplash": "Burst/Near"},
                "children": [group("Sheet", model("Note", "Note" + name), stream("Sparks", color, size=[0.05, 0.12])),
                             group("Burst", wave("Far", color, 3), burst("Near", color, 10, size=[0.05, 0.1]), noise("RockStar"), active=False)]},
            f"Skills/RockStarOn{name}.template": effect(stream("Glow", color, "Fire" if burning else "Glow", (0, 0.4 * burning, 0), gravity=-0.2)),
            f"Skills/RockStarBuff{name}.template": effect(stream("Glow", color, at=(0.08 * place - 0.16, 0.9, 0.9), size=[0.02, 0.04], rate=12,
                                                                 shapeScale=[0.04] * 3, speed=0.1, inWorld=False)),
            f"Meshes/Skills/Note{name}.mesh": {**lit(color), "shapes": [
                {"sphere": [0.11, 0.08, 0.04], "at": [-0.08, -0.18, 0]}, {"box": [0.03, 0.42, 0.03], "at": [0.02, 0.02, 0]},
                {"box": [0.18, 0.06, 0.03], "at": [0.1, 0.18, 0], "turn": [0, 0, -30]}]}}
    return files


def tempest():
    def level(reach):
        return dict(HitRange=reach, ExplosionRange=reach + 2, Dps=0.5, IsHitStun=True)
    return {
        "Skills/TempestWrath.template": {"TempestWrathSkill": {
            "_baseItem": "@Skills/TempestStorm", "_lighttingEffect": "@Effects/EF_LightingEffect_0005", "_explose": "@Skills/TempestBurst",
            "_beginLightningEffect": "@Skills/TempestFlash", "_floorLightningEffect": "@Skills/TempestFloor", "_beHitEffect": "@Skills/TempestHit",
            "_hitMaterial": "Materials/Skills/Shocked", "_height": 1.4, "_speed": 4, "_amountLightting": 1,
            "_set1": level(3), "_set3": level(3.5), "_set5": level(4)}},
        "Skills/TempestStorm.template": {"TempestWrathItem": {}, "children": [
            stream("Cloud", "#6878a0", "Mist", size=[0.6, 1], shapeScale=[0.7, 0.1, 0.7], speed=0.1, rate=40, inWorld=False),
            stream("Sparks", STORM, shapeScale=[0.7, 0.2, 0.7], size=[0.08, 0.2], lifetime=0.15)]},
        "Skills/TempestBurst.template": effect(wave("Wave", STORM, 5), noise("TempestBurst")),
        "Skills/TempestFlash.template": effect(burst("Flash", STORM, 3, size=1, speed=0, lifetime=0.15), noise("TempestStrike")),
        "Skills/TempestFloor.template": effect(wave("Wave", STORM, 1.2, size=0.15, lifetime=0.2)),
        "Skills/TempestHit.template": effect(burst("Sparks", STORM, 8, lifetime=0.2)),
        "Materials/Skills/Shocked.material": skin("#304870")}


def swords():
    return {
        "Skills/SwordMaster.template": {"SwordMasterSkill": {"_baseItem": "@Skills/Sword"}},
        "Skills/Sword.template": {
            **feeler("CapsuleCollider", radius=0.12, height=1.1, axis="Z"), "Body": {"usesGravity": False}, **trail(STEEL, 0.12, 0.2),
            "SwordItem": {"_impactFx": "@Skills/SwordSlash", "_forceStrenght": 110, "_strenghtIncreMul": 5, "_maxAnglePerFame": 25,
                          "_backToTargetTime": 0.3, "_torqueForce": 2, "_colliForceReducerate": 0.7, "_rb": ".", "_rbMass": 1, "_rbDrag": 12,
                          "_rbAgularDrag": 5, "ren": "Blade"},
            "children": [model("Blade", "Sword")]},
        "Skills/SwordSlash.template": effect(burst("Sparks", STEEL, 10, stretch=0.08, lifetime=0.2, size=0.06), noise("SwordSlash")),
        "Meshes/Skills/Sword.mesh": {"shapes": [
            {"cylinder": [0.06, 0.9, 0.01], "segments": 4, "at": [0, 0, 0.15], "turn": [90, 0, 0], **lit(STEEL, 0.4)},
            {"box": [0.3, 0.05, 0.05], "at": [0, 0, -0.3], **lit("#ffd060", 0.3)}, {"box": [0.04, 0.04, 0.22], "at": [0, 0, -0.43], "color": "#403028"}]}}


def prism():
    def timeline(name, target):
        return {"name": name, "SequencePlayer": {"playsOnCreation": False, "clips": [{"object": "/" + target, "clip": "Animations/Skills/Prism" + name}]}}

    def scaling(part, start, end, seconds):
        return {"length": seconds, "wrap": "Once", "curves": {part: {"scale": [[0, start], [seconds, end]]}}}

    def tower(*more):
        return group("Tower", model("Foot", "PrismFoot"), model("Shine", "PrismShine", "Skills/PrismShine"), *more)
    head, flat, whole, wide = [0, 2.1, 0], [1, 0.01, 1], [1, 1, 1], [1.4, 1.4, 1.4]
    return {
        "Skills/PrismSkill.template": {
            **feeler("SphereCollider", radius=7),
            "PrismSkill": {"lasers": [f"Top/Beam {i}" for i in range(5)], "topMuzzle": "Top", "muzzleRotateObj": "Standing/Tower/Head",
                           "appearObj": "Standing", "disappearObj": "Fading", "appear": "Appear", "disappear": "Disappear",
                           "fireStart": "FireStart", "fireEnd": "FireEnd", "matApear": ["Standing/Tower/Shine"],
                           "matDisapear": ["Fading/Tower/Shine"], "laserScaleRate": 1, "RotateMuzzelAngle": 120},
            "children": [group("Standing", tower(model("Head", "PrismHead", position=head)), noise("Prism")),
                         group("Fading", tower(), burst("Shards", PRISM, at=head), active=False),
                         group("Top", *[model(f"Beam {i}", "PrismBeam", active=False) for i in range(5)], position=head),
                         timeline("Appear", "Standing"), timeline("Disappear", "Fading"),
                         timeline("FireStart", "Standing/Tower"), timeline("FireEnd", "Standing/Tower")]},
        "Animations/Skills/PrismAppear.clip": scaling("Tower", flat, whole, 1.6),
        "Animations/Skills/PrismDisappear.clip": scaling("Tower", whole, flat, 2.2),
        "Animations/Skills/PrismFireStart.clip": scaling("Head", whole, wide, 0.4),
        "Animations/Skills/PrismFireEnd.clip": scaling("Head", wide, whole, 0.4),
        "Materials/Skills/PrismShine.material": {"shader": "Vapour", "values": {"_Color": "#803070"}},
        "Meshes/Skills/PrismFoot.mesh": {"shapes": [{"cylinder": [0.12, 1.8, 0.03], "segments": 3, "at": [0, 0.9, 0], **lit("#c0b0ff", 0.3)}]},
        "Meshes/Skills/PrismShine.mesh": {"shapes": [{"cylinder": [0.3, 0.6, 0.1], "segments": 6, "at": [0, 0.3, 0]}]},
        "Meshes/Skills/PrismHead.mesh": {"shapes": [{"lathe": [[0, -0.25], [0.16, 0], [0, 0.25]], "segments": 4, **lit(PRISM)}]},
        "Meshes/Skills/PrismBeam.mesh": {"shapes": [{"box": [0.04, 0.04, 1], "at": [0, 0, 0.5], **lit(PRISM, 1)}]}}


def beasts():
    def lane(i):
        beast = {**stream("Beast", BEAST, "Fire", (0, 0.4, 0), size=[0.3, 0.6], rate=50, lifetime=0.35), "children": [model("Body", "Beast")]}
        return {"name": f"Lane {i}", "position": [2.4 * i - 2.4, 0, 0], **feeler("BoxCollider", size=[1.8, 3, 16], center=[0, 1.2, 8]),
                "BrutalBeastSkillDectector": {"brutalBeastSkill": "/", "objectCollider": ".", "brutalBeastFX": "Beast",
                                              "fxStartPoint": "Start", "fxEndPoint": "End"},
                "children": [beast, {"name": "Start", "position": [0, 0, 2]}, {"name": "End", "position": [0, 0, 16]},
                             *[burst(f"Blast {z}", BEAST, 10, "Fire", (0, 0.1, z), 1.15, size=[0.3, 0.6], lifetime=0.4) for z in (4, 7, 10, 13)]]}
    return {
        "Skills/BrutalBeastSkill.template": {"BrutalBeastSkill": {"lstObjDectector": [f"Lane {i}" for i in range(3)]},
                                             "children": [*map(lane, range(3)), noise("BrutalBeast")]},
        "Meshes/Skills/Beast.mesh": {**lit(BEAST, 0.4), "shapes": [
            {"sphere": [0.22, 0.25, 0.55], "at": [0, 0.1, 0]}, {"sphere": [0.16, 0.16, 0.26], "at": [0, 0.3, 0.6]},
            {"cylinder": [0.05, 0.3, 0.01], "at": [0.14, 0.52, 0.55], "turn": [0, 0, -25], "mirror": True},
            *[{"capsule": [0.06, 0.5], "at": [0.15, -0.18, z], "turn": [-100 * z, 0, 0], "mirror": True} for z in (-0.4, 0.4)]]}}


def thorns():
    files = {}
    for name, color in (("Thorns", "#803058"), ("RedThorns", BLOOD)):
        rising = {"name": "Rising", "rotation": [90, 0, 0], "ClipPlayer": {"defaultClip": "Animations/Skills/ThornsStab"},
                  "children": [model("Thorns", name), wave("Wave", BLOOD, 3)]}
        files[f"Skills/{name}.template"] = effect(rising, noise("Thorns"))
        files[f"Meshes/Skills/{name}.mesh"] = {**lit(color, 0.25), "shapes": [
            {"cylinder": [0.09, 1.6, 0.005], "segments": 5, "turn": [14, i * 70, 0],
             "at": [round(r * math.cos(i * 2.4), 2), 0.7, round(r * math.sin(i * 2.4), 2)]} for i in range(18) for r in [0.3 + i / 7]]}

    def level(more, heal):
        return dict(spikeDamageMultipliers=[stab + more for stab in STABS], isRed=heal > 0, healAmountForEachRovivuHit=heal)
    return files | {
        "Animations/Skills/ThornsStab.clip": {"length": 0.8, "wrap": "Once", "curves": {"Thorns": {"scale": [
            [0, [1, 0.01, 1]], [0.1, [1, 1, 1]], [0.45, [1, 0.9, 1]], [0.8, [1, 0.2, 1]]]}}},
        "Skills/SweetEmbrace.template": {"SweetEmbraceSkill": {
            "_skillSets": [level(0, 1), level(1, 1), level(2, 2)], "spikeEffectTemplate": "@Skills/Thorns", "spikeRange": 3,
            "redSpikeEffectTemplate": "@Skills/RedThorns", "bloodTrailEffectTemplate": "@Skills/BloodTrail", "shakeCameraData": shake(0.02)}},
        "Skills/BloodTrail.template": {"SweetEmbraceBloodTrail": {"actualEffect": "Drops", "curve": ARC, "speed": 12},
                                       "children": [stream("Drops", BLOOD, rate=80, size=[0.05, 0.12], speed=0.1, shapeScale=[0.03] * 3)]}}


def pulse_cannon():
    def level(rate, radius, refreshes=False):
        return dict(damageCount=6, damageRate=rate, radiusRate=radius, isRovivuSlowByGun=True, isKillRovivuByGunIncreaseArmor=refreshes,
                    damageDelay=0.5)
    # The beam is turned so that z points up.
    rays = stream("Rays", PULSE, shape="Circle", shapeScale=[2] * 3, speed=0, wind=[0, 9, 0], stretch=0.15, size=0.06, rate=70)
    core = {"name": "Core", "MeshRenderer": {"mesh": "Meshes/Skills/PulseCore", "materials": ["Materials/Skills/PulseCore"], "castsShadows": False}}
    return {
        **rows("PulseCannon", level(0.75, 1), level(1, 1.2), level(1.5, 1.5, True)),
        "Skills/PulseCannon.template": {"PulseCannonSkill": {"_skillFXTemplate": "@Skills/PulseCannonBeam", "_baseRadius": 2, "_damageZoneHeight": 8}},
        "Skills/PulseCannonBeam.template": {
            "PulseCannonBeam": {"_mainFX": "Rays", "_fxToSetLifeTimeMax": ["Rays"], "_fxToSetDuration": ["Rays"],
                                "_fxToSetScale": ["Rays", "Core"], "_rotatedFxToSetScale": ["Rays", "Core"]},
            "children": [rays, core, noise("PulseCannon")]},
        "Materials/Skills/PulseCore.material": {"shader": "Light", "values": {"_Color": "#18806c"}},
        "Meshes/Skills/PulseCore.mesh": {"shapes": [{"turn": [90, 0, 0], "group": [
            {"cylinder": [0.25, 12, 0.25], "at": [0, 5.8, 0]}, hoop(2, 0, 0.05), hoop(1.2, 2.6, 0.04)]}]}}


def explosive_touch():
    return {
        "Skills/ExplosiveTouch.template": {"ExplosiveTouchSkill": {
            "_itemTemplate": "@Skills/TouchMark", "_exploseTemplate": "@Skills/TouchBlast", "shakeCameraData": shake(0.04)}},
        "Skills/TouchMark.template": {
            "ExplosiveTouchItem": {"_tickCurve": [[0, 0], [0.6, 0.25], [1, 1]], "_trfTickHolder": "Holder", "_goTick": "Holder/Tick",
                                   "_goTickEfxs": [f"@Skills/TouchGlow{row}" for row in range(3)]},
            "children": [group("Holder", model("Tick", "TouchMark"))]},
        **{f"Skills/TouchGlow{row}.template": effect(stream("Glow", color, rate=15), noise("TouchTick"))
           for row, color in enumerate((MARK, "#ffb030", "#ffffff"))},
        "Skills/TouchBlast.template": effect(burst("Fire", MARK, 12, "Fire", size=[0.4, 0.8], lifetime=[0.15, 0.35]), noise("TouchBlast")),
        "Meshes/Skills/TouchMark.mesh": {"shapes": [{"lathe": [[0, -0.22], [0.16, 0.08], [0, 0.16]], "segments": 4, **lit(MARK)}]}}


def curses():
    def level(rate, poison):
        return dict(dmgRate=rate, isToxic=True, dmgRateToxicPerSecond=poison, timeToxic=3, isSlow=True, rateSlow=0.5, timeSlow=5)
    return {
        "Skills/AncientCurses.template": {"AncientCursesSkill": {
            "_skillSets": [level(1, 0.2), level(1.5, 0.3), level(2, 0.4)], "_baseSkill": "@Skills/CursedZone", "_slowFx": "@Skills/CursedSand",
            "_slowMaterial": "Materials/Skills/Cursed", "shakeCameraData": shake(0.03)}},
        "Skills/CursedZone.template": {"AncientCursesItem": {"_goToxic": "Toxic"}, "children": [
            ring("Edge", CURSE, 3, inWorld=False), ring("Sand", CURSE, 1.5, gravity=-0.5, size=[0.08, 0.16], inWorld=False),
            ring("Toxic", "#60d040", 2.2, "Mist", size=[0.4, 0.7], rate=25), noise("AncientCurses")]},
        "Skills/CursedSand.template": effect(stream("Sand", CURSE, gravity=0.3, size=[0.04, 0.08])),
        "Materials/Skills/Cursed.material": skin("#403810")}


def plasma():
    def level(count):
        return dict(damageMultiplier=1, plasmaBulletCount=count, hasProtectiveBarrier=True)
    return {
        "Skills/PlasmaFlare.template": {"PlasmaFlareSkill": {
            "_skillSets": [level(10), level(14), level(18)], "plasmaBulletTemplate": "@Skills/PlasmaFlareBullet",
            "plasmaBulletSpawnPointOffset": [0.7, 0.9, 0.5], "bulletBoardMinDistance": 4, "bulletBoardHalfWidth": 1, "bulletBoardHalfHeight": 0.7,
            "shootDuration": 1.2, "bombDuration": 0.8, "shakeCameraData": shake(0.03, 0.8)}},
        "Skills/PlasmaFlareBullet.template": {
            "PlasmaFlareBullet": {"effect": "Bolt", "curve": ARC, "speed": 15, "bombTemplate": "@Skills/PlasmaFlareBomb",
                                  "impactEffectTemplate": "@Skills/PlasmaImpact"},
            "children": [{**stream("Bolt", PLASMA, rate=60, lifetime=0.1, size=0.3, speed=0, shapeScale=[0.02] * 3), **trail(PLASMA, 0.12, 0.2),
                          **feeler("SphereCollider", GROUND, STATIC, DYNAMIC, FENCE, WALL, radius=0.3),
                          "PlasmaFlareBulletEffect": {"trailRenderer": "."}}, noise("PlasmaShot")]},
        "Skills/PlasmaImpact.template": effect(burst("Sparks", PLASMA, 8, lifetime=0.25)),
        "Skills/PlasmaFlareBomb.template": {
            "PlasmaFlareBomb": {"range": 4, "destroyDelayAfterExplode": 1, "explodeEffect": "Blast", "focusEffect": "Focus"},
            "children": [stream("Focus", PLASMA, size=[0.3, 0.5], speed=0.1, rate=15),
                         group("Blast", wave("Wave", PLASMA, 4, size=[0.2, 0.35]), burst("Flash", PLASMA, 8, size=[0.5, 0.9], lifetime=0.25),
                               noise("PlasmaBomb"), active=False)]}}


def files():
    makers = (space_control, rock_star, tempest, swords, prism, beasts, thorns, pulse_cannon, explosive_touch, curses, plasma)
    return {place: content for make in makers for place, content in make().items()}


def sounds():
    return {"SpaceControl": sound.together(whoosh(941, 1500, 120, 1.2), chime(330, 495, every=0.3)),
            "RockStar": sound.driven(chime(165, 247, 330, every=0.02), 8), "TempestStrike": zap(942, 0.3),
            "TempestBurst": sound.together(zap(943), boom(944, 45, 1)), "SwordSlash": sound.together(whoosh(945, 5000, 2500, 0.15), chime(3300)),
            "Prism": chime(1047, 1319, 1568, 2093, every=0.15), "BrutalBeast": sound.together(whoosh(946, 260, 90, 0.9), boom(947), (1.15, boom(948, 45))),
            "Thorns": sound.together(whoosh(949, 700, 2600, 0.15), boom(950, 110, 0.3)),
            "PulseCannon": sound.together(*[(i / 2, sound.together(sound.thud(0.3, 90), whoosh(951, 2200, 500, 0.25))) for i in range(6)]),
            "TouchTick": chime(1800, 1800, 2100, 2500, every=0.25), "TouchBlast": boom(952, 70, 0.5),
            "AncientCurses": sound.together(whoosh(953, 200, 700, 1.4), chime(220, 233, 311, every=0.2)),
            "PlasmaShot": whoosh(954, 3200, 900, 0.15), "PlasmaBomb": boom(955, 85, 0.4)}

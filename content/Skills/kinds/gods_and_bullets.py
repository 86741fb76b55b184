"""The skills that change a gun's bullets, those of the gods, and electric arcs."""

from skill_kit import Skill, boom, burst, chime, model, noise, passing, ring, sound, stream, wave, zap

SUN, LAVA, BOLT, SEA, VENOM, LOTUS, BLOOD, CYBER = "#ffe070", "#ff5018", "#fff0a0", "#50b0ff", "#80e030", "#ff80c0", "#ff3020", "#40e0ff"

SKILLS = [
    Skill("excellentdamage", "Masterpiece", "excellentdamage:0.08:2", "{0}% chance of a shot with {1} times the critical damage.", "#ffc64a"),
    Skill("toxic", "Venom", "toxic:0.3:3", "Bullets poison zombies for 3 seconds.", VENOM),
    Skill("burningdamage", "Cinder", "burningdamage:0.15", "{0}% chance to set a zombie on fire.", "#ff7a3c"),
    Skill("survivaldamage", "Last Stand", "survivaldamage:0.5:0.4|excellentdamage:0:2",
          "Below {0}% health, {1}% of the shots deal four times the damage.", "#d04030"),
    Skill("pawdamage", "Watchdog", "pawdamage:0.12:2.5", "{0}% chance of a tiny drone that explodes for {1}% damage.", "#70a0c0"),
    Skill("commerationbuff", "Keepsake", "commerationbuff:0.3:0.01:0",
          "{0}% of the dead leave a keepsake: cash worth {1}% of what the mission pays.", "#e0c060"),
    Skill("lightingdamage", "Poseidon", "lightingdamage:0.05:3", "{0}% chance of lightning that deals {1} times the damage around.", SEA),
    Skill("flamedamage", "Hellfire", "flamedamage:0.04", "{0}% chance of a fire below the zombie that deals 400% damage, and then burns on.", "#ff6020"),
    Skill("boostdamageonzombiefreeze", "Icebreaker", "boostdamageonzombiefreeze:2", "Frozen zombies take twice the damage.", "#b0e8ff"),
    Skill("mortisdamage", "Mortis", "mortisdamage:0.4:4", "{0}% chance to deal {1}% damage to a frozen zombie.", "#6070c0"),
    Skill("virusdamage", "Outbreak", "virusdamage:0.35:1:2", "{0}% of the dead burst for {1}% to {2}% damage.", "#a0d020"),
    Skill("sunshine", "High Noon", "sunshine:20:2:2:8", "{0}% chance of a sunbeam that deals {1}% damage and stuns for {2} seconds.", SUN),
    Skill("decimatordamage", "Decimator", "decimatordamage:1:0.6", "The dead explode for {0}% damage.", "#c03820"),
    Skill("zeusdamage", "Zeus", "zeusdamage:0.2:1.5:2", "{0}% chance of a thunderbolt that leaps to the zombies nearby.", BOLT),
    Skill("howlreduce", "Howl", "howlreduce:0.3", "Rage is ready 30% sooner, and shots deal five times the damage in it.", BLOOD),
    Skill("aristocratdamage", "Aristocrat", "aristocratdamage:5:1:0.1",
          "{0}% more damage for every {1} s that the trigger is held, up to five times.", "#b070e0"),
    Skill("cybernetikdamage", "Cybernetik", "cybernetikdamage:20:2",
          "After {0} hits that aren't critical, all are for {1} seconds.", CYBER),
    Skill("sndamage", "Four Elements", "sndamage:0.08|snt:0.3:3|snb:2|snf:0|snw:0:2:1.5",
          "{0}% of the shots poison, shatter the frozen, burn, or root with a lotus.", "#60d0a0"),
    Skill("god", "Pantheon", "god:0.5:8|godzeus:4:2|godhades:3|lightingdamage:0:4|godrain:1:8",
          "Hits call on Zeus, Hades, Poseidon or a rain of arrows, at most once in 8 seconds.", "#f0e0b0"),
    Skill("hadesdamage", "Hades", "hadesdamage:0.03:3", "{0}% chance of a pool of lava that deals 400% damage.", LAVA),
    Skill("wildlotusdamage", "Wild Lotus", "wildlotusdamage:15:1:1.5",
          "15% chance of a lotus that roots a zombie and bursts for {1}% damage after {2} seconds.", LOTUS),
    Skill("mysticdamage", "Mystic", "mysticdamage:0.25", "25% chance of four more arrows around the first.", "#a080ff")]


def trigger(radius):
    return {"layer": "Bullet", "Body": {"isKinematic": True},
            "SphereCollider": {"isTrigger": True, "radius": radius, "overlookedLayers": ["Bullet", "Ground"]}}


def line(color, width):
    return {"widthCurve": [[0, width], [1, width]], "gradient": [[0, color], [1, color]], "castsShadows": False,
            "materials": ["Effects/Shots/Line"]}


def beam(name, color, height, width):
    """Falls from that height to where it stands, for less than a second."""
    return stream(name, color, at=(0, height, 0), shape="Point", shapeRotation=[90, 0, 0], loops=False, duration=0.8, rate=120,
                  speed=height / 0.15, lifetime=0.15, size=[width * 0.6, width], stretch=0.04)


def sparks(color, count=14):
    return passing(0.8, burst("Sparks", color, count, lifetime=[0.15, 0.4], stretch=0.03))


def arcs(color):
    return {"ElectricEffect": {"leftLine": "Left", "rightLine": "Right", "deadLine": "Dead", "headOffset": [0, 0.15, 0], "randValue": 0.4,
                               "burstVFX": "Burst"},
            "children": [*[{"name": name, "LineRenderer": line(color, 0.04)} for name in ("Left", "Right", "Dead")],
                         burst("Burst", color, 10, size=[0.05, 0.1], stretch=0.04, playsOnEnable=False)]}


def files():
    effects = {
        "EF_HadesLava": {"HadesSkill": {}, **trigger(2), **passing(
            2.5, model("Pool", "LavaPool"), ring("Edge", LAVA, 2, "Fire", wind=[0, 2, 0]), burst("Spurt", LAVA, 20, "Fire", gravity=1))},
        "EF_Zeus_Bolt": passing(0.3, model("Bolt", "Thunderbolt"), noise("Zeus")),
        "EF_Zeus_Bottom": passing(1, wave("Wave", BOLT, 3)),
        "EF_ZeusOrigin": {"ZeusSkill": {}, **trigger(3), **passing(2, stream("Sparks", BOLT, at=(0, 1, 0), speed=[2, 4], stretch=0.05))},
        "EF_ZeusChain": {"ZeusChainEffect": {"LightingMesh": ".", "TotalDisplace": 3, "BeginColor": "#ffffff", "Endcolor": BOLT},
                         "LineRenderer": line(BOLT, 0.06), "DestroyThisTimed": {"destroyTime": 0.25}},
        "Ef_lightning_2": passing(1, beam("Bolt", SEA, 8, 0.5), wave("Wave", SEA, 3.5), noise("Poseidon")),
        "Ef_Decimator_Explode_01": passing(1, wave("Wave", BLOOD, 3), burst("Fire", LAVA, 12, "Fire", (0, 1, 0), size=[0.5, 1], lifetime=0.35)),
        "Ef_Virus_Explode_01": passing(1, wave("Wave", VENOM, 3), burst("Spores", VENOM, 30, at=(0, 1, 0), drag=2)),
        "Ef_WildLotus": {"children": [model("Flower", "Lotus"), ring("Pollen", LOTUS, 0.7), noise("Lotus")]},
        "Ef_WildLotus_Explode_01": passing(1, burst("Petals", LOTUS, 8, at=(0, 0.6, 0), speed=[4, 7], lifetime=[0.2, 0.4])),
        "EF_ElectricEffect": arcs("#a0e0ff"), "EF_ElectricEffect_Tesla": arcs("#ff8070"),
        "Shots/HowlMuzzle": passing(1.5, stream("Embers", BLOOD, size=[0.03, 0.07], shapeScale=[0.04] * 3, speed=[0.1, 0.4])),
        "Shots/HowlHit": sparks(BLOOD), "Shots/SurvivalHit": sparks("#ff6040", 20), "Shots/CybernetikHit": sparks(CYBER),
        "Shots/AristocratHit": sparks("#c080ff"), "Shots/AristocratMark": passing(1, stream("Glitter", "#ffd870", size=[0.05, 0.12]))}
    glowing = {"stuff": "light", "glow": 0.7}
    return {
        **{f"Effects/{name}.template": effect for name, effect in effects.items()},
        "Skills/FX_SunStrike.template": passing(1.2, beam("Beam", SUN, 9, 0.9), wave("Wave", SUN, 3), noise("SunStrike")),
        "Meshes/Skills/LavaPool.mesh": {"shapes": [{"sphere": [2, 0.06, 2], "segments": 14, "color": LAVA, "dirt": 0.5, "dirtColor": "#401008",
                                                    "dirtSize": 0.5, **glowing}]},
        "Meshes/Skills/Thunderbolt.mesh": {"color": BOLT, "stuff": "light", "shapes": [  # shown 10 m above its zombie
            {"tube": [[0.35 * (-1) ** n * (n < 8), -1.1 * n, 0, 0.1] for n in (i, i + 1)], "segments": 5} for i in range(8)]},
        "Meshes/Skills/Lotus.mesh": {"color": LOTUS, **glowing, "shapes": [
            {"turn": [0, a, 0], "group": [{"sphere": [0.13, 0.03, 0.32], "segments": 8, "at": [0, 0.2, 0.4], "turn": [-35, 0, 0]}]}
            for a in range(0, 360, 45)]}}


def sounds():
    return {"Zeus": sound.together(zap(9371), boom(9372, 45, 1)), "Poseidon": zap(9373, 0.6), "HadesLava": boom(9374, 35, 1.2),
            "SunStrike": chime(1050, 1320, 1570, 2100), "Lotus": chime(780, 1170, every=0.12)}

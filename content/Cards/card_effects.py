"""What is seen and heard of each card in a battle."""

FIRE, ICE, GOLD, GREEN, VIOLET = "#ff7a20", "#8fd8ff", "#ffd060", "#9fe860", "#b070ff"
FADE = [[0, "#ffffffff"], [0.5, "#ffffffc0"], [1, "#ffffff00"]]
GLOW = {"materials": ["Materials/Glow"], "castsShadows": False}
UPWARDS = {"shapeRotation": [-90, 0, 0]}


def thing(name, *children, **components):
    return {"name": name, **components, **({"children": list(children)} if children else {})}


def off(name, *children, **components):
    return thing(name, *children, active=False, **components)


def stream(color, rate, size, speed, life, **more):
    return {"rate": rate, "size": [size * 0.6, size], "speed": [speed * 0.4, speed], "lifetime": [life * 0.6, life], "color": color,
            "color2": color, "shape": "Sphere", "shapeScale": [0.05] * 3, "colorOverLife": FADE, **GLOW, **more}


def burst(color, count, size, speed, life, **more):
    return stream(color, 0, size, speed, life, loops=False, duration=0.1, bursts=[{"time": 0, "count": count}], **more)


def sparks(name, system, *children, **more):
    return thing(name, *children, ParticleSystem=system, **more)


def blast(name, color, size=1):
    return off(name, sparks("Ball", burst(color, 14, 2.2 * size, 3 * size, 0.55, drag=3)),
               sparks("Sparks", burst("#fff0c0", 30, 0.12, 9 * size, 0.7, gravity=0.6, stretch=0.04)))


def wave(name, color):
    """A ring that runs out over the ground."""
    return off(name, sparks("Ring", burst(color, 70, 0.8, 9, 0.7, shape="Circle", shapeScale=[0.8] * 3, **UPWARDS), position=[0, 0.7, 0]))


def motes(color):
    """Rise before the eyes of a player who stands there."""
    return off("Owner", sparks("Motes", burst(color, 50, 0.07, 0.9, 0.9, shapeScale=[1.3] * 3, wind=[0, 1.5, 0]), position=[0, 1.3, 0]))


def trail(color, width=0.1, time=0.25):
    return {"time": time, "width": width, "widthCurve": [[0, 1], [1, 0]], "gradient": [[0, color + "ff"], [1, color + "00"]], **GLOW}


def sound(clip, volume=0.6):
    return {"clip": "Sounds/" + clip, "volume": volume}


def effect(stat, kind, life, *children, heard=None, **fields):
    parts = {each["name"]: each["name"] for each in children if each["name"] in ("Owner", "Target")}
    audio = {"SoundSource": sound(heard)} if heard else {}
    return stat, thing(stat, *children, **audio, **{kind: {"MyCardStat": stat, "TimeLive": life, **parts, **fields, **({"AudioSource": "."} if heard else {})}})


def card(stat, life, *children, kind=None, **more):
    return effect(stat, "CardActivity_" + (kind or stat), life, *children, **more)


def awakened(stat, life, *children):
    return effect(stat, "CardAwakenActivity_" + stat, life, *children)


def rocket(name, **more):
    return thing(name, thing("Body", scale=[3, 3, 3], MeshRenderer={"mesh": "Drones/Missile", "materials": ["Materials/Surface"]}), **more)


def bomb(name, color, body):
    arc = thing("Arc", *[thing(f"Node{i}") for i in range(5)], Path={})
    return off(name, body, arc, TrailRenderer=trail(color), SoundSource=sound("Shuffle1"),
               ObliqueThrowing={"enabled": False, "spline": "Arc", "angle": 25})


def thrown(name):
    return {"ObliqueThrowing": name, "Trail": name, "FireSource": name, "Explosive": "Explosive"}


def flash(name, size):
    return off(name, sparks("Flash", burst(GOLD, 16, size, 3, 0.25), position=[0, 0, 0.6]))


VALUES = ["FireRate", "Power", "ClipSize", "CritRate", "CashInMainMission", "CashInTower", "CashInBoss", "GoldInQuest",
          *[f"IncreaseDamageGun{family}" for family in range(1, 5)]]
OF_CLIPS = {"DoubleClipSize": None, "DoubleDamageInClipSize": None, "DoubleCritChangeInClipSize": None,
            "AddCritDamageInClipSize": "DoubleCritDamageInClipSize", "IceBullet": None}


def cards():
    wall = off("Owner", sparks("Flames", stream(FIRE, 110, 1.3, 2.2, 0.9, shape="Box", shapeScale=[6, 1.2, 0.1], **UPWARDS)),
               BoxCollider={"enabled": False, "size": [6, 4, 2.5]})
    well = off("Explosive", sparks("Dome", stream(VIOLET, 90, 0.5, -3.5, 0.9, shape="Circle", shapeScale=[3.5] * 3, **UPWARDS), position=[0, 0.3, 0]),
               sparks("Core", stream(VIOLET, 14, 2, 0.1, 0.5), position=[0, 0.6, 0]))
    bolt = {"inWorld": False, "points": [[0, 0, 0], [0.4, 2, 0], [-0.3, 3.5, 0.2], [0.5, 6, 0], [0, 12, 0]], "width": 1,
            "widthCurve": [[0, 0.3], [1, 0.5]], "gradient": [[0, "#ffffffff"], [1, ICE + "ff"]], **GLOW}
    strike = blast("Target", ICE, 0.8)
    strike["children"].append(thing("Bolt", LineRenderer=bolt))
    arc = off("Arc", ParticleSystem=stream(ICE, 90, 0.14, 3, 0.25, stretch=0.08, playsOnEnable=False), TrailRenderer=trail(ICE, 0.15, 0.4),
              ElectricShot={"Par": ".", "Trail": ".", "Speed": 45})
    beam = off("Beam", sparks("Hit", burst(FIRE, 18, 0.25, 3, 0.35)), ParticleSystem=burst(FIRE, 4, 0.05, 0.2, 0.2),
               LineRenderer={"width": 0.6, "gradient": [[0, "#ff5030ff"], [1, "#ffd0a0ff"]], **GLOW},
               ReflectRovivu={"muzzle": ".", "Hit": "Hit", "Lines": ["."], "curve": [[0, 0.3], [0.3, 1], [2, 0]]})
    shimmer = burst(ICE + "70", 60, 0.12, 0.05, 0.8, shape="Circle", shapeScale=[0.55] * 3)
    return [
        *[effect(stat, "CardActivity", 0) for stat in VALUES],
        *[card(stat, 0, kind=kind, heard="Reload") for stat, kind in OF_CLIPS.items()],
        card("Dodged", 1, motes("#ffffff"), heard="Shuffle2"), card("HealHP", 1, motes(GREEN)),
        card("BodyShield", 1, motes(ICE), heard="BulletMetal"),
        card("PushNearByRovivuAway", 1, wave("Owner", ICE), heard="DoorKick"),
        card("ShieldUp", 0, off("Owner", sparks("Shimmer", shimmer, position=[0, 0, 0.7])), particleSystem="Owner/Shimmer"),
        card("Revival", 4, off("Owner", ParticleSystem=burst(GOLD, 60, 0.08, 0.8, 2.5, unscaledTime=True)), heard="Heartbeat",
             Curve=[[0, 0.1], [0.7, 0.2], [1, 1]]),
        card("PowerFirstBullet", 1e9, off("Owner", sparks("Charge", stream(GOLD, 14, 0.025, 0.08, 0.5), position=[0, 0, 0.3])),
             flash("Target", 0.3), flash("TargetOne", 0.15), heard="GunEmpty", TargetOne="TargetOne"),
        card("ExplosiveHead", 2, off("Owner", TrailRenderer=trail(FIRE)), blast("Target", FIRE)),
        card("StrikeRandomRovivu", 0.5, strike, heard="SniperShot", Radius=5),
        card("UltraRocket", 0, rocket("Target", active=False, TrailRenderer=trail(FIRE, 0.3)), blast("Blast", FIRE, 1.4),
             off("Dust", sparks("Motes", burst("#806040", 20, 0.05, 1, 1, shapeScale=[1.5] * 3), position=[0, 2, 1])),
             EffExplosion="Blast", anim="Dust"),
        card("ElectricShot", 1, off("Owner", ParticleSystem=burst(ICE, 12, 0.05, 1, 0.3)), arc, heard="Glass", ListElectricShot=["Arc"]),
        card("ReflectRovivu", 0.6, beam, heard="BulletMetal", ListReflectRovivu=["Beam"]),
        card("FireWall", 0, bomb("Target", FIRE, rocket("Rocket")), wall, blast("Explosive", FIRE), heard="Wind", **thrown("Target"),
             Rocket="Target/Rocket", MyCollider="Owner", audioClips=["Sounds/Wind", "Sounds/Shuffle3"]),
        card("GravityField", 0, bomb("Bomb", VIOLET, sparks("Core", stream(VIOLET, 40, 0.3, 0, 0.15))), well, **thrown("Bomb"), Radius=4)]


def awakenings():
    plain = [*VALUES, *OF_CLIPS, "StrikeRandomRovivu", "PowerFirstBullet", "ReflectRovivu", "ElectricShot"]
    return [*[effect(stat, "CardAwakenActivity", 0) for stat in plain],
            awakened("BodyShield", 1, wave("Owner", FIRE)), awakened("ShieldUp", 1, wave("Owner", GOLD)),
            awakened("FireWall", 0, off("Target", ParticleSystem=stream(FIRE, 30, 0.5, 0.3, 0.5, wind=[0, 4, 0], inWorld=True))),
            awakened("Dodged", 0), awakened("HealHP", 0), awakened("GravityField", 1), awakened("Revival", 1),
            awakened("ExplosiveHead", 1), awakened("UltraRocket", 2)]


def files():
    made = {}
    for bundle, kind, effects, more in [("CardSystem", "CardActivity", cards(), {"DamageMultiply": 1}),
                                        ("CardAwakenSystem", "CardAwakenActivity", awakenings(), {})]:
        folder = f"Bundles/{bundle}.qvobj/"
        made.update({f"{folder}{kind}_{stat}.template": template for stat, template in effects})
        made[f"{folder}{kind}ScriptableObject.data"] = {"class": kind + "ScriptableObject", **more,
                                                        "List" + kind: [f"@{kind}_{stat}" for stat, _ in effects]}
    return made

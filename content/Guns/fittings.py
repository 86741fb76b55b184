"""What some guns' models carry besides body, moving parts and muzzle.

Each function gets the model's children, the fields of its GunAnimEvent, and "_L" for the model of a left hand.
"""
FITTINGS = {}


def fits(*names):
    return lambda function: FITTINGS.update(dict.fromkeys(names, function))


def shown(mesh):
    return {"mesh": f"Meshes/Weapons/{mesh}", "materials": ["Materials/Surface"], "castsShadows": False}


def muzzle_of(parts):
    return next(part["position"] for part in parts if part["name"] == "Muzzle")


@fits("Magnum")
def magnum(parts, events, side):
    """Each has a flash of its own, since the player's sits on the right gun."""
    for field, name, place in (("effectShootCustom", "Flash", muzzle_of(parts)),
                               ("effectShootMagnumUltimate", "BurstFlash", muzzle_of(parts)),
                               ("effectUltimateMagnum", "Ready", [0, 0.028, -0.01])):
        parts.append({"name": name, "template": f"Effects/Shots/Magnum{name}", "position": place})
        events[field] = name
    if side:
        parts.append({"name": "Arm", "MeshRenderer": shown("LeftArmAtGrip")})


def own_trail(parts, size):
    streak = {"playsOnEnable": False, "loops": False, "rate": 0, "inWorld": True, "shape": "Point", "materials": ["Materials/Glow"],
              "colorOverLife": [[0, "#ffffffff"], [1, "#ffffffa0"]]}
    parts.append({"name": "Trail", "position": muzzle_of(parts), "GunTrailOverride": {"eff_BulletTrail": "."},
                  "Eff_BulletTrail": {"trail": "Streak", "scale": size}, "children": [{"name": "Streak", "ParticleSystem": streak}]})


@fits("M249")
def tracers(parts, events, side):
    own_trail(parts, 1.8)


@fits("Sniper_AWM")
def sniper(parts, events, side):
    own_trail(parts, 2.5)
    events["ortherMeshs"] = ["Bolt"]  # hidden while the camera follows the bullet


@fits("Minigun")
def minigun(parts, events, side):
    parts.append({"name": "Heat", "template": "Effects/Shots/BarrelSmoke", "position": [0, 0.04, 0.45],
                  "MinigunOverHeat": {"overheatMesh": "/Barrels", "smoke_overheat": "."}})
    events["minigunOverHeat"] = "Heat"


@fits("SoundBreaker")
def sound_breaker(parts, events, side):
    parts.append({"name": "Rings", "position": [0, 0.04, 0.13], "scale": [0.07] * 3, "children": [{"name": "Row"}],
                  "EF_GunSoundRing_01": {"MainPar": ".", "Poss": ["Row"], "Enagy": "/Cell", "speed": 0.04, "ParCount": 8,
                                         "ParDistance": 0.36},
                  "ParticleSystem": {"rate": 0, "materials": ["Effects/Shots/Ring"]}})
    swing = [-0.005, 0.005]
    arc = {"mainLightingObj": "EF_LightingEffect_0001", "StartPos": "From", "EndPos": "To"}
    parts.append({"name": "GunLightEF", "EF_GunSoundBreakerLighting_01": {"efLigtingList": [arc]},
                  "LineRenderer": {"inWorld": False, "widthCurve": [[0, 0.05]], "materials": ["Effects/Shots/Line"]},
                  "children": [{"name": "From", "position": [0, 0.112, -0.04]}, {"name": "To", "position": [0, 0.112, 0.1]},
                               {"name": "EF_LightingEffect_0001",
                                "LighttingEffect": {"LightingMesh": "/GunLightEF", "RndX": swing, "RndY": swing, "RndZ": swing,
                                                    "BeginColor": "#ffb080", "Endcolor": "#ffb080"}}]})


@fits("Crossbow001")
def crossbow(parts, events, side):
    parts.append({"name": "Loaded", "position": [0, 0.048, 0.31], "MeshRenderer": shown("Arrow")})
    parts.append({"name": "Rest", "position": [0, 0.048, 0.31], "children": [
        {"name": "Flying", "template": "Effects/Shots/ArrowStreak", "MeshRenderer": shown("Arrow"), "ArrowFly": {"trail": "."}}]})
    events |= {"arrowBullet": "Rest/Flying", "gunMainMesh": "Body"}


@fits("RocketLauncher")
def rocket_launcher(parts, events, side):
    parts.append({"name": "Launch", "template": "Effects/Shots/RocketLaunch", "position": muzzle_of(parts)})
    events["effRocketLaunch"] = "Launch"


@fits("ChainSaw")
def chain_saw(parts, events, side):
    spin = {"property": "Rotation", "from": [90, 0, 0, 0], "to": [90, 360, 0, 0], "duration": 0.9, "style": "Loop", "isScaled": True}
    parts.append({"name": "Axle", "position": [0, 0.062, 0.19], "children": [
        {"name": "Blade", "active": False, "SawBulletAnimation": {}, "children": [
            {"name": "Disc", "rotation": [90, 0, 0], "MeshRenderer": shown("SawBlade"), "TweenComponent": spin}]}]})
    events["sawBullet"] = "Axle/Blade"

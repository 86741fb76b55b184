#!/usr/bin/env python3
"""Writes all that lies here, and the tables in Config/Drone/: the three drones that a player can carry, the
UAVs and the tiny drone of gun skins, their missiles, effects and sounds, and the button of the HUD."""
import json
import math
import sys

sys.path.insert(0, "../Sounds")
import make_sounds as sound  # noqa: E402

HERE = "Drones/"


def write(name, data):
    with open(name + ".json", "w") as file:
        print(json.dumps(data, indent=1), file=file)


def node(name, *children, **more):
    return {"name": name, **more, **({"children": list(children)} if children else {})}


# ---- Tables

# The id of its name, whose story is the next text; its shot; seconds between two; the gun's range; percent of
# damage on top of the player's gun at level 1; seconds of fight and of rest; its wind wall: percent of the hits,
# factor on their damage, seconds between two.
# A UAV of a skin has the Watchdog's first level, and its text says what share of the gun's damage it does: keep that 0.
DRONES = {
    "Watchdog": dict(text=7601, kind=7607, shot=0, delay=0.45, reach=22, damage=0, fight=15, rest=30, price=600000, wall="10:4:25"),
    "Mastiff": dict(text=7603, kind=7608, shot=2, delay=1.2, reach=17, damage=10, fight=14, rest=32, price=900000, wall="25:4:25"),
    "Hornet": dict(text=7605, kind=7609, shot=0, delay=3, reach=40, damage=-25, fight=12, rest=40, price=1400000, wall="30:6:25"),
}
LEVELS = 80  # those of the guns, which drones share
MOST = {"damage": 60, "rest": 45, "fight": 30}  # a full bar in the shop; that of the rest is full when there is none


def at_level(row, level):
    """Damage, rest and fight."""
    return row["damage"] + 0.5 * (level - 1), row["rest"] - level // 8, row["fight"] + level // 8


def bars(row, level):
    """What there is, what the next level adds, and what is open beyond, as ConfigUpgradeDrone's progressShow."""
    def lengths(level):
        damage, rest, fight = at_level(row, level)
        return [int(100 * part) for part in ((100 + damage) / (100 + MOST["damage"]), 1 - rest / MOST["rest"], fight / MOST["fight"])]
    return ";".join(f"{now}:{then - now}:{100 - then}" for now, then in zip(lengths(level), lengths(min(level + 1, LEVELS))))


def table(name, columns, rows):
    with open(f"../Config/Drone/{name}.txt", "w") as file:
        for row in [columns.split(), *rows]:
            print(*row, sep="\t", file=file)


def make_tables():
    drones = [(number, name, row) for number, (name, row) in enumerate(DRONES.items(), 1)]
    table("ConfigDrone_1.2", "idItem idName idNameSub subNameColorHex idDes picName shotType price priceType "
          "priceSale priceUnlock priceTypeUnlock normalPart specialType specialPart",
          [[number, row["text"], row["kind"], "FFB21F", row["text"] + 1, name, row["shot"], row["price"], 2, 0,
            row["price"] // 2500, 1, 10 * number, 0, 0] for number, name, row in drones])
    table("ConfigDroneSkin_1.1", "picName index indexInShop nameID hintID detailID skill",
          [[name, 0, 0, row["text"], 0, "", "windWall:" + row["wall"]] for _, name, row in drones])
    table("ConfigDroneData_482", "droneId battlePrefabPath", [[number, HERE + name] for number, name, _ in drones])
    table("ConfigUpgradeDrone_1.2", "idItem level damage dameTaken idleTime moveTime bulletsPerMove clipSize "
          "deplayPerShot moveSpeed RadaRange AttackRange progressShow price normalPart specialType specialPart "
          "delayTime deployTime",
          [[number, level, at_level(row, level)[0], 0, 0.2, 0.5, 0, 0, row["delay"], 5, row["reach"] + 3,
            row["reach"], bars(row, level), 5000 * number * level, level, 0, 0, *at_level(row, level)[1:]]
           for number, _, row in drones for level in range(1, LEVELS + 1)])
    table("ConfigUpgradeDroneLoopInfi_1.2", "idItem price normalPart specialType specialPart damage delayTime "
          "deployTime param3 param4 AmmoGainOH100",
          [[number, 5000 * number, 1, 0, 0, 0.5, 0, 0, 0, 0, 0] for number, _, _ in drones])


# ---- Bodies

DARK = {"color": "#2b2f34", "stuff": "metal"}
STEEL = {"color": "#8d949b", "stuff": "metal"}
ALONG = [90, 0, 0]  # lays a cylinder forward


def paint(color):
    return {"color": color, "stuff": "paint", "dirt": 0.25, "dirtColor": "#2a2622", "dirtSize": 0.08, "glow": 0.04}


def lamp(color):
    return {"color": color, "stuff": "light", "glow": 1}


SIGNAL = {"color": "#ffffff", "stuff": "cloth", "glow": 0.7}  # takes the colour that the drone gives it


def mesh(name, shapes):
    write(name + ".mesh", {"shapes": shapes})


def shown(name, model, material="Materials/Surface", *children, **more):
    return node(name, *children, MeshRenderer={"mesh": HERE + model, "materials": [material]}, **more)


def duct(x, z, radius, look):
    """A guarded rotor on an arm, with its twin on the other side."""
    ring = [[radius, -0.02], [radius + 0.018, -0.025], [radius + 0.022, 0.025], [radius, 0.03], [radius, -0.02]]
    return {"mirror": True, "group": [
        {"lathe": ring, "segments": 20, "at": [x, 0.04, z], **look},
        {"cylinder": [0.026, 0.06], "bevel": 0.005, "at": [x, 0.02, z], **DARK},
        {"tube": [[0.05, 0, z * 0.4, 0.02], [x, 0, z, 0.014]], **DARK}]}


def rotors(places, radius):
    return [shown("Rotor", "Rotor", position=[side * x, 0.055, z], scale=radius * 0.95,
                  RotationController={"speedX": 0, "speedY": side * 1930, "speedZ": 0})
            for x, z in places for side in (-1, 1)]


QUAD, TWIN, WIDE = [(0.24, 0.17), (0.24, -0.19)], [(0.34, -0.02)], [(0.3, 0.27), (0.3, -0.29)]
SPINES = [0.1, -0.12]


def make_meshes():
    mesh("Rotor", [{"box": [2, 0.03, 0.16], "turn": [12, turn, 0], "color": "#1b1d20", "stuff": "plastic"}
                   for turn in (0, 60, 120)])
    white, orange = paint("#c9ced2"), paint("#e07a1c")
    mesh("WatchdogBody", [
        {"box": [0.19, 0.11, 0.34], "bevel": 0.035, **white},
        {"box": [0.07, 0.02, 0.28], "bevel": 0.006, "at": [0, 0.058, 0], **orange},
        {"box": [0.14, 0.06, 0.1], "bevel": 0.015, "at": [0, -0.005, -0.16], **DARK},
        {"cylinder": [0.036, 0.04], "turn": ALONG, "at": [0, 0.005, 0.17], **DARK},
        {"sphere": 0.026, "at": [0, 0.005, 0.185], **lamp("#58d0ff")},
        {"box": [0.03, 0.014, 0.01], "at": [0.038, 0, -0.212], "mirror": True, **lamp("#58d0ff")},
        {"cylinder": [0.003, 0.14], "at": [0.05, 0.11, -0.13], "turn": [-15, 0, 0], **DARK},
        {"cylinder": [0.04, 0.05], "at": [0, -0.07, 0.04], **DARK},
        *[duct(x, z, 0.11, orange) for x, z in QUAD]])
    mesh("Rifle", [
        {"box": [0.06, 0.065, 0.17], "bevel": 0.01, **STEEL},
        {"cylinder": [0.045, 0.035], "turn": [0, 0, 90], "at": [0.045, 0, -0.02], **DARK},
        {"cylinder": [0.011, 0.22], "turn": ALONG, "at": [0, 0, 0.18], **DARK},
        {"cylinder": [0.018, 0.045], "turn": ALONG, "at": [0, 0, 0.28], **STEEL}])
    olive, yellow = paint("#76834e"), paint("#e8bc2c")
    mesh("MastiffBody", [
        {"box": [0.27, 0.17, 0.38], "bevel": 0.04, **olive},
        {"box": [0.3, 0.13, 0.04], "bevel": 0.015, "at": [0, 0.02, 0.19], "turn": [-18, 0, 0], **DARK},
        {"box": [0.18, 0.02, 0.02], "at": [0, 0.03, 0.21], **lamp("#ffb030")},
        {"box": [0.025, 0.1, 0.012], "at": [-0.075, 0.01, -0.19], "repeat": {"count": 4, "at": [0.05, 0, 0]}, **yellow},
        {"box": [0.16, 0.014, 0.012], "at": [0, -0.058, -0.18], **lamp("#ffb030")},
        {"box": [0.015, 0.13, 0.14], "bevel": 0.005, "at": [0.1, 0.12, -0.13], "turn": [0, 0, -18], "mirror": True, **olive},
        {"cylinder": [0.06, 0.05], "at": [0, -0.1, 0.04], **DARK},
        *[duct(x, z, 0.17, yellow) for x, z in TWIN]])
    mesh("Scattergun", [
        {"box": [0.11, 0.08, 0.18], "bevel": 0.014, **DARK},
        {"cylinder": [0.06, 0.09], "turn": ALONG, "at": [0, -0.04, -0.02], "bevel": 0.01, **STEEL},
        {"cylinder": [0.022, 0.22], "turn": ALONG, "at": [0.025, 0, 0.18], "mirror": True, **STEEL}])
    grey = paint("#6f7885")
    mesh("HornetBody", [
        {"sphere": [0.1, 0.085, 0.12], "at": [0, 0, 0.3], **grey},
        {"sphere": 0.032, "at": [0.05, 0.02, 0.385], "mirror": True, **SIGNAL},
        {"sphere": [0.125, 0.105, 0.13], "at": [0, 0, 0.1], "repeat": {"count": 2, "at": [0, 0, -0.22]}, **grey},
        {"cylinder": [0.088, 0.025], "turn": ALONG, "at": [0, 0, 0.21], **SIGNAL},
        {"cylinder": [0.092, 0.025], "turn": ALONG, "at": [0, 0, -0.01], **SIGNAL},
        {"cylinder": [0.085, 0.025], "turn": ALONG, "at": [0, 0, -0.235], **SIGNAL},
        {"cylinder": [0.02, 0.22, 0.08], "turn": ALONG, "at": [0, 0, -0.35], **grey},
        *[duct(x, z, 0.1, grey) for x, z in WIDE]])
    mesh("Pods", [{"at": [0, 0, z], "mirror": True, "group": [
        {"box": [0.13, 0.07, 0.16], "bevel": 0.012, "at": [0.16, -0.05, 0], **DARK},
        *[{"sphere": [0.04, 0.02, 0.02], "at": [0.225, -0.05, shift], **paint("#d8402a")}
          for shift in (-0.05, 0, 0.05)]]} for z in SPINES])
    mesh("Missile", [
        {"cylinder": [0.02, 0.15], "turn": ALONG, **white},
        {"cylinder": [0.02, 0.06, 0.002], "turn": ALONG, "at": [0, 0, 0.105], **paint("#d8402a")},
        *[{"box": [0.08, 0.004, 0.04], "turn": [0, 0, turn], "at": [0, 0, -0.06], **DARK} for turn in (0, 90)]])
    mesh("ScoutBody", [
        {"sphere": [0.085, 0.07, 0.3], **white},
        {"sphere": [0.045, 0.03, 0.09], "at": [0, 0.05, 0.1], "color": "#14202c", "stuff": "glass"},
        {"box": [0.34, 0.014, 0.13], "bevel": 0.005, "at": [0.2, 0, -0.08], "turn": [0, 24, 0], "mirror": True, **white},
        {"box": [0.012, 0.1, 0.11], "bevel": 0.004, "at": [0.355, 0.03, -0.15], "mirror": True, **paint("#d8402a")},
        {"cylinder": [0.04, 0.08], "turn": ALONG, "at": [0, 0, -0.28], **DARK},
        {"sphere": 0.03, "at": [0, 0, -0.315], **lamp("#58d0ff")}])


# ---- Effects

FADE = [[0, "#ffffffff"], [1, "#ffffff00"]]
FIRE, SMOKE = ("#ffd070", "#ff6a20"), ("#9a968e60", "#5c5a5860")


def particles(name, material, colors, *children, position=(0, 0, 0), **values):
    material = material if "/" in material else "Materials/" + material
    return node(name, *children, position=position, ParticleSystem={
        "shape": "Sphere", "shapeScale": [0.02] * 3, "rotation": [0, 6.3], "color": colors[0], "color2": colors[1],
        "colorOverLife": FADE, "materials": [material], **values})


def once(count, by_itself=True):
    return {"playsOnEnable": by_itself, "loops": False, "duration": 0.05, "rate": 0,
            "bursts": [{"time": 0, "count": count}]}


def blast(size, by_itself=True):
    return particles(
        "Blast", "Fire", FIRE,
        particles("Sparks", "Glow", FIRE, **once(14, by_itself), lifetime=[0.2, 0.5], speed=[3 * size, 7 * size],
                  size=[0.04, 0.09], gravity=0.6),
        particles("Smoke", "Mist", SMOKE, **once(3, by_itself), lifetime=[0.5, 0.8], speed=[0.3, size],
                  size=[size, 1.4 * size]),
        **once(6, by_itself), lifetime=[0.18, 0.35], speed=[size, 2.5 * size], size=[0.7 * size, 1.3 * size])


def streak(color, time, width):
    return {"time": time, "width": width, "widthCurve": [[0, 1], [1, 0.2]],
            "gradient": [[0, color], [1, color[:7] + "00"]], "materials": ["Materials/Glow"]}


def make_effects():
    write("../Effects/FX_CaterpillarDroneExplosion.template",
          {"DestroyThisTimed": {"destroyTime": 0.9}, "children": [blast(0.55)]})
    write("FX_UAV_BulletHit.template", {"DestroyThisTimed": {"destroyTime": 0.9}, "children": [blast(0.25)]})
    write("Missile.template", {"CaterpillarBullet": {"fx": "Flame"}, "children": [
        shown("Body", "Missile"),
        node("Flame", particles("Jet", "Glow", FIRE, rate=40, lifetime=0.08, speed=0, size=[0.14, 0.2]),
             active=False, position=[0, 0, -0.1], TrailRenderer=streak("#ffc080d0", 0.3, 0.08))]})
    write("Eff_Drone.template", {
        "Eff_Drone": {"speedDrone": 16, "root": "Root", "trail": "Root", "heightY": 0.8, "curve": [[0, 1], [1, 1]],
                      "curveY": [[0, 0], [0.5, 1], [1, 0]]},
        "children": [node("Root", shown("Body", "ScoutBody", scale=0.5), TrailRenderer=streak("#58d0ffc0", 0.25, 0.1))]})
    write("Signal.material", {"shader": "Signal Surface"})
    write("SignalGlow.material", {"shader": "Signal Light", "values": {"_MainTex": "Textures/Glow"}})


# ---- Drones

# Their triggers are met by no shot, and mind scenery alone unless they say more.
UNSEEN = "Ignore Rays"
SCENERY = 1 << 11 | 1 << 14 | 1 << 25
ZOMBIES = 1 << 12  # and what they throw


def trigger(radius, minds):
    return {"isTrigger": True, "radius": radius, "overlookedLayers": ~minds & 0xFFFFFFFF}


def smoke():
    return particles("Smoke", "Mist", SMOKE, position=[0, -0.1, 0], rate=14, inWorld=True, lifetime=[0.5, 0.9],
                     speed=[0.1, 0.3], size=[0.15, 0.3], wind=[0, 0.6, 0])


def gun(model, height, flash):
    """Its objects, and the fields that name them."""
    fire = particles("Flash", "Glow", FIRE, particles("Core", "Glow", FIRE, **once(2, False), lifetime=0.07, speed=0,
                                                      size=[flash, 1.4 * flash]),
                     **once(10, False), shape="Cone", shapeAngle=22, lifetime=[0.05, 0.09], speed=[3, 7],
                     size=[0.04, 0.08], stretch=0.04)
    return ([shown("Gun", model, "Materials/Surface", node("Muzzle", fire, position=[0, 0, 0.31]),
                   position=[0, height, 0.04])],
            {"gun": "Model/Gun", "gunOb": "Model/Gun/Muzzle", "flash": "Model/Gun/Muzzle/Flash"})


def battery():
    glow = particles("Glow", HERE + "SignalGlow", ("#ffffff90",) * 2, rate=8, lifetime=0.4, speed=0, size=0.7)
    launch = particles("Launch", "Mist", SMOKE, **once(10), inWorld=True, shapeScale=[0.3, 0.03, 0.15],
                       lifetime=[0.4, 0.8], speed=[0.4, 1.2], size=[0.2, 0.35])
    spines = [node(f"Spine {i}", position=[0, -0.05, z]) for i, z in enumerate(SPINES)]
    return ([shown("Pods", "Pods"), glow, {**launch, "active": False}, *spines, *rotors(WIDE, 0.1)],
            {"trailOb": "Model/Pods", "spines": ["Model/" + spine["name"] for spine in spines],
             "bulletPrefab": f"@{HERE}Missile", "shotFxs": ["Model/Launch"], "glowMat": HERE + "SignalGlow",
             "AnimController": "Model"})


def drone(kind, body, arms, shot, *more):
    parts, fields = arms
    is_caterpillar = "spines" in fields
    model = shown("Model", body, HERE + "Signal" if is_caterpillar else "Materials/Surface", *parts, *more,
                  **({"Animator": {"controller": HERE + "Hornet"}} if is_caterpillar else {}))
    return {"layer": UNSEEN, "Body": {"isKinematic": True, "usesGravity": False},
            kind: {"smoke": "Smoke", "meshes": ["Model"], "shotSound": HERE + shot, "deploySound": HERE + "Deploy",
                   **fields},
            "children": [model, smoke()]}


def patrolling(name, template):
    write(name + ".template", {**template, "SphereCollider": trigger(0.3, SCENERY)})


def uav(name, kind, template):
    def zone(title, radius, minds, z=0):
        return node(title, layer=UNSEEN, position=[0, 0, z], SphereCollider=trigger(radius, minds), ChildCollision={})

    def source(title, clip=None, **values):
        return node(title, SoundSource={**({"clip": HERE + clip} if clip else {}), **values})

    template[kind].update(stopzone="Stop", acc=4)
    template["UAVExplosion"] = {
        "bullet": "Bullet", "trail": "Bullet/Jet", "mesh": "Model", "eyeFlares": ["Model/Eye"],
        "childCollider": "Touch", "childColliderRada": "Radar", "idleSpeed": 0.06, "accelerationSpeed": 1.3,
        "audioSrc1": "Near", "audioSrc2": "Far", "audioExplosion": "Bang", "explosionClips": ["Sounds/Explosion"],
        "explFx": "Blast", "shakeAmplitudeCurve": [[0, 1], [1, 0]], "shakeAmplitudePosition": [0.04, 0.04, 0],
        "shakeAmplitudeRotation": [0, 0, 0.8], "shakeFrequency": 18, "shakeDuration": 0.4,
        "curveOffsetY": [[0, 0], [0.5, 1], [1, 0]], "offsetYMul": 6}
    template["children"][0]["children"].append(
        particles("Eye", "Glow", ("#58d0ff",) * 2, position=[0, 0, 0.3], rate=8, lifetime=0.3, speed=0, size=0.2))
    jet = particles("Jet", "Fire", FIRE, position=[0, 0, -0.35], inWorld=True, rate=70, lifetime=[0.15, 0.3],
                    speed=0.2, size=[0.2, 0.35])
    template["children"] += [
        node("Bullet", {**jet, "active": False}, TrailRenderer=streak("#58d0ff70", 0.3, 0.1)),
        zone("Touch", 0.12, SCENERY | ZOMBIES), zone("Radar", 3, ZOMBIES),
        zone("Stop", 0.5, SCENERY | ZOMBIES, z=1.2), blast(1.8, by_itself=False),
        source("Near", "Dive"), source("Far", "DiveFar"), source("Bang")]
    write(name + ".template", template)


def make_drones():
    patrolling("Watchdog", drone("NormalDrone", "WatchdogBody", gun("Rifle", -0.12, 0.25), "Shot", *rotors(QUAD, 0.11)))
    patrolling("Mastiff", drone("NormalDrone", "MastiffBody", gun("Scattergun", -0.16, 0.45), "Scatter",
                                *rotors(TWIN, 0.17)))
    patrolling("Hornet", drone("CaterpillarDrone", "HornetBody", battery(), "Volley"))
    for name, kind, body, arms, shot in (
            ("UAV_Normal", "UAVFireScoutNormal", "ScoutBody", gun("Rifle", -0.1, 0.25), "Shot"),
            ("UAV_Caterpillar", "UAVFireScoutCaterpillar", "HornetBody", battery(), "Volley")):
        uav(name, kind, drone(kind, body, arms, shot))
    write("Hornet.animator", {"folder": HERE, "states": {"Idle": "HornetIdle", "Shoot": "HornetShoot"}})
    closed, opened = [1, 1, 1], [1.35, 1, 1]
    write("HornetIdle.clip", {"length": 1, "wrap": "Loop", "curves": {"Pods": {"scale": [[0, closed], [1, closed]]}}})
    write("HornetShoot.clip", {"length": 3, "smooth": True,
                               "curves": {"Pods": {"scale": [[0, closed], [1, opened], [2, opened], [3, closed]]}}})


def make_button():
    def picture(name, atlas, sprite, size, **more):
        return node(name, Box={"anchor": "Stretch", "extraSize": [size, size]},
                    AtlasImage={"atlas": atlas, "spriteName": sprite, "takesTouches": False, **more})

    edge = {"line": "#15120E", "width": 4}
    write("Icons.atlas", {"canvas": [100, 100], "scale": 1.28, "drawings": {"drone": [
        {"path": "M24 24 L76 76 M76 24 L24 76", "line": "#C9CED2", "width": 9},
        *[{"circle": [x, y, 16], "fill": "#2B2F34", "line": "#FFB21F", "width": 6} for x in (24, 76) for y in (24, 76)],
        {"box": [37, 31, 26, 38, 8], "fill": ["#FFFFFF", "#AAB2B9"], **edge},
        {"circle": [50, 42, 5], "fill": "#2AA8E8"}]}})
    write("DroneButton.template", {
        "Box": {"anchor": "BottomLeft", "anchoredPosition": [570, 138], "extraSize": [124, 124]},
        "KeyedButton": {"key": "E", "place": [588, 56]},
        "AtlasImage": {"atlas": "UAtlas/AtlasBattle", "spriteName": "hud_plate"},
        "Button": {"colors": {"pressed": "#8C8C8C", "disabled": "#FFFFFF59"},
                   "clicked": [{"object": "/", "call": "Deploy"}]},
        "DroneButton": {"button": "/", "ring": "Ring"},
        "children": [picture("Ring", "UAtlas/AtlasBattle", "hud_ring", 0, kind="Filled", fillWay="Clockwise"),
                     picture("Icon", HERE + "Icons", "drone", -52)]})


def make_sounds():
    def save(name, samples, peak, **more):
        sound.save("../" + HERE + name, samples, peak, **more)

    def rotor(seconds, frequency):
        blades = sound.darker(sound.tone(seconds, frequency, sound.buzz), 1600)
        return sound.together(blades, sound.louder(sound.resonance(sound.noise(seconds, 3), 1400, 0.8), 0.7))

    def rocket(seed):
        return sound.faded(sound.resonance(sound.noise(0.7, seed), lambda t: 2600 - 2400 * t, 0.6), 0.16, rise=0.02)

    save("Shot", sound.shot(901, 0.3, 170, 3200, 0.05), 0.4)
    save("Scatter", sound.shot(905, 0.6, 85, 1500, 0.1), 0.55)
    save("Volley", sound.together(rocket(1), (0.08, rocket(2)), (0.15, rocket(3))), 0.5)
    save("Deploy", sound.shaped(rotor(1.6, lambda t: 150 + 110 * math.sin(t * 1.5)),
                                lambda place: math.sin(math.pi * place) ** 2), 0.4)
    dive = sound.endless(rotor(1.2, 340), 0.2)
    save("Dive", dive, 0.4, soft_end=False)
    save("DiveFar", sound.darker(dive, 400), 0.2, soft_end=False)


make_tables()
make_meshes()
make_effects()
make_drones()
make_button()
make_sounds()

"""The guns with a way of firing of their own: rows, meshes, models, clips and effects.

make_tables.py takes `ROWS`; make_guns.py calls `make` with itself, for its tools.
"""
import json
import pathlib

CONTENT = pathlib.Path(__file__).resolve().parents[1]
FLAME, BEAM, SPRAY, VULCAN, BEE = 8, 14, 16, 17, 18

# As in make_tables.py. `loops`: it fires without a pause, and has clips for that. They all bring their own flash.
ROWS = [row | dict(flash="none", hold=1) for row in (
    dict(id=5, name="FlameThrower", kind=FLAME, clip=80, shot=90, reload=3000, spread=12, crit=3, power=1.15,
         mission=16, cash=240000, sound=3050, text=64020),        # short, and leaves them burning
    dict(id=23, name="BrokenThor", kind=BEAM, clip=40, shot=100, reload=2000, spread=10, crit=5, power=1.3, bullets=4,
         cast=0.12, mission=36, cash=580000, sound=280, text=64022, loops=1),  # four seconds of heat in place of a clip
    dict(id=24, name="SmokingHorizon", kind=SPRAY, clip=24, shot=250, reload=2600, spread=20, crit=5, power=1.3, pierce=3,
         cast=0.2, mission=41, cash=620000, lands=11, sound=3050, text=64024, loops=1),  # a fan of seven rays, five times as strong while its barrel spins
    dict(id=26, name="Vulcan", kind=VULCAN, clip=90, shot=80, reload=3600, spread=18, crit=5, power=1.35, pierce=3,
         mission=47, cash=700000, sound=3002, text=64026, loops=1),  # holds what it hits
    dict(id=27, name="Bee", kind=BEE, clip=8, shot=800, reload=2600, spread=14, crit=5, power=1.0, bullets=5, angle=4,
         lands=3, mission=50, cash=760000, sound=3003, text=64028))]          # each bee adds twice the pellets' damage

OWN_SOUNDS = ("BrokenThor", "SmokingHorizon", "Vulcan", "Bee")  # their models play all of them

# As in make_guns.py.
HELD = {
    "FlameThrower": dict(left=((0, -0.022, 0.2), (0, 0, 5)), shot=(0.16, 0.008, -0.3), reload=3, muzzle=(0, 0.036, 0.56),
                         changes=("Tank", "FlameThrowerTank", (0, -0.05, 0.07), (-0.04, -0.1, 0))),
    "BrokenThor": dict(left=((0, -0.03, 0.14), (0, 0, 8)), shot=(0.3, 0.02, -0.5), reload=2, muzzle=(0, 0.04, 0.47)),
    "SmokingHorizon": dict(left=((0, -0.03, 0.15), (0, 0, 8)), shot=(0.3, 0.015, -0.3), reload=2.6, muzzle=(0, 0.04, 0.47),
                           changes=("Tank", "SmokingHorizonTank", (-0.06, 0.05, 0.06), (-0.08, -0.04, 0))),
    "Vulcan": dict(hold=(0.01, -0.03, 0.02), left=((-0.005, -0.05, 0.16), (0, 0, 0)), shot=(0.3, 0.015, -0.5), reload=3.6,
                   muzzle=(0, 0.04, 0.6), changes=("Drum", "VulcanDrum", (-0.075, 0, 0.04), (-0.08, -0.06, 0))),
    "Bee": dict(left=((0, -0.022, 0.2), (0, 0, 5)), shot=(0.5, 0.075, -6), reload=2.6, muzzle=(0, 0.03, 0.44),
                changes=("Hive", "BeeHive", (0, -0.045, 0.07), (0, -0.11, 0))),
}


def write(path, data):
    """Each member on a line, and each entry of a list of parts."""
    def member(name, value):
        if name in ("children", "shapes"):
            return f'    "{name}": [\n' + ",\n".join("        " + json.dumps(one) for one in value) + "\n    ]"
        return f'    "{name}": {json.dumps(value)}'
    file = CONTENT / f"{path}.json"
    file.parent.mkdir(parents=True, exist_ok=True)
    file.write_text("{\n" + ",\n".join(member(*each) for each in data.items()) + "\n}\n")


# --- Meshes: drawn from the side, x forward -----------------------------------------------------------------

DARK, STEEL, BRASS, RUBBER = "#25282c", "#9aa0a6", "#b58a3a", "#1b1d20"
ALONG_Z = [0, -90, 0]


def pipe(radius, start, end, y, color, z=0, stuff="metal", **more):
    return {"cylinder": [radius, round(end - start, 4)], "bevel": round(min(radius, end - start) / 6, 4),
            "at": [round((start + end) / 2, 4), y, z], "turn": [0, 0, 90], "segments": 14, "color": color, "stuff": stuff} | more


def lamp(radius, start, end, y, color, z=0):
    return pipe(radius, start, end, y, color, z, "light", dirt=0, glow=0.7)


def rings(radius, start, count, step, y, color):
    return pipe(radius, start, start + step * 0.45, y, color, repeat={"count": count, "at": [step, 0, 0]})


def around(count, y, *shapes):
    return {"at": [0, y, 0], "group": [{"turn": [i * 360 / count, 0, 0], "group": list(shapes)} for i in range(count)]}


def slab(outline, depth, **more):
    return {"extrude": outline, "depth": depth, "bevel": round(depth / 6, 4)} | more


def hose(*points):
    return {"tube": [[*point, 0.007] for point in points], "segments": 8, "color": RUBBER, "stuff": "rubber"}


GRIP = [slab([[-0.085, 0], [-0.03, 0], [-0.05, -0.1], [-0.1, -0.098]], 0.034, color=RUBBER, stuff="rubber"),
        {"tube": [[-0.02, 0, 0, 0.004], [-0.012, -0.034, 0, 0.004], [0.03, -0.034, 0, 0.004], [0.04, -0.005, 0, 0.004]],
         "segments": 6, "color": DARK}]


def receiver(front, top, depth):
    return [slab([[-0.19, 0], [-0.1, -0.012], [front - 0.03, -0.012], [front, 0.01], [front, top - 0.015], [front - 0.04, top],
                  [-0.13, top], [-0.19, top - 0.03]], depth),
            {"box": [0.008, 0.022, depth + 0.003], "at": [-0.11, top / 2, 0], "color": DARK, "repeat": {"count": 5, "at": [0.016, 0, 0]}},
            *GRIP]


def mesh(name, color, shapes, turn=ALONG_Z):
    write(f"Meshes/Weapons/{name}.mesh", {"color": color, "stuff": "paint", "smoothness": 0.55, "dirt": 0.3, "dirtSize": 0.05,
                                         "dirtColor": "#2c2a28", "shapes": [{"turn": turn, "group": [one]} for one in shapes]})


def meshes():
    still = [0, 0, 0]
    mesh("FlameThrower", "#59603a", receiver(0.14, 0.066, 0.05) + [
        pipe(0.016, 0.12, 0.5, 0.036, STEEL), pipe(0.024, 0.15, 0.28, 0.02, "#4a2c18", stuff="wood"),
        rings(0.028, 0.3, 6, 0.022, 0.036, DARK), pipe(0.034, 0.44, 0.55, 0.036, "#3a3230", stuff="rust"),
        pipe(0.036, 0.52, 0.535, 0.036, BRASS), pipe(0.006, 0.3, 0.57, -0.004, BRASS),
        hose((-0.1, 0.06, 0.02), (0, 0.1, 0.035), (0.18, 0.08, 0.035), (0.3, 0.045, 0.02)),
        {"cylinder": [0.02, 0.007], "at": [-0.03, 0.078, 0], "segments": 8, "color": "#a82a1c"}])
    mesh("FlameThrowerTank", "#a82a1c", [{"capsule": [0.036, 0.15], "turn": [90, 0, 0], "segments": 14},
                                         {"cylinder": [0.0375, 0.02], "turn": [90, 0, 0], "segments": 14, "color": "#e0b020"}])
    mesh("BrokenThor", "#3b4658", receiver(0.17, 0.085, 0.07) + [
        lamp(0.02, 0.16, 0.4, 0.04, "#6ab8ff"), rings(0.042, 0.19, 5, 0.032, 0.04, "#b8642a"),
        around(3, 0.04, slab([[0.15, 0.03], [0.2, 0.048], [0.38, 0.048], [0.47, 0.022], [0.4, 0.066], [0.18, 0.066]], 0.014,
                             color=STEEL, stuff="metal")),
        {"sphere": 0.022, "at": [0.41, 0.04, 0], "color": "#d8f0ff", "stuff": "light", "dirt": 0},
        pipe(0.03, -0.06, -0.035, 0.112, DARK), hose((-0.14, 0.06, 0.035), (-0.02, 0.07, 0.055), (0.16, 0.04, 0.04))])
    mesh("SmokingHorizon", "#7c2f1c", receiver(0.2, 0.08, 0.066) + [
        pipe(0.046, 0.19, 0.25, 0.04, DARK), pipe(0.03, -0.06, -0.035, 0.108, DARK),
        hose((-0.12, 0.05, 0.033), (-0.06, 0.06, 0.065), (-0.01, 0.05, 0.06))])
    mesh("SmokingHorizonTank", "#d8781e", [lamp(0.022, -0.05, 0.05, 0, "#ff8a20"), pipe(0.027, -0.07, -0.045, 0, BRASS),
                                           pipe(0.027, 0.045, 0.07, 0, BRASS)])
    mesh("SmokingHorizonBarrel", STEEL, [
        pipe(0.03, 0.25, 0.4, 0, DARK), rings(0.04, 0.26, 4, 0.028, 0, BRASS),
        {"box": [0.07, 0.036, 0.17], "bevel": 0.01, "at": [0.41, 0, 0], "color": "#4a4442", "stuff": "metal"},
        *[pipe(0.011, 0.43, 0.47, 0, BRASS, z) for z in (-0.064, -0.032, 0, 0.032, 0.064)],
        {"box": [0.012, 0.038, 0.12], "at": [0.4, 0, 0], "color": "#ff7a20", "stuff": "light", "glow": 0.6}], still)
    mesh("Vulcan", "#3c3634", receiver(0.2, 0.1, 0.09) + [
        pipe(0.058, 0.17, 0.25, 0.04, DARK), lamp(0.06, 0.2, 0.212, 0.04, "#ff5a1e"),
        {"box": [0.2, 0.008, 0.094], "at": [0.04, 0.07, 0], "color": "#ff5a1e", "stuff": "light", "glow": 0.5},
        hose((-0.08, 0.095, 0), (-0.05, 0.135, 0), (0.08, 0.135, 0), (0.12, 0.095, 0))])
    mesh("VulcanBarrels", DARK, [around(6, 0, pipe(0.011, 0.24, 0.6, 0.032, "#5a5e64")), lamp(0.016, 0.24, 0.55, 0, "#ff5a1e"),
                                 *[pipe(0.048, x, x + 0.02, 0, BRASS) for x in (0.33, 0.44, 0.55)]])
    mesh("VulcanDrum", "#5a2a1c", [pipe(0.05, -0.06, 0.06, 0, "#5a2a1c", stuff="paint"), rings(0.053, -0.05, 3, 0.04, 0, DARK)])
    mesh("Bee", "#d8a018", receiver(0.26, 0.06, 0.062) + [
        {"box": [0.028, 0.074, 0.065], "bevel": 0.01, "at": [0.06, 0.024, 0], "color": RUBBER, "repeat": {"count": 3, "at": [0.06, 0, 0]}},
        *[pipe(0.017, 0.25, 0.44, 0.03, DARK, z) for z in (-0.017, 0.017)],
        pipe(0.04, 0.37, 0.4, 0.03, BRASS, segments=6),
        {"box": [0.3, 0.008, 0.016], "bevel": 0.002, "at": [0.1, 0.064, 0], "color": STEEL, "stuff": "metal"}])
    mesh("BeeHive", "#c07a14", [{"cylinder": [0.036, 0.07], "bevel": 0.006, "segments": 6},
                                {"cylinder": [0.038, 0.012], "segments": 6, "color": "#ffc840", "stuff": "light", "glow": 0.5}])
    mesh("BeeBullet", "#f0b818", [
        {"sphere": [0.042, 0.026, 0.026], "at": [-0.035, 0, 0]}, rings(0.0255, -0.055, 2, 0.024, 0, RUBBER),
        {"sphere": 0.021, "at": [0.015, 0.003, 0], "color": DARK}, {"sphere": 0.016, "at": [0.044, 0.002, 0]},
        pipe(0.003, -0.1, -0.07, 0, STEEL),
        *[{"sphere": [0.036, 0.002, 0.015], "at": [-0.005, 0.03, side * 0.03], "turn": [side * -20, side * 40, 0], "color": "#cfe8f4",
           "stuff": "glass"} for side in (-1, 1)]])
    write("Meshes/Weapons/Dial.mesh", {"color": "#ffffff", "shapes": [{"box": [0.062, 0.062, 0.0005], "picture": True}]})


# --- Effects ------------------------------------------------------------------------------------------------

FADES = [[0, "#ffffffff"], [0.4, "#ffffffc0"], [1, "#ffffff00"]]
COOLS = [[0, "#ffffff60"], [0.15, "#ffffffff"], [0.6, "#ff9060c0"], [1, "#80201000"]]
FIRE, SPARK, BOLT, HONEY = ("#ffc040", "#ff5a14"), ("#fff0b0", "#ff8a30"), ("#e0f4ff", "#58a8ff"), ("#fff080", "#ffb010")
SOOT, DUST = ("#30282470", "#18141290"), ("#a8a49c90", "#78746c90")
CALM = [[0, 1], [1, 0]]


def particles(name, colors, material="Glow", place=None, children=None, **fields):
    system = dict(shape="Point", speed=0, color=colors[0], color2=colors[1], colorOverLife=FADES, castsShadows=False,
                  materials=["Materials/" + material]) | fields
    return {"name": name} | (place or {}) | {"ParticleSystem": system} | ({"children": children} if children else {})


def burst(name, colors, count, material="Glow", **fields):
    return particles(name, colors, material, **dict(loops=False, duration=0.1, rate=0, bursts=[{"time": 0, "count": count}],
                                                    inWorld=True) | fields)


def sparks(colors, count, fastest=6, **fields):
    return burst("Sparks", colors, count, shape="Sphere", shapeScale=[0.05] * 3, lifetime=[0.15, 0.4], speed=[2, fastest],
                 size=[0.02, 0.04], stretch=0.04, gravity=0.5, **fields)


def puffs(name, colors, count, size, material, **fields):
    return burst(name, colors, count, material, **dict(
        shape="Sphere", shapeScale=[size / 4] * 3, lifetime=[0.35, 0.7], speed=[size / 3, size * 1.5], size=[size * 0.7, size],
        rotation=[0, 6.28], gravity=-0.15, drag=2, sizeOverLife=[[0, 0.5], [1, 1.5]]) | fields)


def flash(colors, size, **fields):
    return burst("Flash", colors, 1, lifetime=0.1, size=size, **fields)


def flames(name, rate, size, /, **fields):
    return particles(name, FIRE, "Fire", **dict(rate=rate, shape="Sphere", shapeScale=[size / 3] * 3, lifetime=[0.3, 0.55],
                                                size=[size * 0.7, size], rotation=[0, 6.28], gravity=-0.35, inWorld=True,
                                                colorOverLife=COOLS) | fields)


def jet(name, angle, speed, rate, **fields):
    """Fire that leaves a nozzle."""
    return flames(name, rate, 1, **dict(shape="Cone", shapeAngle=angle, shapeScale=[0.01] * 3, speed=[speed * 0.85, speed],
                                        lifetime=[0.4, 0.6], gravity=-0.08, spin=[-3, 3], playsOnEnable=False,
                                        sizeOverLife=[[0, 0.06], [0.3, 0.55], [1, 1.4]]) | fields)


def tongue(**fields):
    """Closes the gap that a fast jet leaves at its nozzle."""
    return particles("Tongue", FIRE, "Fire", **dict(
        rate=80, shape="Cone", shapeAngle=3, shapeScale=[0.01] * 3, speed=[4, 5], lifetime=[0.2, 0.3], size=[0.2, 0.3], rotation=[0, 6.28],
        sizeOverLife=[[0, 0.25], [1, 1.3]], playsOnEnable=False) | fields)


def passing(path, seconds, *children):
    write(f"Effects/{path}.template", {"TimedReturn": {"lifetime": seconds}, "children": children})


def trigger(radius, *overlooked):
    return {"isTrigger": True, "radius": radius,
            "overlookedLayers": ["Bullet", "Player", "Bip", "RovivuPart", "Consumable", "NavMesh", *overlooked]}


def effects():
    write("Materials/Burning.material", {"shader": "Burning", "look": "Lit", "values": {
        "_Color": "#4a3a32", "_Dissolve": 0, "_NoiseColor": "#ff6a14", "_EmissionColor": "#200800"}})
    write("Textures/Petrified.texture", {"pattern": "Stone", "size": 128, "colors": [[0, "#2e2e32"], [1, "#8c8c94"]]})
    write("Textures/Dial.texture", {"pattern": "Spot", "size": 64,
                                    "colors": [[0, "#ffffff00"], [0.04, "#ffffff00"], [0.08, "#ffffffff"], [0.45, "#ffffffff"], [0.55, "#ffffff00"]]})
    for name, values in (("HeatDial", {"_ControlEngergy": 0, "_Color0": "#ffffff"}), ("TankDial", {"_ManualControl": 50, "_Color": "#ffa030"})):
        write(f"Materials/{name}.material", {"shader": name, "look": "Additive", "values": {"_MainTex": "Textures/Dial"} | values})

    write("Effects/EF_FlameOnRovivu.template", flames("Burning", 14, 0.7, speed=[0.1, 0.5]))
    write("Effects/EF_Flame.template", {
        "layer": "Bullet", "Body": {"isKinematic": True}, "CapsuleCollider": trigger(0.3, "Default") | {"height": 0.9, "axis": "Z"},
        "Flame": {"lifeTime": 0.25, "speed": 0.1, "_burnMat": "Materials/Burning", "_burnFX": "Effects/EF_FlameOnRovivu",
                  "_burningColor": "#ff6a14", "_burnEndColor": "#200800"},
        "children": [flames("Fire", 30, 0.9, startDelay=0.1, lifetime=[0.15, 0.25], inWorld=False, spin=[-4, 4])]})

    write("Effects/EF_BeamRay.template", {
        "LineRenderer": {"width": 0.2, "widthCurve": [[0, 0.12], [0.3, 0.4], [1, 0.5]], "castsShadows": False,
                         "materials": ["Materials/Bolt"]},
        "children": [particles("Glow", BOLT, rate=30, lifetime=0.07, size=[0.15, 0.35])]})
    write("Materials/Bolt.material", {"shader": "Light", "values": {"_MainTex": "Textures/Glow", "_Color": "#9cd0ff"}})

    passing("Bee/Behit", 0.5, flash(HONEY, 0.4), sparks(HONEY, 6))
    passing("Bee/MissileBehit", 1.2, flash(FIRE, 2.5), puffs("Fire", FIRE, 9, 1.6, "Fire", colorOverLife=COOLS),
            puffs("Smoke", SOOT, 5, 2, "Mist", lifetime=[0.7, 1.1]), sparks(HONEY, 30, 12))
    passing("Vulcan/Behit", 0.7, flash(SPARK, 0.4), sparks(SPARK, 5), puffs("Dust", DUST, 1, 0.4, "Mist"))
    passing("Vulcan/ZbBehit", 0.5, flash(FIRE, 0.45), sparks(SPARK, 5))
    passing("Vulcan/ZbBehitDead", 0.7, flash(FIRE, 1.2), sparks(SPARK, 18))
    passing("Vulcan/ZbBehitDeadBody", 1.5, flames("Embers", 14, 0.5, loops=False, duration=0.9))
    passing("Vulcan/ZbBeStone", 0.8, puffs("Dust", DUST, 4, 0.8, "Mist"))
    passing("SmokingHorizonKillRovivu", 0.9, flash(FIRE, 2), puffs("Fire", FIRE, 7, 1.1, "Fire", colorOverLife=COOLS, gravity=-0.8))
    passing("SmokingHorizonKillRovivuTrail", 1.8, flames("Fire", 16, 0.6, loops=False, duration=1.2))
    waits = dict(playsOnEnable=False)
    write("Effects/SmokingHorizonHit.template", {  # the ray itself is hidden in the muzzle's fire
        "LaserEffect": {"_laserMesh": ".", "_burnsFireFx": "Burns", "_enviromentHit": "OnWall", "_rovivuHit": "Flash"},
        "LineRenderer": {"enabled": False},
        "children": [flames("Burns", 5, 0.6, loops=False, duration=2, **waits), flash(FIRE, 0.9, **waits),
                     sparks(SPARK, 3, **waits) | {"name": "OnWall"}]})


def bee(tools):
    folder = "Guns/Bee/Bullet/"
    poses = {"Idle": (1, (0, 0.003, 0)), "RaiseUp": (0.5, (0, -0.015, 0)), "StartShoot": (0.5, (0, 0.012, -0.01)),
             "Shoot": (0.2, (0, -0.004, -0.012)), "Reload": (2, (-0.02, 0.04, 0)), "TookDown": (0.5, (0, -0.012, 0))}
    for name, (length, offset) in poses.items():
        keys = [[0, [0, 0, 0]], [length / 2, list(offset)], [length, [0, 0, 0]]]
        tools.write("Bee/Bullet/" + name, length, {"Bullet/Mesh": {"position": keys}}, "Loop" if name == "Idle" else "Once")
    triggers = ["Idle", "Shoot", "Reload", "TookDown"]
    write(folder + "Bee.animator", {"folder": folder, "triggers": triggers, "states": {
        name: {"clip": name} | ({"when": name} if name in triggers else {}) | ({} if name == "Idle" else {"then": "Idle"})
        for name in poses}})
    sound = lambda name, **fields: {"name": name, "SoundSource": fields}
    write(folder + "Bee.template", {
        "layer": "Bullet", "Body": {"isKinematic": True}, "Animator": {"controller": folder + "Bee"},
        "BeeGunBeeBullet": {
            "anim": ".", "bullet": "Bullet", "trail": "Trail", "mesh": "Bullet/Mesh", "flares": ["Flare"], "eyeFlares": ["Bullet/Mesh/Eyes"],
            "trailFxs": ["Trail/Sparks"], "childCollider": "Body", "childColliderRada": "Radar", "audioSrc1": "Near", "audioSrc2": "Far",
            "audioExplosion": "Explosion", "epxlosionClips": ["Sounds/Bee/Explosion1", "Sounds/Bee/Explosion2"], "beeIdleSpeed": 0.12,
            "beeAccelerationSpeed": 1.2, "hitTargetDistance": 0.6, "shakeAmplitudeCurve": CALM, "shakeAmplitudePosition": [0.02, 0.02, 0],
            "shakeAmplitudeRotation": [0.4, 0.4, 0.8], "shakeFrequency": 20, "shakeDuration": 0.35},
        "children": [
            {"name": "Bullet", "TrailRenderer": {"time": 0.3, "width": 0.05, "widthCurve": CALM, "castsShadows": False, "emits": False,
                                                 "gradient": [[0, "#ffd040ff"], [1, "#ff801000"]], "materials": ["Materials/Glow"]},
             "children": [part("Mesh", "BeeBullet") | {"children": [
                 particles("Eyes", ("#ff5030", "#ff2010"), place={"position": [0, 0.01, 0.055]}, rate=20, lifetime=0.1, size=0.025)]}]},
            {"name": "Trail", "active": False, "children": [
                particles("Sparks", HONEY, rate=40, lifetime=0.35, size=[0.03, 0.06], speed=0.4, shape="Sphere", shapeScale=[0.03] * 3, inWorld=True)]},
            particles("Flare", HONEY, place={"active": False}, rate=30, lifetime=0.07, size=0.22),
            {"name": "Body", "active": False, "layer": "Bullet", "SphereCollider": trigger(0.15), "ChildCollision": {}},
            {"name": "Radar", "active": False, "layer": "Bullet", "SphereCollider": trigger(2.8, "Ground", "StaticObject", "Fence"), "ChildCollision": {}},
            sound("Near", clip="Sounds/Bee/Near"), sound("Far", clip="Sounds/Bee/Far"),
            sound("Explosion", isSpatial=True, nearDistance=15)]})


# --- Models -------------------------------------------------------------------------------------------------

def part(name, look, place=(0, 0, 0), material="Surface"):
    return {"name": name, "position": list(place),
            "MeshRenderer": {"mesh": f"Meshes/Weapons/{look}", "materials": ["Materials/" + material], "castsShadows": False}}


def node(name, place=(0, 0, 0), *children, **more):
    return {"name": name, "position": list(place)} | more | ({"children": list(children)} if children else {})


def model(name, components, *parts, at_muzzle=()):
    gun = HELD[name]
    muzzle = node("Muzzle", gun["muzzle"], node("Fire", PosEffOnGun={}), *at_muzzle)
    changed = [part(*gun["changes"][:3])] if "changes" in gun else []
    components = {"GunAnimEvent": {}} | components
    components["GunAnimEvent"] |= {"LeftHandPoint": "LeftHand"}
    left = node("LeftHand", gun["left"][0])
    write(f"Guns/{name}/{name}.template", components | {"children": [part("Body", name), *changed, muzzle, left, *parts]})


def sounds(folder):
    return [f"Sounds/{folder}/{name}" for name in SOUNDS[folder]]


SOUNDS = {"Bee": ["Shoot", "Reload"], "Vulcan": ["ShotLoop", "ShotStart", "ShotEnd", "BurstShot", "Reload", "Cartridge"],
          "SmokingHorizon": [f"Smoking Horizon - 0{number}. {name}" for number, name in enumerate(
              ["Fire From Gun Begin", "Fire From Gun Loop", "Fire On Environment Loop", "Fire Hit Rovivu", "Fire Kill Rovivu", "Reload",
               "Rotating Angle", "Rotating Speed", "Sonic Boom"], 1)]}
STRAIGHT = 2.5  # degrees by which the hands hold a gun inwards


def models():
    waits = dict(playsOnEnable=False)
    model("FlameThrower", {"GunAnimEvent": {"effectFlameThrowerFire": "Muzzle/Jet"}}, at_muzzle=[
        jet("Jet", 2.5, 20, 70, loops=False, duration=0.1, place={"rotation": [0, STRAIGHT, 0]}, children=[tongue(loops=False, duration=0.1)]),
        particles("Pilot", ("#80b0ff", "#ff9030"), place={"position": [0, -0.035, 0.015]}, rate=30, lifetime=0.12, size=0.03, speed=0.2)])

    spark = lambda name, x: node(name, (0, 0, 0), particles("Spark", BOLT, place={"position": [x, 0.05, 0]}, rate=10, lifetime=0.08, size=[0.02, 0.05]))
    model("BrokenThor", {"SoundSource": {}}, node("GunHandPos", (0, 0, 0), node("GunCenter", (0, 0.04, 0), node(
        "Dummy001", (0, 0, 0),
        particles("FocusParticle", BOLT, place={"position": [0.47, 0, 0], "active": False}, rate=40, lifetime=0.08, size=[0.14, 0.26]),
        part("Energy", "Dial", (-0.0615, 0.072, 0), "HeatDial") | {"rotation": [0, 90, 0]},
        node("Dummy002", (0, 0, 0), spark("Effect1", 0.42)), node("Pos_Mag", (0, 0, 0), spark("Effect2", 0.25)), rotation=ALONG_Z))))

    fan = [jet(f"Jet{i}", 1.5, 22, 22, place={"rotation": [0, 4 * i, 0]}, size=[0.6, 0.85]) for i in (-3, -2, -1, 1, 2, 3)]
    model("SmokingHorizon", {"SmokeHorizonGun": {
        "_pieMesh": "Mount/Tube/Nozzle/Fan", "_gunTube": "Mount/Tube", "_waterMesh": "Dial", "_muzzleFx": "Mount/Tube/Nozzle/Jet",
        "_soniBoomFx": "Muzzle/Boom", "_centerCrosshair": "sight_fan", "_crosshairSize": [260, 52],
        "audioClips": sounds("SmokingHorizon"), "_rotateSound": sounds("SmokingHorizon")[6],
        "_shakeCurveFrequencyBoom": [[0, 1], [1, 1]], "_shakeCurveAmplitudeBoom": [[0, 0.5], [1, 0.1]]}},
        part("Dial", "Dial", (0, 0.108, -0.0615), "TankDial"),
        node("Mount", (0, 0.04, 0), part("Tube", "SmokingHorizonBarrel") | {"children": [node(
            "Nozzle", (0.47, 0, 0), jet("Jet", 1.5, 22, 22, children=[*fan, tongue(shapeAngle=10, rate=120)], size=[0.6, 0.85]),
            node("Fan", active=False, PieMeshRender={"_resolution": 6, "_radius": 30, "_maxRangeAngle": 28, "_firePos": "."}),
            rotation=[0, 90, 0])]}, rotation=[0, STRAIGHT - 90, 0]),
        at_muzzle=[burst("Boom", SPARK, 1, "WeakpointRing", place={"position": [0, 0, 2], "active": False}, lifetime=0.4, size=6,
                         sizeOverLife=[[0, 0.05], [1, 1]], **waits)])

    model("Vulcan", {"GunAnimEvent": {"effectGunShell": "Shells"}, "VulcanGun": {
        "posFire": "Muzzle/Fire", "muzzelRoot": "Muzzle", "muzzelFx": "Muzzle/Flash", "burstMuzzelFx": "Muzzle/Burst",
        "audioClips": sounds("Vulcan"), "randomOffset": [0.004, 0.004, 0.01], "freezeHitZbTex": "Textures/Petrified",
        "shakeCurveFrequency": [[0, 1], [1, 1]], "shakeCurveAmplitude": [[0, 0.25], [0.3, 0]]}},
        part("Barrels", "VulcanBarrels", (0, 0.04, 0)),
        node("Shells", (0.045, 0.03, 0.05), template="Guns/_Shared/Shells", rotation=[-45, 80, 0]),
        at_muzzle=[jet("Flash", 8, 7, 90, lifetime=[0.05, 0.09], size=[0.2, 0.34], inWorld=False, colorOverLife=FADES,
                       sizeOverLife=[[0, 0.6], [1, 1.2]]),
                   jet("Burst", 35, 22, 0, loops=False, duration=0.1, bursts=[{"time": 0, "count": 40}], lifetime=[0.2, 0.35])])

    model("Bee", {"BeeGun": {
        "posFire": "Muzzle/Fire", "muzzelFx": "Muzzle/Flash", "magazineObj": "Hive", "baseBeeBullet": "Guns/Bee/Bullet/Bee",
        "beeBulletPos": "Perch", "beeBulletPosReserve": "Perch/Reserve", "audioClips": sounds("Bee"), "shakeAmplitudeCurve": CALM,
        "shakeAmplitudePosition": [0.01, 0.01, 0], "shakeAmplitudeRotation": [0.6, 0.2, 0.4], "shakeFrequency": 18, "shakeDuration": 0.25}},
        node("Perch", (0, 0.095, 0.16), node("Reserve", (0, -0.03, -0.16))),
        at_muzzle=[flash(HONEY, 0.4, inWorld=False, **waits, children=[
            burst("Pellets", HONEY, 12, shape="Cone", shapeAngle=4, shapeScale=[0.01] * 3, speed=[40, 60], lifetime=0.2, size=0.03,
                  stretch=0.03, **waits)])])


# --- Clips --------------------------------------------------------------------------------------------------

def steady_fire(tools, name, spins):
    """The hands tremble while it fires, and sink back afterwards."""
    none, back = (0, 0, 0), (0, 0, -0.012)
    tools.hands(f"{name}/Hand_ShootIdle", 0.12, [(0, back, none), (0.04, (0.002, 0.002, -0.017), (-0.2, 0.1, 0.5)),
                                                 (0.08, (-0.002, 0, -0.013), (0, -0.1, -0.4)), (0.12, back, none)], gun=name, wrap="Loop")
    tools.hands(f"{name}/Hand_ShootEnd", 0.45, [(0, back, none), (0.15, (0, -0.004, 0.005), (1, 0, 0)), (0.45, none, none)], gun=name)
    for clip, length, turns in (("ShootIdle", 0.2, (0, 90, 180, 270, 360)), ("ShootEnd", 0.45, (0, 170, 280, 340, 360))):
        keys = [[round(length * i / 4, 3), tools.rounded(tools.quaternion((0, 0, turn)))] for i, turn in enumerate(turns)]
        tools.write(f"{name}/Gun_{clip}", length, {spins: {"rotation": keys}} if spins else {}, "Loop" if clip == "ShootIdle" else "Once")


def make(tools):
    tools.GUNS.update(HELD)
    for name, gun in HELD.items():
        tools.held(name, gun)
        tools.reload(name, gun)
        tools.moving(name, gun)
    for row in ROWS:
        if row.get("loops"):
            steady_fire(tools, row["name"], "Barrels" if row["kind"] == VULCAN else None)
    meshes()
    effects()
    bee(tools)
    models()

#!/usr/bin/env python3
"""What leaves the guns: bolts, arrows, blades, rockets, the sniper's last bullet, and their flashes and hits."""
import json

FADE = [[0, "#ffffffff"], [0.4, "#ffffffc0"], [1, "#ffffff00"]]
LINE = "Effects/Shots/Line"
MYSTIC = "#c890ff", "#60e0ff"
SPARKS = "#fff0c0", "#ff9030"


def write(path, thing, kind="template"):
    def member(key, value):
        if key != "children":
            return f'    "{key}": {json.dumps(value)}'
        return '    "children": [\n' + ",\n".join("        " + json.dumps(child) for child in value) + "\n    ]"
    with open(f"{path}.{kind}.json", "w") as file:
        file.write("{\n" + ",\n".join(member(*entry) for entry in thing.items()) + "\n}\n")


def particles(colors, material="Materials/Glow", **values):
    return {"ParticleSystem": {"shape": "Sphere", "shapeScale": [0.01] * 3, "color": colors[0], "color2": colors[1],
                               "colorOverLife": FADE, "materials": [material], **values}}


def burst(colors, count, waits=False, **values):
    """Once: when it is shown and has been put in its place, or when it is played."""
    start = {"playsOnEnable": False} if waits else {"startDelay": 0.01}
    return particles(colors, loops=False, duration=0.05, rate=0, bursts=[{"time": 0, "count": count}], **start, **values)


def smoke(**values):
    return dict(material="Materials/Mist", inWorld=True, rotation=[0, 6.3], sizeOverLife=[[0, 0.5], [1, 2.6]], **values)


def trail(color, seconds, width, material=LINE, shape=((0, 1), (1, 0))):
    return {"TrailRenderer": {"time": seconds, "width": width, "widthCurve": shape, "pointDistance": 0.3, "castsShadows": False,
                              "gradient": [[0, color], [1, color[:7] + "00"]], "materials": [material]}}


def mesh(name):
    return {"MeshRenderer": {"mesh": f"Meshes/Weapons/{name}", "materials": ["Materials/Surface"], "castsShadows": False}}


def lasts(seconds):
    return {"DestroyThisTimed": {"destroyTime": seconds}}


def spin(axis, seconds):
    return {"TweenComponent": {"property": "Rotation", "from": [0, 0, 0, 0], "to": [360 * (axis == a) for a in "xyz "],
                               "duration": seconds, "style": "Loop", "isScaled": True}}


def child(name, *parts, **place):
    return {"name": name, **place, **{key: value for part in parts for key, value in part.items()}}


FLIES = {"layer": "Bullet", "Body": {"isKinematic": True}}

# Lines take the middle of a spot: bright along their axis, and soft at both sides.
ACROSS = {"_MainTex": {"texture": "Textures/Glow", "scale": [0, 1], "offset": [0.5, 0]}}
write("Line", {"shader": "Light", "values": ACROSS | {"_ColorStrength": 1.6}}, "material")
write("SmokeLine", {"shader": "Picture", "values": ACROSS}, "material")
write("Ring", {"shader": "Light", "values": {"_MainTex": "Textures/Ring", "_Color": "#ffffff90"}}, "material")
write("Scope", {"shader": "Gauge"}, "material")
write("BloodPool", {"shader": "Surface", "values": {"_Shininess": 0.8}}, "material")


# --- Lightning ----------------------------------------------------------------------------------------------

def bolt(color, glow):
    effect = {"LightingMesh": ".", "SpaxParticles": "Sparks", "Glow": "Glow", "BeginColor": "#ffffff", "Endcolor": color,
              "GlowColor": glow, "RandomParSize": [0.35, 0.55]}
    return {"LighttingEffect": effect,
            "LineRenderer": {"widthCurve": [[0, 0.06], [0.3, 0.2], [1, 0.26]], "castsShadows": False, "materials": [LINE]},
            "children": [child("Glow", particles(("#ffffff",) * 2, rate=0, inWorld=True)),
                         child("Sparks", burst(("#ffffff", color), 6, True, inWorld=True, lifetime=[0.06, 0.14], speed=[2, 6],
                                               size=[0.04, 0.09], stretch=0.04))]}


write("Bolt", bolt("#70d0ff", "#184880"))  # of bosses too
write("../EF_LightingEffect_0003", {"template": "Effects/Shots/Bolt"} | lasts(0.16))
write("../EF_ShockArc", {"LightningEffect": {"numPoints": 14, "displacement": 0.16},  # between two bodies
                         "LineRenderer": {"widthCurve": [[0, 0.02], [0.2, 0.1], [1, 0.1]], "gradient": [[0, "#e0f4ff"], [1, "#70d0ff"]], "castsShadows": False,
                                          "materials": [LINE]}})
write("LightningShow", burst(("#e0f4ff", "#70b0ff"), 40, True, inWorld=True, lifetime=[0.2, 0.6], speed=[6, 14], size=[0.03, 0.07],
                             stretch=0.05))
write("../EF_LightingEffect_0005", bolt("#fff080", "#504080") | lasts(0.3))

# --- Light around the player --------------------------------------------------------------------------------

write("FloorGlow", {"position": [0, -1.55, 0], "EnviromenSplashSetColor": {"ParticlesColor": [{"SplashParticle": "."}]}}
      | burst(("#ff9a3c30",) * 2, 5, True, shape="Circle", shapeRotation=[90, 0, 0], shapeScale=[3] * 3, lifetime=0.07, speed=0,
              size=[1.6, 2.6], inWorld=True))

# --- Frost --------------------------------------------------------------------------------------------------

RING = {"shape": "Circle", "shapeRotation": [90, 0, 0], "shapeScale": [1.5] * 3}
write("../EF_IceNova", {"TimedReturn": {"lifetime": 2}, "children": [
    child("Cold", burst(("#c8ecffa0", "#9cd0f0a0"), 90, material="Materials/Mist", **RING, rotation=[0, 6.3], lifetime=[0.7, 1.2],
                        speed=[11, 15], size=[0.8, 1.6], sizeOverLife=[[0, 0.5], [1, 2.6]]), position=[0, -1.2, 0]),
    child("Flakes", burst(("#f2fcff", "#7cc4ee"), 160, material="Materials/Drops", **RING, lifetime=[0.6, 1.2], speed=[8, 16],
                          size=[0.03, 0.1], gravity=0.3, stretch=0.05), position=[0, -0.8, 0])]})

# --- Arrows -------------------------------------------------------------------------------------------------

write("ArrowStreak", trail("#fff0d0a0", 0.1, 0.03))
write("../EF_Arrow", FLIES | {
    "BoxCollider": {"isTrigger": True}, "Arrow": {"lifeTime": 1.2, "trail": "Streak", "arrowMesh": "Mesh"},
    "children": [child("Mesh", mesh("Arrow")), child("Streak", trail("#fff0d0a0", 0.15, 0.05))]})
write("../Arrow", {"ArrowInEnv": {"lifeTime": 8, "effects": "Dust", "arrowMainMesh": "Mesh"}, "children": [
    child("Mesh", mesh("Arrow"), scale=[2, 2, 1]),
    child("Dust", burst(("#a8a09080", "#80786880"), 4, **smoke(lifetime=[0.3, 0.6], speed=[0.2, 0.8], size=[0.08, 0.14])))]})
write("ArrowFX", {"ArrowFX": {"lifeTime": 0.8, "trail": "Whirl/Light", "tween": "Whirl"}, "children": [
    child("Whirl", spin("z", 0.25), children=[child("Light", trail(MYSTIC[0] + "ff", 0.25, 0.08), position=[1.5, 0, 0])])]})
write("MysticHit", lasts(1) | {"children": [child("Light", burst(MYSTIC, 24, lifetime=[0.3, 0.7], speed=[1, 3], size=[0.1, 0.25]),
                                                  position=[0, 1.2, 0])]})
write("MysticBow", lasts(0.5) | burst(MYSTIC, 16, lifetime=[0.15, 0.35], speed=[0.3, 0.9], size=[0.02, 0.05]))

# --- Blades and rockets -------------------------------------------------------------------------------------

write("../../Guns/ChainSaw/EF_Saw_Bullet2", FLIES | {
    "SphereCollider": {"isTrigger": True, "radius": 0.18},
    "SawBullet": {"Duration": 2.5, "PushbackForce": 2, "RandomVecOffset": 6, "tween": "Saw/Disc", "Trail": ".", "sawObject": "Saw",
                  "fxHitSpark": "Sparks"}} | trail("#ffb060a0", 0.2, 0.2) | {"children": [
        child("Saw", children=[child("Disc", mesh("SawBlade"), spin("z", 0.15), scale=[1.8] * 3)]),
        child("Sparks", burst(SPARKS, 14, True, inWorld=True, lifetime=[0.15, 0.4], speed=[2, 5], size=[0.02, 0.04], gravity=1,
                              stretch=0.03))]})
write("SawMuzzle", lasts(0.4) | burst(SPARKS, 14, shape="Cone", shapeAngle=40, lifetime=[0.1, 0.25], speed=[1, 3],
                                      size=[0.006, 0.014], stretch=0.03))
write("RocketLaunch", burst(("#8c868080", "#5c565080"), 6, True, **smoke(lifetime=[0.3, 0.7], speed=[0.2, 0.8], size=[0.05, 0.1])))
# A rocket reels and dips in three-hundredths of a metre.
fire = particles(("#ffd890", "#ff7a2a"), rate=60, lifetime=[0.06, 0.12], speed=[1, 2], size=[0.12, 0.2], shape="Cone", shapeAngle=8,
                 shapeRotation=[180, 0, 0])
write("../EF_RocketLauncherBullet", FLIES | {
    "SphereCollider": {"isTrigger": True, "radius": 0.15},
    "RocketLauncherBullet": {"bullet": "Fine/Bullet", "bulletModel": "Fine/Bullet/Model", "trail": "Smoke", "startspeed": 6,
                             "maxspeed": 22, "accelerate": 30, "distanceexplose": 3.5, "destroyTime": 3, "destroyAnyway": 4},
    "children": [child("Fine", scale=[1 / 300] * 3, children=[child("Bullet", children=[
                     child("Model", mesh("Rocket"), scale=[300] * 3, children=[child("Fire", fire, position=[0, 0, -0.16])])])]),
                 child("Smoke", particles(("#8c868060", "#5c565060"),
                                          **smoke(rate=50, lifetime=[0.5, 0.9], speed=[0.1, 0.4], size=[0.1, 0.16])))]})

# --- Rifles and revolvers -----------------------------------------------------------------------------------

write("SmokeTrail", {"SmokeTrail": {"speed": 160}} | trail("#d8d4ccb0", 1.2, 0.16, "Effects/Shots/SmokeLine", ((0, 1), (1, 0.4))))
write("SniperBullet", FLIES | {
    "SphereCollider": {"isTrigger": True, "radius": 0.02}, "SoundSource": {"clip": "Sounds/Guns/BulletFlight"},
    "SniperBullet": {"Bullet": "Bullet", "bulletRotateSpeed": 7000, "bulletRotateAcc": 60000, "speed": 4, "accelerate": 22},
    "children": [child("Bullet", children=[
        child("Mesh", mesh("Bullet"), scale=[1.6] * 3),
        child("Light", {"Light": {"color": "#ffd8a0", "range": 1.5, "intensity": 1}}, position=[-0.15, 0.2, -0.2]),
        child("Air", particles(("#ffffff50", "#c0d8ff30"), rate=900, lifetime=0.02, speed=-60, size=0.006, stretch=0.008, shape="Box",
                               shapeScale=[0.9, 0.6, 0.5]), position=[0, 0, 0.9])])]})
write("SniperBlood", burst(("#8a0c08", "#4a0604"), 40, material="Materials/Mist", inWorld=True, shape="Sphere", lifetime=[0.4, 0.9],
                           speed=[0.6, 3], size=[0.04, 0.14], gravity=0.8) | {"Eff_ChangeParColor": {
    "UseMinMaxColor": True, "HumanBloodMin": "#8a0c08", "HumanBloodMax": "#4a0604", "AlienBloodMin": "#4a8a10", "AlienBloodMax": "#24480a"}})
grows = {"property": "Scale", "from": [0.1, 1, 0.1, 0], "to": [1, 1, 1, 0], "duration": 2, "isScaled": True}
write("BloodPool", {"color": "#3c0604", "stuff": "flesh", "smoothness": 0.8, "shapes": [
    {"cylinder": [radius, 0.02], "segments": 18, "at": [x, 0, z]} for radius, x, z in ((0.5, 0, 0), (0.3, 0.4, 0.2), (0.22, -0.3, -0.4))]},
    "mesh")
write("../EF_Blood_Pool", lasts(20) | {"TweenComponent": grows, "MeshRenderer": {
    "mesh": "Effects/Shots/BloodPool", "materials": ["Effects/Shots/BloodPool"], "castsShadows": False}})

for name, colors, size in (("Flash", ("#ffb040", "#fff0d0"), 1), ("BurstFlash", ("#ff5020", "#ffd070"), 1.6)):
    write("Magnum" + name, burst(colors, 12, True, shape="Cone", shapeAngle=35, lifetime=[0.03, 0.06], speed=[2.5 * size, 5 * size],
                                 size=[0.02, 0.04], stretch=0.05) | {"children": [
        child("Core", burst(colors, 2, True, lifetime=[0.03, 0.05], speed=0.3, size=[0.1 * size, 0.14 * size]))]})
write("MagnumReady", burst(("#ff5020", "#ffd070"), 18, True, lifetime=[0.4, 0.9], speed=[0.03, 0.12], size=[0.015, 0.04]))
write("BarrelSmoke", particles(("#a8a49c40", "#8c8a8840"), **smoke(rate=0, lifetime=[0.6, 1.1], speed=0.05, size=[0.04, 0.08],
                                                                   wind=[0, 0.4, 0])))

# --- The fire that a skin leaves on the ground --------------------------------------------------------------

write("../EF_FlameDamage", lasts(3) | {"FlameDamage": {}} | particles(
    ("#ffb030", "#ff4810"), "Materials/Fire", rate=60, lifetime=[0.4, 0.9], speed=0, size=[0.6, 1.2], shapeScale=[2, 0.05, 2],
    wind=[0, 3, 0], rotation=[0, 6.3]))

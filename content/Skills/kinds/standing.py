"""What stays with the player: a wall of wind, marks of blood, UAVs, a flying blade, the phoenix and the decoy."""

import json

from skill_kit import Skill, boom, burst, chime, model, noise, passing, ring, sound, stream, wave, whoosh, zap
from written import CONTENT

AIR, BLOOD, EDGE, FLAME, HOLO = "#90f0d0", "#ff2840", "#a0c8ff", "#ff8a28", "#50c8ff"

SKILLS = [
    Skill("windWall", "Wind Wall", "windWall:6:4:22:5:3:0.5:0.2",
          "{0} chance of a wall that stuns near zombies, stops their attacks and then deals {1} damage. Once you have changed to this "
          "gun it has, for {3} seconds after each pause of {2}, {4} more critical chance and {5} less time between shots.", AIR),
    Skill("bloodseeker", "Blood Seeker", "bloodseeker:20:1.5:12:6:0.03",
          "{0} chance to mark all zombies for {2} seconds. A mark bursts at the next hit for {1} damage; a kill by it heals you by {3}.", BLOOD),
    Skill("uavfirescout", "Fire Scout", "uavfirescout:6:4:18:5",
          "{0} chance of a UAV that fires for {2} seconds and then dives for {1} damage. With a drone there are two.", "#88a060"),
    Skill("Exterminatus", "Exterminatus", "Exterminatus:8:8:8", "{0}% chance that a blade marks five zombies, which then take {1}% damage.", EDGE),
    Skill("ExterminatusPremium", "Burning Exterminatus", "ExterminatusPremium:8:9:8:0.5:2",
          "{0} chance that a blade holds five zombies and burns them for {2} and more, five times a second; then they take {1} damage.", FLAME),
    Skill("phoenix", "Rising Phoenix", "phoenix:8:3:5:20:0.5:0.5",
          "{0}% chance to fire {2}% faster with {3}% more critical chance, safe from one deadly blow. Its end deals {1}% damage to all.", FLAME),
    Skill("holo", "Hologram", "holo:12:30:1", "A button sends out a decoy that zombies go for, and that fires your other gun. Ready again {0} seconds later.", HOLO)]


def wind_wall():
    gusts = [{"name": f"Gust {i}", "position": [0, round(0.3 * i, 1), 0], "MyRotation": {"rot": [0, 150 + 35 * i, 0]}, "children": [
        stream(f"Streak {n}", AIR + "90", at=at, rate=70, speed=0, shape="Point", lifetime=0.45, size=0.05)
        for n, at in enumerate(([1, 0, 0], [0, 0, 1], [-1, 0, 0], [0, 0, -1]))]} for i in range(5)]
    blocker = {"name": "Blocker", "tag": "RovivuObjectBlocker", "SphereCollider": {"radius": 1, "isTrigger": True},
               "RovivuObjectBlocker": {"target": "/"}}
    return {"WindWall": {"wall": "View/Wall", "view": "View", "gunFx": "Gun/Breeze"}, "children": [
        {"name": "View", "active": False, "children": [{"name": "Wall", "children": [*gusts, blocker]}, noise("WindWall")]},
        {"name": "Gun", "children": [stream("Breeze", AIR, at=(-0.1, 0.9, 0.15), playsOnEnable=False, size=[0.015, 0.04], speed=[0.1, 0.3],
                                            shapeScale=[0.08] * 3, inWorld=False)]}]}


def blade(mesh, color):
    return {"layer": "Bullet", "Exterminatus": {"ForceStrenght": 40, "Rb": ".", "trail": "Trail"},
            "Body": {"drag": 9, "usesGravity": False, "freezesRotation": True}, "SphereCollider": {"radius": 0.35, "isTrigger": True},
            "children": [model("Blade", mesh), {"name": "Trail", "TrailRenderer": {
                "time": 0.5, "widthCurve": [[0, 0.12], [1, 0]], "gradient": [[0, color], [1, color + "00"]], "materials": ["Materials/Glow"]}}]}


def blade_mesh(color):
    return {"shapes": [{"cylinder": [0.035, 0.3, 0.001], "segments": 4, "turn": [90, 0, 0], "at": [0, 0, 0.1], "color": color, "stuff": "light", "glow": 0.6},
                       {"box": [0.11, 0.015, 0.02], "at": [0, 0, -0.055], "color": "#606870", "stuff": "metal"},
                       {"box": [0.02, 0.02, 0.1], "at": [0, 0, -0.11], "color": "#303438", "stuff": "metal"}]}


def phoenix(radius, height):
    flames = ring("Flames", FLAME, radius, "Fire", rate=260, gravity=-0.15, lifetime=[0.3, 0.6])
    return {"RisingPhoenix": {}, "children": [{**flames, "position": [0, height, 0]}, noise("Phoenix")]}


def hologram():
    """A team-mate's object has its origin at the eyes; the decoy's is just above its projector."""
    bot = json.loads((CONTENT / "Prefab/Player/Bot.template.json").read_text(encoding="utf-8"))
    for child in bot["children"]:
        x, y, z = child.get("position", [0, 0, 0])
        child["position"] = [x, round(y + 1.35, 2), z]
    body = next(child for child in bot["children"] if child["name"] == "Body")
    gun = next(child for child in body["children"] if child["name"] == "Gun")
    gun["GunController"]["playerController"] = "/Bot"
    hand = next(child for child in gun["children"] if child["name"] == "Hand")
    hand["HandAnimEvent"]["gun"] = "/Bot/Body/Gun"
    hand["children"] = [{"name": "Figure", "SkinnedRenderer": {"materials": ["Materials/Skills/Hologram"], "castsShadows": False}}]
    beam = stream("Beam", HOLO, shape="Cone", shapeRotation=[-90, 0, 0], shapeAngle=12, speed=[1.5, 2.5], size=[0.04, 0.08])
    return {"HologramSkill": {"bot": "Bot", "device": "Device", "projectorEffect": "Device/Projects", "botRenderer": "Bot/Body/Gun/Hand/Figure",
                              "deviceLocalOriginPos": [-1.1, -0.5, 0]},
            "children": [bot, {**model("Device", "Projector"), "children": [{"name": "Projects", "active": False, "children": [beam, noise("Hologram")]}]}]}


def files():
    return {
        "Skills/EF_WindWall.template": wind_wall(),
        "Skills/FX_BloodSeeker_Marker.template": {"BloodSeeker": {}, "children": [model("Drop", "BloodMark", position=[0, 0.3, 0])]},
        "Skills/FX_BloodSeeker_GroundMarker.template": {"children": [ring("Ring", BLOOD, 0.5, rate=30, size=[0.1, 0.2], inWorld=False)]},
        "Skills/FX_BloodSeeker_BloodExplo.template": passing(0.9, burst("Blood", BLOOD, 24, speed=[0.5, 1.6], size=[0.05, 0.12], gravity=0.4), noise("BloodBurst")),
        "Skills/Add_Buffer.template": {"BloodParticle": {}},
        "Skills/FX_BloodSeeker_AddBufTrail.template": {"children": [stream("Trail", BLOOD, rate=70, speed=0, loops=False, duration=2, size=[0.2, 0.4])]},
        "Meshes/Skills/BloodMark.mesh": {"color": BLOOD, "stuff": "light", "glow": 0.7, "shapes": [
            {"sphere": 0.09}, {"cylinder": [0.08, 0.16, 0.002], "at": [0, 0.12, 0]}]},
        **{f"Skills/{name}.template": {"template": "Drones/UAV_" + kind}
           for name, kind in (("UAVHunter", "Normal"), ("UAVCyclop", "Normal"), ("UAVCaterpillar", "Caterpillar"))},
        **{place: content for end, color in (("", EDGE), ("Pre", FLAME)) for place, content in {
            f"Skills/EF_Exterminatus{end}.template": blade("Blade" + end, color),
            f"Meshes/Skills/Blade{end}.mesh": blade_mesh(color),
            f"Skills/FX_ArrowExplose{end}.template": passing(0.9, burst("Shards", color, 26), noise("BladeBurst"))}.items()},
        "Effects/FX_ExterBlood.template": passing(0.8, burst("Cut", BLOOD, 10, gravity=1, speed=[1, 3]), noise("BladeCut")),
        "Effects/FX_Phoenix.template": phoenix(2.6, -0.3),
        "Effects/FX_Phoenix_Bot.template": phoenix(0.6, -1),
        "Effects/FX_Phoenix_Explose.template": passing(1, wave("Wave", FLAME, 8, material="Fire"), noise("PhoenixBlast"),
                                                       burst("Feathers", FLAME, 24, "Fire", (0, 1, 0), size=[0.3, 0.6], lifetime=[0.2, 0.5])),
        "Effects/EF_Hologram.template": hologram(),
        "Materials/Skills/Hologram.material": {"shader": "Vapour", "values": {"_Color": "#3c9cd4", "_ColorStrength": 3}},
        "Meshes/Skills/Projector.mesh": {"shapes": [{"cylinder": [0.22, 0.08, 0.16], "color": "#404850", "stuff": "metal"},
                                                    {"cylinder": [0.1, 0.1, 0.1], "color": HOLO, "stuff": "light", "glow": 0.8}]}}


def sounds():
    return {"WindWall": sound.together(whoosh(721, 200, 1400, 1), (0.6, whoosh(722, 900, 600, 2.2))),
            "BloodBurst": sound.together(boom(723, 110, 0.3), whoosh(724, 900, 300, 0.25)),
            "BladeCut": whoosh(725, 2500, 6000, 0.16), "BladeBurst": sound.together(zap(726, 0.25), boom(727, 80, 0.4)),
            "Phoenix": sound.together(whoosh(728, 300, 2200, 0.9), (0.3, chime(988, 1319, 1760))), "PhoenixBlast": boom(729, 48, 1),
            "Hologram": sound.together(zap(730, 0.2), chime(660, 990, 1480, 2220, every=0.05))}

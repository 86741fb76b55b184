"""A ring of frost, and stones from the sky."""

import math

from skill_kit import Skill, boom, burst, chime, model, noise, ring, rows, shake, sound, stream, wave, whoosh

ICE, EMBER = "#8cdcff", "#ff7a28"

SKILLS = [
    Skill("FrostNova", "Frost Nova", "FrostNova:15:1:8", "{0}% chance of a ring of frost that freezes zombies, then bursts: {1}% damage in all.", ICE),
    Skill("MeteorRain", "Meteor Rain", "MeteorRain:15:0.8:14",
          "Nine meteors each deal {0}% damage, {1}% in all. At most once in {2} seconds.", EMBER)]


def frost_ring(kind, fields, waves):
    return {kind: fields, "children": [
        model("Spikes", "FrostSpikes"), ring("Edge", ICE, 5), noise("FrostNova"),
        *[wave(f"Wave {i}", ICE, 5, delay) for i, delay in enumerate(waves)]]}


def meteor():
    blast = {"name": "Blast", "children": [
        {"name": "Ground", "children": [{"name": "Mark", "children": [wave("Wave", EMBER, 5.5)]}]},
        burst("Fire", EMBER, 12, "Fire", size=[0.6, 1.3], lifetime=[0.2, 0.5]), noise("Meteor")]}
    return {"children": [
        {"name": "View", "children": [model("Rock", "Meteor"), stream("Tail", EMBER, "Fire", rate=120, size=[0.4, 0.8], lifetime=0.25)]},
        blast, {"name": "Gate", "children": [stream("Rim", "#c060ff", shape="Circle", shapeScale=[0.9] * 3, speed=0, rate=50)]}]}


def files():
    spikes = [{"cylinder": [0.14, 0.5 + 0.1 * (i % 3), 0.01], "segments": 5, "color": ICE, "stuff": "light", "glow": 0.35,
               "at": [round(r * math.cos(i * 2.4), 2), 0.25, round(r * math.sin(i * 2.4), 2)], "turn": [12, i * 50, 0]}
              for i in range(26) for r in [1 + 3.8 * i / 25]]

    def level(hit, blast=0):
        return dict(behitDamageMultiplier=hit, isStun=blast > 0, stunTime=2, isSlow=blast > 0, slowTime=3, slowMultiplier=0.5,
                    exloseDamageMultiplier=blast)
    return {
        "Skills/FrostNova.template": {"FrostNovaSkill": {
            "_skillItems": ["@Skills/FrostNovaRing", "@Skills/FrostNovaPulses", "@Skills/FrostNovaRing"],
            "shakeCameraData": shake(0.02), "shakeCameraDataFinal": shake(0.05)}},
        "Skills/FrostNovaPulses.template": frost_ring("FrostNovaItemSimple", {"skillAmount": 5}, [1.25 + n / 4 for n in range(5)]),
        "Skills/FrostNovaRing.template": frost_ring("FrostNovaItemSupreme", {"_slowMaterial": "Materials/Skills/Frost"}, [1.25, 3.25]),
        **rows("FrostNova", level(1.5, 3), level(1.5), level(4, 6)),
        "Materials/Skills/Frost.material": {"shader": "Bumped Specular - ClothColor", "values": {"_EmissionColor": "#103850"}},
        "Meshes/Skills/FrostSpikes.mesh": {"shapes": spikes},
        "Skills/MeteorRain.template": {"MeteorRainSkill": {"stoneRoot": "Stones", "stonePrefab": "@Skills/Meteor"},
                                       "children": [{"name": "Stones"}]},
        "Skills/Meteor.template": meteor(),
        "Meshes/Skills/Meteor.mesh": {"shapes": [{"sphere": 0.45, "segments": 7, "dents": 0.08, "dentSize": 0.3, "color": "#a03810",
                                                  "stuff": "stone", "glow": 0.4}]}}


def sounds():
    return {"FrostNova": sound.together(whoosh(601, 2000, 5000, 1.2), (1.2, chime(2600, 3100, 2300, every=0.25))), "Meteor": boom(602)}

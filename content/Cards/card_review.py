"""The stage on which effects of cards are looked at outside of a battle."""
from card_effects import FIRE, GLOW, GOLD, UPWARDS, VIOLET, blast, bomb, burst, off, rocket, sparks, stream, thing

TARGET, SHOOTER = [0, 0, 6], [0, 0, -3]
PLACES = [[-1.2, 1.4, -2.5], [1.2, 1.4, -2.5]]


def figure(name, zombie, position, turn=0):
    return thing(name, position=position, rotation=[0, turn, 0], StageModel={"original": "@Prefabs/Zombies/" + zombie})


def thrown(name, kind, color, body, landed, **fields):
    burst_of_it = blast("Explosive", color) if kind == "CardReviewFireWall" else landed
    extra = [landed] if kind == "CardReviewFireWall" else []
    flying = bomb("Thrown", color, body)
    return thing(name, flying, burst_of_it, *extra, **{kind: {"obliqueThrowing": "Thrown", "model": "Thrown/" + body["name"], "explosive": "Explosive",
                                                             "particleSystems": [], **fields}})


def effects():
    flames = off("Wall", sparks("Flames", stream(FIRE, 110, 1.3, 2.2, 0.9, shape="Box", shapeScale=[6, 1.2, 0.1], **UPWARDS)))
    well = off("Explosive", sparks("Dome", stream(VIOLET, 90, 0.5, -3.5, 0.9, shape="Circle", shapeScale=[3.5] * 3, **UPWARDS), position=[0, 0.3, 0]),
               sparks("Core", stream(VIOLET, 14, 2, 0.1, 0.5), position=[0, 0.6, 0]))
    beams = [thing(f"Beam{i}", LineRenderer={"width": width, "gradient": [[0, color + "ff"], [1, "#ffffffff"]], **GLOW})
             for i, (width, color) in enumerate([(0.5, GOLD), (0.2, FIRE)])]
    spike = thing("Spike", *beams, sparks("Muzzle", burst(GOLD, 16, 0.3, 3, 0.25, playsOnEnable=False)),
                  sparks("Hit", burst(FIRE, 30, 0.2, 5, 0.5, playsOnEnable=False)),
                  CardReviewSpike={"muzzle": "Muzzle", "Hit": "Hit", "Lines": ["Beam0", "Beam1"], "curve": [[0, 0.3], [0.5, 1], [3, 0]]})
    return [thrown("GravityField", "CardReviewGravityField", VIOLET, sparks("Core", stream(VIOLET, 40, 0.3, 0, 0.15)), well, trailRenderer="Thrown"), spike,
            thrown("FireWall", "CardReviewFireWall", FIRE, rocket("Rocket"), flames, firewall="Wall")]


def control(name, place, text, operation, target="/Stage", **argument):
    return thing(name, thing("Text", Box={"anchor": "Stretch"}, Label={"text": text, "look": "button", "fontSize": 26, "takesTouches": False}),
                 Box={"anchor": "Bottom", "anchoredPosition": [-680 + 340 * place, 70], "extraSize": [320, 80]}, Image={"shape": "button"},
                 Button={"clicked": [{"object": target, "call": operation, **argument}]})


def scene():
    kinds = ["GravityField", "Spike", "FireWall"]
    stage = {"players": [f"/Shooters/{kind}" for kind in kinds], "zombies": ["/Target"], "cardReviews": [f"/Effects/{kind}" for kind in kinds],
             "Run": True, "firingPoss": [{"transforms": ["/Places/Left", "/Places/Right"]}] * 3}
    controls = [control(kind, i, text, "Review", argument=i) for i, (kind, text) in enumerate(zip(kinds, ["GRAVITY FIELD", "SPIKE", "FIRE WALL"]))]
    controls += [control("Grow", 3, "GROW VINES", "StartMove", "/Vines"), control("Shrink", 4, "DRAW BACK", "StopMove", "/Vines")]
    ground = {"name": "Ground", "scale": [40, 1, 40], "MeshRenderer": {"mesh": "Cards/Review/Ground", "materials": ["Materials/Surface"]}}
    return {"objects": [
        thing("Settings", SceneSettings={"sky": "Materials/DuskSky", "ambientSky": "#8090a8", "ambientEquator": "#686c74", "ambientGround": "#3c3a38"}),
        thing("Sun", rotation=[48, 30, 0], Light={"kind": "Directional", "color": "#ffe8c8", "intensity": 1.1}),
        thing("Eye", position=[8, 4.2, -6], rotation=[17, -48, 0], Camera={"role": "Main", "fieldOfView": 50, "farDistance": 200}), ground,
        figure("Target", "Homeless", TARGET, 180),
        thing("Shooters", *[figure(kind, "Army", SHOOTER) for kind in kinds]),
        thing("Places", *[thing(name, position=place) for name, place in zip(["Left", "Right"], PLACES)]),
        thing("Effects", *effects()), thing("Stage", CardReviewCreative=stage),
        thing("Vines", *[{"name": f"Vine{i}", "template": "Effects/Dressing/Vine", "position": [-3, 1 + i, 3]} for i in range(2)],
              DemoBranch={"branchs": ["Vine0", "Vine1"]}),
        thing("Controls", *controls, Canvas={"mode": "Overlay", "scale": {"reference": [1920, 1080], "match": "Smaller"}})]}


def files():
    return {"Scenes/CardReview.scene": scene(), "Cards/Review/Ground.mesh": {"shapes": [{"box": [1, 0.1, 1], "at": [0, -0.05, 0], "color": "#55524a"}]}}

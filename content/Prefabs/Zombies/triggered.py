"""What the kinds share that drive an animator from a state machine of their own: template, controller, effects."""

from kit import ANIMATED, Kind, go


def driven(name, model, body, component, fields=None, finish=None, **more):
    """A kind that borrows its agent, and finds its animator by itself. `finish` changes its template."""
    def without_agent(kind, files):
        template = files[f"Prefabs/Zombies/{name}.template"]
        template["children"] = [child for child in template["children"] if child["name"] != "CheckAgent"]
        if finish:
            finish(template)
    return Kind(name, model, body, component, fields=dict.fromkeys(ANIMATED) | (fields or {}), finish=without_agent,
                **more)


def ways(starts, to, when, fade=0.12):
    """From each of some states, which are separated by blanks."""
    return [go(start, to, when, fade=fade) for start in starts.split()]


def by_number(states, numbers):
    """From every state but "Dead" to those of `numbers`, {state: condition}; earlier ones win."""
    return [go(start, to, when, fade=0.1) for to, when in numbers.items() for start in states
            if start not in (to, "Dead")]


STAINED = dict(dirt=0.5, dirtColor="#300c08", dirtSize=0.11)
FADES = [[0, "#ffffff00"], [0.12, "#ffffffff"], [0.6, "#ffffffc0"], [1, "#ffffff00"]]


def particles(name, material, color, color2=None, place=None, **values):
    """`place` is what its object says of itself."""
    return {"name": name, **(place or {}),
            "ParticleSystem": {"color": color, "color2": color2 or color, "colorOverLife": FADES,
                               "materials": ["Materials/" + material], **values}}


def puff(name, material, color, count, color2=None, place=None, **values):
    """All at once, whenever it is switched on."""
    return particles(name, material, color, color2, place,
                     **{"loops": False, "duration": 0.1, "rate": 0, "bursts": [{"time": 0, "count": count}],
                        "inWorld": True, **values})


def hidden(name, *children, **place):
    return {"name": name, "active": False, **place, "children": list(children)}


# The second one, after a boss has fallen.
BLAST = {"SC_EF_LoadEF_01": {"Effect2": "@Effects/Zombies/BossBlast", "PosEffect2": ".", "DelayEffect2": 1.5}}
FLAT_RING = dict(shape="Circle", shapeRotation=[90, 0, 0], shapeScale=[0.4, 0.4, 0.4])

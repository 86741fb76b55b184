"""What is seen when a zombie bursts."""

TINY = 0.003333333  # effects that take the size of a zombie are shown 300 times as large as they are made


def particles(name, material, **values):
    return {"name": name, "ParticleSystem": {"inWorld": True, "shape": "Sphere", "rotation": [0, 6.3], **values,
                                             "materials": ["Materials/" + material]}}


def puff(name, material, count, color, color2, **values):
    """So many at once."""
    return particles(name, material, loops=False, duration=0.1, rate=0, startDelay=0.02,
                     bursts=[{"time": 0, "count": count}], color=color, color2=color2,
                     colorOverLife=[[0, "#ffffffff"], [0.5, "#ffffffc0"], [1, "#ffffff00"]], **values)


def warning(size, at):
    """A red halo that flashes while its zombie closes in to burst."""
    color = "#ff3a14"
    halo = particles("Warning", "Glow", inWorld=False, shape="Point", loops=False, playsOnEnable=False, rate=0, lifetime=0.22,
                     speed=0, size=size, sizeOverLife=[[0, 0.7], [1, 1.15]], color=color, color2=color,
                     colorOverLife=[[0, "#ffffff80"], [0.25, "#ffffffff"], [1, "#ffffff00"]])
    return {**halo, "position": at, "BurstWarning": {}}


def splash(bright, dark, size=1.0, height=0.0, scale=1):
    """Drops, a cloud and a flash."""
    def times(*numbers):
        return [round(size * number, 3) for number in numbers]
    inside = {"shapeScale": times(0.3, 0.3, 0.3)}
    parts = [puff("Drops", "Drops", 50, bright, dark, lifetime=[0.5, 1.1], speed=times(2.5, 6), size=[0.05, 0.12],
                  gravity=1, **inside),
             puff("Cloud", "Mist", 10, bright + "b0", dark + "b0", lifetime=[0.6, 1.3], speed=times(0.5, 2), drag=0.8,
                  size=times(0.7, 1.3), sizeOverLife=[[0, 0.5], [1, 1.7]], **inside),
             puff("Flash", "Glow", 2, bright + "c0", bright + "c0", lifetime=[0.12, 0.2], speed=0, size=times(2, 3),
                  **inside)]
    return {"TimedReturn": {"lifetime": 1.6},
            "children": [{"name": "Splash", "position": [0, height * scale, 0], "scale": scale, "children": parts}]}


def fireball(height):
    return {"TimedReturn": {"lifetime": 3.2},
            "children": [{"name": "Fireball", "template": "Prefabs/Battle/Blasts/Fireball", "position": [0, height, 0]}]}


EFFECTS = {"Ef_PoisonExplosion_01": splash("#8cf03a", "#2f6a14", height=1),
           "Ef_PoisonExplosion_Red_01": splash("#ff3a3a", "#7a1018", height=1),
           "Ef_RovivuToadExplosion_01": splash("#3af0c8", "#ff8a1c", 0.9, 0.35),
           "Ef_RovivuScientistExplosion_Red": splash("#ff3a3a", "#7a1018", 1.3, scale=TINY),
           "Ef_RovivuBoomExplosion_01": fireball(0.9)}

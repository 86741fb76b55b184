"""The animation tables of the zombies that have a state manager: "Config/Animation/<set>_Animations", "_States" and
"_Transitions". A module of kinds/ says, for example:

    def files():
        toad = creature("Toad", "OldToad", TOAD, "Toad.", "BeHitToad.", "DeadToad.", speed=1.5, strikes=[0.5])
        toad.state("Toad.ToEarth", "Land", then=toad.idle)           # leaves when its clip has ended
        toad.go("Toad.Move", "Toad.ToEarth", CurrentStatus=LANDING)
        return toad.files()

Its Kind has `controller=None`, `components=CLIP_PLAYER`, and the clips that the states name: `creature` wants "Idle",
"Move", "Attack", "Hit" and "Dead". The names of the states are those of zombies/animation/managers/.
"""

CLIP_PLAYER = {"ClipPlayer": {"playsOnEnable": False}}

# What a state manager writes into "CurrentStatus".
(IDLE, MOVE, ATTACK, BE_HIT, DEAD, CHANGE, APPEAR, CLIMB_UP, CLIMB_DOWN, JUMP, THROW, BUFF, HOWL, RUN, INCREASE, POW_HIT,
 MOVE_BACK, POW_FAIL, HOWL_BACK, WAITING, STAND, LANDING, OVER_OBSTACLE) = range(1, 24)
LIE_DOWN, STAND_UP = 27, 28

# "ActionPart" counts from 1 in this order; and some values of "ActionSkill".
PARTS = ("Head BodyUpper BodyBelow LeftArmUpper LeftArmBelow RightArmUpper RightArmBelow LeftLegUpper LeftLegBelow "
         "RightLegUpper RightLegBelow").split()
SKILLS = {"Fire": 1, "Ice": 2, "Lightning": 3, "SpecState": 4, "OnFire1": 7, "OnFire2": 8, "OnFire3": 9, "Electric": 15}

ANY = None  # as the source of a transition


def but(*values):
    """For a condition: any other value."""
    return values


SOME = but(0)


def table(header, rows):
    return "".join("\t".join(map(str, row)) + "\n" for row in [header.split(), *rows])


class StateTables:
    """The first state is the idle one. Of two transitions that hold, one from ANY wins, and then the earlier one."""

    def __init__(self, name, folder, skeleton, rest=None):
        """Clips are looked for in "Animations/Zombies/<folder>/", unless they name a folder: "Human/Walk1". Sets of
        one skeleton can share a `rest`, the name of their first pose."""
        self.name, self.folder, self.skeleton = name, folder, skeleton
        self.clips, self.states, self.transitions = {}, {}, []
        self.idle, self.rest = None, "Rest/" + (rest or name)
        # The machine plays "Idle" as each life begins. It puts back the bones that a fall has shifted.
        self.clip(self.rest, name="Idle")

    def clip(self, file, loop=False, purpose="", name=None):
        """Puts a clip on the zombie's clip player. Events belong to the row, so each purpose has its own."""
        file = file if "/" in file else f"{self.folder}/{file}"
        if (file, purpose) not in self.clips:
            name = name or file.split("/")[-1]
            if any(name == row[1] for row in self.clips.values()):
                name += f"_{len(self.clips)}"
            self.clips[file, purpose] = (len(self.clips), name, f"Assets/Resources/Animations/Zombies/{file}.clip",
                                         "Loop" if loop else "Once", 0)
        return self.clips[file, purpose][0]

    def state(self, name, clip, type="None", *numbers, loop=False, then=None, fade=0.15, mode="CrossFade"):
        """Numbers: for a "Move" the speed of its clip; for "Attack", "Throw" and "PowHit" the shares of the clip at
        which the zombie is told. `then` follows when the clip has ended."""
        cell = "|".join([type, *map(str, numbers)])
        purpose = "Appear" if type.startswith("Appear") else cell
        self.states[name] = (len(self.states), name, self.clip(clip, loop or type in ("Idle", "Move"), purpose), cell)
        self.idle = self.idle or name
        if then:
            self.go(name, then, fade, mode, ended=True)
        return name

    def go(self, source, to, fade=0.15, mode="CrossFade", ended=False, **variables):
        """One from ANY must hold only once: the manager clears "AttackType", "ActionPart", "ActionSkill", "NextState"
        and "JumpType" when their state begins. `source` may be a list."""
        for one in source if isinstance(source, list) else [source]:
            self.transitions.append((one, to, fade, mode, ended, variables))

    def move(self, name, clip, speed, **variables):
        self.state(name, clip, "Move", speed)
        self.go(self.idle, name, 0.2, CurrentStatus=MOVE, **variables)
        self.go(name, self.idle, 0.2, CurrentStatus=IDLE)
        for variable, value in variables.items():
            self.go(name, self.idle, 0.2, **{variable: but(value)})

    def attack(self, name, clip, *strikes, kind=SOME, type="Attack", status=ATTACK, then=None):
        self.state(name, clip, type, *strikes, then=then or self.idle)
        self.go(ANY, name, CurrentStatus=status, AttackType=kind)

    def reactions(self, status, prefix, clips, other):
        """Hits or deaths. `clips` is {part or skill: clip}; what has none plays that of the part `other`."""
        def cause(word):
            return {"ActionSkill": SKILLS[word]} if word in SKILLS else {"ActionPart": PARTS.index(word) + 1}

        for word, clip in clips.items():
            self.reaction(status, prefix + word, clip)
        for word in sorted(clips, key=lambda word: word not in SKILLS):
            if word != other:
                self.go(ANY, prefix + word, 0.1, CurrentStatus=status, **cause(word))
        self.otherwise(status, prefix + other)

    def reaction(self, status, name, clip):
        return self.state(name, clip, "BeHit", then=self.idle) if status == BE_HIT else self.state(name, clip, "Dead")

    def otherwise(self, status, name):
        self.go(ANY, name, 0.1, CurrentStatus=status, ActionPart=SOME)
        self.go(ANY, name, 0.1, CurrentStatus=status, ActionSkill=SOME)

    def appear(self, name, clip, type):
        self.state(name, clip, type, then=self.idle)

    def files(self):
        def condition(source, ended, variables):
            items = [f"<ExitTime><{self.states[source][0]}>"] if ended else []
            for name, value in variables.items():
                items += ([f"<int><{name}><!=><{one}>" for one in value] if isinstance(value, tuple)
                          else [f"<int><{name}><==><{value}>"])
            return ",".join(items)

        transitions = [(number, -1 if source is ANY else self.states[source][0], self.states[to][0],
                        condition(source, ended, variables), mode, fade)
                       for number, (source, to, fade, mode, ended, variables) in enumerate(self.transitions)]
        path = f"Config/Animation/{self.name}_"
        return {path + "Animations.txt": table("id name fileName wrapMode layer", self.clips.values()),
                path + "States.txt": table("id name animID type", self.states.values()),
                path + "Transitions.txt": table("id sourceStateID destStateID condition playMode fadeLength",
                                                transitions),
                f"Animations/Zombies/{self.rest}.clip": rested({"length": 0.1, "curves": {}}, self.skeleton)}


def rested(clip, skeleton):
    """The bones of which a clip says nothing are as the skeleton has them."""
    curves = {bone: dict(keys) for bone, keys in clip["curves"].items()}
    for bone, _, at in skeleton.bones:
        keys = curves.setdefault(skeleton.path(bone), {})
        keys.setdefault("rotation", [[0, [0, 0, 0]]])
        keys.setdefault("position", [[0, list(at)]])
    return {**clip, "curves": curves}


def creature(name, folder, skeleton, prefix, hit, dead, speed, strikes, after_attack=None, **clips):
    """Idle, move, attack, hit and death; `prefix`, `hit` and `dead` are what the names of those states begin with.
    `clips` replaces some: `Move="Run1"`."""
    def clip(usual):
        return clips.get(usual, usual)

    tables = StateTables(name, folder, skeleton)
    tables.state(prefix + "Idle", clip("Idle"), "Idle")
    tables.move(prefix + "Move", clip("Move"), speed)
    tables.attack(prefix + "Attack", clip("Attack"), *strikes, then=after_attack)
    tables.reactions(BE_HIT, hit, {"BodyUpper": clip("Hit")}, "BodyUpper")
    tables.reactions(DEAD, dead, {"BodyUpper": clip("Dead")}, "BodyUpper")
    return tables

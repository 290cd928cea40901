"""How somebody looks. Lengths on the head are in the head's own units (see skull.py); plain numbers are shares of the usual."""
from dataclasses import dataclass, field

from kit.glb import srgb

PALE = "Body_Pale"
DARK = "Body_Dark"
USUAL_TONE = {PALE: "#dfa27f", DARK: "#7d4c33"}


@dataclass(frozen=True)
class Looks:
    sex: str = "m"
    skin: str = PALE  # the material, which a Wardrobe matches
    tone: str | None = None
    height: float = 1.0
    bulk: float = 0.0  # metres, added all round
    belly: float = 0.0
    head_size: float = 1.0
    child: bool = False  # see CHILD

    jaw: float = 0.0  # added to its width
    nose: float = 1.0
    ears: float = 1.0
    blush: float = 0.8
    stubble: float = 0.0
    old: bool = False
    tired: bool = False

    iris: str = "#4a2d1c"
    eye: float = 1.0
    open: float = 0.8  # of the upper lids, at rest
    brow: str | None = None  # its colour, where it isn't the hair's
    brow_weight: float = 1.0
    stern: float = 0.0  # brows at rest: 1 lowers their inner ends, -1 lifts them
    burnt_brow: bool = False
    smile: float = 0.3  # at rest
    smirk: float = 0.0
    lips: tuple | None = None  # multiplies the skin's colour

    style: str | None = None  # a function of hairstyles.py
    hair: str = "#2a1a14"
    beard: str | None = None  # its colour
    moustache: tuple | None = None  # width, thickness
    hat: tuple | None = None  # a function of hats.py, then its colours
    wears: tuple = ()  # for each: a function of trinkets.py, then its colours
    outfit: str | None = None
    colors: dict = field(default_factory=dict)  # of the outfit's pieces

    @property
    def is_woman(self):
        return self.sex == "f"

    @property
    def skin_color(self):
        return srgb(self.tone or USUAL_TONE[self.skin])

    def by_sex(self, man, woman):
        return woman if self.is_woman else man


CHILD = dict(child=True, bulk=-0.004, height=0.66, head_size=1.32, nose=0.75, eye=1.08, open=0.88, jaw=-0.002, belly=0.005)

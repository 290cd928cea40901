"""Who comes in the last weeks, and what the others wear then."""
from cast.story import DEZ, GERALD, QUILL, RAZOR, RICO, SWANN, WREN
from cast.walk_ons import TOBY
from kit.catalogue import person
from kit.figure.looks import DARK
from outfits.uniforms import BALLOONS

NEVILLES = dict(top="#4f7a9a", shirt="#c9c2b0")
HELMET = ("hard_hat", "#f2c230")
OIL = "#33363a"

person("toby_bare", TOBY, hat=None)
person("toby_oily", TOBY, hat=None, stubble=1.0, colors=TOBY.colors | dict(top=OIL, shirt="#5a5248"))
person("toby_hat", TOBY, hat=("brimmed", "#8d9094", "#26383b"), colors=TOBY.colors | dict(shirt="#f6f2e8"))
person("toby_builder", TOBY, hat=HELMET, outfit="builder", colors={})
person("toby_builder_bare", TOBY, hat=None, outfit="builder", colors={})
person("rico_tie", RICO, outfit="office", colors=dict(top="#c9d0cc", tie="#b5382e"))
person("wren_s2_overalls", WREN, outfit="overalls", bulk=0.008, colors=NEVILLES)
person("wren_s2_builder", WREN, hat=HELMET, outfit="builder", colors={})
person("dez_s2_overalls", DEZ, outfit="overalls", colors=NEVILLES)
person("razor_overalls", RAZOR, outfit="overalls", colors=NEVILLES)
person("gerald_builder", GERALD, hat=HELMET, outfit="builder")
person("quill_aunt", QUILL, hat=None, outfit="cardigan", colors=dict(top="#b07a8a"))
person("swann_gown_barefoot", SWANN, outfit="patient", colors=BALLOONS | dict(barefoot=True))
person("swann_gown_barefoot_coat", SWANN, outfit="balloons_and_coat", colors=dict(barefoot=True))
person("swann_socks", SWANN, outfit="coat", colors=dict(top="#6b7078", shirt="#f0d0d8", bottom="#8d9094", shoes="#a9acb0"))

person(
    "milkman",
    tone="#e6b397",
    hair="#8a6a44",
    style="short",
    moustache=(1.1, 1.1),
    blush=1.5,
    belly=0.025,
    stern=-0.5,
    hat=("police", "#f2ede0"),
    outfit="coat",
    colors=dict(top="#efeade", shirt="#3f7073", bottom="#3f4f58", hem=0.66),
)
LOVELL = person(
    "lovell",
    sex="f",
    tone="#e8b99a",
    hair="#a39a90",
    style="bun",
    height=0.93,
    stern=-0.3,
    wears=[("glasses", "#3f62b0")],
    outfit="coat",
    colors=dict(top="#4f6f9a", hem=0.5),
)
person("lovell_builder", LOVELL, hat=HELMET)
person(
    "upton",
    skin=DARK,
    tone="#85553a",
    hair="#cfcac0",
    style="receding",
    moustache=(1.3, 1.4),
    old=True,
    bulk=0.016,
    belly=0.045,
    outfit="suit",
    colors=dict(top="#4a3f52", tie="#cf9f4e"),
)

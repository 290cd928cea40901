"""The people of the main story. Each matches their portrait; `_s2` is how they look from day 12 on."""
from kit.catalogue import person
from kit.figure.looks import DARK

PEARL = "#f6efe2"

WREN = person(
    "wren",
    sex="f",
    tone="#e0a885",
    hair="#2b1f20",
    style="bob",
    iris="#3c5650",
    open=0.74,
    height=0.965,
    smile=0.3,
    smirk=0.5,
    wears=[("pencil", "#e6a93c")],
    outfit="cardigan",
    colors=dict(top="#929c9a", shirt="#f2e6d0", bottom="#2d3b40", shoes="#4a3a34"),
)
WREN_LATER = person("wren_s2", WREN, hat=("beanie", "#d9a548", "#c8923a"), wears=[("plaster", "#f4e4cc")])
person(
    "wren_s2_gown",
    WREN_LATER,
    outfit="coat",
    colors=dict(top="#a3a8ac", shirt="#efe5d3", bottom="#dfe4e8", shoes="#b9a7a0", sash="#868c92", hem=0.48),
)
person("wren_s2_coat", WREN_LATER, wears=[("plaster", "#f4e4cc"), ("scarf", "#4f8f86")], outfit="coat", colors={})
person("wren_s2_overcoat", WREN_LATER, outfit="coat")
person("wren_s2_dress", WREN, hat=None, outfit="dress", colors=dict(top="#8f969c"))
PIM = person(
    "mrs_pim",
    sex="f",
    tone="#e8b598",
    hair="#ece6dc",
    brow="#85796e",
    style="bun",
    iris="#5a7078",
    bulk=0.008,
    belly=0.012,
    jaw=0.004,
    height=0.90,
    head_size=1.04,
    old=True,
    blush=1.2,
    open=0.74,
    wears=[("glasses_on_a_string", "#6a4a2c"), ("pearls", PEARL)],
    outfit="apron",
    colors=dict(top="#7d3f5c"),
)
person("mrs_pim_cropped", PIM, style="pixie")
person("mrs_pim_bride", PIM, style="pixie", outfit="dress", colors=dict(top="#4f7fb8"))
BEA = person(
    "bea",
    sex="f",
    skin=DARK,
    tone="#8f5b40",
    hair="#2a1a16",
    style="puff",
    iris="#3a2014",
    bulk=0.010,
    jaw=0.003,
    height=0.955,
    open=0.64,
    tired=True,
    smile=0.2,
    smirk=0.6,
    lips=(0.80, 0.42, 0.46),
    wears=[("hairband", "#5f9c78"), ("pen", "#f0e6d2", "#d8643c")],
    outfit="scrubs",
    colors=dict(top="#5f9c78"),
)
DEZ = person(
    "dez",
    tone="#b87850",
    hair="#241814",
    style="mop",
    iris="#3f2616",
    bulk=-0.004,
    height=0.985,
    smile=0.5,
    smirk=0.8,
    open=0.88,
    moustache=(0.85, 0.5),
    outfit="tracksuit",
    colors=dict(top="#b5382e"),
)
person("dez_s2", DEZ, outfit="shirt", colors=dict(top="#f2ebdc"))
person("dez_s2_doctor", DEZ, outfit="doctor", colors={})
RAZOR = person(
    "razor",
    tone="#e2b090",
    hair="#efeae0",
    brow="#938a80",
    style="slick",
    iris="#5d7c86",
    bulk=-0.004,
    height=0.975,
    smile=0.3,
    open=0.68,
    nose=1.12,
    old=True,
    wears=[("glasses", "#33302e")],
    outfit="waistcoat",
    colors=dict(top="#33474d", bow="#7d3f5c"),
)
person("razor_bare", RAZOR, wears=[])
QUILL = person(
    "quill",
    sex="f",
    tone="#c58a64",
    hair="#2a1c1a",
    style="shoulder",
    height=0.99,
    smile=-0.05,
    open=0.70,
    brow_weight=1.2,
    lips=(0.82, 0.42, 0.44),
    hat=("police", "#2f5266"),
    outfit="police",
    colors=dict(top="#2f5266"),
)
person("quill_bare", QUILL, hat=None)
person(
    "quill_bathrobe",
    QUILL,
    hat=None,
    outfit="coat",
    colors=dict(top="#e0a09a", shirt="#efe5d3", bottom="#dfe4e8", shoes="#e2a0a8", sash="#f6efe2", hem=0.48),
)
GERALD = person(
    "gerald",
    tone="#e6b39a",
    hair="#a5713f",
    style="side_part",
    iris="#5a7f9a",
    bulk=-0.006,
    height=0.98,
    tired=True,
    blush=1.4,
    stern=-0.6,
    smile=0.2,
    ears=1.2,
    wears=[("glasses", "#5a4a44")],
    outfit="office",
)
SWANN = person(
    "swann",
    tone="#dfa988",
    hair="#aeb4b6",
    brow="#84888a",
    style="side_part",
    iris="#6a8a8e",
    height=1.03,
    bulk=-0.003,
    jaw=-0.004,
    smile=0.75,
    smirk=0.5,
    open=0.60,
    stern=-0.2,
    outfit="suit",
    colors=dict(top="#7f8e97", bottom="#76848e", shirt="#f0e8da", tie="#7d3f5c", shoes="#7a2f2a", square="#c9d6d4"),
)
RICO = person(
    "rico",
    tone="#a96f4c",
    hair="#231814",
    beard="#231814",
    style="short",
    iris="#3f2616",
    bulk=0.038,
    belly=0.045,
    height=1.10,
    jaw=0.006,
    smile=0.1,
    stern=-0.5,
    nose=1.25,
    brow_weight=1.25,
    outfit="leather",
    colors=dict(shirt="#9aa59d"),
)
person(
    "juno",
    sex="f",
    tone="#e4ab86",
    hair="#e07a3c",
    brow="#8a4422",
    style="mohawk",
    iris="#4f7a5a",
    height=0.97,
    smile=0.7,
    smirk=0.9,
    open=0.90,
    burnt_brow=True,
    wears=[("hoops", "#c9d0d2")],
    outfit="overalls",
    colors=dict(top="#dca748", shirt="#2f5f6b"),
)
OTTILIE = person(
    "ottilie",
    sex="f",
    tone="#ebc0a5",
    hair="#f2eee6",
    brow="#7d746a",
    style="bangs",
    iris="#5f8f78",
    old=True,
    smile=0.2,
    open=0.62,
    lips=(0.72, 0.24, 0.28),
    wears=[("ring", "#3f8f62")],
    outfit="suit",
    colors=dict(top="#f0eadf", bottom="#ece5d8", shirt="#d9d0c0", shoes="#e6ddcc", square="#3f8f62"),
)
person("ottilie_barefoot", OTTILIE, colors=OTTILIE.colors | dict(barefoot=True))
person("ottilie_barefoot_jacket", OTTILIE, colors=OTTILIE.colors | dict(barefoot=True, top="#2d3b40"))
person("ottilie_ringless", OTTILIE, wears=[])
person("ottilie_ringless_glasses", OTTILIE, wears=[("glasses", "#7a5a4a")])
person("gerald_bare", GERALD, wears=[])
person("gerald_suit", GERALD, outfit="suit", colors=dict(top="#8a7458", bottom="#6b5a45", shirt="#f3ead9"))
person("gerald_gown", GERALD, outfit="coat", colors=dict(top="#24282c", shirt="#f6f2e8", bottom="#33383c", hem=0.48))

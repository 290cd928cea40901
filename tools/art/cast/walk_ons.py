"""People of the main story who have no portrait: the narrator speaks for them."""
from kit.catalogue import person
from kit.figure.looks import CHILD, DARK

BROWN_SHOES = "#3b2b22"
FLEECE = dict(top="#868d92", shirt="#cfe0e8")
PRISON_GREY = dict(top="#8d9a9c")

# The house on the hill, and the hospital's desks.
person(
    "keith",
    tone="#e2b89e",
    hair="#cfcac0",
    brow="#8f8a82",
    style="receding",
    old=True,
    open=0.52,
    smile=-0.3,
    nose=1.2,
    jaw=-0.005,
    bulk=-0.005,
    height=1.04,
    outfit="suit",
    colors=dict(top="#22282a", bow="#f2ece0"),
)
person(
    "cashier",
    sex="f",
    tone="#d9a07c",
    hair="#7a4a30",
    style="bun",
    open=0.62,
    smile=0.1,
    bulk=0.006,
    height=0.95,
    wears=[("glasses", "#8a3a3a")],
    outfit="cardigan",
    colors=dict(top="#c9a04e"),
)
person(
    "guard",
    skin=DARK,
    tone="#85553a",
    hair="#1c1412",
    style="buzz",
    bulk=0.024,
    jaw=0.005,
    height=1.06,
    open=0.62,
    smile=0,
    stern=0.3,
    outfit="suit",
    colors=dict(top="#2a3034", tie="#1a1e20"),
)
person(
    "care",
    sex="f",
    tone="#e8b99a",
    hair="#c9a25e",
    brow="#8a6a3a",
    style="bob",
    iris="#4f6f88",
    smile=0.9,
    open=0.92,
    outfit="vest",
    colors=FLEECE,
)
person("growth", tone="#dba585", hair="#4a3226", style="slick", smile=0.9, open=0.92, height=1.02, outfit="vest", colors=FLEECE)
JUDGE = person(
    "judge",
    sex="f",
    skin=DARK,
    tone="#8f5f42",
    hair="#bdb8b0",
    brow="#77726a",
    style="curls",
    old=True,
    open=0.66,
    smile=0.1,
    height=0.87,
    head_size=1.07,
    wears=[("glasses", "#3a3230")],
    outfit="dress",
    colors=dict(top="#26282e"),
)
person("judge_bare", JUDGE, wears=[])
person(
    "lull",
    tone="#e0b096",
    hair="#e6e0d6",
    beard="#e6e0d6",
    style="messy",
    old=True,
    tired=True,
    open=0.45,
    belly=0.02,
    wears=[("glasses", "#5a4a44")],
    outfit="doctor",
)

# The parents on the List.
TOBY = person(
    "toby",
    tone="#c98f6c",
    hair="#d9d4ca",
    brow="#b5aea2",
    style="receding",
    moustache=(1.1, 1.2),
    old=True,
    stern=-0.5,
    height=0.96,
    hat=("cap", "#5b5a4e"),
    outfit="coat",
    colors=dict(top="#6b7a72", shirt="#c9a87a", bottom="#4f4a44", shoes=BROWN_SHOES, hem=0.66),
)
person(
    "mr_abbott",
    tone="#e0a98a",
    hair="#7a5236",
    style="side_part",
    iris="#4f6a7a",
    belly=0.025,
    ears=1.15,
    outfit="cardigan",
    colors=dict(top="#7a6a4e", shoes=BROWN_SHOES),
)
person(
    "mrs_abbott",
    sex="f",
    tone="#e6b496",
    hair="#a8683c",
    style="curls",
    iris="#5f7a4a",
    bulk=0.008,
    height=0.94,
    blush=1.2,
    smile=0.5,
    outfit="dress",
    colors=dict(top="#5f8a8c"),
)
person(
    "farrow",
    skin=DARK,
    tone="#74482f",
    hair="#8f8a84",
    brow="#4a4540",
    style="buzz",
    moustache=(1.0, 1.0),
    old=True,
    height=1.02,
    outfit="waistcoat",
    colors=dict(top="#6b4a3c"),
)
LAMB = person(
    "lamb",
    tone="#d9a380",
    hair="#5b3a26",
    bulk=0.022,
    belly=0.03,
    jaw=0.005,
    stern=-0.6,
    brow_weight=1.25,
    height=1.04,
    outfit="prison",
    colors=PRISON_GREY,
)
person("lamb_tie", LAMB, colors=PRISON_GREY | dict(tie="#2f6a86"))
person(
    "toller",
    tone="#c99274",
    hair="#3a2c26",
    style="short",
    stubble=0.8,
    bulk=-0.006,
    jaw=-0.004,
    nose=1.3,
    height=0.95,
    outfit="prison",
    colors=PRISON_GREY,
)
person(
    "mrs_fisk",
    sex="f",
    tone="#e8b08e",
    hair="#b5582e",
    style="pony",
    iris="#4f7a5a",
    tired=True,
    open=0.68,
    smile=0.4,
    height=0.96,
    outfit="hoodie",
    colors=dict(top="#8a6a8c"),
)
person(
    "zander",
    tone="#dca27e",
    hair="#d2b06a",
    brow="#9a7a3c",
    style="quiff",
    iris="#4f7f9a",
    smile=0.6,
    height=1.05,
    outfit="tracksuit",
    colors=dict(top="#3f7fa0"),
)
person(
    "kemp",
    tone="#e3b59b",
    hair="#ece6dc",
    brow="#b9b1a6",
    style="side_part",
    iris="#6a8088",
    old=True,
    stern=-0.6,
    ears=1.25,
    bulk=-0.006,
    height=0.93,
    wears=[("glasses", "#6a4a2c")],
    outfit="waistcoat",
    colors=dict(top="#8a8468", bottom="#4c4a42", tie="#7d3f5c"),
)
BIRCH = person(
    "birch", tone="#cf9672", hair="#3f3028", style="short", ears=1.55, tired=True, open=0.68, outfit="builder", colors=dict(top="#c9c24a")
)
person("birch_capped", BIRCH, hat=("police", "#3f4d50"))
person(
    "bruno",
    tone="#d49a78",
    hair="#6b4a34",
    style="receding",
    stubble=0.6,
    bulk=0.026,
    belly=0.04,
    jaw=0.006,
    nose=1.25,
    height=1.02,
    outfit="builder",
)

# Children. The boy, twice, is the Fisk twins.
person(
    "boy",
    tone="#e8b08e",
    hair="#b5582e",
    style="messy",
    iris="#4f7a5a",
    blush=1.5,
    smile=0.6,
    brow_weight=0.8,
    outfit="tee",
    colors=dict(top="#5f8fb0"),
    **CHILD
)
GIRL = person(
    "girl",
    sex="f",
    tone="#d9a07c",
    hair="#4a2e22",
    style="pony",
    blush=1.3,
    smile=0.6,
    lips=(0.92, 0.64, 0.62),
    outfit="hoodie",
    colors=dict(top="#d9786a"),
    **CHILD
)
TODDLER = person("toddler", GIRL, height=0.52, head_size=1.5, hair="#a5713f", hat=("helmet", "#d9ab45", "#ead9bd"))
person("toddler_cape", TODDLER, wears=[("cape", "#4f7fb8")])

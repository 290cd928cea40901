"""The people of the side stories, other than the prison's. Each matches their portrait."""
from cast.story import DEZ, QUILL, RICO
from kit.catalogue import person
from kit.figure.looks import CHILD, DARK

OLIVE = dict(top="#7d8a55", bottom="#5d6a3c")

person(
    "fenn",
    sex="f",
    tone="#c98d66",
    hair="#b9b4aa",
    brow="#77726a",
    style="pixie",
    old=True,
    open=0.7,
    smile=0.45,
    height=0.96,
    hat=("hard_hat", "#66744a"),
    outfit="police",
    colors=OLIVE,
)
person(
    "bask",
    tone="#ecbc9e",
    hair="#231a18",
    style="short",
    iris="#4f6a7a",
    eye=1.08,
    open=0.95,
    ears=1.45,
    blush=1.6,
    bulk=-0.006,
    jaw=-0.005,
    smile=0,
    stern=-0.4,
    outfit="police",
    colors=OLIVE,
)
person(
    "north",
    tone="#d89b74",
    hair="#231a18",
    style="messy",
    smile=0.6,
    open=0.86,
    bulk=-0.004,
    height=0.98,
    outfit="hoodie",
    colors=dict(top="#6f8a99"),
)
person(
    "lint",
    tone="#e8b899",
    hair="#d9d4c8",
    brow="#a39d92",
    style="receding",
    moustache=(1.0, 1.2),
    old=True,
    open=0.62,
    smile=0,
    belly=0.02,
    height=0.95,
    wears=[("glasses", "#4a4038")],
    outfit="shirt",
    colors=dict(top="#8a6a4a", bottom="#5a4a3c", shoes="#3b2b22"),
)
person(
    "osric",
    tone="#b87850",
    hair="#a9adab",
    brow="#5f6361",
    style="quiff",
    old=True,
    open=0.55,
    smile=0,
    jaw=-0.004,
    bulk=-0.004,
    height=1.03,
    outfit="suit",
    colors=dict(top="#2d3436", bow="#1c2022"),
)
person(
    "delphine",
    sex="f",
    tone="#f0cdb4",
    hair="#1f1a1e",
    style="long",
    iris="#4a5560",
    open=0.6,
    smile=-0.2,
    stern=0.4,
    blush=0.3,
    lips=(0.6, 0.22, 0.28),
    outfit="dress",
    colors=dict(top="#2a2c33"),
)
person(
    "poppy",
    sex="f",
    skin=DARK,
    tone="#a56d4b",
    hair="#231814",
    style="buns",
    smile=0.7,
    lips=(0.9, 0.62, 0.6),
    outfit="shirt",
    colors=dict(top="#f0b84a"),
    **CHILD
)
person(
    "robin",
    tone="#d89b74",
    hair="#231a18",
    style="short",
    tired=True,
    open=0.62,
    stern=-0.4,
    smile=0.1,
    bulk=-0.003,
    outfit="cardigan",
    colors=dict(top="#8d4668", shirt="#33474d"),
)
person(
    "odo",
    tone="#c98d66",
    hair="#f4f0ea",
    brow="#d8d1c6",
    style="receding",
    moustache=(1.1, 1.25),
    old=True,
    smile=0.6,
    open=0.6,
    belly=0.025,
    height=0.95,
    hat=("brimmed", "#22282a", "#7d3f5c"),
    outfit="waistcoat",
    colors=dict(top="#7d3f5c", bow="#2f7f82"),
)

# Part two plays eighteen years later.
GREYING = "#6f6862"
person("quill_later", QUILL, old=True, hair=GREYING)
person("dez_later", DEZ, old=True, hair=GREYING, belly=0.03, outfit="shirt", colors=dict(top="#f2ebdc"))
person("rico_later", RICO, old=True, hair=GREYING, beard="#8d867e")

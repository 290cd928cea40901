"""The walk-ons of the side stories."""
from kit.catalogue import person
from kit.figure.looks import DARK

FIELD = dict(outfit="police", colors=dict(top="#7d8a55", bottom="#5d6a3c"), hat=("beanie", "#66744a"))
BOARD = dict(outfit="suit", old=True, smile=0, open=0.6)

person("private", tone="#e8b899", hair="#8a5a34", style="short", blush=1.8, bulk=-0.004, **FIELD)
person("company_cook", skin=DARK, tone="#8a5a3c", hair="#231a18", style="short", moustache=(1.1, 1.2), belly=0.03, **FIELD)
person(
    "false_silas",
    tone="#dfa074",
    hair="#9a5a2c",
    style="curls",
    smile=1.0,
    open=0.32,
    height=1.03,
    outfit="coat",
    colors=dict(top="#2f4a60"),
)
person("silas", tone="#dfa074", hair="#9a5a2c", style="curls", smile=0.6, outfit="hoodie", colors=dict(top="#3f6a96"))
person("banker", tone="#ecbc9e", hair="#6a5a4c", style="receding", belly=0.03, colors=dict(top="#35476a", tie="#cf9f4e"), **BOARD)
person("director_grey", tone="#d89b74", hair="#d9d4c8", style="side_part", moustache=(1.0, 1.2), colors=dict(top="#5f6668"), **BOARD)
person(
    "director_brown",
    skin=DARK,
    tone="#8a5a3c",
    hair="#b9b4aa",
    style="short",
    wears=[("glasses", "#22282a")],
    colors=dict(top="#5a4436"),
    **BOARD
)
person(
    "button_maker",
    sex="f",
    tone="#d9a582",
    hair="#8a8078",
    style="bun",
    tired=True,
    smile=0.3,
    outfit="overalls",
    colors=dict(top="#4a6f94", shirt="#e2d6bd"),
)
person(
    "swann_nephew",
    tone="#e8b494",
    hair="#b98a4c",
    style="side_part",
    iris="#6a8a8e",
    bulk=-0.006,
    blush=1.5,
    smile=0.8,
    open=0.88,
    outfit="suit",
    colors=dict(top="#7f8e97", bottom="#76848e", shirt="#f0e8da", tie="#c9d0d4", shoes="#7a2f2a", square="#c9d6d4"),
)

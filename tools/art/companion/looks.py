"""How the chat companion looks."""
from kit.figure.looks import Looks

COMPANION = Looks(
    "f",
    tone="#dba380",
    hair="#a8482a",
    style="curls",
    iris="#6d7f3c",
    eye=1.04,
    smile=0.5,
    open=0.86,
    outfit="hoodie",
    height=0.97,
    wears=[("hoops", "#f0d9a0")],
)

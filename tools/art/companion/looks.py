"""How the chat companion looks."""
from kit.figure.head import PALE

COMPANION = dict(
    sex="f",
    skin=PALE,
    tone="#d39a78",
    hair="#a3502f",
    brow="#9a4a2c",
    style="curls",
    iris="#7d8a45",
    eye=1.06,
    smile=0.5,
    open=0.88,
    lipcol=(0.86, 0.42, 0.38),
    outfit="hoodie",
    height=0.97,
    earrings=("hoop", "#f0d9a0"),
    hairtris=1.08,
)

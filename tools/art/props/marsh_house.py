"""What the late Mr. Marsh leaves lying about."""
from kit.catalogue import prop
from kit.details import blob, disc
from kit.palette import DARKWOOD


@prop()
def yellow_button(model):
    """The first from the new machine: one of its holes is out of line."""
    model.lathe((0, 0, 0), [(0, 0), (0.05, 0), (0.052, 0.012), (0.042, 0.013), (0.04, 0.008), (0, 0.008)], "#f2c230", 20)
    for x, z in ((-0.012, -0.012), (0.012, -0.012), (-0.012, 0.012), (0.019, 0.017)):
        disc(model, (x, 0.009, z), 0.005, DARKWOOD, seg=8)


@prop()
def five_pairs(model):
    """Shoes, all of one size."""
    for i, colour in enumerate(("#2a2426", "#7a4a30", "#e2d6bd", "#7a2f2a", "#35476a")):
        for side in (-0.055, 0.055):
            x = (i - 2) * 0.29 + side
            blob(model, (x, 0.035, 0.04), (0.048, 0.038, 0.12), colour, 50)
            model.cyl((x, 0, -0.05), (x, 0.1, -0.05), 0.044, colour, seg=8)

"""Mrs. Pim's jars, and the lids that hide a page each."""
from functools import partial

from kit.catalogue import prop
from kit.details import disc, jar, upright_disc
from kit.handwriting import Z, display, pen
from kit.lettering import FLAT, write
from kit.palette import CREAM, DARKWOOD, MUSTARD, PAPER, PLUM_JAM, WALNUT, WHITE, WOOD
from kit.space import turned

LID_PAPER = "#f2e8d2"


@prop(reach=0.1)
def jam_jar(model):
    """Mrs. Pim's plum jam."""
    jar(model, 0, 0, 0)
    model.box((0, 0.045, 0.0455), (0.045, 0.038, 0.003), CREAM, 0, solid=False)


@prop(reach=0.1)
def jam_two(model):
    """The jar on Razor's shelf."""
    jar(model, 0, 0, 0)
    model.box((0, 0.045, 0.0455), (0.06, 0.044, 0.003), CREAM, 0, solid=False)
    write(model, "2/6", (0, 0.045, 0.0475), 0.02, "#2a1d18")


@prop(reach=0.25)
def jam_stand(model):
    """The first business: a table, an awning, jars."""
    model.box((0, 0.80, 0), (1.70, 0.05, 0.66), WOOD, 0.012)
    model.box((0, 0.40, 0.02), (1.60, 0.74, 0.54), "#8a5c45", 0.012)
    for k in range(5):
        model.box((-0.64 + k * 0.32, 0.40, 0.295), (0.30, 0.70, 0.012), (CREAM, "#8f5a6a")[k % 2], 0.004, solid=False)
    for x in (-0.82, 0.82):
        model.cyl((x, 0, -0.24), (x, 2.12, -0.24), 0.024, WALNUT, seg=7)
        model.cyl((x, 0, 0.27), (x, 1.92, 0.27), 0.024, WALNUT, seg=7)
    for k in range(6):
        model.box((-0.75 + k * 0.30, 2.06, 0.04), (0.298, 0.025, 0.86), (CREAM, "#8f5a6a")[k % 2], 0.006, turned("x", 21))
        model.box((-0.75 + k * 0.30, 1.83, 0.435), (0.298, 0.13, 0.018), (CREAM, "#8f5a6a")[k % 2], 0.008)
    model.part_node("Jars", (0, 0.825, 0))
    for r, (n, y, z) in enumerate(((6, 0.825, 0.12), (5, 0.825, -0.04), (4, 0.965, 0.04))):
        for i in range(n):
            jar(model, -0.50 + (i - (n - 6) / 2 * -1 * 0) * 0.135 + r * 0.067, y, z, ("#6b2f45", "#7a3a3c", "#b5763a")[(i + r) % 3], 1.15)
    model.part_node(None, (0, 0, 0))
    model.box((0.56, 0.95, 0.10), (0.24, 0.22, 0.02), "#26383b", 0.006, turned("x", -12))
    model.lathe((0.56, 0.955, 0.112), [(0.055, 0), (0, 0.002)], MUSTARD, 12, axis=(0, 0.2, 1))
    model.box((0.52, 0.86, -0.14), (0.26, 0.07, 0.18), "#4b6a5e", 0.01)


@prop(reach=0.03)
def jam_five(model):
    """The jar from box six. Its lid is the node Lid."""
    model.lathe((0, 0, 0), [(0, 0), (0.05, 0), (0.056, 0.012), (0.056, 0.105), (0.045, 0.125), (0, 0.12)], "#7a2f4a", 16)
    model.lathe((0, 0.035, 0), [(0.057, 0), (0.057, 0.05)], CREAM, 16)
    model.part_node("Lid", (0, 0.122, 0))
    model.lathe((0, 0.122, 0), [(0.051, 0), (0.051, 0.02), (0, 0.021)], MUSTARD, 16)
    write(model, "5 OF 6", (0, 0.144, 0), 0.0145, "#2a1d18", up=FLAT)
    model.part_node(None, (0, 0, 0))


def lid_on_its_back(model, x, y, z, rows=("71 27", "417 7 96", "27 731 57", "7 64 177", "37 72")):
    """With a circle of the green book in it."""
    model.lathe((x, y, z), [(0, 0), (0.051, 0), (0.051, 0.014), (0.047, 0.014), (0.047, 0.004)], MUSTARD, 20)
    model.lathe((x, y + 0.005, z), [(0.047, 0), (0, 0.0003)], "#d5e4c8", 20)
    for i, row in enumerate(rows):
        write(model, row, (x, y + 0.006, z - 0.03 + i * 0.015), 0.0082, "#24403a", up=FLAT)


@prop(reach=0.02)
def lid_page(model):
    lid_on_its_back(model, 0, 0, 0)


@prop(reach=0.02)
def last_lid(model):
    """Without a total."""
    lid_on_its_back(model, 0, 0, 0, ("71 27", "417 7", "CARRIED", "OVER TO", "PAGE 7"))


def numbered_lid(model, n, z=0.0):
    """Upside down, so that its page shows."""
    model.lathe((0, 0, z), [(0, 0), (0.056, 0), (0.056, 0.014), (0.050, 0.014), (0.050, 0.006)], MUSTARD, 18)
    disc(model, (0, 0.007, z), 0.051, PAPER, seg=18)
    pen(model, "%d/6" % n, (0, 0.008, z), 0.036, PLUM_JAM, -Z)


for number in range(1, 7):
    prop(f"lid_{number}", ground=False, reach=0.01)(partial(numbered_lid, n=number))


def open_lid(model, x, y, z, r=0.052):
    """On its edge, the page towards +Z."""
    model.lathe((x, y, z), [(0, 0), (r, 0), (r, 0.014), (r * 0.9, 0.014), (r * 0.9, 0.004)], MUSTARD, 16, axis=(0, 0, 1))
    upright_disc(model, (x, y, z + 0.005), r * 0.9, LID_PAPER)


@prop(ground=False, reach=0.02)
def false_lid(model):
    """Mrs. Pim's blood pressure. The origin is its middle."""
    open_lid(model, 0, 0, 0)
    display(model, "140/90", 0, 0.010, 0.007, 0.016, "#2f444c")
    for i, w in enumerate((0.062, 0.040)):
        model.box((0, -0.011 - i * 0.012, 0.0065), (w, 0.003, 0.001), "#7d8a86", 0, solid=False)


@prop(reach=0.12)
def lid_table(model):
    """A side table with the lids propped up in a row. Hide Sixth until Razor has parted with it."""
    model.lathe((0, 0, 0), [(0, 0), (0.22, 0), (0.05, 0.05), (0.035, 0.72), (0.42, 0.74), (0.42, 0.78), (0, 0.78)], WALNUT, 20)
    model.box((0, 0.80, -0.012), (0.76, 0.05, 0.03), DARKWOOD, 0.005)
    for i in range(6):
        model.part_node("Sixth" if i == 5 else None, (0.3, 0.835, 0))
        open_lid(model, -0.3 + i * 0.12, 0.835, 0.005)
        for k in range(5):
            model.box(
                (-0.3 + i * 0.12, 0.861 - k * 0.013, 0.0115),
                (0.066 - 0.011 * abs(k - 2) - 0.008 * ((i + k) % 2), 0.004, 0.001),
                "#3f8f62",
                0,
                solid=False,
            )


@prop(ground=False, reach=0.05)
def lids_on_cloth(model):
    """For the seat of a chair: a clean cloth, and five of them. The last one is last_lid."""
    model.box((0, 0.004, 0), (0.44, 0.008, 0.42), WHITE, 0.003)
    model.box((0, -0.05, 0.212), (0.44, 0.115, 0.006), WHITE, 0.002)
    for i in range(5):
        lid_on_its_back(model, -0.13 + i % 3 * 0.13, 0.009, -0.075 + i // 3 * 0.14)


@prop(reach=0.05)
def spilt_lids(model):
    for x, z in ((-0.22, 0.05), (0.18, -0.04), (0.02, 0.22), (-0.45, 0.38), (0.4, 0.3), (0.05, -0.3)):
        model.lathe((x, 0, z), [(0, 0), (0.052, 0), (0.052, 0.016), (0, 0.017)], MUSTARD, 12)

"""How finely the figure in hand is meshed."""


DETAIL = {"light": False, "k": 1.0}  # set while the light versions are made; k = share of their usual triangles

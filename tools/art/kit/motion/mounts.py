"""Where a rider touches the bicycle and the scooter: the props and the clips agree on these."""
from kit.space import V

SADDLE = V(0, 0.905, -0.20)
CRANK = V(0, 0.300, 0.015)
BAR = V(0.265, 1.045, 0.395)
SC_SEAT = V(0, 0.745, -0.22)
SC_FOOT = V(0.105, 0.245, 0.200)
SC_BAR = V(0.290, 1.030, 0.345)

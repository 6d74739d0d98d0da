"""The bursts. A hop leaves a small sun: a ring with ten rays."""

from draw.bursts import effects_sheet, out, rays, ring


def sunburst(t, _):
    radius = 16 + 28 * out(t)
    thin = min(1, 1.6 * (1 - t))
    return ring(0, 0, radius, 6 * thin) + rays(t, 10, radius + 14, min(66, radius + 36), 9 * thin)


def files():
    return effects_sheet(splash=sunburst)

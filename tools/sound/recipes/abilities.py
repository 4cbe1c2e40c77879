import numpy as np

from audio import echo
from recipes import sound
from synth import line, noise, struck, wander


@sound("abilities/banish", -18)
def banish(chance):
    """Glass that is sucked in, a blow, and nothing."""
    seconds, blow = 4, 1.4
    glass = struck(blow, [(hertz, 0.3, 1.6) for hertz in (523, 739, 1046, 1390, 2093, 2780)], chance)[::-1]
    thud = struck(1.2, [(48, 1.2, 1), (71, 0.7, 0.7), (133, 0.4, 0.4)], chance)
    air = noise(seconds, chance, {200: -10, 900: 0, 5000: -10}) * line(seconds, {0: 0, blow: 0.25, blow + 0.02: 0, 4: 0})
    whole = air * wander(seconds, 9, 0.6, 1, chance)
    whole[:len(glass)] += glass * np.linspace(0, 1, len(glass)) ** 2
    whole[len(glass):len(glass) + len(thud)] += thud
    both = np.stack([whole, whole], axis=1)
    return both + 0.35 * echo(both, 2)

"""Screens sound like what lies about on a boat: wood, paper, rope, and one small bell."""
from audio import shape
from recipes import sound
from synth import line, noise, place, silence, struck, wander


def tap(hertz, lasts, chance):
    """Soft wood."""
    return struck(lasts * 1.3, [(hertz, 1, lasts), (hertz * 3.93, 0.18, lasts * 0.35), (hertz * 9.2, 0.05, lasts * 0.2)], chance, 0.08)


def bell(hertz, lasts, chance):
    return struck(lasts * 1.3, [(hertz, 1, lasts), (hertz * 2.76, 0.3, lasts * 0.6), (hertz * 5.4, 0.12, lasts * 0.35)], chance, 0.04)


def paper(seconds, chance, sweep):
    """Thick paper that moves as the curve says."""
    crinkles = wander(seconds, 140, 0, 1, chance) ** 3
    return noise(seconds, chance, {150: -30, 500: -8, 1800: 0, 5000: -5, 14000: -20}) * line(seconds, sweep) * (0.3 + crinkles)


def wet(lasts, chance):
    """A fish on planks."""
    slap = noise(lasts, chance, {120: -8, 350: 0, 1500: -5, 6000: -14}) * line(lasts, {0: 0, 0.006: 1, 0.05: 0.25, lasts * 0.8: 0, lasts: 0})
    slap[:int(0.8 * len(slap))] += 0.6 * struck(lasts * 0.8, [(150, 1, 0.09), (270, 0.4, 0.06)], chance, 0)[:int(0.8 * len(slap))]
    return slap


def together(seconds, *pieces):
    """Pieces of (second, loudness, sound)."""
    whole = silence(seconds)
    for second, loud, piece in pieces:
        place(whole, loud * piece, second)
    return whole


def iron(lasts, chance):
    """A spanner on a bolt."""
    return struck(lasts * 1.3, [(410 * chance.normal(1, 0.03), 0.6, lasts), (1170, 0.5, lasts), (2310, 0.3, lasts * 0.7), (3900, 0.1, lasts * 0.4)], chance)


def overboard(chance):
    fall = line(0.6, {0: 0, 0.008: 1, 0.12: 0.3, 0.5: 0, 0.6: 0})
    return noise(0.6, chance, {150: -14, 420: 0, 2500: -5, 8000: -20}) * fall


SHORT = {
    "ui/select": (-31, lambda c: tap(880, 0.09, c)),
    "ui/submit": (-25, lambda c: together(0.4, (0, 0.7, tap(523, 0.16, c)), (0.055, 1, tap(784, 0.24, c)))),
    "ui/open": (-26, lambda c: paper(0.4, c, {0: 0, 0.06: 0.4, 0.2: 1, 0.34: 0.1, 0.4: 0})),
    "ui/close": (-27, lambda c: paper(0.3, c, {0: 0, 0.04: 1, 0.14: 0.4, 0.26: 0, 0.3: 0})),
    "ui/page": (-26, lambda c: paper(0.55, c, {0: 0, 0.05: 0.6, 0.16: 0.3, 0.3: 0.5, 0.34: 1, 0.4: 0.25, 0.52: 0})),
    "ui/refuse": (-25, lambda c: together(0.4, (0, 1, tap(196, 0.14, c)), (0.11, 0.9, tap(165, 0.2, c)))),
    "ui/notice": (-24, lambda c: together(1.7, (0, 0.8, bell(784, 1, c)), (0.14, 1, bell(1175, 1.2, c)))),
    "ui/notice_fish": (-24, lambda c: together(1.5, (0, 0.45, wet(0.3, c)), (0.12, 0.9, tap(587, 0.3, c)), (0.24, 1, bell(880, 0.9, c)))),
    "ui/notice_strange": (-23, lambda c: together(2, (0, 0.5, wet(0.35, c)), (0.1, 0.8, bell(415, 1.3, c)), (0.13, 0.7, bell(440, 1.3, c)),
                                                  (0.5, 0.6, bell(311, 1.2, c)))),
    "ui/notice_research": (-24, lambda c: together(1.4, (0, 1.2, paper(0.3, c, {0: 0, 0.04: 1, 0.1: 0.2, 0.16: 1, 0.3: 0})), (0.26, 0.8, iron(0.12, c)),
                                                   (0.4, 1, bell(988, 0.8, c)))),
    "ui/notice_book": (-23, lambda c: together(2, (0, 1.2, paper(0.4, c, {0: 0, 0.2: 0.8, 0.3: 0.3, 0.4: 0})), (0.32, 1, tap(131, 0.2, c)),
                                               *[(0.45 + 0.13 * n, 0.8, bell(hertz, 1, c)) for n, hertz in enumerate((587, 784, 1175))])),
    "ui/hold_complete": (-24, lambda c: together(0.9, (0, 1, tap(392, 0.3, c)), (0.07, 0.6, bell(1175, 0.6, c)))),
    "ui/pick_up": (-25, lambda c: together(0.3, (0, 0.6, tap(330, 0.08, c)), (0.05, 1, tap(494, 0.14, c)))),
    "ui/place": (-25, lambda c: together(0.35, (0, 1, tap(294, 0.16, c)), (0.012, 0.5, tap(147, 0.16, c)))),
    "ui/discard": (-25, lambda c: together(0.6, (0, 0.8, tap(247, 0.12, c)), (0.12, 1, tap(123, 0.3, c)))),
    "ui/turn": (-28, lambda c: together(0.2, (0, 1, tap(620, 0.06, c)), (0.04, 0.6, tap(740, 0.06, c)))),
    "ui/time_passed": (-24, lambda c: together(1.8, (0, 1, bell(587, 1.2, c)), (0.28, 0.8, bell(440, 1.1, c)))),
    "items/fish_up": (-25, lambda c: together(0.4, (0, 0.6, wet(0.16, c)), (0.1, 0.9, wet(0.2, c)))),
    "items/fish_down": (-24, lambda c: wet(0.32, c)),
    "items/fish_away": (-24, lambda c: together(0.9, (0, 0.6, wet(0.2, c)), (0.18, 1, overboard(c)))),
    "items/trinket_up": (-27, lambda c: together(0.5, (0, 0.7, bell(2093, 0.2, c)), (0.05, 1, bell(2637, 0.3, c)))),
    "items/trinket_down": (-27, lambda c: together(0.5, (0, 1, bell(2349, 0.25, c)), (0.02, 0.6, tap(400, 0.1, c)))),
    "items/trinket_away": (-26, lambda c: together(0.9, (0, 0.6, bell(2093, 0.25, c)), (0.2, 0.8, overboard(c)))),
    "items/install": (-24, lambda c: together(0.6, (0, 0.7, iron(0.12, c)), (0.11, 0.7, iron(0.12, c)), (0.24, 1, iron(0.25, c)))),
    "items/uninstall": (-24, lambda c: together(0.6, (0, 1, iron(0.2, c)), (0.16, 0.6, iron(0.1, c)), (0.26, 0.6, tap(300, 0.15, c)))),
    "items/strange_up": (-24, lambda c: together(1.2, (0, 0.7, wet(0.3, c)), (0, 0.5, bell(311, 0.9, c)), (0.03, 0.5, bell(330, 0.9, c)))),
}


for name, (loudness, make) in SHORT.items():
    sound(name, loudness)(make)


def coins(count, rises, chance):
    pieces = []
    for n in range(count):
        hertz = 2600 * (1.06 ** (n if rises else -n)) * chance.normal(1, 0.02)
        pieces.append((0.06 * n + chance.uniform(0, 0.015), chance.uniform(0.6, 1), bell(hertz, 0.16, chance)))
    return together(0.6, *pieces)


for number in (1, 2):
    sound(f"ui/coins_{number}", -26)(lambda chance: coins(5, True, chance))
    sound(f"ui/paid_{number}", -27)(lambda chance: coins(3, False, chance))


@sound("ui/hold", -29, loops=True)
def hold(chance):
    """A rope is drawn tight."""
    seconds = 1.6
    return shape(noise(seconds, chance), {200: -26, 600: 0, 1600: -4, 5000: -20}) * (0.4 + wander(seconds, 28, 0, 1, chance) ** 2)


@sound("ui/time_passing", -28, loops=True)
def time_passing(chance):
    """The cabin's clock, in a hurry."""
    whole = silence(2.4)
    for n in range(12):
        place(whole, tap(1050 if n % 2 else 840, 0.07, chance) * (0.8 if n % 2 else 1), 0.2 * n)
    return whole

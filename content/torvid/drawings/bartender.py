"""The bartender. He faces left, where the guests come from, and turns round to the taps."""

import math

from draw import group
from draw.person import HIP, Person, Pose, alive, eased, part, reach
from draw.skeleton import require
from pub import COUNTER_POINT, COUNTER_TOP, FLOOR, GLASS_BOX, GLASS_HEIGHT, LET_GO, SPOUT, TAP_HANDLE, UNDER_TAP, glass

SIZE = 1.62
WIDTH = 70  # the game scales him to it
ROOT = (COUNTER_POINT, FLOOR - 5)  # where the game puts it, on the page of the pub
FEET = (ROOT[0] + 16, ROOT[1] - 8)
LEVELS = 7  # of a glass that fills

POUR_BEGINS, FULL, SLIDES, ENDS = 0.85, 1.95, 2.4, 2.9  # seconds


class Bartender(Person):
    def __init__(self):
        super().__init__(
            skin='#EDB088',
            shirt='#FFF8EA',
            hair=part('hairFringe', '#4A2F2C'),
            beard=part('moustache', '#4A2F2C'),
            clothes=part('waistcoat', '#33263B'),
            size=SIZE,
            turns=True,
            shadow=False,
        )
        require('root', self.bones, 'bone').update(x=FEET[0] - ROOT[0], y=ROOT[1] - FEET[1], scaleX=-1)
        self.lay(
            'cloth',
            'leftHand',
            (
                '<path d="M-6 3q6-2 12 0l3 6q-9 2-18 0z" fill="#C9502F"/><path d="M-7 7q7 1.6 14 0" fill="none" '
                'stroke="#FFF8EA" stroke-width=".9"/>'
            ),
            shown=False,
        )

        # The game hangs the full glass on the bone of "leftLowerArm". His own, which fills, is on the same one.
        require('leftLowerArm', self.slots, 'slot')['name'] = 'leftSleeve'
        self.drawings['leftSleeve', 'leftLowerArm'] = self.drawings['leftLowerArm', 'leftLowerArm']
        self.joint('glass', None)
        self.lay('leftLowerArm', 'glass', {str(level): self.filling(level) for level in range(LEVELS + 1)}, shown=False)

        # At rest his arm is out, just so far that the game leaves him his size.
        self.arm = require('leftUpperArm', self.bones, 'bone')
        while self.bounds()[2] < WIDTH:
            self.arm['rotation'] += 0.25

    @staticmethod
    def filling(level):
        stream = (
            f'<path d="M0 {SPOUT[1] - COUNTER_TOP}V{-4 - 12 * level / LEVELS:.1f}" stroke="#F2A933" stroke-width="2"/>'
            if 0 < level < LEVELS
            else ''
        )
        foot = group(glass(level / LEVELS) + stream, -GLASS_BOX[0], COUNTER_TOP - GLASS_HEIGHT)
        return group(foot, scale=1 / SIZE)

    def frame(self, pose):
        frame = super().frame(pose)
        frame['leftUpperArm']['rotation'] -= self.arm['rotation']
        return frame


def arm_to(side, x, y):
    """While he faces the taps: the arm whose wrist is at this place of the pub."""
    return reach(side, (x - FEET[0]) / SIZE, (FEET[1] - y) / SIZE - HIP)


def along(keys, time):
    """Between {time: number}, eased."""
    return eased({at: Pose(lean=value) for at, value in keys.items()})(time).lean


LEANING = Pose(left_arm=reach('left', 17, 10), right_arm=(-6, 10))
ATTENTIVE = LEANING.but(lean=3, nod=-2, brows='raised', glance=0.6)


def pouring(bartender, time):
    x = along({0.45: UNDER_TAP - 14, 0.75: UNDER_TAP, FULL + 0.15: UNDER_TAP, SLIDES - 0.03: LET_GO}, time)
    y = along({0.45: GLASS_HEIGHT + 26, 0.75: GLASS_HEIGHT}, time)
    at_tap = Pose(nod=9, glance=1, left_arm=arm_to('left', TAP_HANDLE[0] - 7, TAP_HANDLE[1] + 3))
    pose = eased(
        {
            0: ATTENTIVE,
            0.3: Pose(hips=(0, -3), nod=8),
            0.5: Pose(hips=(0, -3), nod=10),
            POUR_BEGINS: at_tap,
            FULL - 0.15: at_tap.but(nod=13),
            FULL + 0.2: Pose(nod=2, brows='raised'),
            SLIDES: Pose(nod=-2, brows='raised'),
            SLIDES + 0.3: ATTENTIVE.but(left_arm=(62, 30), lean=5),
            ENDS: ATTENTIVE,
        }
    )(time)
    holds = along({0.25: 0, 0.45: 1, SLIDES: 1, SLIDES + 0.2: 0}, time)
    on_glass = arm_to('right', x - 3, y)
    pose = pose.but(right_arm=tuple(free + (held - free) * holds for free, held in zip(pose.right_arm, on_glass)))

    level = min(LEVELS, max(0, math.ceil((time - POUR_BEGINS) / (FULL - 0.15 - POUR_BEGINS) * (LEVELS - 1))))
    frame = bartender.frame(pose)
    frame['body']['scale'] = (along({0.22: 1, 0.36: -1, SLIDES: -1, SLIDES + 0.14: 1}, time), 1)
    return frame | {
        'glass': {'position': ((x - ROOT[0]) / SIZE, (ROOT[1] - y) / SIZE)},
        'leftLowerArm': frame['leftLowerArm'] | {'picture': str(level) if 0.4 < time < FULL + 0.05 else ''},
    }


def files():
    bartender = Bartender()

    def wiping(time):
        rub = math.sin(2 * math.pi * time / 1.2)
        pose = alive(
            Pose(front=True, nod=3, lean=2 + rub, left_arm=reach('left', 17 + 5 * rub, 12.5)), time, 2.4, blinks=False
        )
        frame = bartender.frame(pose)
        return frame | {'leftHand': {'rotation': pose.lean - sum(pose.left_arm)}, 'cloth': {'picture': 'cloth'}}

    bartender.film('stand', 2.4, wiping, rate=15)
    bartender.stand('glanceLeft', ATTENTIVE, period=2.4, blinks=False)
    bartender.film('pourBeer', ENDS, lambda time: pouring(bartender, time), rate=30)
    bartender.event('pourBeer', FULL, 'beerPickedup')
    bartender.event('pourBeer', SLIDES, 'beerReady')
    return bartender.files('skeleton/bartender-skeleton')

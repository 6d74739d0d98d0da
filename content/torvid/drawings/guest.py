"""The guest. The game plays him half as fast again, tints hair, shirt and trousers, and puts the glass into his right
hand."""

import math

from draw.person import HIP, INK, Person, Pose, alive, eased, reach, walking
from draw.skeleton import require
from pub import COUNTER_POINT, FLOOR, GLASS_HEIGHT, SERVED

SIZE = 1.56
WIDTH = 50  # the game scales him to it
SPEED = 50 / 1.5


class Guest(Person):
    def __init__(self):
        super().__init__(white=True, turns=True, size=SIZE, shadow=False)
        self.limb('shadow', 'root', f'<ellipse cx="1.5" rx="14" ry="2.6" fill="{INK}" opacity=".16"/>')
        self.slots.insert(0, self.slots.pop())
        self.has_shadow = True

        # The game shuts only the left eye, so the right one hangs on it.
        right, left = (require(name, self.bones, 'bone') for name in ('rightEye', 'leftEye'))
        self.bones.remove(right)
        self.bones.append(right | {'parent': 'leftEye', 'x': right['x'] - left['x'], 'y': 0})

    def frame(self, pose):
        return {name: tracks for name, tracks in super().frame(pose).items() if name != 'rightEye'}


def stride(time, period):
    """A spring in each step. The right hand stays in front, where a glass can be seen, and the left one below it."""
    phase = time / period
    swing = math.cos(2 * math.pi * phase)
    arms = Pose(right_arm=(36 - 8 * swing, 62 + 4 * swing), left_arm=(-14 + 20 * swing, 14 + 6 * swing))
    pose = walking(phase, SPEED * period / SIZE, arms, bounce=1.5)
    spring = math.cos(4 * math.pi * (phase - 0.3))  # 1 while a leg is under him
    return pose.but(shift=(0, 1.6 * max(0, spring) ** 2), nod=pose.nod - 2.5 * spring)


def files():
    guest = Guest()
    unit = SIZE * WIDTH / guest.bounds()[2]
    at_glass = Pose(right_arm=reach('right', (SERVED - COUNTER_POINT + 50) / unit, (FLOOR - GLASS_HEIGHT) / unit - HIP))
    front = Pose(front=True, right_arm=(-12, 6), left_arm=(12, -6), right_foot=(-7.5, 0, 0), left_foot=(6, 0, 0))

    guest.stand('stand', Pose(glance=0.5), period=1.8, blinks=False)  # the first guest sets off after one round
    guest.perform('walk', 1.9, lambda time: stride(time, 1.9), rate=15)

    # On arriving he only gets to its beginning. With the glass it is a toast.
    toast = at_glass.but(
        right_arm=reach('right', 16.5, 38), left_arm=(-14, 20), lean=-3, nod=-5, mouth='grin', brows='raised'
    )
    guest.act('standIdle', {0: at_glass, 0.4: at_glass, 0.8: toast, 1.2: toast.but(nod=4), 1.7: at_glass})
    guest.act('faceForward', {0: at_glass, 0.375: front})

    # High up and close to himself: the next guest's nose is near.
    hello = front.but(right_arm=(-140, -10), lean=4, nod=4, mouth='grin', brows='raised', hips=(1, 0))
    over = hello.but(right_arm=(-142, -46), nod=9, hips=(2, -1))
    folded = hello.but(right_arm=(-72, -105))
    guest.act(
        'waveForward',
        {
            0: front,
            0.2: folded,
            0.4: hello,
            0.65: over,
            0.9: hello,
            1.15: over,
            1.4: hello,
            1.65: over,
            1.9: hello,
            2.1: folded,
            2.3: front,
        },
    )

    def waiting(time):
        beat = (1 - math.cos(2 * math.pi * time / 0.6)) / 2
        return alive(
            front.but(left_foot=(6, 2.4 * beat, 16 * beat), glance=math.sin(math.pi * time / 2.4) ** 2),
            time,
            2.4,
            blinks=False,
        )

    guest.perform('standForward', 2.4, waiting, rate=15)

    crouch = front.but(hips=(0, -7), lean=5, right_arm=(-24, 20), left_arm=(22, -20), mouth='grin')
    leap = crouch.but(
        hips=(0, 0),
        shift=(0, 7),
        tumble=2,
        lean=2,
        right_arm=(-72, -105),
        left_arm=(72, 105),
        brows='raised',
        right_foot=(-15, 5, -18),
        left_foot=(6, 2, -10),
    )
    wide = leap.but(
        shift=(0, 13),
        tumble=3,
        lean=0,
        right_arm=(-140, -10),
        left_arm=(140, 10),
        right_foot=(-24, 10, -35),
        left_foot=(6, 4, -20),
    )
    clap = wide.but(
        shift=(0, 18),
        tumble=5,
        right_arm=(-150, -20),
        left_arm=(150, 20),
        right_foot=(-20, 13, -45),
        left_foot=(-14, 11, -35),
    )
    guest.act(
        'clapHeels',
        {
            0: front,
            0.22: crouch,
            0.33: leap,
            0.44: wide,
            0.58: clap,
            0.72: wide.but(shift=(0, 12)),
            0.81: leap,
            0.9: crouch,
            1.125: front,
        },
    )
    guest.perform('faceSideways', 0.21, eased({0: front, 0.21: at_glass}))
    return guest.files('skeleton/skeleton')

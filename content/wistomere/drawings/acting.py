"""Gestures that the people of several stories make. Each gives a function of the time, for Person.perform."""

import math

from draw import Pose
from draw.person import alive, eased, reach

HAND_ON_HEART = reach('right', 6, 21)
HAND_ON_CHIN = reach('right', 9, 30)
HAND_ON_HIP = (-38, 78)


def wobble(time, period):
    return math.sin(2 * math.pi * time / period)


def talking(pose=Pose(), other='grin', period=2.4):
    hands = eased(
        {
            0: pose.but(left_arm=(35, 55)),
            0.3 * period: pose.but(left_arm=(62, 40), nod=pose.nod - 4, right_arm=(18, 62)),
            0.55 * period: pose.but(left_arm=(40, 72), nod=pose.nod + 3),
            0.8 * period: pose.but(left_arm=(70, 22), right_arm=(10, 40)),
            period: pose.but(left_arm=(35, 55)),
        }
    )
    return lambda time: alive(hands(time), time, period).but(mouth='gasp' if int(time / 0.15) % 3 == 0 else other)


def waving(pose=Pose(), period=0.7):
    return lambda time: pose.but(
        left_arm=(118, 32 + 24 * wobble(time, period)), nod=-4, lean=-2, mouth='grin', brows='raised'
    )


def cheering(height, period=0.55):
    """One jump with both arms up."""

    def pose_at(time):
        up = math.sin(math.pi * time / period)
        return Pose(
            shift=(0, height * up),
            right_arm=(-128 - 14 * up, -28),
            left_arm=(128 + 14 * up, 28),
            hips=(0, -3 * (1 - up)),
            nod=-8,
            mouth='grin',
            brows='raised',
        )

    return pose_at


def scratching(period=2.4):
    """His head."""
    return lambda time: alive(
        Pose(right_arm=(-150 + 5 * wobble(time, 0.4), -62), nod=5, mouth='frown', brows='worried'), time, period
    )


def fretting(pose=Pose(), period=3.0):
    worried = pose.but(right_arm=HAND_ON_HEART, mouth='frown', brows='worried')
    return lambda time: alive(
        worried.but(glance=-0.6 + 0.6 * math.cos(2 * math.pi * time / period), nod=pose.nod + 3 * wobble(time, period)),
        time,
        period,
    )


def flailing(period=0.6):
    return lambda time: Pose(
        shift=(0, 3 * abs(wobble(time, period))),
        right_arm=(-128 + 16 * wobble(time, period), -28),
        nod=-6,
        left_arm=(128 + 16 * wobble(time, period), 28),
        mouth='gasp',
        brows='worried',
    )

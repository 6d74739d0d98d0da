"""Icons: strokes with round ends on a field of 30 points, at most one part filled."""

from draw import svg

FILLED = 'fill="#FFF"'

HEART = f'<path d="M15 25 5.3 15.5a6 6 0 0 1 8.5-8.5L15 8.2l1.2-1.2a6 6 0 0 1 8.5 8.5Z" {FILLED}/>'
THUMB = (
    '<path d="M9.5 13.5V25.5H4.5V13.5ZM9.5 13.5 14.5 4.5C17 4.5 18.3 6 18 8.3L17.3 11.8H23A2.7 2.7 0 0 1 25.7 15L24.2'
    ' 23A3 3 0 0 1 21.2 25.5H9.5"/>'
)
BALLOON = (
    '<path d="M8 5H22A4.5 4.5 0 0 1 26.5 9.5V15.5A4.5 4.5 0 0 1 22 20H15.5L9.5 25.5V20H8A4.5 4.5 0 0 1 3.5 15.5V9.5A4.5'
    ' 4.5 0 0 1 8 5Z"/>'
)
TURN_BACK = '<path d="M4.8 4.8V11.5H11.5M5.8 11.5A10.3 10.3 0 1 1 4.9 18"/>'

ICONS = {
    'hamburgerIcon': (
        f'<g stroke="none" {FILLED}><rect x="3" y="4.7" width="24" height="4.6" rx="2.3"/><rect x="3" y="12.7"'
        ' width="24" height="4.6" rx="2.3"/><rect x="3" y="20.7" width="24" height="4.6" rx="2.3"/></g>'
    ),
    'settingsIcon': (
        '<circle cx="15" cy="15" r="6.5" stroke-width="4"/><path stroke-width="4.4" d="M15 6.5V4.7M15 23.5V25.3M6.5'
        ' 15H4.7M23.5 15H25.3M9 9 7.7 7.7M21 21 22.3 22.3M9 21 7.7 22.3M21 9 22.3 7.7"/>'
    ),
    'backIcon': '<path stroke-width="3.6" d="M18.5 5 8.5 15 18.5 25"/>',
    'pauseButtonIcon': '<path stroke-width="4.6" d="M10 7V23M20 7V23"/>',
    'homeIcon': '<path d="M3.8 14.8 15 4.4 26.2 14.8M7.8 12.5V25H22.2V12.5"/>',
    'playIcon': f'<path d="M9.5 5.5 24.5 15 9.5 24.5Z" {FILLED}/>',
    'musicIcon': (
        f'<path d="M11 21.8V7L23.5 4.3V19.2"/><g {FILLED}><circle cx="8" cy="21.8" r="3"/><circle cx="20.5" cy="19.2"'
        ' r="3"/></g>'
    ),
    'soundIcon': (
        f'<path d="M4 12.2H7.5L13 7.2V22.8L7.5 17.8H4Z" {FILLED}/><path d="M18 11.2A5.5 5.5 0 0 1 18 18.8M21.6 7A11.5'
        ' 11.5 0 0 1 21.6 23"/>'
    ),
    'sensitivityIcon': (
        '<path d="M8.3 3.8 4 8 8.3 12.2M21.7 3.8 26 8 21.7 12.2M4.5 8H9M21 8H25.5"/><path stroke="none"'
        f' {FILLED} d="M12.2 8.5A2.8 2.8 0 0 1 17.8 8.5V15.3L22.4 16.3A3.2 3.2 0 0 1 24.9 19.9L24 25.2A3 3 0 0 1 21'
        ' 27.5H14.5A3.5 3.5 0 0 1 11.6 26L7 19.8A2.2 2.2 0 0 1 10.3 17L12.2 18.7Z"/>'
    ),
    'languageIcon': (
        '<circle cx="15" cy="15" r="11.5"/><g stroke-width="2.4"><ellipse cx="15" cy="15" rx="5" ry="11.5"/><path d="M4'
        ' 15H26"/></g>'
    ),
    'helpIcon': (
        '<path stroke-width="3.6" d="M9.3 9.8A5.8 5.8 0 1 1 17.3 15.3C15.7 16.1 15 17 15 18.8"/><circle cx="15"'
        f' cy="24.8" r="2.3" stroke="none" {FILLED}/>'
    ),
    'dotsIcon': (
        f'<g stroke="none" {FILLED}><circle cx="5.5" cy="15" r="3"/><circle cx="15" cy="15" r="3"/><circle cx="24.5"'
        ' cy="15" r="3"/></g>'
    ),
    'heartIcon': HEART,
    'feedbackIcon': (
        '<path d="M15 3.7 25 7.2V14.5C25 20 21.3 24 15 26.5 8.7 24 5 20 5 14.5V7.2ZM10.5 14.7 13.8 18 19.8 11.5"/>'
    ),
    'resetIcon': TURN_BACK,
    'creditsIcon': (
        '<circle cx="11" cy="9.8" r="4.8"/><path d="M3.5 25C3.5 20.2 6.5 17.8 11 17.8S18.5 20.2 18.5 25M19.5 5.3A4.8'
        ' 4.8 0 0 1 19.5 14.3M22.5 18.2C25.2 19.3 26.5 21.7 26.5 25"/>'
    ),
    'fbIcon': THUMB,
    'twitterIcon': BALLOON,
    'notifTwitter': BALLOON,
    'notifFbLike': THUMB,
    'notifHeart': HEART,
    'notifCross': '<path stroke-width="4.2" d="M6 6 24 24M24 6 6 24"/>',
    'repeatMoveButtonIcon': f'<g transform="matrix(-1 0 0 1 30 0)">{TURN_BACK}</g>',
}

STROKE = 'fill="none" stroke="#FFF" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"'


def frames():
    return {f'{name}.png': svg(60, 60, drawing, '0 0 30 30', STROKE) for name, drawing in ICONS.items()}

/*
 * Gives the puzzle's events their numeric ids by registering a name for each with
 * muvex::EventDispatcher and keeping the returned int in a static member of QrvEvent. The
 * registrations run during static initialisation, from top to bottom, so the dispatcher must be
 * able to take names before main starts. After that, code that sends an event passes the id to
 * dispatchEvent, as BlockGridCell does for its collectibles. A new event needs both a declaration
 * in the header and a definition here, or its use fails to link.
 */
#include "quorvel/model/QrvEvent.h"

#include "muvex/model/events/EventDispatcher.h"

namespace quorvel {

using muvex::EventDispatcher;

// The ids are known only at run time, so they cannot serve as case labels. The order of static
// initialisation across source files is not fixed either: another file's static initialiser that
// reads an id may still find 0. The compiler does not compare the string with the member's name,
// so both have to be changed when a line is copied.
int QrvEvent::ON_APP_GONE_BACKGROUND = EventDispatcher::registerEventName("ON_APP_GONE_BACKGROUND");
int QrvEvent::ON_APP_GONE_FOREGROUND = EventDispatcher::registerEventName("ON_APP_GONE_FOREGROUND");
// Pausing has its own ids apart from the app's background pair, so a listener that cares about
// both has to listen for both.
int QrvEvent::ON_GAME_PAUSED = EventDispatcher::registerEventName("ON_GAME_PAUSED");
int QrvEvent::ON_GAME_UNPAUSED = EventDispatcher::registerEventName("ON_GAME_UNPAUSED");
// These four have counterparts with BOARD in their names further down. They are registered under
// different strings, so listening for one does not bring the other.
int QrvEvent::ON_INPUT_MOVE_BLOCK_LEFT = EventDispatcher::registerEventName("ON_INPUT_MOVE_BLOCK_LEFT");
int QrvEvent::ON_INPUT_MOVE_BLOCK_RIGHT = EventDispatcher::registerEventName("ON_INPUT_MOVE_BLOCK_RIGHT");
int QrvEvent::ON_INPUT_DROP_BLOCK_DOWN = EventDispatcher::registerEventName("ON_INPUT_DROP_BLOCK_DOWN");
int QrvEvent::ON_INPUT_DROP_BLOCK_UP = EventDispatcher::registerEventName("ON_INPUT_DROP_BLOCK_UP");
int QrvEvent::ON_LEVEL_LOADED = EventDispatcher::registerEventName("ON_LEVEL_LOADED");
int QrvEvent::ON_LEVEL_ENTERED = EventDispatcher::registerEventName("ON_LEVEL_ENTERED");
int QrvEvent::ON_LEVEL_UNLOADED = EventDispatcher::registerEventName("ON_LEVEL_UNLOADED");
int QrvEvent::ON_LEVEL_STEP_SUCCESS = EventDispatcher::registerEventName("ON_LEVEL_STEP_SUCCESS");
int QrvEvent::ON_LEVEL_COMPLETE = EventDispatcher::registerEventName("ON_LEVEL_COMPLETE");
int QrvEvent::ON_LEVEL_GAMEOVER = EventDispatcher::registerEventName("ON_LEVEL_GAMEOVER");
int QrvEvent::ON_STAGE_INITIALIZED = EventDispatcher::registerEventName("ON_STAGE_INITIALIZED");
int QrvEvent::ON_NOSOLUTION_DETECTED = EventDispatcher::registerEventName("ON_NOSOLUTION_DETECTED");
int QrvEvent::ON_UNDO = EventDispatcher::registerEventName("ON_UNDO");
int QrvEvent::ON_MULTIBLOCK_SELECTED = EventDispatcher::registerEventName("ON_MULTIBLOCK_SELECTED");
int QrvEvent::ON_SCORE_REACHED = EventDispatcher::registerEventName("ON_SCORE_REACHED");
int QrvEvent::ON_BOARD_INIT = EventDispatcher::registerEventName("ON_BOARD_INIT");
int QrvEvent::ON_BOARD_MOVE_BLOCK_LEFT = EventDispatcher::registerEventName("ON_BOARD_MOVE_BLOCK_LEFT");
int QrvEvent::ON_BOARD_MOVE_BLOCK_RIGHT = EventDispatcher::registerEventName("ON_BOARD_MOVE_BLOCK_RIGHT");
int QrvEvent::ON_BOARD_DROP_BLOCK_DOWN = EventDispatcher::registerEventName("ON_BOARD_DROP_BLOCK_DOWN");
int QrvEvent::ON_BOARD_DROP_BLOCK_UP = EventDispatcher::registerEventName("ON_BOARD_DROP_BLOCK_UP");
int QrvEvent::ON_BOARD_ROTATION_START = EventDispatcher::registerEventName("ON_BOARD_ROTATION_START");
int QrvEvent::ON_BOARD_ROTATION_END = EventDispatcher::registerEventName("ON_BOARD_ROTATION_END");
int QrvEvent::ON_RING_COMPLETE = EventDispatcher::registerEventName("ON_RING_COMPLETE");
// The sender comes in two shapes, a single block or an array, so a listener has to test its type
// before casting.
int QrvEvent::ON_SPAWNED = EventDispatcher::registerEventName("ON_SPAWNED");
int QrvEvent::ON_BLOCKSET_GENERATED = EventDispatcher::registerEventName("ON_BLOCKSET_GENERATED");
int QrvEvent::ON_BLOCK_MOVED = EventDispatcher::registerEventName("ON_BLOCK_MOVED");
int QrvEvent::ON_BLOCK_MOVED_DOWN = EventDispatcher::registerEventName("ON_BLOCK_MOVED_DOWN");
int QrvEvent::ON_BLOCK_STARTEDSPEEDMOVE = EventDispatcher::registerEventName("ON_BLOCK_STARTEDSPEEDMOVE");
int QrvEvent::ON_BLOCK_STOPPEDSPEEDMOVE = EventDispatcher::registerEventName("ON_BLOCK_STOPPEDSPEEDMOVE");
int QrvEvent::ON_BLOCK_WALL_BOUNCED = EventDispatcher::registerEventName("ON_BLOCK_WALL_BOUNCED");
int QrvEvent::ON_BLOCK_PICKEDUP = EventDispatcher::registerEventName("ON_BLOCK_PICKEDUP");
int QrvEvent::ON_BLOCK_PLACED = EventDispatcher::registerEventName("ON_BLOCK_PLACED");
// Sent by BlockGridCell::createCollectible once the mark is stored in its cell and has its owner,
// so a listener can already look up both.
int QrvEvent::ON_BLOCK_COLLECTIBLE_ADDED = EventDispatcher::registerEventName("ON_BLOCK_COLLECTIBLE_ADDED");
// Sent after the cell has let go of the mark and the mark has lost its owner. A listener that asks
// the cell finds null and has to use the sender instead.
int QrvEvent::ON_BLOCK_COLLECTIBLE_REMOVED = EventDispatcher::registerEventName("ON_BLOCK_COLLECTIBLE_REMOVED");
int QrvEvent::ON_CHARACTER_SETFACEBLOCK = EventDispatcher::registerEventName("ON_CHARACTER_SETFACEBLOCK");
int QrvEvent::ON_HINT_ACTIVATED = EventDispatcher::registerEventName("ON_HINT_ACTIVATED");
int QrvEvent::ON_HINT_AVAILABILITY_CHANGE = EventDispatcher::registerEventName("ON_HINT_AVAILABILITY_CHANGE");
int QrvEvent::ON_HINT_AUTOCOMPLETE_SUCCESS = EventDispatcher::registerEventName("ON_HINT_AUTOCOMPLETE_SUCCESS");
int QrvEvent::ON_REPLAY_HINT_USED = EventDispatcher::registerEventName("ON_REPLAY_HINT_USED");
int QrvEvent::ON_SIDEDROP_HINT_SHOWN = EventDispatcher::registerEventName("ON_SIDEDROP_HINT_SHOWN");
int QrvEvent::ON_PACK_PROGRESS_CHANGED = EventDispatcher::registerEventName("ON_PACK_PROGRESS_CHANGED");
int QrvEvent::ON_PACK_UNLOCKED = EventDispatcher::registerEventName("ON_PACK_UNLOCKED");
int QrvEvent::ON_PALETTE_CHANGED = EventDispatcher::registerEventName("ON_PALETTE_CHANGED");
int QrvEvent::ON_OVERHEADANIMATION_CHANGED = EventDispatcher::registerEventName("ON_OVERHEADANIMATION_CHANGED");

}  // namespace quorvel

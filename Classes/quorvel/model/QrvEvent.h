#pragma once

namespace quorvel {

// What happens in the puzzle, told through muvex::EventDispatcher. The sender is null unless a line says otherwise.
struct QrvEvent {
    // The app
    static int ON_APP_GONE_BACKGROUND;
    static int ON_APP_GONE_FOREGROUND;
    static int ON_GAME_PAUSED;
    static int ON_GAME_UNPAUSED;

    // The player's fingers
    static int ON_INPUT_MOVE_BLOCK_LEFT;
    static int ON_INPUT_MOVE_BLOCK_RIGHT;
    static int ON_INPUT_DROP_BLOCK_DOWN;
    static int ON_INPUT_DROP_BLOCK_UP;

    // A level
    static int ON_LEVEL_LOADED;        // sender: the load source, boxed
    static int ON_LEVEL_ENTERED;       // after that, once the level's state knows of it
    static int ON_LEVEL_UNLOADED;      // sender: the unload source, boxed
    static int ON_LEVEL_STEP_SUCCESS;  // the picked-up shape fits so far
    static int ON_LEVEL_COMPLETE;
    static int ON_LEVEL_GAMEOVER;     // sender: the reason, boxed
    static int ON_STAGE_INITIALIZED;  // sender: the stage index, boxed
    static int ON_NOSOLUTION_DETECTED;
    static int ON_UNDO;  // sender: the restored BoardGroupedState
    static int ON_MULTIBLOCK_SELECTED;
    static int ON_SCORE_REACHED;

    // The board
    static int ON_BOARD_INIT;             // sender: the board
    static int ON_BOARD_MOVE_BLOCK_LEFT;  // the player's moves and drops, asked for
    static int ON_BOARD_MOVE_BLOCK_RIGHT;
    static int ON_BOARD_DROP_BLOCK_DOWN;
    static int ON_BOARD_DROP_BLOCK_UP;
    static int ON_BOARD_ROTATION_START;  // sender: the BlockDirection, boxed
    static int ON_BOARD_ROTATION_END;
    static int ON_RING_COMPLETE;  // sender: the CompleteRing
    static int ON_SPAWNED;        // sender: the new block, or an engine::Array of them

    // The block set
    static int ON_BLOCKSET_GENERATED;      // sender: the set
    static int ON_BLOCK_MOVED;             // one cell to the side, outside a drop
    static int ON_BLOCK_MOVED_DOWN;        // one cell towards the centre
    static int ON_BLOCK_STARTEDSPEEDMOVE;  // a drop begins; sender: the set
    static int ON_BLOCK_STOPPEDSPEEDMOVE;  // a drop ends; sender: the set
    static int ON_BLOCK_WALL_BOUNCED;      // sender: the set
    static int ON_BLOCK_PICKEDUP;
    static int ON_BLOCK_PLACED;
    static int ON_BLOCK_COLLECTIBLE_ADDED;    // sender: the BoardCollectible
    static int ON_BLOCK_COLLECTIBLE_REMOVED;  // sender: the BoardCollectible
    static int ON_CHARACTER_SETFACEBLOCK;     // sender: the DisplayBlock, or null

    // Hints and progress
    static int ON_HINT_ACTIVATED;
    static int ON_HINT_AVAILABILITY_CHANGE;
    static int ON_HINT_AUTOCOMPLETE_SUCCESS;
    static int ON_REPLAY_HINT_USED;
    static int ON_SIDEDROP_HINT_SHOWN;
    static int ON_PACK_PROGRESS_CHANGED;
    static int ON_PACK_UNLOCKED;
    static int ON_PALETTE_CHANGED;
    static int ON_OVERHEADANIMATION_CHANGED;  // sender: the animation's type code, boxed
};

}  // namespace quorvel

// The game as it may once be: 3,000 pieces to wear, of which the player owns nearly all, 300 missions that she has finished
// and 3,000 lines of dialogue.
#pragma once

class GamePropManager;

GamePropManager& StartLargeGame();

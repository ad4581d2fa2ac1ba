// What she has just bought flies from where it was offered into its cell, which glows, and is marked as new.
#pragma once
#include "engine/base/task.h"
#include "game/common/pieces/piece_cell.h"

Task<> FlyIntoCell(Ref<SceneObject> panel, Ref<PieceCell> cell);

// What she has just bought flies from where it was offered into its cell, which glows.
#pragma once
#include "engine/base/task.h"
#include "game/common/pieces/piece_cell.h"

Task<> FlyIntoCell(Ref<SceneObject> panel, Ref<PieceCell> cell);

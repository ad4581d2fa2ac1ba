// The game that ships starts without a complaint: each table fits its record, each module has its place.
#include "tests/game/whole_game.h"

TEST_F(WholeGame, StartsWithoutAnError) {
  for (const LogMessage& message : log.messages) EXPECT_NE(message.kind, LogKind::Error) << message.text;
}

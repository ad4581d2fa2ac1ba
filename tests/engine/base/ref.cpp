/*
 * Checks that the last Ref frees an object made with new but leaves members and locals to their
 * owners. Counted objects raise and lower a shared int, which shows when they are made and
 * destroyed.
 */
#include "engine/base/ref.h"

#include <gtest/gtest.h>

namespace {

struct Counted : Object {
  int& alive;
  explicit Counted(int& alive) : alive(alive) { ++alive; }
  ~Counted() override { --alive; }
};
struct Holder : Object {
  Counted member;
  Ref<Counted> made;
  Holder(int& alive, Ref<Counted> made) : member(alive), made(std::move(made)) {}
};

TEST(Ref, KeepsWhatWasMadeWithNewAndLeavesMembersAlone) {
  int alive = 0;
  // The memory for the holder is there before its arguments are made.
  Ref<Holder> holder(new Holder(alive, Ref<Counted>(new Counted(alive))));
  EXPECT_EQ(alive, 2);
  const Ref<Counted> watcher(&holder->member);
  {
    const Ref<Counted> passing(&holder->member);
  }
  EXPECT_TRUE(watcher);
  holder->made = nullptr;
  EXPECT_EQ(alive, 1);
  holder = nullptr;
  EXPECT_EQ(alive, 0);
  // Watching a member did not keep its holder alive, and the Ref now tests false.
  EXPECT_FALSE(watcher);

  Counted local(alive);
  {
    const Ref<Counted> passing(&local);
  }
  EXPECT_EQ(alive, 1);
}

}  // namespace

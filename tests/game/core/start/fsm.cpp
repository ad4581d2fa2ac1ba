/*
 * Checks a state machine that lives in a reference pool, the procedure manager and the pool
 * itself. The named states append their callbacks to the owner's text, so a test can compare the
 * whole order of calls with one string. The owner is declared before its machine, because ending
 * the machine calls back into the states, which still write to it. Refused calls are compared by
 * the text of their exception.
 */
#include "game/core/start/fsm.h"

#include <gtest/gtest.h>

#include "game/core/start/procedure_manager.h"

namespace {

struct Door {
  std::string heard;
};
struct Named : FsmState<Door> {
  std::string name;
  explicit Named(std::string name) : name(std::move(name)) {}
  void Say(Fsm<Door>& fsm, const char* what) { fsm.GetOwner().heard += name + what + " "; }
  void OnInit(Fsm<Door>& fsm) override { Say(fsm, ".init"); }
  void OnEnter(Fsm<Door>& fsm) override { Say(fsm, ".enter"); }
  void OnLeave(Fsm<Door>& fsm, bool isShutdown) override { Say(fsm, isShutdown ? ".end" : ".leave"); }
  void OnDestroy(Fsm<Door>& fsm) override { Say(fsm, ".destroy"); }
};
struct Open : Named {
  Open() : Named("open") {}
  // A change to the same type is a real change: the state is left and entered again, and its time
  // begins at 0.
  void OnUpdate(Fsm<Door>& fsm, float, float) override { ChangeState<Open>(fsm); }
};
struct Closed : Named {
  Closed() : Named("closed") {}
  void OnUpdate(Fsm<Door>& fsm, float, float) override {
    // The time already includes the running update. With steps of 1 the first update sees 1 and
    // stays, the second sees 2 and changes to Open.
    if (fsm.CurrentStateTime() >= 2) ChangeState<Open>(fsm);
  }
};
// Not part of DoorStates, so starting it must be refused. It also shows that a state need not
// override any callback.
struct Locked : FsmState<Door> {};

Fsm<Door>::States DoorStates() {
  Fsm<Door>::States states;
  states.push_back(std::make_unique<Open>());
  states.push_back(std::make_unique<Closed>());
  return states;
}

// Gives the exception's text as a value to compare. When nothing is thrown, "no error" makes the
// comparison fail with a readable difference.
std::string ErrorOf(auto call) {
  try {
    call();
  } catch (const std::exception& error) {
    return error.what();
  }
  return "no error";
}

TEST(Fsm, RunsItsStatesInOrder) {
  Door door;
  // Taken before Create, which may use up a free record. From 0 free, one is made and given back,
  // so 1 remains; from 3 free, one is taken and returned, so 3 remain.
  const int free = ReferencePool::FreeCount(typeid(Fsm<Door>));  // of other tests
  Pooled<Fsm<Door>> fsm = Fsm<Door>::Create("door", door, DoorStates());
  // An update before Start is allowed and leaves the machine without a current state.
  fsm->Update(1, 1);
  EXPECT_EQ(fsm->CurrentStateName(), "");
  fsm->Start<Closed>();
  fsm->Update(1, 1);
  fsm->Update(1, 1);
  EXPECT_EQ(fsm->CurrentStateTime(), 0);
  fsm->Update(1, 1);  // a change to itself leaves and enters
  // Giving the machine back ends it: the current state is left with isShutdown set, hence ".end",
  // then the states are destroyed in the order they were added.
  fsm.reset();
  EXPECT_EQ(door.heard,
            "open.init closed.init closed.enter closed.leave open.enter open.leave open.enter "
            "open.end open.destroy closed.destroy ");
  EXPECT_EQ(ReferencePool::FreeCount(typeid(Fsm<Door>)), std::max(free, 1));
}

TEST(Fsm, RefusesWhatItCanNotDo) {
  Door door;
  Pooled<Fsm<Door>> fsm = Fsm<Door>::Create("door", door, DoorStates());
  EXPECT_EQ(ErrorOf([&] { fsm->Start<Locked>(); }),
            "FSM 'door' can not start state 'Locked' which is not exist.");
  fsm->Start<Open>();
  EXPECT_EQ(ErrorOf([&] { fsm->Start<Open>(); }), "FSM is running, can not start again.");
  Fsm<Door>::States twice = DoorStates();
  // States are told apart by type, so a second Open object is a duplicate.
  twice.push_back(std::make_unique<Open>());
  EXPECT_EQ(ErrorOf([&] { Fsm<Door>::Create("twice", door, std::move(twice)); }),
            "FSM 'twice' state 'Open' is already exist.");
  EXPECT_EQ(ErrorOf([&] { Fsm<Door>::Create("none", door, {}); }), "FSM states is invalid.");
}

TEST(ProcedureManager, ReachesTheGameWithinItsInitialisation) {
  const Ref<ProcedureManager> manager = MakeRef<ProcedureManager>();
  EXPECT_EQ(ErrorOf([&] { manager->CurrentProcedure(); }), "You must initialize procedure first.");
  manager->InitModule();
  EXPECT_TRUE(dynamic_cast<GamingProcedure*>(manager->CurrentProcedure()));
  // The two arguments differ on purpose: the procedure's time follows the first.
  manager->Update(0.5f, 1);
  EXPECT_EQ(manager->CurrentProcedureTime(), 0.5f);
  manager->Shutdown();
}

TEST(ReferencePool, GivesClearedRecordsBackInTheOrderOfTheirReturn) {
  struct Score : IReference {
    int value = 0;
    void Clear() override { value = 0; }
  };
  Pooled<Score> a = ReferencePool::Acquire<Score>(), b = ReferencePool::Acquire<Score>();
  a->value = 5;
  const Score* first = a.get();
  // The order of these two resets decides the result: a goes back first, so its record is the
  // first to be handed out again.
  a.reset();
  b.reset();
  const Pooled<Score> again = ReferencePool::Acquire<Score>();
  EXPECT_EQ(again.get(), first);
  EXPECT_EQ(again->value, 0);
}

TEST(ReferencePool, WhatIsInUseOutlivesItsReferences) {
  struct Client : Object, IReference {
    std::string name = "new";
    void Clear() override {
      // A record whose Clear throws must not reach the free list, where the next user would get it
      // half cleared. The exception doesn't leave reset() either.
      if (name == "stuck") throw std::runtime_error("can't be cleared");
      name = "new";
    }
  };
  Pooled<Client> client = ReferencePool::Acquire<Client>();
  client->name = "Mila";
  const Ref<Client> watcher = client.get();
  {
    // A Ref only watches a pooled record. When this one goes out of scope the record is neither
    // cleared nor returned; that is up to the Pooled handle.
    const Ref<Client> passing = client.get();
  }
  EXPECT_EQ(client->name, "Mila");
  client->name = "stuck";
  client.reset();
  EXPECT_FALSE(watcher);
  EXPECT_EQ(ReferencePool::FreeCount(typeid(Client)), 0);
}

TEST(Fsm, AStateThatFailsAtItsEndDoesNotStopTheOthers) {
  struct Stuck : FsmState<Door> {
    void OnLeave(Fsm<Door>&, bool) override { throw std::runtime_error("stuck"); }
    void OnDestroy(Fsm<Door>&) override { throw std::runtime_error("stuck"); }
  };
  Door door;
  Fsm<Door>::States states;
  // Stuck comes first and throws both when left and when destroyed, so Closed hears of its
  // destruction only if both exceptions are held back.
  states.push_back(std::make_unique<Stuck>());
  states.push_back(std::make_unique<Closed>());
  Pooled<Fsm<Door>> fsm = Fsm<Door>::Create("door", door, std::move(states));
  fsm->Start<Stuck>();
  fsm.reset();
  EXPECT_EQ(door.heard, "closed.init closed.destroy ");
}

}  // namespace

// Fsm: a machine that is in one of its states at a time. A state is a class; each occurs once in a machine.
//
//   Pooled<Fsm<SceneLoader>> fsm = Fsm<SceneLoader>::Create("SceneLoader", *this, std::move(states));
//   fsm->Start<SceneIdle>();
//   fsm->Update(elapseSeconds, realElapseSeconds);    // once a frame
//
// Giving the machine back ends its states: the present one is left, then all are destroyed.
#pragma once
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "game/core/basics/reference_pool.h"
#include "game/core/log/type_name.h"

template <class Owner>
class Fsm;

// OnInit() comes once while the machine is created and OnDestroy() once when it is cleared. In
// between, a state may be entered and left many times, and the same object is used again, so its
// fields keep their values from one visit to the next.
template <class Owner>
class FsmState {
 public:
  virtual ~FsmState() = default;
  virtual void OnInit(Fsm<Owner>&) {}
  virtual void OnEnter(Fsm<Owner>&) {}
  virtual void OnUpdate(Fsm<Owner>&, float elapseSeconds, float realElapseSeconds) {
    (void)elapseSeconds, (void)realElapseSeconds;
  }
  virtual void OnLeave(Fsm<Owner>&, bool isShutdown) { (void)isShutdown; }
  virtual void OnDestroy(Fsm<Owner>&) {}

 protected:
  // Friendship is not inherited: the machine lets FsmState<Owner> call its private ChangeState(),
  // and derived states get there through this method.
  template <class State>
  void ChangeState(Fsm<Owner>& fsm) {
    fsm.ChangeState(typeid(State));
  }
};

template <class Owner>
class Fsm : public IReference {
 public:
  using State = FsmState<Owner>;
  using States = std::vector<std::unique_ptr<State>>;

  // The machine keeps only a pointer to the owner, so the owner must outlive it. An empty list, a
  // null state or a second state of the same class throws.
  static Pooled<Fsm> Create(std::string name, Owner& owner, States states) {
    if (states.empty()) throw std::invalid_argument("FSM states is invalid.");
    Pooled<Fsm> fsm = ReferencePool::Acquire<Fsm>();
    fsm->name_ = std::move(name);
    fsm->owner_ = &owner;
    for (std::unique_ptr<State>& state : states) {
      if (!state) throw std::invalid_argument("FSM states is invalid.");
      if (fsm->Find(typeid(*state))) fsm->Fail("FSM '{0}' state '{1}' is already exist.", typeid(*state));
      fsm->states_.push_back(std::move(state));
      // States are added one by one, so OnInit() can find itself and those before it through
      // GetState(), but not those after it.
      fsm->states_.back()->OnInit(*fsm);
    }
    return fsm;
  }

  const std::string& Name() const { return name_; }
  Owner& GetOwner() const { return *owner_; }
  int FsmStateCount() const { return static_cast<int>(states_.size()); }
  bool IsRunning() const { return current_ != nullptr; }
  State* CurrentState() const { return current_; }
  std::string CurrentStateName() const { return current_ ? FullTypeName(typeid(*current_)) : ""; }
  float CurrentStateTime() const { return currentTime_; }  // seconds of game time

  // Find() compares the exact class, which makes the cast valid; asking for a base class of a
  // state gives null.
  template <class T>
  T* GetState() const {  // null when the machine has no such state
    return static_cast<T*>(Find(typeid(T)));
  }

  template <class T>
  void Start() {
    if (current_) throw std::logic_error("FSM is running, can not start again.");
    State* first = Find(typeid(T));
    if (!first) Fail("FSM '{0}' can not start state '{1}' which is not exist.", typeid(T));
    Enter(first);
  }

  // Does nothing before Start(). The time is added first, so OnUpdate() sees this frame included.
  // If it changes the state, the new one gets its first OnUpdate() with the next call.
  void Update(float elapseSeconds, float realElapseSeconds) {
    if (!current_) return;
    currentTime_ += elapseSeconds;
    current_->OnUpdate(*this, elapseSeconds, realElapseSeconds);
  }

  void Clear() override {
    // Whatever fails in one state, the others still end.
    if (current_) Guarded(name_, [&] { current_->OnLeave(*this, true); });
    // Name, owner and current state are still set while the states end, so their last methods can
    // use them. They are reset afterwards because the pool may hand the machine out again.
    for (const std::unique_ptr<State>& state : states_) Guarded(name_, [&] { state->OnDestroy(*this); });
    states_.clear();
    name_.clear();
    owner_ = nullptr;
    current_ = nullptr;
    currentTime_ = 0;
  }

 private:
  friend FsmState<Owner>;

  // An unknown target throws before OnLeave(), so the present state simply goes on. The old state
  // object is not destroyed, and a method of it that asked for the change still runs to its end
  // afterwards.
  void ChangeState(const std::type_info& type) {
    if (!current_) throw std::logic_error("Current state is invalid.");
    State* next = Find(type);
    if (!next) Fail("FSM '{0}' can not change state to '{1}' which is not exist.", type);
    current_->OnLeave(*this, false);
    Enter(next);
  }
  // Time and current state are set before OnEnter(), so that it sees itself as current and may
  // already change to another state.
  void Enter(State* state) {
    currentTime_ = 0;
    current_ = state;
    state->OnEnter(*this);
  }
  State* Find(const std::type_info& type) const {
    for (const std::unique_ptr<State>& state : states_)
      if (typeid(*state) == type) return state.get();
    return nullptr;
  }
  [[noreturn]] void Fail(std::string_view text, const std::type_info& type) const {
    throw std::logic_error(Format(text, name_, FullTypeName(type)));
  }

  std::string name_;
  Owner* owner_ = nullptr;
  States states_;
  State* current_ = nullptr;
  float currentTime_ = 0;
};

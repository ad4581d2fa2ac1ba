/*
 * Keeps handlers in a linked list in the order of adding and frees them late. Removing only marks
 * a handler as gone; Sweep unlinks and frees the marked ones once no raise is running. The list
 * lives apart from its event, so a raise can finish after a handler has destroyed the event.
 */
#include "engine/base/event.h"

struct EventBase::Handlers {
  Handler* first = nullptr;
  Handler** end = &first;
  unsigned lastId = 0;
  int raises = 0;
  bool orphaned = false;  // the event is gone, a raise still runs

  // Frees what nobody can call any more, as soon as no raise stands on it.
  void Sweep() {
    if (raises > 0) return;
    for (Handler** place = &first; *place;) {
      Handler* handler = *place;
      if (!handler->gone && !orphaned) {
        place = &handler->next;
        continue;
      }
      *place = handler->next;
      handler->free(handler);
    }
    // The old end may have been the link inside a handler just freed.
    end = &first;
    while (*end) end = &(*end)->next;
    if (orphaned) delete this;
  }
};

unsigned EventBase::Insert(Handler* handler, const Object* owner, const void* operation) {
  if (!handlers_) handlers_ = new Handlers;
  handler->owner = owner;
  handler->operation = operation;
  handler->id = ++handlers_->lastId;
  if (owner) owner->Own(*handler);
  *handlers_->end = handler;
  handlers_->end = &handler->next;
  return handler->id;
}

int EventBase::Count() const {
  int count = 0;
  for (Handler* h = handlers_ ? handlers_->first : nullptr; h; h = h->next) count += h->IsLive();
  return count;
}

bool EventBase::Remove(unsigned id) {
  for (Handler* h = handlers_ ? handlers_->first : nullptr; h; h = h->next) {
    if (h->gone || h->id != id) continue;
    h->gone = true;
    handlers_->Sweep();
    return true;
  }
  return false;
}

bool EventBase::RemoveOperation(const Object* owner, const void* operation) {
  Handler* last = nullptr;
  // Walks to the end to find the latest match, since the same operation may have been added twice.
  for (Handler* h = handlers_ ? handlers_->first : nullptr; h; h = h->next)
    if (!h->gone && h->owner == owner && h->operation == operation) last = h;
  if (!last) return false;
  last->gone = true;
  handlers_->Sweep();
  return true;
}

void EventBase::RemoveAll(const Object* owner) {
  if (!handlers_) return;
  for (Handler* h = handlers_->first; h; h = h->next)
    if (h->owner == owner) h->gone = true;
  handlers_->Sweep();
}

void EventBase::Clear() {
  if (!handlers_) return;
  for (Handler* h = handlers_->first; h; h = h->next) h->gone = true;
  handlers_->orphaned = true;
  // The event lets go of the list first. Sweep deletes it now, or the last running raise does so
  // when it ends.
  std::exchange(handlers_, nullptr)->Sweep();
}

EventBase::Raise::Raise(const EventBase& event) : handlers_(event.handlers_) {
  if (!handlers_) return;
  ++handlers_->raises;
  // Ids rise along the list, so this one bounds the raise: if it starts with ids 1 to 3 and a
  // handler adds 4, Next stops before 4.
  last_ = handlers_->lastId;
  next_ = handlers_->first;
}

EventBase::Raise::~Raise() {
  // A nested raise only lowers the count from 2 to 1 and frees nothing the outer one stands on.
  if (handlers_ && --handlers_->raises == 0) handlers_->Sweep();
}

EventBase::Handler* EventBase::Raise::Next() {
  while (next_ && next_->id <= last_) {
    // The step ahead is safe to keep while the handler runs: a removed successor stays linked, and
    // IsLive is asked only when its turn comes.
    Handler* handler = std::exchange(next_, next_->next);
    if (handler->IsLive()) return handler;
  }
  return nullptr;
}

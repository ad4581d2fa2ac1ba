/*
 * Links waiters into circular rings and carries the outcome of a task to the flows that wait for
 * it. Fail sorts an exception into cancelled or failed and passes it to End, which sets the status
 * and queues the waiters. RaiseError later throws that outcome in whoever asks for it.
 */
#include "engine/base/task_state.h"

#include "engine/base/log.h"
#include "engine/base/task.h"
#include "engine/base/task_loop.h"

void RingLink::Unlink() {
  // An element that is alone points to itself, so unlinking it again changes nothing.
  previous->next = next;
  next->previous = previous;
  previous = next = this;
}

void RingLink::Append(RingLink& element) {
  element.Unlink();
  element.previous = previous;
  element.next = this;
  previous->next = &element;
  previous = &element;
}

void RingLink::AppendAllOf(RingLink& other) {
  if (other.IsAlone()) return;
  // Only the outer links are rewired, which keeps the order of the other ring.
  other.next->previous = previous;
  other.previous->next = this;
  previous->next = other.next;
  previous = other.previous;
  other.previous = other.next = &other;
}

RingLink* RingLink::TakeFirst() {
  if (IsAlone()) return nullptr;
  RingLink* first = next;
  first->Unlink();
  return first;
}

TaskState::~TaskState() {
  if (errorsSeen) return;
  for (const std::exception_ptr& error : errors)
    EngineLog::Write(LogKind::Exception, "[Task]" + DescribeException(error));
}

void TaskState::End(TaskStatus result) {
  status = result;
  QueueContinuations(waiters);
}

void TaskState::Fail(std::exception_ptr error) {
  try {
    std::rethrow_exception(error);
  } catch (const TaskCancelled&) {
    return End(TaskStatus::Cancelled);
  } catch (const TaskErrors& several) {
    errors = several.errors;
  } catch (...) {
    errors = {error};
  }
  End(TaskStatus::Failed);
}

void TaskState::RaiseError() {
  if (status == TaskStatus::Succeeded) return;
  if (status == TaskStatus::Cancelled) throw TaskCancelled();
  // Set before the throw, so that the destructor does not log errors that someone has received.
  errorsSeen = true;
  std::rethrow_exception(errors.front());
}

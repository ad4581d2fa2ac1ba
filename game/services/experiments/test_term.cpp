/*
 * Decides an experiment's value in three steps that keep no state of their own. NeedFetch says
 * whether the service must be asked, FromResponse turns its answer into a TestTermInfo with a
 * status, and Judge weighs that against the stored one. Judge returns what counts now and whether
 * it should be written down; the storing itself is left to the caller.
 */
#include "game/services/experiments/test_term.h"

#include <algorithm>

#include "engine/base/json.h"
#include "engine/base/type_info.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/app_version.h"

REGISTER_TYPE(TestTermInfo)

using enum TestTermFetchStatus;

bool TestTerm::NeedFetch(const TestTermKey& term, const TestTermInfo* last, bool isDebugging) {
  if (!last) return true;
  // Must come before the look at the fetch mode, or UpdateIfChanged would replace the tester's
  // choice.
  if (isDebugging && last->status == Success_ForceLocal) return false;
  if (term.fetchMode == TestTermFetchMode::UpdateIfChanged) return true;
  // A value that was kept is asked for again only when a winner is set and differs from it: stored
  // "A" with winner "B" gives true, stored "B" gives false.
  return term.fetchMode == TestTermFetchMode::KeepUnlessWon && !term.winningValue.empty() &&
         term.winningValue != last->testValue;
}

static TestTermFetchStatus StatusOf(const TestTermKey& term, const ConfigResponse& response) {
  if (response.status == ResponseStatus::Timeout) return Failure_RequestTimeout;
  if (response.status != ResponseStatus::Succeed) return Failure_RequestFailed;
  const std::string* value = response.values.Find(term.testKey);
  if (!value || value->empty()) return Failure_NoValue;
  // The value must be listed exactly. With an empty list no value passes.
  return std::ranges::find(term.validValues, *value) == term.validValues.end() ? Failure_InvalidValue
                                                                               : Success_FetchRemote;
}

TestTermInfo TestTerm::FromResponse(const TestTermKey& term, const ConfigResponse& response) {
  // A winner makes the response irrelevant, even a failed one. Its extras are a fixed "{}" without
  // a time, so that Judge finds it the same at the next start and doesn't store it again.
  if (!term.winningValue.empty()) return {Success_ForceWon, term.testKey, term.winningValue, "{}"};
  const std::string* value = response.values.Find(term.testKey);
  JsonValue extras(JsonValue::Record);
  extras["appVersion"] = JsonValue(JsonValue::Text, appVersion);
  extras["fetchTime"] = JsonValue(JsonValue::Text, GameGlobalUtil::Now().ToString());
  return {StatusOf(term, response), term.testKey, value ? *value : "", extras.Print()};
}

TestTermResult TestTerm::Judge(const TestTermKey& term, const TestTermInfo* last,
                               const TestTermInfo& current) {
  // Without a good stored value a good answer is taken at once. Otherwise the default stands in,
  // or the first valid value if there is no default. It keeps its failure status, so a later Judge
  // still lets a good answer replace it.
  if (!last || !last->IsValid()) {
    if (current.IsValid()) return {current, true};
    TestTermInfo otherwise = current;
    otherwise.testValue = term.defaultValue;
    if (otherwise.testValue.empty() && !term.validValues.empty())
      otherwise.testValue = term.validValues.front();
    return {otherwise, !otherwise.testValue.empty()};
  }
  // A failed request never pushes out a good stored value.
  if (!current.IsValid()) return {*last, false};
  const bool isKept =
      term.fetchMode == TestTermFetchMode::UpdateIfChanged ||
      (term.fetchMode == TestTermFetchMode::KeepUnlessWon && current.testValue == term.winningValue);
  // The extras hold the time of the fetch, so an equal value with another time still counts as
  // changed.
  const bool isSame = current.testValue == last->testValue && current.extraJson == last->extraJson;
  return {current, isKept && !isSame};
}

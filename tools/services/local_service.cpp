/*
 * Answers the game's requests from files in a folder, chosen by path. Files are read anew for each
 * request, so an edit shows in the next answer without a restart. The server calls in on a thread
 * per request, which is why mutex_ guards printing and the set of known event ids, while the
 * configuration is put together without a lock.
 */
#include "tools/services/local_service.h"

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/files.h"

static const HttpAnswer notFound{"<html>Not found</html>", 404};

static HttpAnswer FileAnswer(const std::string& path) {
  HttpAnswer answer;
  return Files::Read(path, answer.body) ? answer : notFound;
}

LocalService::LocalService(std::string answers, std::string remote, Print print, std::uint16_t port)
    : server([this](const HttpRequest& request) { return Answer(request); }, port),
      answers_(std::move(answers)),
      remote_(std::move(remote)),
      print_(std::move(print)) {}

HttpAnswer LocalService::Answer(const HttpRequest& request) {
  if (request.path == "/v1/config") return Configuration();
  if (request.path == "/v1/update/status") return FileAnswer(answers_ + "/update.json");
  if (request.path == "/v1/events" && request.method == "POST") return TakeEvents(request.body);
  // Two dots could lead out of the remote_ folder, so they are refused anywhere in the path: a
  // file called a..b gets a 404 too.
  if (request.path.starts_with("/remote/") && !request.path.contains("..")) {
    const std::string file = request.path.substr(std::string_view("/remote/").size());
    const std::lock_guard lock(mutex_);
    print_("download  " + file);
    return FileAnswer(remote_ + "/" + file);
  }
  return notFound;
}

// Each file's text under its name without the ending.
static JsonValue TextsIn(const std::string& folder) {
  JsonValue texts(JsonValue::Record);
  for (const std::string& name : Files::List(folder)) {
    std::string text;
    // Only the last ending goes: a.b.txt becomes a.b. A name without a dot stays whole, as rfind
    // then gives npos.
    if (Files::Read(folder + "/" + name, text))
      texts[name.substr(0, name.rfind('.'))] = JsonValue(JsonValue::Text, std::string(Trim(text)));
  }
  return texts;
}

HttpAnswer LocalService::Configuration() const {
  std::string text;
  JsonValue configuration(JsonValue::Record);
  if (Files::Read(answers_ + "/configuration.json", text))
    Guarded("configuration.json", [&] { configuration = JsonValue::Parse(text); });
  // Set after parsing, so that the folders win over members of the same name in
  // configuration.json.
  configuration["values"] = TextsIn(answers_ + "/values");
  configuration["files"] = TextsIn(answers_ + "/files");
  return {configuration.Print()};
}

static std::string Describe(const JsonValue& event) {
  const auto text = [&event](std::string_view member) {
    const JsonValue* value = event.Find(member);
    return value ? value->text : "";
  };
  std::string line = text("time") + "  " + text("name");
  if (const JsonValue* parameters = event.Find("parameters"))
    for (const auto& [name, value] : parameters->members) line += "  " + name + "=" + value.text;
  return line;
}

HttpAnswer LocalService::TakeEvents(const std::string& body) {
  JsonValue events;
  try {
    events = JsonValue::Parse(body);
  } catch (const JsonError& error) {
    return {error.what(), 400};
  }
  const std::lock_guard lock(mutex_);
  for (const JsonValue& event : events.items) {
    const JsonValue* id = event.Find("id");
    // insert tells whether the id is new. Of three events, one known and one without an id, a
    // single one is printed, yet the answer counts 3.
    if (id && known_.insert(id->text).second) print_(Describe(event));
  }
  return {Format("{{\"received\": {0}}}", events.items.size())};
}

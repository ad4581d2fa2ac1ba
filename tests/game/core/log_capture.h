// Collects what is written to the engine's log while it lives.
#pragma once
#include <string>
#include <vector>

#include "engine/base/log.h"

class LogCapture {
 public:
  LogCapture() : id_(EngineLog::Subscribe(&Collect, this)) {}
  ~LogCapture() { EngineLog::Unsubscribe(id_); }
  std::vector<LogMessage> messages;

  std::vector<std::string> Texts() const {
    std::vector<std::string> texts;
    for (const LogMessage& message : messages) texts.push_back(message.text);
    return texts;
  }
  // Warnings and worse that nobody has announced, a line each: EXPECT_EQ(log.Unexpected(), "").
  std::string Unexpected() const {
    std::string lines;
    for (const LogMessage& message : messages)
      if (message.kind != LogKind::Log && !message.isExpected) lines += message.text + "\n";
    return lines;
  }
  bool Has(std::string_view part) const {
    for (const LogMessage& message : messages)
      if (message.text.find(part) != std::string::npos) return true;
    return false;
  }

 private:
  static void Collect(const LogMessage& message, void* self) {
    static_cast<LogCapture*>(self)->messages.push_back(message);
  }
  int id_;
};

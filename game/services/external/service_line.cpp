/*
 * Decides which address the services have, if any, and sends requests there. The run option goes
 * before the settings, and either passes through Checked before Ask puts a path behind it.
 */
#include "game/services/external/service_line.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/loop/run_options.h"

REGISTER_TYPE(ServiceSettings)

bool ServiceLine::IsSimulated() { return Options().isDevelopment && Options().services.empty(); }

std::string ServiceLine::Checked(std::string address) {
  while (address.ends_with('/')) address.pop_back();
  if (address.empty() || address.starts_with("https://")) return address;
  // After the host only the end or a port may follow, so a longer name that merely begins with
  // localhost is refused.
  for (const std::string_view here : {"http://127.0.0.1", "http://localhost", "http://[::1]"})
    if (address.starts_with(here) && (address.size() == here.size() || address[here.size()] == ':'))
      return address;
  LogError("Services are reached by https only, not at {0}", address);
  return "";
}

const std::string& ServiceLine::Address() {
  static std::string asked, address;
  std::string wanted = Options().services;
  if (wanted.empty() && !IsSimulated())
    if (const ServiceSettings* settings = ServiceSettings::SettingsInstance()) wanted = settings->address;
  // Checked runs only when the wanted address changes, so a refused one is logged once and not at
  // every request.
  if (wanted != asked) address = Checked(asked = std::move(wanted));
  return address;
}

Task<WebAnswer> ServiceLine::Ask(std::string path, std::string body) {
  if (Address().empty()) co_return WebAnswer{.error = "DataProcessingError : there is no service"};
  co_return co_await Web::Get(
      {.address = Address() + path, .body = std::move(body), .seconds = 30, .longest = 4 << 20});
}
